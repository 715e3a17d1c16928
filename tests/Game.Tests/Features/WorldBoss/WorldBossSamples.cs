/*
 * Brings the world boss's boards, entrance and fight into states worth a picture. The sheets sign
 * in through a clock from Lair, reach their state by the game's own calls, and let the studio take
 * strips or single shots. Minutes count from the field's opening at 12:00, and moving the clock is
 * what opens or closes the seal.
 */
using Game.Tests.Battle;
using Game.Tests.Scene;

namespace Game.Tests.Features;

/// <summary>The world boss's screens with something to show.</summary>
static class WorldBossSamples
{
    [SampleOf(typeof(WorldBossBoard))] static void Board() => WorldBossBoard.ShowAtOnce();
    [SampleOf(typeof(WorldBossNameBoard))] static void Name() => WorldBossNameBoard.Show(0, "太古邪神");
    [SampleOf(typeof(WorldBossTeamBoard))] static void Team() => WorldBossTeamBoard.Show(new KeptWorldBossTeam());

    /// <summary>The board before its lair, sealed and open.</summary>
    [Sheet]
    static void BossSeal(Studio studio)
    {
        // Twenty minutes before the opening, 11:40, so the board first shows the seal.
        var clock = SignIn(studio, -20);
        WorldBossBoard.Show();
        PlayedLevel.Until(static () => UI.Interface.CurrentScene == UISceneName.SCENE_BOSSSHOW);
        studio.Strip(1, 3);
        // From 11:40 to 12:20, inside the opening hours, while the same board stays on show.
        clock.Time = clock.Time.AddMinutes(40);
        studio.Strip(1, 1);
    }

    /// <summary>The entry on the main screen, the talk with the warden, and the ranking.</summary>
    [Sheet]
    static void BossWarden(Studio studio)
    {
        var stage = studio.SignIn(clock: Lair.ClockAt(20));
        UI.EventMgr.RegisterListener();
        Town.Enter(PortalEnum.ZhuCheng);
        studio.Strip(1, 1.5f);
        stage.Press(nameof(WorldBossButton));
        stage.UntilTalkWith(100021);
        studio.Strip(1, 0.5f);
        stage.Press("排行榜");
        studio.Strip(1, 1);
    }

    [Sheet]
    static void BossEntrance(Studio studio)
    {
        SignIn(studio, 20);
        Lair.Start();
        studio.Run(0.6f);
        studio.Strip(6, 1.3f);
    }

    [Sheet]
    static void BossFight(Studio studio)
    {
        var clock = SignIn(studio, 20);
        Lair.Fight();
        // Passed on the clock rather than set, so that the fight is played through these seconds.
        clock.Pass(7);
        EggsSpawner.Ins.SpawnNext();
        clock.Pass(1);
        studio.Shoot();
        // The circle comes up in the course of the fight, so its moment is awaited, not counted.
        clock.Until(static () => Lair.Board.goCircle.Active);
        clock.Pass(0.5);
        studio.Shoot("warning");
    }

    /// <summary>A fight to its end, and the boards afterwards.</summary>
    [Sheet]
    static void BossRound(Studio studio)
    {
        var clock = SignIn(studio, 20);
        Lair.Fight(8001, 8014);
        // The two waits follow the order of the fight: first a fallen hero's, then, with both
        // heroes spent, the whole team's.
        clock.Until(static () => Lair.Room.MinePlayer.state == FakeWorldBossPlayer.State.WaitHeroCD);
        studio.Strip(1, 0.5f);
        clock.Until(static () => Lair.Room.MinePlayer.state == FakeWorldBossPlayer.State.WaitTeamCD);
        studio.Strip(1, 0.5f);
        WorldBossRewardTipDialog.Show();
        studio.Strip(1, 1);
        UI.Dialog.CloseUI();
        // The round began at 12:20 or later, so two more hours lead past the closing at 13:30.
        clock.Time = clock.Time.AddHours(2);
        studio.Strip(1, 1);
    }

    [Sheet]
    static void BossProgress(Studio studio)
    {
        SignIn(studio, 30);
        Client.WorldBoss.SetTeam(Lair.TeamOf([.. Lair.Heroes]), null);
        // Start and BattleOver are called without entering the room, which leaves 9000 damage for
        // the boards without a fight being played.
        Lair.Field.Start(null);
        Lair.Field.BattleOver(9000, null);
        WorldBossDoors.Enter(WorldBossInfoBoard.Show);
        studio.Strip(1, 1.5f);
        WorldBossTeamBoard.Show(new KeptWorldBossTeam());
        studio.Strip(1, 1.5f);
        WorldBossDoors.Prepare();
        studio.Strip(1, 1.5f);
        WorldBossBuffDialog.Show();
        studio.Strip(1, 1.5f);
    }

    /// <summary>
    /// Hands back the very clock the stage was given, so a sheet that moves it moves the game's
    /// time.
    /// </summary>
    static TestClock SignIn(Studio studio, int minutes)
    {
        var clock = Lair.ClockAt(minutes);
        studio.SignIn(clock: clock);
        return clock;
    }
}
