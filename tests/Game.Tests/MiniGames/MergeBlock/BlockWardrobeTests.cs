/*
 * Buys and wears backgrounds, trails, block skins and the letter collection, and checks prices,
 * looks and paging in the wardrobe. Tests either touch the pages or call ModPackage directly to
 * reach a late state quickly, as BuySkins does. OpenBlocks opens the tab of the skins, and Cells
 * and Background read what is shown at that moment. ComeAgain enters the game anew, so what is
 * found afterwards was saved. A new player starts with 100 coins, on which the expected balances
 * rest.
 */
using System.Numerics;
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

public sealed class BlockWardrobeTests : IDisposable
{
    readonly SignedInStage stage = new();

    public BlockWardrobeTests() => ComeAgain();

    static ModPackage Package => ClientData.Package;
    static ModGameData Owned => ClientData.GameData;
    /// <summary>
    /// Looked up anew at each use, since it belongs to whichever page is on top.
    /// </summary>
    static PageView Cells => Visit.Page!.Node.GetBelow<PageView>(false)!;
    static string Background => $"{Host.Menu.Node.GetBelow<ShowTheme>(false)!.Get<Picture>()!.Path}";

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhatIsBoughtIsWornAndFoundAgainAtTheNextVisit()
    {
        stage.Touch("Skins");
        stage.TouchOn<PackageDialog>("桃溪"); // not yet its turn
        stage.Touch("竹林");
        // The first touch must change nothing; the bamboo costs 80 of the 100 coins.
        Assert.Equal((20, "mergeblock/theme/bamboo"), (Owned.TotalCoin, Background));

        stage.Touch("拖尾");
        // With 20 coins left this leads to the shop instead of a purchase.
        stage.Touch("落英"); // too dear
        var shop = stage.UntilPage<ShopDialog>();
        stage.Await(static () => Visit.Texts.Contains("500 铜钱"), "the products");
        shop.Node.GetBelow<ScrollView>()!.Progress = new(0, 1);
        stage.Touch("￥12");
        stage.Pay();
        stage.UntilPage<CoinsFlyPanel, ShopDialog>();
        stage.Escape();
        stage.TouchOn<PackageDialog>("落英");
        stage.Touch("方块");
        stage.Touch("Buy");
        int number = Package.GetBlockThemeList(ItemType.Block_2)[0];
        // The skin goes to a number that the game picks, and that number moves to the first cell.
        Assert.Equal($"{number}", Cells.Items[0].Node.GetBelow<Label>()!.Text);

        ComeAgain();
        // 500 coins were bought, 60 went for the trail and 5 for the first skin. The next skin
        // costs 15.
        Assert.Equal((20 + 500 - 60 - 5, 15, "mergeblock/theme/bamboo"), (Owned.TotalCoin, Package.BlockPrice, Background));
        // The second block has another number, which has no skin yet: 7 goes with 8, and 25 with
        // 1. So one bought and one plain face must be found.
        stage.BeginBlocks($"{number} . {number % 25 + 1}");
        var faces = Studio.Find<BlockItem>(PlayBoard.Ins!.board.Node).Select(static block => $"{block.face.Path}");
        Assert.Equal(["casual/tile/face", "mergeblock/skin/plate/face"], faces.Order());
        stage.DragBlock(BlockBoards.Way("0,0 0,1 0,2"));
        Assert.All(PlayBoard.Ins!.effects.Trail!.Items, static flakes => Assert.Equal("mergeblock/package/blossom", $"{flakes.Picture}"));
        Assert.Contains(PlayBoard.Ins.effects.Trail.Items, static flakes => flakes.Count > 0);

        stage.Touch("Skins");
        stage.TouchOn<PackageDialog>("荷塘");
        stage.Touch("拖尾");
        stage.Touch("无痕");
        // Changing the background and taking the trail off have cost nothing: 455 is still 20 +
        // 500 - 60 - 5.
        Assert.Equal((455, "mergeblock/theme/pond", null), (Owned.TotalCoin, Background, PlayBoard.Ins.effects.Trail));
    }

