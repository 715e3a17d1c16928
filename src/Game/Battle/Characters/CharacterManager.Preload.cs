using OrvPlugin.Update;

namespace Game;

// What is read before a battle, so that nothing has to be while it runs.
public sealed partial class CharacterManager
{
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
        if (GetPreloadSkill(name) is { needPreload: true } skill) Pool.DespawnSkill(Pool.SpawnSkill(skill.Template));
    }
}
