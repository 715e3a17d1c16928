using System.Numerics;

namespace Game.Tests.Battle;

public enum Outcome { Open, Won, Lost, TimeUp }

/// <summary>How a <see cref="Fight"/> is held.</summary>
sealed record FightRules
{
    public int Seed { get; init; } = 1;

    /// <summary>In modes against players the others are a rival team, in all others the enemies of a level.</summary>
    public GameMode Mode { get; init; } = GameMode.Arena;

    public float Frame { get; init; } = FrameLength.Of(1 / 60f);
    public float Seconds { get; init; } = 90;

    /// <summary>How far apart the two leaders begin.</summary>
    public float Distance { get; init; } = 12;

    /// <summary>How wide the ground is; a small one is made sooner.</summary>
    public float Ground { get; init; } = 60;

    /// <summary>Whether nobody walks, strikes or casts unless the test says so, and nobody wins.</summary>
    public bool Calm { get; init; }
}

/// <summary>
/// Two teams of any size on open ground, who fight by themselves; with one seed it goes the same way each time. It takes the current
/// world's scene, in a <see cref="FightWorld"/> or with a player signed in. The player's team looks along Z.
/// </summary>
sealed class Fight : GameModeBase, IDisposable
{
    const int TeamSize = 5;

    readonly World world = World.Current;
    readonly HeroInfo[] mine, theirs;
    readonly FightRules rules;

    /// <summary>Sets it up and plays its first frame.</summary>
    public Fight(HeroInfo[] mine, HeroInfo[] theirs, FightRules? rules = null)
    {
        (this.mine, this.theirs, this.rules) = (mine, theirs, rules ?? new());
        BattleRandom.Seed(Luck.Of(this.rules.Seed));
        Client.Game.Mode = this.rules.Mode;
        new Node("Ground").Add<WalkArea>(ground => ground.Size = new(this.rules.Ground));
        Services = Template.Build("parts/battle/BattleServices", setup: made => made.GetBelow<GameManager>()!.gameModeBase = this)!;
        world.Step(this.rules.Frame);
    }

    public Node Services { get; }
    public List<CharacterCom> Mine { get; } = [];
    public List<CharacterCom> Theirs { get; } = [];
    public IEnumerable<CharacterCom> All => Mine.Concat(Theirs);
    public Outcome Outcome { get; private set; }
    public override float SkillCdReduce => rules.Mode == GameMode.PinnacleArena ? GameModePinnacleArena.CdReduce : 1;

    /// <summary>The skills and effects that haven't come back to their pools.</summary>
    public IEnumerable<Node> InUse =>
        Services.AllBelow<MoxUtility.Pool>().SelectMany(static pool => pool.Node.Children).Where(static node => node.Active);

    /// <summary>A hero or monster by its number, with all skills open and as high as its level lets them be.</summary>
    public static HeroInfo Fighter(int id, int level = 60) =>
        new EnemyDef { ID = id, Rank = 5, Rating = 11, Level = level }.MakeHeroInfo(1);

    public static HeroInfo[] Team(params int[] ids) => Array.ConvertAll(ids, static id => Fighter(id));

    /// <summary>Of so low a rating that they have no passive skills yet.</summary>
    public static HeroInfo[] Plain(params int[] ids) =>
        Array.ConvertAll(ids, static id => new EnemyDef { ID = id, Rank = 1, Rating = 1, Level = 60 }.MakeHeroInfo(1));

    /// <summary>Starts a skill from a template's text, as a hero's slot would.</summary>
    public static SkillBase Spawn(string template, CharacterCom? user, CharacterCom? target, params float?[] args) =>
        Spawn(SkillBase.Of(new("skill/Written", "test", template)), user, target, args);

    public static SkillBase Spawn(SkillBase sample, CharacterCom? user, CharacterCom? target, params float?[] args)
    {
        var cast = new SkillInfo(args, ~CharacterUnion.Union_0)
        {
            user = user, target = target, position = (target ?? user)?.Position ?? default,
            skillMountPoint = user?.characterSkill.mountPointsDic[sample.mpType],
        };
        var skill = SkillBase.SpawnSkill(sample, cast, user is not null);
        user?.characterSkill.currentSkills.AddRange(skill.effective ? [skill] : []);
        return skill;
    }

