/*
 * Brings a signed-in player to a chosen moment of a battle, then closes the window or puts it
 * away, and compares what the realm was told. The constructor listens to answered packs and writes
 * those named in reports into told, in the order of their answers. Each entry of moments pairs the
 * way to a moment with the line expected in told, empty where nothing may be reported. The static
 * helpers below play the game up to that moment and stop there, leaving the rest to the test.
 */
using Game.Tests.Features;

namespace Game.Tests.Battle;

/// <summary>
/// What a player has won reaches the realm, and once, though the window is closed or put away right then; a fight that is open doesn't.
/// </summary>
public sealed class ClosedWindowTests : IDisposable
{
    /// <summary>
    /// Packs with other names are answered too, and are passed over.
    /// </summary>
    static readonly HashSet<string> reports =
        ["GameWin", "GameFail", "Win", "Fail", "GetExpTowerReward", "BossWin", "BattleOver", "GameOver"];

    /// <summary>
    /// Told covers everything from the start of the moment to after the closing, so it includes
    /// what the game had reported by itself before the window closed.
    /// </summary>
    static readonly Dictionary<string, (Action<SignedInStage> Play, string Told)> moments = new()
    {
        ["a level is fought"] = (static _ => FightLevel(), ""),
        ["a level is won"] = (static stage => WinLevel(stage, 0.1f), "GameWin"),
        ["a level was won"] = (static stage => WinLevel(stage, 2), "GameWin"),
        ["a win was refused"] = (HaveAWinRefused, "GameWin refused GameWin"),
        ["a level is given up"] = (GiveLevelUp, "GameFail"),
        ["a keeper is fought"] = (static _ => ClimbTower(isRun: false), ""),
        ["a run in the tower has brought something"] = (static _ => ClimbTower(isRun: true), "BossWin GetExpTowerReward"),
        ["a stage is fought"] = (static _ => FightForAStage(), ""),
        ["the way leads to a stage"] = (static stage => GoToAStage(stage), ""),
        ["a stage's last holder has fallen"] = (static _ => FellTheHolders(), "Win"),
        ["a match is open"] = (static _ => Climb("WL"), ""),
        ["a match is decided"] = (static _ => Climb("WW"), "Win"),
        ["a battle is won of which the realm doesn't know"] = (static _ => WinTheOpening(), ""),
        ["a boss was hurt"] = (static _ => HurtBoss(), "BattleOver"),
        ["a guild's raid has begun"] = (static stage => Raid(stage), ""),
        ["a guild's raid has wounded somebody"] = (WoundInARaid, "GameOver"),
    };

    /// <summary>
    /// The stage runs on this clock, so moving it lets an absence pass without playing any frames.
    /// </summary>
    readonly TestClock clock = Lair.ClockAt(20);
    readonly SignedInStage stage;
    readonly List<string> told = [];

    public ClosedWindowTests()
    {
        stage = new(clock: clock);
        BattleRandom.Seed(Luck.Of());
        Client.EventMgr.AddSysListener((PackAnswered answered) =>
        {
            // A refused report is kept as well, so that a refusal and the later success show as
            // two entries.
            if (reports.Contains(answered.Pack.A)) told.Add(answered.Pack.Success ? answered.Pack.A : $"{answered.Pack.A} refused");
        });
    }

    /// <summary>
    /// The theory carries only the names, which also label the cases; the test looks up the actions
    /// by them.
    /// </summary>
    public static TheoryData<string> Moments => [.. moments.Keys];

    public void Dispose() => stage.Dispose();

    [Theory, MemberData(nameof(Moments))]
    public void WhatIsWonStaysWonThoughTheWindowIsClosedWhen(string moment)
    {
        moments[moment].Play(stage);
        App.LocalGame.Close(World.Current);
        // Checked before another frame runs: once Close returns, the report must have been
        // answered.
        Assert.Equal(moments[moment].Told, string.Join(' ', told));
        stage.Run(2);
        // Two more seconds show that nothing is sent a second time.
        Assert.Equal(moments[moment].Told, string.Join(' ', told));
    }

    /// <summary>
    /// With two bouts won the match is decided and its win counts; at one each it is open and
    /// nothing is reported.
    /// </summary>
    [Theory, InlineData("WW", "Win"), InlineData("WL", "")]
    public void WhoPutsTheWindowAwayIsSentOutOfAMatchUnlessItIsDecided(string bouts, string expected)
    {
        Climb(bouts);
        PutTheWindowAway(seconds: 1);
        Assert.Equal(expected, string.Join(' ', told));
    }

    [Fact]
    public void WhoIsSignedOutAfterTooLongAnAbsenceKeepsWhatARunHasGathered()
    {
        ClimbTower(isRun: true);
        PutTheWindowAway(Client.System.PauseTimeToLogout);
        // Only the last entry is looked at, since the run may have told of a beaten boss before
        // it. The reward has to go out before the sign-out.
        Assert.Equal((false, "GetExpTowerReward"), (Client.IsInited, told[^1]));
    }

