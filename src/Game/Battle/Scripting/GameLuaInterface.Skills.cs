using OrvPlugin.Focus;

namespace Game;

// Cooldowns and casts. A skill is named by its place among its owner's.
public static partial class GameLuaInterface
{
    /// <summary>A cooldown that outlasts any battle.</summary>
    const float Blocked = 100_000_000;

    const string Range = "Range", Repel = "Repel", PendingBlow = "PendingBlow";

    /// <summary>Readies all skills of the first hero and those that the player casts, and blocks the rest.</summary>
    public static void ClearSkillCD() => EachHero(static hero =>
        hero.characterSkill.skillSlots.ForEach(slot => slot.currentCD = hero.index == 0 || slot.controlByPlayer ? 0 : Blocked));

    /// <summary>Whether any foe is at a trick that can be broken.</summary>
    public static bool IsTrickSeen() => Enemy.enemies.Exists(static foe => foe.characterSkill.IsInTrick);

    /// <summary>
    /// The place of a hero whose skill would break a foe's trick just now, or -1. It stays the one that the finger is on, also while that
    /// hero is busy, since a press that has to wait breaks it, too; before that, with keys, it is best the one that is marked anyway.
    /// </summary>
    public static int PlaceToBreak()
    {
        if (!IsTrickSeen()) return -1;
        var shown = GameUI.Signpost.Target?.Get<GameUI.SkillButton>();
        if (shown is { skillInfo.Useable: true }) return shown.heroIndex;
        var best = FocusManager.Ins.CurrentFocusItem?.Get<GameUI.SkillButton>();
        return Hero.Party.Where(static hero => hero.IsAlive && hero.characterSkill.HasMainSkillReady)
            .OrderBy(hero => hero.index != best?.heroIndex).FirstOrDefault()?.index ?? -1;
    }

    /// <param name="heroId">The hero's number in the game data.</param>
    public static void ClearHeroCD(int heroId, int skillId)
    {
        foreach (var hero in Hero.Party.Where(hero => hero.c.heroInfo!.Data.ID == heroId)) SlotOf(hero, skillId)?.currentCD = 0;
    }

    public static void CloseEnemySkillCD(int enemyId) => SetCooldowns(EnemyAt(enemyId), Blocked);
    public static void ClearEnemyAllCD(int enemyId) => SetCooldowns(EnemyAt(enemyId), 0);
    public static void ClearEnemyCD(int enemyId, int skillId) => SlotOf(EnemyAt(enemyId), skillId)?.currentCD = 0;
    public static void PauseSkillCD() => SwitchSkills(false);
    public static void ResumeSkillCD() => SwitchSkills(true);

    /// <summary>Casts a skill with this first effect at somebody who can neither dodge nor bear it.</summary>
    public static void UseSkillKill(CharacterCom who, CharacterCom target, int skillId, float power)
    {
        LayBare(target);
        who.characterSkill.skillSlots[skillId].args[0] = power;
        who.characterSkill.UseSkill(skillId, target.Position);
    }

    public static void EnemyUseSkill(int enemyId, int skillId)
    {
        if (EnemyAt(enemyId) is { } enemy) enemy.characterSkill.UseSkill(skillId, Hero.currentControledHero!.Position);
        else Log.Error("EnemyUseSkill  error");
    }

    /// <summary>The hero's next skill also takes a share of an enemy's whole life.</summary>
    public static void RegisterSkillAction(int heroId, int enemyId, float precentDamage)
    {
        if (HeroAt(heroId) is not { } hero) return;
        hero.characterState.SetCustomValue(PendingBlow, (enemyId, precentDamage));
        hero.characterSkill.OnSkillSpawned -= SkillCallBack;
        hero.characterSkill.OnSkillSpawned += SkillCallBack;
    }

    public static void SkillCallBack(SkillBase skill)
    {
        var user = skill.skillInfo.user!;
        user.characterSkill.OnSkillSpawned -= SkillCallBack;
        var (enemyId, share) = user.characterState.GetCustomValue(PendingBlow, (-1, 0f));
        if (GetEnemyByID(user, enemyId)?.characterHealth is { } health)
            health.Damage(skill.Critial, health.HPMax * share, false, false, user, true);
    }

    public static void SetEnemySkillRange(int enemyId, int skillId, float range) => SetRange(SlotOf(EnemyAt(enemyId), skillId), range);
    public static void ResetEnemySkillRange(int enemyId, int skillId) => SlotOf(EnemyAt(enemyId), skillId)?.Staging.Remove(Range);
    public static void SetHeroSkillRange(int heroId, int skillId, float range) => SetRange(SlotOf(HeroAt(heroId), skillId), range);
    public static void ResetHeroSKillRange(int heroId, int skillId) => SlotOf(HeroAt(heroId), skillId)?.Staging.Remove(Range);

    /// <summary>The skill throws nobody back any more.</summary>
    public static void CloseRepel(int heroId, int skillId) => Repelling(heroId, skillId)?.Staging[Repel] = static skill =>
    {
        var repel = skill.Get<SkillBuffRepel>()!;
        float own = repel.repelSpeed;
        repel.repelSpeed = 0;
        skill.WhenCastEnds(() => repel.repelSpeed = own);
    };

    public static void ReSetRepel(int heroId, int skillId) => Repelling(heroId, skillId)?.Staging.Remove(Repel);

    /// <summary>The ground doesn't warn of the skills of those enemies that there are.</summary>
    public static void CloseEnemySkillPreWarn() => Enemy.enemies.ForEach(static enemy => enemy.characterSkill.PrepareUnheard());

    internal static void SetCooldowns(CharacterCom? character, float seconds) =>
        character?.characterSkill.skillSlots.ForEach(slot => slot.currentCD = seconds);

    static CharacterSkillSlot? SlotOf(CharacterCom? character, int place) => character?.characterSkill.skillSlots.ElementAtOrDefault(place);

    static void SwitchSkills(bool isOn)
    {
        foreach (var character in CharacterManager.Everybody()) character.characterSkill.Enabled = isOn;
    }

    static void SetRange(CharacterSkillSlot? slot, float range) =>
        Having<SkillAffectOverlapAlive>(slot, "********************")?.Staging[Range] = skill =>
        {
            foreach (var area in skill.Node.Components.OfType<SkillAffectOverlapAlive>())
            {
                float own = area.Radius;
                area.Radius = range;
                skill.WhenCastEnds(() => area.Radius = own);
            }
        };

    static CharacterSkillSlot? Repelling(int heroId, int skillId) =>
        Having<SkillBuffRepel>(SlotOf(HeroAt(heroId), skillId), "不存在[ SkillBuffRepel ] 组件");

    static CharacterSkillSlot? Having<T>(CharacterSkillSlot? slot, string complaint) where T : class
    {
        if (slot is null || slot.skillObject?.Get<T>() is not null) return slot;
        Log.Error(complaint);
        return null;
    }
}
