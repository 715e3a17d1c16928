/*
 * Sets up the trial screens and fights for pictures. The samples each open one screen in a telling
 * state, and TrialScreens reuses two of them among the boards it shoots one after another.
 * TrialFights plays a level of each kind and shoots it twice. Which chapters are open depends on
 * the day, so the screens are shot with the clock of Wednesday.
 */
using Game.Tests.Battle;

namespace Game.Tests.Features;

/// <summary>
/// The tests of the trials start from this clock as well; a new one is made at each use, so nobody
/// moves another's time.
/// </summary>
static class TrialSamples
{
    /// <summary>At noon; the supplies' first and third chapter are open.</summary>
    public static TestClock Wednesday => new() { Time = new(2024, 1, 3, 12, 0, 0) };

    [SampleOf(typeof(TrialsLevelDialog))]
    static void Levels()
    {
        var open = Client.Trial.GetAllChapters(TrialType.Supply).Find(static chapter => chapter.TodayCanEnter)!; // another each day
        // The first three levels get rank 3 and the fourth rank 2, so that the list shows levels
        // cleared in full, one cleared less well and those after it.
        foreach (var (step, level) in open.Trials.Values.Take(4).Index()) level.Init(new() { ["ClearRank"] = step < 3 ? 3 : 2 });
        TrialsLevelDialog.Show(open);
    }

    [SampleOf(typeof(TrialsMapInfoDialog))]
    static void Closed() => TrialsMapInfoDialog.Show(Client.Trial.GetChapter(422)!);

    [SampleOf(typeof(TrialsWeaponBoard))]
    static void Ring() => UI.Dialog.ShowUI<TrialsWeaponBoard>(Screens.All.First(static one => one.Class == typeof(TrialsWeaponBoard)).Info);

    [Sheet]
    static void TrialScreens(Studio studio)
    {
        studio.SignIn(clock: Wednesday);
        Action[] screens =
        [
            TrialBoard.Show, TrialsSupplyBoard.Show, TrialsEquipmentBoard.Show, Levels, Closed,
            static () => GameLevelInfoDialog.Show(Client.Trial[431005]!, false, -1),
        ];
        // Each screen gets 1.5 seconds to come in before its picture and is closed again, so that
        // it doesn't lie beneath the next.
        foreach (var show in screens)
        {
            show();
            studio.Run(1.5f);
            studio.Shoot();
            UI.Dialog.CloseUI();
        }
    }

    /// <summary>The first wave and the chief in each kind's place.</summary>
    [Sheet]
    static void TrialFights(Studio studio)
    {
        studio.SignIn();
        foreach (int id in new[] { 411002, 421003, 431001 })
        {
            var level = Client.Trial[id]!.Data;
            PlayedLevel.Rehearse(level.MyInfo, PlayedLevel.TeamAtPace(level.EnterLevel), GameMode.Trial);
            // Nobody presses anything here, so the heroes have to use their skills by themselves
            // to get as far as the chief.
            PlayedLevel.Driver.AutoUseSkill = true;
            // The order matters: the fight is played on from the first wave until the chief
            // appears.
            foreach (var isThere in new Func<bool>[]
            {
                static () => !PlayedLevel.Driver.NotInBattle, static () => Boss.bossList.Exists(IsSeen)
            })
            {
                PlayedLevel.Until(isThere);
                studio.Run(4);
                studio.Shoot(level.MapName);
            }
        }

        // A boss may be in the list before it is active, and the walk between waves isn't worth a
        // picture.
        static bool IsSeen(Boss boss) => boss.Node.IsActive && !PlayedLevel.Driver.NotInBattle;
    }
}