    void PutTheWindowAway(int seconds)
    {
        var window = World.Current.Get<AppEvents>();
        window.Feed(minimized: true, focused: false);
        // The absence is measured by the clock between the two feeds, so it has to move while the
        // window is minimized.
        clock.Time += TimeSpan.FromSeconds(seconds);
        window.Feed(minimized: false, focused: true);
        // What follows from the return takes some frames.
        stage.Run(5);
    }

    static void FightLevel()
    {
        PlayedLevel.Start(1001, 8003);
        PlayedLevel.Until(static () => !PlayedLevel.Driver.NotInBattle);
    }

    static void WinLevel(SignedInStage stage, float secondsAgo)
    {
        FightLevel();
        PlayedLevel.Driver.GameWin(null);
        // After 0.1 seconds the window closes right upon the win, after 2 some time later; either
        // way one GameWin is expected.
        stage.Run(secondsAgo);
    }

    static void HaveAWinRefused(SignedInStage stage)
    {
        FightLevel();
        var reward = Client.Game.GameInfo.Reward;
        reward.GoldReward += 1_000_000; // more than the realm believes
        PlayedLevel.Driver.GameWin(null);
        // The question comes up once the refusal has arrived.
        PlayedLevel.Until(static () => NoticeTip.IsAsking);
        // With the gold back at its true amount, the report sent again on closing is accepted,
        // hence "GameWin refused GameWin".
        reward.GoldReward -= 1_000_000;
    }

    static void GiveLevelUp(SignedInStage stage)
    {
        FightLevel();
        // The buttons are found by their labels: pause, give up the battle, confirm.
        stage.Press("暂停");
        stage.Press("放弃战斗");
        stage.Press("确定");
    }

    static void ClimbTower(bool isRun)
    {
        if (isRun) TowerShortcuts.ClimbTo(1);
        Client.ExpTower.SaveTeam(PlayedLevel.TeamAtPace(60));
        PlayedLevel.Enter(() => new ExpTowerInfo(Client.ExpTower.TowerLevels[1], false).StartGame(Assert.True));
        PlayedLevel.Until(static () => Enemy.enemies.Count > 0);
        // Kills go on until more than 3 are counted, so that the run has something to report; a
        // keeper's fight stops at the first enemies.
        if (isRun) PlayedLevel.Until(static () => ((ExpTowerInfo)Client.Game.MapInfo!).Kills > 3, PlayedLevel.KillEnemies);
    }

    static void FightForAStage()
    {
        March.Train();
        March.SetOut();
        March.Enter();
    }

    static void GoToAStage(SignedInStage stage)
    {
        March.Train();
        March.SetOut();
        March.Stage.StartGame(Assert.True);
        stage.Run();
        // Guards the moment itself: the start was accepted, but the battle must not have begun.
        Assert.False(GameManager.ins is { gameStarted: true });
    }

    static void FellTheHolders()
    {
        March.Train();
        March.FellTheHolders();
    }

    static void Climb(string bouts)
    {
        Climber.Challenge(Climber.Train(50));
        // Two wins decide a match of three, which is what "WW" and "WL" rely on.
        Assert.Equal(3, Climber.Match.RivalTeams.Count);
        Climber.Decide(bouts);
    }

    static void WinTheOpening()
    {
        var level = new TutorialMapInfo("BattleHarbor", "");
        level.AddHero(8005, 5, 11, 60);
        LoadingBar.Show("", null);
        // This battle is begun without the realm, so its win has nobody to be reported to.
        PlayedLevel.Enter(() => level.StartGame(null));
        PlayedLevel.Driver.GameWin(null);
    }

    static void HurtBoss()
    {
        Lair.Fight(8001);
        // The boss is only wounded and the battle stays open, yet the damage done has to be
        // reported.
        Lair.Room.Boss!.characterHealth.CauseDamage(700, false, false, Lair.Room.AliveLeader, true);
    }

    static void Raid(SignedInStage stage)
    {
        CampaignShortcuts.SaveTeam(Lair.Heroes);
        stage.EnterGuild();
        PlayedLevel.Enter(static () => GuildYard.Raid()!.StartGame(Assert.True));
        PlayedLevel.Until(static () => Enemy.enemies.Exists(static enemy => enemy.IsAlive));
    }

    static void WoundInARaid(SignedInStage stage)
    {
        Raid(stage);
        // The same raid without a wound reports nothing; this damage is what makes closing send
        // GameOver.
        Enemy.enemies[0].characterHealth.CauseDamage(700, false, false, Game.Hero.CurrentAliveLeader, true);
    }
}
