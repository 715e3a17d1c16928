using OrvPlugin.Update;

namespace Game;

// What is read before a battle, so that nothing has to be while it runs.
public sealed partial class CharacterManager
{
    /// <summary>How many of what a skill spawns are made ready: enough for a hit on a team, and for most volleys.</summary>
    const int LeastSpareHits = 5, LeastSpareShots = 6, MostSpareShots = 12;

    /// <summary>Of a skill there is one for each who has it, but two of a blow: one may still fade when the next one falls.</summary>
    const int MostSpareSkills = 6, BlowsAtATime = 2;

    /// <summary>How many looks of a buff are made ready at most for each team that brings it.</summary>
    const int MostSpareLooks = 20;

    readonly HashSet<Template> stocked = [];
    readonly Dictionary<string, Template> preloadedCharacter = [];
    readonly Dictionary<string, SkillBase?> preloadedSkillBase = [];
    readonly Dictionary<SkillBase, int> spareSkills = [];
    readonly Dictionary<string, Stack<Node>> spareLooks = [];
    readonly HashSet<string> looksOfTeam = [];
    int teamSize;

    int SpareShots => Math.Clamp(teamSize, LeastSpareShots, MostSpareShots);
    int SpareHits => Math.Clamp(teamSize, LeastSpareHits, Pool.MostHitsOfAKind);

    Node Shelf => field ??= new Node("SpareLooks", Node, false);

    /// <summary>Reads characters' templates with their blows and, where their hero is given too, its skills.</summary>
    public static void LoadPreloadTemplates(IReadOnlyList<string> templates, IReadOnlyList<HeroInfo?> infos)
    {
        for (int i = 0; i < templates.Count; i++) Present.Preload(templates[i], templates[i], infos[i]);
    }

    public static void LoadPreloadPetTemplates(IEnumerable<PetInfo> petInfos, bool isEnemy)
    {
        foreach (var pet in petInfos) Present.Preload(GetPetTemplateName(pet, isEnemy), pet.Data.Prefab, pet);
    }

    /// <summary>
    /// Both of the above for a team with its pet and its empty places, and the looks of its buffs, of which each may reach a whole team.
    /// </summary>
    public static void LoadPreloadTeam(IEnumerable<HeroInfo?> team, bool isEnemy)
    {
        Present.looksOfTeam.Clear();
        HeroInfo[] members = [.. team.OfType<HeroInfo>()];
        int size = Present.teamSize = members.Length;
        foreach (var member in members)
            if (member is PetInfo pet) LoadPreloadPetTemplates([pet], isEnemy);
            else LoadPreloadTemplates([member.Data.Prefab], [member]);
        foreach (string look in Present.looksOfTeam) Present.StockLooks(look, Math.Min(size, MostSpareLooks));
    }

    /// <summary>The look of a buff, not yet switched on; null when there is none of this name.</summary>
    public static Node? TakeLook(string name) =>
        Ins?.spareLooks.GetValueOrDefault(name)?.TryPop(out var spare) == true ? spare : SceneObjectUtility.LoadBuffFromUpdate(name);

    public static string GetPetTemplateName(PetInfo petInfo, bool isEnemy) => $"{petInfo.Data.Prefab}_{petInfo.Index}_{(isEnemy ? 1 : 0)}";

    /// <summary>The sample of a skill; null when there is no such skill.</summary>
    public static SkillBase? GetPreloadSkill(string name)
    {
        var known = Present.preloadedSkillBase;
        if (!known.TryGetValue(name, out var skill)) known[name] = skill = SceneObjectUtility.LoadSkillFromUpdate(name);
        return skill;
    }

    Template PreloadedCharacter(string key) =>
        preloadedCharacter.GetValueOrDefault(key) ?? throw new KeyNotFoundException($"The character \"{key}\" wasn't preloaded");

    void Preload(string key, string name, HeroInfo? hero)
    {
        if (GameResources.Load($"hero/{name}") is not { } template) return;
        preloadedCharacter[key] = template;
        foreach (var slot in template.Peek<CharacterAttack>()!.AttackSlots) WarmUp(slot.skillObjectName, BlowsAtATime);
        if (hero is null) return;
        var written = template.Peek<CharacterSkill>()!.skillSlots;
        for (int i = 0; i < hero.Skills.Count; i++) WarmUp(CharacterSkill.SkillObjectName(hero, i, written.ElementAtOrDefault(i)), 1);
    }

    void WarmUp(string name, int count)
    {
        if (name == "") return;
        if (GetPreloadSkill(name) is not { needPreload: true } skill) return;
        int before = spareSkills.GetValueOrDefault(skill), wanted = Math.Min(before + count, MostSpareSkills);
        spareSkills[skill] = wanted;
        WarmUp(skill, wanted - before);
        looksOfTeam.UnionWith(skill.BuffLooks);
    }

    void StockLooks(string name, int count)
    {
        if (!spareLooks.TryGetValue(name, out var spare)) spareLooks[name] = spare = new();
        for (; count > 0 && SceneObjectUtility.LoadBuffFromUpdate(name, Shelf) is { } look; count--) spare.Push(look);
    }

    void WarmUp(SkillBase skill, int count)
    {
        Stock(count, () => Pool.SpawnSkill(skill.Template), Pool.DespawnSkill);
        foreach (var spawned in skill.Spawned.Where(stocked.Add))
            if (spawned.Peek<SkillBase>() == null) Stock(SpareHits, () => Pool.SpawnEffect(spawned), Pool.DespawnEffect);
            else WarmUp(SkillBase.Of(spawned), SpareShots);
    }

    static void Stock(int count, Func<Node> take, Action<Node> giveBack) =>
        Enumerable.Range(0, count).Select(_ => take()).ToList().ForEach(giveBack);
}