    [Theory]
    [InlineData(0, ItemType.Block_2, 5)]
    [InlineData(24, ItemType.Block_2, 145)]
    [InlineData(25, ItemType.Block_3, 50)]
    [InlineData(38, ItemType.Block_3, 1350)]
    [InlineData(45, ItemType.Block_3, 1450)]
    [InlineData(74, ItemType.Block_4, 1730)]
    [InlineData(99, ItemType.Block_5, 2150)]
    public void SkinsAreSoldTypeAfterTypeAtRisingPrices(int bought, ItemType onSale, int price)
    {
        // Each type has a skin for 25 numbers, so purchase 26 begins Block_3 at 50. 99 purchases
        // leave one skin of Block_5.
        BuySkins(bought);
        Assert.Equal((onSale, price), (Package.CurBlockThemeType, Package.BlockPrice));
        // The numbers wearing a Block_2 skin grow to 25 and stay there, as buying further types
        // doesn't change what is worn.
        Assert.Equal(Math.Min(bought, 25),
            Enumerable.Range(1, 25).Count(static number => Package.BlockShowPackageId(number) == 3200 + number));
    }

    [Fact]
    public void TheLastSkinEndsTheSale()
    {
        BuySkins(99);
        Owned.TotalCoin = 9000;
        var page = OpenBlocks();
        stage.Touch("Buy");
        stage.Run(2);
        stage.Touch("Buy");
        // The last skin takes 2150 of the 9000. The second press finds nothing to sell and takes
        // nothing.
        Assert.Equal((6850, "0", false), (Owned.TotalCoin, page.price.Text, Package.CheckBlockPackagePoint()));
        Assert.DoesNotContain(Cells.Items.Take(25), static cell => ((TimeBlockItem)cell).mask.Active);
    }

    [Fact]
    public void ADoubleClickBuysOneSkin()
    {
        var input = World.Current.Get<Input>();
        input.FeedPointer(OpenBlocks().btnBuy.Node.Rect!.OnScreen.Center);
        // Each change of the button gets a frame of its own, so both clicks are really seen. The
        // first skin costs 5, and the 95 left would pay for a second at 15.
        foreach (bool isDown in new[] { false, true, false, true, false })
        {
            input.Feed(PointerButton.Left, isDown);
            stage.Run();
        }
        Assert.Equal((95, 1), (Owned.TotalCoin, Package.CurBlockThemeAmount));
    }

    [Fact]
    public void ADoubleClickOnASkinsTabTakesItOffAndNotOnAgain()
    {
        BuySkins(8);
        // The first click takes the worn type off. The second would put it on again if it counted
        // as a click of its own.
        stage.DoubleClick(OpenBlocks().Node.Widgets<TimeBlockTypeItem>().Single(static tab => tab.type == ItemType.Block_2).Node);
        Assert.True(Package.IsDefBlockTheme());
    }

    [Fact]
    public void AKeyPaysForOneSkinEvenWhileNoneIsWornAndTheNinthTurnsThePage()
    {
        BuySkins(8);
        ClientData.Game.GetKey = true;
        stage.Touch("Skins");
        stage.TouchOn<PackageDialog>("花灯"); // locked
        stage.Touch("彩瓷"); // takes it off
        Assert.True(Package.IsDefBlockTheme());
        stage.Touch("用钥匙");
        stage.Run(2);
        // The key pays, so the 100 coins stay, and the type that had been taken off is worn again.
        Assert.Equal((100, 9, 85, ItemType.Block_2),
            (Owned.TotalCoin, Package.CurBlockThemeAmount, Package.BlockPrice, Package.SelectBlockTheme));
        // Pages count from 0: the ninth skin fills the first one, and the second comes into view.
        Assert.Equal((false, 1), (ClientData.Game.GetKey, Cells.Current));
    }

    [Fact]
    public void AKeyThatIsntSpentIsGoneWithTheWardrobeThatItOpened()
    {
        ClientData.Game.GetKey = true;
        // With the key the wardrobe opens on the skins, where the key can be spent. Closing it
        // uses the key up, so the second time it opens on the backgrounds and asks for coins.
        foreach (bool isOffered in new[] { true, false })
        {
            stage.Touch("Skins");
            stage.UntilPage<PackageDialog>();
            Assert.Equal((isOffered, !isOffered), (Visit.Texts.Contains("用钥匙"), Visit.Texts.Contains("竹林")));
            stage.Touch("方块");
            Assert.Equal(isOffered, Visit.Texts.Contains("用钥匙"));
            stage.Escape();
        }
    }

