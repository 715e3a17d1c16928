/*
 * Puts the screens and fights of the arena and of glory on show. Methods marked SampleOf bring up
 * one screen with the data it needs, and those marked Sheet take a series of pictures with a
 * Studio. Fights come from Duels, with teams from PlayedLevel, and requests have to be answered
 * before a screen is pictured or an enemy used.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

static class ArenaSamples
{
    [SampleOf(typeof(ArenaLogDialog))]
    static void Log()
    {
        // The log needs a fight to show. A best place of 0 means that none has been won yet, so a
        // further call adds no second fight.
        if (Client.Arena.HistroyRanking == 0) Duels.InArena(isWon: true);
        ArenaLogDialog.Show();
    }

    /// <summary>
    /// The dialog opens only in the callback, since the champion is known only after the reply.
    /// </summary>
    [SampleOf(typeof(TeamInfoDialog))]
    static void Champion() => Client.Arena.GetTopOnePlayerInfo(static _ => TeamInfoDialog.Show(Client.Arena.TopOnePlayer!));

    [SampleOf(typeof(ArenaVictoryBoard))]
    static void Victory()
    {
        // The victory screen tells of the current fight, so one is set up before it is shown.
        ScreenSamples.SetUp(static () =>
            Client.Game.SetUp(Duels.With(PlayedLevel.TeamAtPace(38)), GameMode.Arena, PlayedLevel.TeamAtPace(42)));
        ArenaVictoryBoard.Show();
    }

    [Sheet]
    static void ArenaScreens(Studio studio)
    {
        // A fixed time keeps the times in the pictures the same from run to run.
        studio.SignIn(clock: new TestClock { Time = new(2024, 1, 3, 12, 0, 0) });
        bool[] results = [true, true, false, true];
        Action<bool>[] fights = [Duels.InGlory, Duels.InArena];
        // Four results for each of the two modes make eight fights, so both logs show wins and a
        // loss.
        foreach (bool isWon in results)
            foreach (var fight in fights)
            {
                fight(isWon);
                GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY); // in place of the fight's, which is still on its way
            }
        UI.Load.CloseUI();
        Action[] screens =
        [
            CompeteBoard.Show, ArenaBoard.Show, Champion, ArenaLogDialog.Show, ArenaRuleDialog.Show, ArenaBestRankingDialog.Show,
            ArenaChampionDialog.Show, static () => RankingBoard.Show(UIRankingType.Arena), GloryBoard.Show, GloryLogDialog.Show,
            GloryRuleDialog.Show, static () => WorldBossTeamBoard.Show(new KeptGloryTeam()),
        ];
        foreach (var show in screens)
        {
            show();
            SignedInStage.AwaitReplies();
            studio.Run(2.5f);
            studio.Shoot();
            // The two main boards stay open, so the dialogs after them are pictured on top. The
            // order of the list therefore matters: each board has to come before its own dialogs.
            if (UI.Dialog.CurrentScreen is not (ArenaBoard or GloryBoard)) UI.Dialog.CloseUI();
        }
    }

    /// <summary>A real rival on both of glory's grounds.</summary>
    [Sheet]
    static void GloryFights(Studio studio)
    {
        studio.SignIn();
        Assert.True(Duels.Granted(Client.Glory.RefreshInfo));
        Assert.True(Duels.Granted(static onDone => Client.Glory.SaveDefenceTeam(Duels.GloryTeam(Client.Me.GetMyHeros()), onDone)));
        foreach (string scene in new[] { "GloryDawn", "GloryStars" })
        {
            // A new enemy is asked for before each ground, after the defence has been saved once
            // for both.
            Assert.True(Duels.Granted(Client.Glory.RefreshEnemy));
            Duels.Rehearse(Client.Glory.Team!, Client.Glory.EnemyPlayers!.Team!, GameMode.Glory, scene);
            studio.Shoot(scene);
            // Waits until two have fallen, on whichever side, so that the picture shows a fight
            // well under way.
            PlayedLevel.Until(static () => GameModeGlory.Ins!.EnemyDiedNum + GameModeGlory.Ins.HeroDiedNum > 1);
            studio.Run(0.6f);
            studio.Shoot();
        }
    }

    /// <summary>Both grounds from the charge to the victory.</summary>
    [Sheet]
    static void ArenaFights(Studio studio)
    {
        studio.SignIn();
        foreach (string scene in new[] { "ArenaDay", "ArenaNight" })
        {
            Duels.Rehearse(PlayedLevel.TeamAtPace(42), PlayedLevel.TeamAtPace(38), scene: scene);
            studio.Shoot(scene);
            studio.Run(7);
            studio.Shoot();
        }
        // Only the fight on the last ground, by night, is fought to its end.
        Duels.FightOut();
        studio.Run(4);
        studio.Shoot("won");
    }
}
