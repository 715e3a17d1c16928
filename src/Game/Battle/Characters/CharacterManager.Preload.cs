using OrvPlugin.Update;

namespace Game;

// What is read before a battle, so that nothing has to be while it runs.
public sealed partial class CharacterManager
{
    /// <summary>How many of what a skill spawns are made ready: enough for a hit on a team, and for most volleys.</summary>
    const int SpareEffects = 5, SpareShots = 6;

    readonly HashSet<Template> stocked = [];
    readonly Dictionary<string, Template> preloadedCharacter = [];
    readonly Dictionary<string, SkillBase?> preloadedSkillBase = [];

    /// <summary>Reads characters' templates with their blows and, where their hero is given too, its skills.</summary>
    public static void LoadPreloadTemplates(IReadOnlyList<string> templates, IReadOnlyList<HeroInfo?> infos)
    {
        for (int i = 0; i < templates.Count; i++) Present.Preload(templates[i], templates[i], infos[i]);
    }

    public static void LoadPreloadPetTemplates(IEnumerable<PetInfo> petInfos, bool isEnemy)
    {
        foreach (var pet in petInfos) Present.Preload(GetPetTemplateName(pet, isEnemy), pet.Data.Prefab, pet);
    }

    /// <summary>Both of the above for a team with its pet and its empty places.</summary>
    public static void LoadPreloadTeam(IEnumerable<HeroInfo?> team, bool isEnemy)
    {
        foreach (var member in team)
            if (member is PetInfo pet) LoadPreloadPetTemplates([pet], isEnemy);
            else if (member is not null) LoadPreloadTemplates([member.Data.Prefab], [member]);
    }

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
        foreach (var slot in template.Peek<CharacterAttack>()!.AttackSlots) WarmUp(slot.skillObjectName);
        if (hero is null) return;
        var written = template.Peek<CharacterSkill>()!.skillSlots;
        for (int i = 0; i < hero.Skills.Count; i++) WarmUp(CharacterSkill.SkillObjectName(hero, i, written.ElementAtOrDefault(i)));
    }

    void WarmUp(string name)
    {
        if (name == "" || preloadedSkillBase.ContainsKey(name)) return;
        if (GetPreloadSkill(name) is { needPreload: true } skill) WarmUp(skill, 1);
    }

    void WarmUp(SkillBase skill, int count)
    {
        Stock(count, () => Pool.SpawnSkill(skill.Template), Pool.DespawnSkill);
        foreach (var spawned in skill.Spawned.Where(stocked.Add))
            if (spawned.Peek<SkillBase>() is null) Stock(SpareEffects, () => Pool.SpawnEffect(spawned), Pool.DespawnEffect);
            else WarmUp(SkillBase.Of(spawned), SpareShots);
    }

    static void Stock(int count, Func<Node> take, Action<Node> giveBack) =>
        Enumerable.Range(0, count).Select(_ => take()).ToList().ForEach(giveBack);
}