    [Fact]
    public void LettersAreBoughtOnceAndEndARunningGameOnlyAfterAYes()
    {
        Owned.TotalCoin = 4500;
        stage.Touch("点击开始");
        var game = PlayBoard.Ins!.Game;
        PackageDialog.Show();
        stage.TouchOn<PackageDialog>("合集");
        stage.Touch("字母合集");
        stage.TouchOn<ConfirmDialog>("取消");
        // After a no the game, the numbers and the background are as before.
        Assert.Equal((game, "3", 9903, true, "mergeblock/theme/ink"),
            (PlayBoard.Ins.Game, ClientData.Game.TextOf(3), Package.BlockShowPackageId(3), ClientData.Game.IsStarSkin, Background));

        stage.TouchOn<PackageDialog>("字母合集");
        stage.TouchOn<ConfirmDialog>("继续");
        Assert.NotSame(game, PlayBoard.Ins.Game);
        ComeAgain();
        // 2000 were paid once, though 4500 would have covered a second payment. With letters the 3
        // reads C and there are 26 of them.
        Assert.Equal((2500, "C", 26), (Owned.TotalCoin, ClientData.Game.TextOf(3), ClientData.Game.MaxCount));
        OpenBlocks();
        Assert.Equal(26, Cells.Items.Count(static cell => cell.Node.Active));
    }

    [Fact]
    public void PagesSnapBackOrTurnAfterADragAndFollowWheelAndLights()
    {
        OpenBlocks();
        var window = Cells.view.Node.Rect!.OnScreen;
        // Shares of the window's width: a tenth snaps back, a fifth turns the page, and a pull
        // beyond the last page stays there. A negative share drags the other way.
        foreach (var (share, page) in new[] { (0.1f, 0), (0.2f, 1), (0.4f, 2), (0.4f, 2), (-0.2f, 1) })
        {
            stage.Drag(window.Center, window.Center - new Vector2(share * window.Size.X, 0));
            AssertRestsOn(page);
        }
        World.Current.Get<Input>().FeedWheel(new(0, -1));
        AssertRestsOn(2);
        stage.Press(Cells.lightLayout.Children[0]);
        AssertRestsOn(0);

        void AssertRestsOn(int page)
        {
            stage.Run(0.6f);
            // Three pages lie at 0, 0.5 and 1 of the scroll range; the run before lets the
            // movement end.
            Assert.Equal(page / 2f, Cells.view.Progress.X, 0.001f);
        }
    }

    [Fact]
    public void EveryTabHasRoomWhenAllIsOnShow()
    {
        // The collection adds to what the tabs have to hold, which makes this the fullest case for
        // the layout.
        Package.BuyThemeBag(EThemeBagType.letter);
        OpenBlocks();
        foreach (string tab in (string[])["背景", "拖尾", "方块", "合集"])
        {
            stage.Touch(tab);
            stage.Run(0.6f);
            Assert.Empty(LayoutCheck.Run(Host.Menu.Top!.Items, Host.Menu.Node.Rect!.OnScreen));
        }
    }

    [Fact]
    public void DamagedChoicesFallBackToWhatIsOwned()
    {
        (Host.Save["SelectThemePackage"], Host.Save["SelectEffectPackage"], Host.Save["SelectBlockTheme"]) = (1099, 77, 50);
        // A list with a repeated number, one out of range and a text.
        Host.Save["BlockThemeList_32"] = new JArray { 7, 7, 400, "x" };
        ComeAgain();
        Assert.Equal((1001, 401, 3107), (Package.SelectThemePackage, Package.SelectEffectPackage, Package.BlockShowPackageId(7)));
        // The repaired list has each number from 1 to 26 exactly once.
        Assert.Equal(Enumerable.Range(1, 26), Package.GetBlockThemeList(ItemType.Block_2).Order());
    }

    [Fact]
    public void EveryTrailAndDrawingOfTheTablesExists()
    {
        var skins = ClientData.Item.Skins.Values.SelectMany(static skin => new[] { skin.FaceShape, skin.SideShape, skin.Icon });
        Assert.All(skins.Union(ClientData.Item.Datas.Values.Select(static item => item.Icon)),
            static path => Assert.NotNull(Image.Load(path)));
        // The first effect is left out, since wearing no trail leaves nothing to build.
        Assert.All(ClientData.Item.GetItems(ItemType.Effect).Skip(1),
            static item => Assert.NotEmpty(TrailEffect.Build(item.Id, PlayBoard.Ins!.effects.Node)!.Items));
    }

    static void BuySkins(int count)
    {
        // With false no coins are taken, so the balance of a test stays at its start.
        for (int i = 0; i < count; i++) Package.BuyBlockPackage(false);
    }

    BlocksPage OpenBlocks()
    {
        PackageDialog.Show();
        var page = stage.UntilPage<PackageDialog>();
        stage.Touch("方块");
        return page.Node.GetBelow<BlocksPage>()!;
    }

    void ComeAgain()
    {
        Visit.Enter(GameCenterRankingType.MergeBlock);
        BlockPlayer.SkipTutorial();
        // No page is opened here, so tests begin on the play board and not on the main board.
        stage.Run(1);
    }
}