    /// <summary>Lets somebody cast one of its skills at the nearest enemy, ready or not, and waits until its clip is over.</summary>
    public void Cast(CharacterCom user, int skill)
    {
        user.characterSkill.UseSkill(skill, (CharacterManager.FindNearstEneny(user) ?? user).Position);
        RunUntil(() => !user.characterState.IsCurrentState(CharacterFSM.State.Skill));
    }

    /// <summary>Lets it go so many times as fast, as the button of its board does.</summary>
    public void Hasten(float speed)
    {
        Client.Game.BoostTimeScale = speed;
        gameManager.IsBoostingGame = speed > 1;
    }

    public void Run(float seconds) => world.Run(seconds, rules.Frame);

    /// <summary>Gives the seconds that it took; fails when it takes longer than the fight may.</summary>
    public float RunUntil(Func<bool> isSo)
    {
        for (float seconds = 0; seconds <= rules.Seconds + 1; seconds += rules.Frame)
        {
            if (isSo()) return seconds;
            world.Step(rules.Frame);
        }
        throw new TimeoutException("What the fight waits for doesn't happen");
    }

    public Outcome RunToEnd()
    {
        RunUntil(() => Outcome != Outcome.Open);
        return Outcome;
    }

    public void Dispose()
    {
        world.Scene.DestroyChildren();
        Client.Game.Mode = GameMode.None;
    }

    public override void OnModeBegin()
    {
        DamageStatis = new();
        (gameManager.AreaTime, gameManager.NotInBattle, gameManager.gameStarted) = (rules.Seconds, false, true);
        CharacterManager.LoadPreloadTeam(mine, false);
        CharacterManager.LoadPreloadTeam(theirs, true);
        Mine.AddRange(mine.Select(MakeFriend));
        Theirs.AddRange(theirs.Select(MakeFoe));
        gameManager.AutoUseSkill = !rules.Calm;
        foreach (var fighter in All)
        {
            fighter.characterAi.AutoFindPath = fighter.characterAttack.AutoFindTarget = !rules.Calm;
            if (rules.Calm) fighter.characterAi.InitAI(null);
        }
    }

    public override void OnModeLateFrame()
    {
        if (rules.Calm) return;
        if (CharacterManager.GetAliveOf(CharacterUnion.Union_4) is null) gameManager.GameWin(null);
        else if (CharacterManager.GetAliveOf(CharacterUnion.Union_2) is null) gameManager.GameFail();
    }

    public override void GameWinDelay() => Outcome = Outcome.Won;
    public override void GameFailDelay() => Outcome = Outcome.Lost;
    public override void GameTimeUpDelay() => Outcome = Outcome.TimeUp;

    // The party has six places; whoever comes after them is an ally.
    CharacterCom MakeFriend(HeroInfo hero, int place)
    {
        var copy = CharacterManager.InsCharacterFromPreload(hero, Place(place, -1), Quaternion.Identity);
        if (place < Game.Hero.HeroList.Count) return Game.Hero.CreateHero(copy, hero, place);
        var ally = TutorialAlly.SetTemplateToTutorialAlly(copy);
        ally.c.ApplyAttr(hero, false);
        return ally;
    }

    CharacterCom MakeFoe(HeroInfo hero, int place)
    {
        var (position, facing) = (Place(place, 1), Turn.About(Vector3.UnitY, 180));
        if (Client.Game.Pvp) return ArenaEnemy.CreateArenaEnemy(position, facing, new(hero));
        var enemy = Enemy.CreateEnemy(position, facing, new(hero));
        enemy.ActiveSelf();
        return enemy;
    }

    /// <summary>Rows of five with the leader in the middle.</summary>
    Vector3 Place(int place, int side)
    {
        var (row, file) = Math.DivRem(place, TeamSize);
        int fromMiddle = (file + 1) / 2;
        return new Vector3((file % 2 == 0 ? 2 : -2) * fromMiddle, 0, rules.Distance / 2 + 0.8f * fromMiddle + 2.5f * row) * side;
    }
}
