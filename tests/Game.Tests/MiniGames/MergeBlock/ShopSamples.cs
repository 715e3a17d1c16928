/*
 * Gives the wardrobe, shop and records enough purchases and scores to look used, and draws them
 * for the sheets. Each sheet begins with Enter, which signs in, opens merge-block past its
 * tutorial and returns the player's package. The sheet then buys and selects directly on that
 * package before showing pages, running time for them to settle and shooting.
 */
using OrvPlugin.Localization;
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

/// <summary>Merge-block's wardrobe, shop and records with something to show.</summary>
static class ShopSamples
{
    /// <summary>
    /// Buys themes in order until 1005 is next, so the wardrobe shows owned and unowned ones
    /// together.
    /// </summary>
    [SampleOf(typeof(PackageDialog))]
    static void Wardrobe()
    {
        while (ClientData.Package.Themes.Next < 1005) ClientData.Package.Themes.Buy(ClientData.Package.Themes.Next);
        PackageDialog.Show();
    }

    /// <summary>
    /// Has no callbacks, as the dialog is only looked at.
    /// </summary>
    static void Question() => ConfirmDialog.Show("继续", "取消", "CONFIRM_SAVE_ARCHIVE".ToLocalized(), null, null);

    [SampleOf(typeof(StatisticsDialog))]
    static void Records()
    {
        // Stored before the dialog is shown; the values are unsorted and include a zero to show an
        // empty bar's case.
        Host.Save["WeekRankList"] = new JArray { 4200, 0, 12850, 9310, 128400, 56020, 88760 };
        StatisticsDialog.Show();
    }

    [Sheet]
    static void BlockWardrobe(Studio studio)
    {
        var package = Enter(studio);
        for (int i = 0; i < 30; i++) package.BuyBlockPackage(false);
        for (int i = 0; i < 4; i++) package.Effects.Buy(package.Effects.Next);
        package.SelectBlockTheme = ItemType.Block_3;
        // Comes after the purchases and the selection, because it also opens the dialog.
        Wardrobe();
        foreach (var (tab, page) in new[] { (0, 0), (0, 1), (1, 0), (1, 1), (2, 0), (3, 0) })
        {
            ((PackageDialog)Visit.Page!).OnTabBtnClick(tab);
            // Tabs without a page view are simply shot as they are.
            Visit.Page.Node.GetBelow<PageView>(false)?.ChangePageNum(page);
            studio.Run(1.5f);
            studio.Shoot();
        }
    }

    [Sheet]
    static void BlockShop(Studio studio)
    {
        Enter(studio);
        studio.Run(2);
        foreach (var show in new Action[] { ShopDialog.Show, EndOfShop, GiftDialog.Show, VIPDialog.Show, RemoveAdsBuyDialog.Show,
                     FreeCoinsDialog.Show, Records, SettingBoard.Show, Question, LocalizationBoard.Show })
        {
            // Each dialog is drawn over the first page alone, not over the one before.
            Pages.CloseAllButFirst();
            show();
            studio.Run(1.5f);
            studio.Shoot();
        }

        void EndOfShop()
        {
            ShopDialog.Show();
            // The dialog gets a second to lay out its list before it is scrolled to the end.
            studio.Run(1);
            Visit.Page!.Node.GetBelow<ScrollView>()!.Progress = new(0, 1);
        }
    }

    /// <summary>Each skin on the board, before another background and with another trail.</summary>
    [Sheet]
    static void BlockSkins(Studio studio)
    {
        var package = Enter(studio);
        while (!package.CheckHaveAllBlock()) package.BuyBlockPackage(false);
        package.BuyThemeBag(EThemeBagType.letter);
        ClientData.Game.UnlockSaw = true;
        foreach (var type in new[] { ItemType.Block_2, ItemType.Block_3, ItemType.Block_4, ItemType.Block_5, ItemType.Theme_Bag })
        {
            package.Themes.Buy(package.Themes.Next);
            (package.SelectBlockTheme, ClientData.Game.InitNumber) = (type, 18);
            package.Effects.Buy(package.Effects.Next);
            // The selections were set directly, so both events are raised by hand before the board
            // restarts with the new look.
            EventManager.RefreshTheme.Trigger();
            EventManager.RefreshEffect.Trigger();
            PlayBoard.Ins!.Restart();
            studio.Run(1.5f);
            var input = World.Current.Get<Input>();
            for (int step = 0; step < 14; step++)
            {
                // Moves in 14 steps from column 1, row 3 to column 3.6, row 6.25, taking 0.7
                // seconds in all, so that a trail forms.
                input.FeedPointer(PlayBoard.Ins.board.ToScreen(BlockBoards.At(1 + step * 0.2f, 3 + step * 0.25f)));
                // Pressed only after the pointer has its first place.
                if (step == 0) input.Feed(PointerButton.Left, true);
                studio.Run(0.05f);
            }
            // Shot before the release, while the trail is still there.
            studio.Shoot();
            input.Feed(PointerButton.Left, false);
        }
        foreach (int theme in (int[])[1007, 1009, ModPackage.ThemeBagTheme])
        {
            // Buys until a purchase is refused, so the theme selected next is owned.
            while (package.Themes.Buy(package.Themes.Next)) { }
            package.Themes.Selected = theme;
            MainBoard.Show();
            studio.Run(1);
            studio.Shoot();
        }
    }

    /// <summary>
    /// Signing in comes before entering, and the package is read last, so it belongs to the game
    /// just entered.
    /// </summary>
    static ModPackage Enter(Studio studio)
    {
        studio.Resize(480, 800);
        studio.SignIn();
        Pages.EnterGameOf(typeof(PackageDialog));
        BlockPlayer.SkipTutorial();
        return ClientData.Package;
    }
}
