/*
 * Opens the tower's screens and dialogs in states worth looking at, and takes pictures of them.
 * The samples show one screen each; TowerScreens reuses several of them as steps in a row, while
 * TowerFights plays two real battles. Progress comes from TowerShortcuts, which only opens floors
 * and never closes any, so the steps of a sheet have to go from the lowest floor up.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

static class ExpTowerSamples
{
    [SampleOf(typeof(ExpTowerMainBoard))]
    static void Board()
    {
        ScreenSamples.SetUp(static () => TowerShortcuts.ClimbTo(9));
        ExpTowerMainBoard.Show();
    }

    [SampleOf(typeof(ExpTowerEnterDialog))]
    static void Enter() => ExpTowerEnterDialog.Show(1, null);

    [SampleOf(typeof(ExpTowerBuyTicketDialog))]
    static void Buy() => ExpTowerBuyTicketDialog.Show(new(10200, 30), null);

    [SampleOf(typeof(TowerBossVictoryBoard))]
    static void Victory() => TowerBossVictoryBoard.show(36);

    [SampleOf(typeof(ExpTowerUnlockDialog))]
    static void Unlock() => ExpTowerUnlockDialog.Show(36);

    [SampleOf(typeof(ExpTowerGetRewardDialog))]
    static void Reward()
    {
        // Filled by the set-up below, which has to have run before the dialog is shown with it.
        ExpTowerInfo? run = null;
        ScreenSamples.SetUp(() =>
        {
            TowerShortcuts.ClimbTo(1);
            Client.Game.GameInfo.RecodeNowExp();
            run = TowerShortcuts.Run(1, 300);
        });
        ExpTowerGetRewardDialog.Show(run!);
    }

    /// <summary>The foot of the tower for somebody of level 30, its middle and its top, and the dialogs.</summary>
    [Sheet]
    static void TowerScreens(Studio studio)
    {
        studio.SignIn();
        Client.Me.Level.SetLevel(30);
        // The order matters: the board is shown before anything is climbed, then at 9 floors, then
        // at 35. Reward asks for one floor only, which is open by then, so it changes nothing
        // about the climb.
        Action[] screens =
        [
            ExpTowerMainBoard.Show, Board, static () => { TowerShortcuts.ClimbTo(35); ExpTowerMainBoard.Show(); }, Reward,
            Victory, ExpTowerStoreDialog.Show, ExpTowerRuleDialog.Show, Enter, Buy,
        ];
        foreach (var show in screens)
        {
            show();
            studio.Run(3);
            studio.Shoot();
            // Closes what was just shown, so that the next picture isn't taken with it underneath.
            UI.Dialog.CloseUI();
        }
    }

    /// <summary>A keeper, a run at its last minute, and its end.</summary>
    [Sheet]
    static void TowerFights(Studio studio)
    {
        studio.SignIn();
        TowerShortcuts.ClimbTo(17);
        // After a climb to 17, floor 18 is still locked and is fought for its keeper, while floor
        // 17 is open and is played as a run. The second number is the remaining time below which
        // the middle picture is taken.
        foreach (var (floor, until) in new[] { (18, 84), (17, 58) })
        {
            var battle = new ExpTowerInfo(Client.ExpTower.TowerLevels[floor], false);
            // StartGame is called without the screen on which a team is chosen, so the team is
            // saved beforehand.
            Client.ExpTower.SaveTeam(PlayedLevel.TeamAtPace(battle.TowerLevelInfo.Data.RecommendLevel));
            PlayedLevel.Enter(() => battle.StartGame(Assert.True));
            PlayedLevel.Driver.AutoUseSkill = true;
            studio.Run(2.5f);
            studio.Shoot();
            PlayedLevel.Until(() => PlayedLevel.Driver.AreaTime < until);
            studio.Shoot();
            // The battle plays itself until its closing dialog opens; two more seconds let that
            // dialog settle before the picture.
            PlayedLevel.Until(static () => UI.Dialog.CurrentDialog != UIType.None);
            studio.Run(2);
            studio.Shoot();
            Client.Game.CloseMap();
        }
    }
}
