/*
 * Puts the pinnacle arena's screens into states worth looking at. The SampleOf methods prepare
 * arena data and open a single screen, while the two Sheet methods sign in through the studio,
 * start a match and take pictures during it or after it. Both kinds work on the shared Arena and
 * Match state, so the calls that fill it, such as StandAt and SetSides, come before a screen is
 * shown.
 */
using Game.Tests.Battle;
using static Game.Tests.Features.Climber;

namespace Game.Tests.Features;

static class PinnacleSamples
{
    [SampleOf(typeof(PinnacleArenaBoard))]
    static void Board()
    {
        ScreenSamples.SetUp(static () =>
        {
            Train(80);
            StandAt(17);
        });
        PinnacleArenaBoard.Show();
    }

    [SampleOf(typeof(PinnacleArenaPrepareBoard))]
    static void Prepare()
    {
        ScreenSamples.SetUp(static () =>
        {
            var teams = Deal(Train(100), 7);
            // Takes a pet the player already has and gives one from the pet data only when the
            // list is empty, so SetPet gets a pet in either case.
            teams[0].SetPet(Client.Pet.GetPetList().FirstOrDefault() ?? Kennel.Give(Client.Pet.PetDatas.Keys.First()), -1);
            StandAt(5);
            // The first five of the dealt teams become the default. The reply is awaited below, so
            // that the board opens on teams that are already saved.
            Arena.SetDefaultTeam(teams[..5], Assert.True);
            SignedInStage.AwaitReplies();
        });
        PinnacleArenaPrepareBoard.Show(Arena.EnemyPlayers![0]);
    }

    [SampleOf(typeof(PinnacleArenaTeamInfoDialog))]
    static void Teams()
    {
        StandAt(5);
        PinnacleArenaTeamInfoDialog.Show(Arena.EnemyPlayers![0]);
    }

    [SampleOf(typeof(PinnacleArenaResultBoard))]
    static void Result()
    {
        StandAt(5);
        Match.SetSides(Deal(Train(100), 7), Arena.EnemyPlayers![0]);
        // Match is shared, and AddRange appends, so results of an earlier match would stay in
        // front of these. The seven bouts are four won and three lost, which makes a narrow
        // victory.
        Match.resultDetail.Clear();
        Match.resultDetail.AddRange([true, false, true, true, false, false, true]);
        PinnacleArenaResultBoard.Show();
    }

    [SampleOf(typeof(PinnacleArenaBattleDetailDialog))]
    static void Detail()
    {
        // The log is built from the reply, so the dialog can open only inside this callback. The
        // first player in the reply serves as the enemy and the second one stands in the player's
        // own place.
        Client.DataPack.Ask("PinnacleArena", "RefreshEnemy", null, Assert.True, static reply =>
        {
            var rival = reply[0][0];
            var log = new PinnacleArenaBattleLog(new JObject
            {
                ["Index"] = 1, ["Result"] = true, ["BattleTime"] = 1, ["PreRanking"] = 9, ["CurRanking"] = 5,
                ["Enemy"] = rival["Player"].Copy(), ["Self"] = reply[0][1]["Player"].Copy(),
            });
            // Three bouts that go won, lost, won agree with the Result of true given to the log
            // above.
            log.InitBattleDetail(new()
            {
                ["ResultDetail"] = new JArray { true, false, true }, ["EnemyTeam"] = rival["PArena"].Copy(),
                ["SelfTeam"] = reply[0][1]["PArena"].Copy(),
            });
            PinnacleArenaBattleDetailDialog.Show(log);
        });
    }

    /// <summary>A whole match as it is fought, and the screens after it.</summary>
    [Sheet]
    static void PinnacleMatch(Studio studio)
    {
        studio.SignIn();
        Challenge(Train(75));
        studio.Run(0.3f);
        studio.Shoot("the charge");
        studio.Run(6);
        studio.Shoot();
        // Waits for a recorded result instead of a fixed time, since the length of a bout depends
        // on the fight.
        PlayedLevel.Until(static () => Match.resultDetail.Count == 1);
        studio.Run(0.7f);
        studio.Shoot("the second bout");
        // Leaves the second bout almost no time, so that it ends by the clock and not by a defeat.
        PlayedLevel.Driver.AreaTime = 0.1f;
        PlayedLevel.Until(static () => Match.resultDetail.Count == 2);
        studio.Run(0.7f);
        studio.Shoot("the third, after one lost by the clock");
        UntilMenu(UIType.Menu_PinnacleArenaResult);
        studio.Run(1.2f);
        studio.Shoot();
        studio.Run(2);
        studio.Shoot();
    }

    [Sheet]
    static void PinnacleScreens(Studio studio)
    {
        var stage = studio.SignIn();
        Challenge(Train(60));
        Decide("WLL");
        UntilMenu(UIType.Menu_PinnacleArenaResult);
        studio.Run(2);
        studio.Shoot("lost");
        stage.Press("返回");
        // The loading bar has to be gone first, or it could still be in the pictures that follow.
        PlayedLevel.Until(static () => !LoadingBar.IsShowing);
        Action[] screens =
        [
            PinnacleArenaLogDialog.Show, PinnacleArenaRuleDialog.Show, CompeteBoard.Show,
            static () => RankingBoard.Show(UIRankingType.PinnacleArena), static () => PinnacleArenaPrepareBoard.Show(null),
        ];
        // Each dialog is closed before the next opens, so that the pictures don't show one on top
        // of another.
        foreach (var show in screens)
        {
            show();
            stage.Run(1.5f);
            studio.Shoot();
            UI.Dialog.CloseUI();
        }
    }
}
