using System.Numerics;

namespace Game;

/// <summary>The boss in its room. It never leaves its place and never dies; its level follows the damage of all players.</summary>
public sealed class FakeWorldBoss : CharacterKind
{
    /// <summary>The share of each turn towards its target that it makes: it would show the camera its back otherwise.</summary>
    const float TurnShare = 0.25f;

    GameModeFakeWorldBoss gameMode = null!;
    int _level;

    [NotASetting] public FakeWorldBossDamageInfo DamageInfo { get; private set; } = null!;

    protected override FloatingText SkillNameStyle => FloatingText.BossSkill;

    BossInfo Field => gameMode.worldBossInfo;

    public static FakeWorldBoss Create(Vector3 position, Quaternion rotation, EnemyDef enemyDef)
    {
        var boss = SetPrefabToWorldBoss(CharacterManager.InsCharacterFromPreload(enemyDef.HeroInfo, position, rotation));
        Log.Info($"boss生成，等级：{boss._level}");
        boss.TakeLevel(enemyDef.HeroInfo, false);
        return boss;
    }

    public static FakeWorldBoss SetPrefabToWorldBoss(Node g)
    {
        var boss = g.Add<FakeWorldBoss>();
        boss.Enlist(CharacterUnion.WorldBoss, new BossMind(boss.characterAi));
        boss.characterAi.AutoFindPath = boss.characterAi.AutoUseSkill = true;
        boss.characterControl.DisableAgent();
        return boss;
    }

    public void CheckLevelUp()
    {
        int level = Field.Data.GetLevelByDamage(DamageInfo.Damage);
        if (level <= _level) return;
        _level = level;
        Log.Info($"boss升级：{level}");
        TakeLevel(c.heroInfo!, true);
        BuffFaint.Faint(this, gameMode.mod.BossFaintTime, "", 0);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        gameMode = GameModeFakeWorldBoss.Ins!;
        DamageInfo = new(Field, gameMode.MinePlayer);
        _level = Field.Data.GetLevelByDamage(DamageInfo.Damage);
        characterHealth.doHurt += OnHurt;
        characterHealth.doPreDeath += Recover; // from what takes life without a hit
        characterSkill.OnSkillPrepare += (use, _) => gameMode.OnCircle(RunePreWarnBase.Show(characterSkill, use));
        Client.EventMgr.AddListener(Field.Events.Damage, OnDamageChange);
    }

    /// <summary>Under the blows of whole teams it would never stand still.</summary>
    protected override void ShowHurt(float damage, CharacterCom? murderer) { }

    protected override void OnLateFrame()
    {
        var ahead = WorldBossRoadLine.Ins!.BossSpawnPoint.WorldRotation;
        var figure = characterRenderer.BodyScale;
        figure.WorldRotation = Quaternion.Slerp(ahead, Node.WorldRotation, TurnShare);
    }

    protected override void OnDestroy()
    {
        if (Client.Ins != null) Client.EventMgr.RemoveListener(Field.Events.Damage, OnDamageChange);
    }

    void TakeLevel(HeroInfo hero, bool applyIntensity)
    {
        hero.Level.SetValue(_level, 0);
        c.ApplyAttr(hero, applyIntensity);
        BuffImmunityControl.ImmunityControl(this, BuffBase.Endless, "", 0);
    }

    void OnDamageChange(EventEnum e, object[] args) => CheckLevelUp();

    void OnHurt(CharacterCom suffer, float damage, CharacterCom? murderer, bool isMagic, bool critical, HitArgs? args)
    {
        gameMode.MinePlayer.Count(damage, murderer);
        Recover();
    }

    bool Recover()
    {
        characterHealth.SetHPSafe(characterHealth.HPMax);
        return true;
    }
}

/// <summary>Its rocks are for the player's own hero, whom the player can lead out of their way.</summary>
sealed class BossMind(CharacterAI ai) : AIBase(ai)
{
    protected override Vector3 Aim => GameModeFakeWorldBoss.Ins?.AliveLeader?.Position ?? base.Aim;
}

/// <summary>How far a boss has been hurt, with what the server doesn't know yet.</summary>
public sealed class FakeWorldBossDamageInfo(BossInfo info, OwnBossPlayer mine)
{
    public long Damage => info.TotalDamage + mine.DamageOnClient + mine.DamageOnBuffer;

    /// <summary>Which of its lives is being taken, from 1, and the share of it that is left.</summary>
    public int Floor => (int)(Damage / info.Data.Life) + 1;
    public float T => 1 - (float)(Damage % info.Data.Life) / info.Data.Life;

    public long MinePlayerDamage => mine.TotalDamage();
}

/// <summary>The hero of another player in a boss's room, whom the player can neither steer nor choose.</summary>
public sealed class WorldBossOtherHero : CharacterKind
{
    /// <summary>Whose it is.</summary>
    [NotASetting] public string PlayerId { get; private set; } = "";

    protected override FloatingText SkillNameStyle => FloatingText.AllySkill;

    public static WorldBossOtherHero SetPrefabToWorldBossOtherPlayer(Node g, string playerId)
    {
        var hero = g.Add<WorldBossOtherHero>(made => made.PlayerId = playerId);
        hero.Enlist(CharacterUnion.Union_2, new(hero.characterAi)); // for its layers; its side is another
        hero.characterState.union = CharacterUnion.Union_4;
        hero.characterAi.AutoAvoidSkill = false;
        return hero;
    }

    public void SetNickName(string hudName) => Hud.InitNickName(hudName);

    public override void OnApplyHeroInfo(HeroInfo heroInfo, bool applyIntensity, AttrBuff fightAttrBuff) =>
        Hud.InitProgress(HealthBar.Ally, DisplayHUD.Blue);
}
