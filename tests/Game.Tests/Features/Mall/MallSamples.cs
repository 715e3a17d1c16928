/*
 * Puts the mall's dialogs and the activity shops on screen for samples and sheets. Each sheet
 * signs in with a clock set to a day on which its screens have content, then presses or shows one
 * screen after another, lets it settle and shoots it. The dates rest on the realm's calendar, so a
 * change there can leave a sheet without its button.
 */
namespace Game.Tests.Features;

/// <summary>The screens of the mall, the activity shops and the gifts with something to show.</summary>
static class MallSamples
{
    static GameClient.MallPackage Packages => Client.Mall.MallPackage;

    [SampleOf(typeof(MallPackageInfoDialog))] static void Package() => MallPackageInfoDialog.Show(Packages[404]!);

    [SampleOf(typeof(NightPackageDialog))]
    static void Night() =>
        NightPackageDialog.Show(Packages.PackageInfos.First(static one => one.PackageType == GiftPackageType.NightPackage));

    [Sheet]
    static void MallPages(Studio studio)
    {
        var stage = studio.SignIn(clock: new TestClock { Time = MallDays.CatAndSnatch });
        MallBoard.Show(GiftPackageType.Asset);
        foreach (string press in new[] { "资源", "英雄", "招财猫", "一元夺宝" })
        {
            studio.Run(1);
            stage.Press(press);
            // The cat is rolled once and gets 5.4 seconds, so that its reels have stopped when the
            // picture is taken.
            if (press == "招财猫") stage.Press("招财送宝");
            studio.Run(press == "招财猫" ? 5.4f : 1.5f);
            studio.Shoot();
        }
    }

    [Sheet]
    static void MallOffers(Studio studio)
    {
        var stage = studio.SignIn(clock: new TestClock { Time = MallDays.CatAndSnatch });
        // The snatch's dialogs are opened without visiting its page, so the pool is loaded
        // beforehand.
        Client.Mall.MallLuckyOne.InitLuckyOneShop(null);
        foreach (var show in new Action[]
        {
            Package, NightPackageDialog.Show, TimeLimitedGiftDialog.Show, MallOneRechargeDialog.Show, MallOneRuleDialog.Show, MainUI.Show,
        })
        {
            studio.Run(0.5f);
            show();
            studio.Run(1.5f);
            studio.Shoot();
            stage.Escape();
        }
    }

    [Sheet]
    static void ActivityShops(Studio studio)
    {
        var clock = new TestClock();
        var stage = studio.SignIn(clock: clock);
        foreach (var (day, shop) in new[]
        {
            ("2024-02-03", "灯埠夜市"), ("2024-02-03", "周末船集"), ("2024-02-03", "月初清仓"), ("2024-02-10", "新春庙会"),
            ("2024-06-10", "端午渡口"), ("2024-09-17", "中秋月市"),
        })
        {
            clock.Time = DateTime.Parse(day).AddHours(13);
            // Closes the last shop's board, so that the next one is built for the new day.
            stage.Escape();
            ActivityShopBoard.Show();
            studio.Run(1);
            stage.Press(shop);
            studio.Run(1.5f);
            studio.Shoot();
        }
    }
}

/// <summary>Days on which the calendar has what a test needs.</summary>
static class MallDays
{
    /// <summary>
    /// A Saturday at 20:00 lies within the snatch's weekend and after 19:00, when the evening's
    /// package begins.
    /// </summary>
    public static readonly DateTime CatAndSnatch = new(2024, 1, 6, 20, 0, 0);
}
