/*
 * Draws the activity screens for looking at, with no checks on what they show. A sheet signs in,
 * sets the clock or opens a screen, lets the studio run so that it can build up, and shoots. The
 * dialogs opened inside a loop are closed before the next turn, so that one picture does not lie
 * over another.
 */
namespace Game.Tests.Features;

static class ActivitySamples
{
    /// <summary>
    /// Needs activity 14 in the catalogue with a task 3; without them there is nothing to show and
    /// the call fails.
    /// </summary>
    [SampleOf(typeof(GiftPackageInfoDialog))]
    static void Package() => GiftPackageInfoDialog.Show(Client.Activity[14]!.GetTaskInfo(3)!);

    /// <summary>Every page of the board on a Saturday.</summary>
    [Sheet]
    static void ActivityPages(Studio studio)
    {
        studio.SignIn(Account.New, new TestClock { Time = new(2024, 1, 6, 12, 0, 0) });
        StoryShortcuts.RiseTo(30);
        studio.Run(1);
        foreach (var activity in Client.Activity.GetActivityList(ActivityType.Normal))
        {
            AnnouncementDialog.Open(ActivityType.Normal, activity);
            studio.Run(1);
            studio.Shoot(activity.Title);
            UI.Dialog.CloseUI();
        }
    }

    /// <summary>The board in each festival of a year, and what else tells of the last.</summary>
    [Sheet]
    static void Festival(Studio studio)
    {
        var clock = new TestClock();
        DateTime[] days =
        [
            new(2024, 2, 10), new(2024, 2, 24), new(2024, 4, 4), new(2024, 6, 10), new(2024, 8, 10), new(2024, 9, 17), new(2024, 10, 11),
            new(2024, 12, 21),
        ];
        studio.SignIn(clock: clock);
        foreach (var day in days)
        {
            // Noon lies well inside the festival's day. The run before opening gives the client
            // time to follow the jump of the clock.
            clock.Time = day.AddHours(12);
            studio.Run(4);
            AnnouncementDialog.Show(ActivityType.Festival);
            studio.Run(1);
            studio.Shoot($"{day:M-d}");
            UI.Dialog.CloseUI();
        }
        // The clock still stands at the last festival, so the notice, the main screen behind it
        // and the loading picture are all taken in its dress.
        NoticeDialog.Show();
        studio.Run(1);
        studio.Shoot();
        UI.Dialog.CloseUI();
        studio.Run(1);
        studio.Shoot();
        LoadingBar.Show("赶路中", static () => { });
        studio.Run(1);
        studio.Shoot();
    }

    /// <summary>
    /// One picture node is used again for each banner at a fixed size. The files are sorted because
    /// a folder lists them in no promised order.
    /// </summary>
    [Sheet]
    static void Banners(Studio studio)
    {
        studio.SignIn();
        var picture = new Node("Banner", UI.Tip.Node).Add<UiRect>().Node.Add<Picture>();
        picture.Node.Rect!.Size = new(1200, 560);
        foreach (string file in Directory.GetFiles(Path.Combine(DataFolder.Content, "art", "banners")).Order())
        {
            picture.Path = $"banners/{Path.GetFileNameWithoutExtension(file)}";
            studio.Run(0.1f);
            studio.Shoot(picture.Path);
        }
    }
}
