namespace Game;

/// <summary>The one door through which screens reach a battle and the figures. What needs a battle does nothing without one.</summary>
public static partial class UIInterface
{
    public static List<HeroDamageStatis> MineDamageStatis => Statistics.MineDamages;
    public static List<HeroDamageStatis> EnemyDamageStatis => Statistics.EnemyDamages;

    static DamageStatis Statistics =>
        GameManager.ins?.gameModeBase.DamageStatis ?? throw new InvalidOperationException("No damage is counted");

    public static List<HeroDamageStatis> GetMineDamagesStatisByHero(IEnumerable<HeroInfo?> heroes) =>
        Statistics.GetMineDamagesByHero(heroes);
    public static List<HeroDamageStatis> GetEnemyDamagesStatisByHero(IEnumerable<HeroInfo?> heroes) =>
        Statistics.GetEnemyDamagesByHero(heroes);

    /// <summary>The whole seconds left for this area.</summary>
    public static int CurrentTime() => (int)(GameManager.ins?.AreaTime ?? 0);

    public static void OnLoadFinish() => GameManager.ins?.OnLoadFinish();
    public static void OnCloseGame() => GameManager.ins?.OnCloseGame();
    public static void ToggleAutoFindPath(bool value) => GameManager.ins?.AutoFindPath = value;
    public static void ToggleAutoAttack(bool value) => GameManager.ins?.AutoUseSkill = value;
    public static void ToggleBoostGame(bool value) => GameManager.ins?.IsBoostingGame = value;

    public static void ChangeCameraTarget(int heroIndex, bool lookAtEnemy, bool lerp)
    {
        CharacterCom? target = lookAtEnemy ? Rival.At(heroIndex) : Hero.HeroList[heroIndex];
        if (target != null) GameEvent.Ins?.OnCameraTarget?.Invoke(target, lerp);
    }

    /// <summary>Lets the player steer another hero, if that lives and the party isn't being led on.</summary>
    public static void ChangeControledHere(int heroIndex)
    {
        if (GameManager.ins is { gameModeBase.ForceMoveAfterWave: true } || Hero.HeroList[heroIndex] is not { IsAlive: true } hero) return;
        hero.SetControled();
        ChangeCameraTarget(heroIndex, false, true);
        GameModeBase.gameUIInterface?.SelectHero(heroIndex);
    }

    /// <summary>Shows where a skill would fall; called in every frame while its button is pressed.</summary>
    public static void PrepareSkill(Hero hero, int skillIndex, bool assistHero, bool isLeft)
    {
        if (hero.characterSkill.skillSlots[skillIndex].skillObject is { } skill)
            SkillRune.Ins?.ShowRune(skill.runeInfo, assistHero, isLeft, hero);
    }

    public static void PrepareSkill(int heroIndex, int skillIndex)
    {
        if (Hero.HeroList.ElementAtOrDefault(heroIndex) is { } hero) PrepareSkill(hero, skillIndex, false, heroIndex != 2);
    }

    /// <summary>Casts what was aimed; true when the cast goes on over the next frames.</summary>
    public static bool ReleaseSkill(int heroIndex, int skillIndex) => SkillRune.Ins?.ReleaseSkill(skillIndex) ?? false;

    public static void OnRuneIn() => SkillRune.Ins?.OnRuneIn();
    public static void OnRuneOut() => SkillRune.Ins?.OnRuneOut();

    /// <summary>
    /// Lets the first of a side who still stands cast its artifact's skill, if that is ready. What is meant for enemies waits until they
    /// have come: the battle has begun before.
    /// </summary>
    public static void ReleaseArtifactSkill(CharacterSkillSlot skillSlot)
    {
        if (GameManager.ins is not { NotInBattle: false, holdGame: false } battle || skillSlot.currentCD > 0) return;
        var caster = battle.GameMode == GameMode.WorldBoss ? CharacterManager.GetAliveAlly() : CharacterManager.GetAliveOf(skillSlot.Side);
        if (caster == null) return;
        var skill = skillSlot.skillObject!;
        var target = CharacterManager.FindNearstEneny(caster);
        if (skill.affectUnionType == AffectUnionType.Enemy && (target == null || Enemy.AreComing)) return;
        var from = caster.characterSkill.mountPointsDic[skill.mpType];
        skillSlot.skillInfo = new(skillSlot, caster.Position, caster.Node.WorldRotation, caster, target, from, false)
        {
            DirectDamagePercentage = false,
        };
        skillSlot.Spawn();
        skillSlot.StartCd();
    }
}
