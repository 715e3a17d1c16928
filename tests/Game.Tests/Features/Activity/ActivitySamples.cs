using Engine;
using Game.Tests.Ui;
using GameClient;
using GameUI;

namespace Game.Tests.Features;

static class ActivitySamples
{
    [SampleOf(typeof(GiftPackageInfoDialog))]
    static void Package() => GiftPackageInfoDialog.Show(Client.Activity[14]!.GetTaskInfo(3)!);

    /// <summary>Every page of the board on a Saturday.</summary>
    [Sheet]
    static void ActivityPages(Studio studio)
    {
        studio.SignIn(Account.New, new Core.TestClock { Time = new(2024, 1, 6, 12, 0, 0) });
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

    [Sheet]
    static void Festival(Studio studio)
    {
        studio.SignIn(clock: new Core.TestClock { Time = new(2024, 6, 10, 12, 0, 0) });
        foreach (var open in new[] { static () => AnnouncementDialog.Show(ActivityType.Festival), NoticeDialog.Show })
        {
            open();
            studio.Run(1);
            studio.Shoot();
            UI.Dialog.CloseUI();
            studio.Run(1);
        }
        studio.Shoot();
        LoadingBar.Show("赶路中", static () => { });
        studio.Run(1);
        studio.Shoot();
    }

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
