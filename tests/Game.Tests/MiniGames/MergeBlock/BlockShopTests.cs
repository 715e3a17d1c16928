/*
 * Buys, restores and uses up what the block game sells, through its pages and a test purse. The
 * constructor begins a visit with ComeAgain, and the tests call it again to see what was saved or
 * what changes while the clock moves on. Reports to the statistics are read from the log, which
 * Note collects and Reports counts. Adverts exist only in tests that call AdvertNetwork.Install
 * before they enter again. Dispose takes the listener off the log, so lines of later tests don't
 * reach this one.
 */
using Shell;

namespace Game.Tests.MiniGames;

using MergeBlock;

public sealed class BlockShopTests : IDisposable
{
    /// <summary>
    /// Moved by hand, so that days pass at once for offers and records.
    /// </summary>
    readonly DeviceClock clock = new();
    readonly SignedInStage stage = new();
    readonly List<string> logged = [];

    public BlockShopTests()
    {
        Log.Written += Note;
        ComeAgain();
    }

    static ModShop Shop => ClientData.Shop;
    /// <summary>
    /// Compared as one value, in this order. A new player has (100, 0, 0).
    /// </summary>
    static (int Coins, int Clocks, int Saws) Goods => (Owned.TotalCoin, Owned.TotalRestTime, Owned.TotalSaw);
    static ModGameData Owned => ClientData.GameData;

    public void Dispose()
    {
        Log.Written -= Note;
        stage.Dispose();
    }

    [Fact]
    public void PropsAndCoinsComeForCoinsAndVideosAndStay()
    {
        stage.Touch("商店");
        var shop = stage.UntilPage<ShopDialog>();
        var (clocks, saws) = (shop.clocks.Widgets<ItemShopProp>(), shop.raws.Widgets<ItemShopProp>());
        // Comes first, while the purse is full: even 100 coins don't pay for this one, and no
        // purchase may be reported.
        stage.Press(saws[1].buy.Node); // too dear
        stage.Press(clocks[1].buy.Node);
        stage.Press(saws[0].watch.Node);
        stage.WatchVideo();
        Assert.Equal(("x3", "x1", false), (shop.clockAmount.Text, shop.rawAmount.Text, clocks[1].buy.Usable));
        // The saw that came for a video is not reported as bought.
        Assert.Equal((1, 0), (Reports("Buy_Clock_Rune"), Reports("Buy_Saw_Rune")));
        stage.Escape();

        stage.TouchOn<MainBoard>("领铜钱");
        stage.TouchOn<FreeCoinsDialog>("观看领取");
        stage.WatchVideo();
        stage.UntilPage<MainBoard>();
        // A new visit reads the goods back from the save.
        ComeAgain();
        Assert.Equal((45, 3, 1), Goods);
    }

    [Fact]
    public void ADoubleClickBuysOneClock()
    {
        // Enough for several clocks, so that a second purchase by the second click would go
        // through and show in the balance.
        Owned.TotalCoin = 1000;
        stage.Touch("商店");
        var buy = stage.UntilPage<ShopDialog>().clocks.Widgets<ItemShopProp>()[1].buy;
        int price = int.Parse(buy.Node.GetBelow<Label>()!.Text);
        stage.DoubleClick(buy.Node);
        Assert.Equal(1000 - price, Owned.TotalCoin);
    }

    [Fact]
    public void TheOfferIsSoldOnceAndStaysAwayForThreeDays()
    {
        stage.Touch("特惠");
        stage.TouchOn<GiftDialog>("￥6");
        stage.Await(() => stage.Texts().Contains("测试支付"), "the test purse");
        stage.Run(0.5f);
        stage.Press("取消");
        stage.Run(1);
        // Cancelling in the purse gives no goods, reports no sale and leaves the offer open to be
        // bought below.
        Assert.Equal(((100, 0, 0), 0), (Goods, Reports("Special_Offer1_Buy_Finish")));

        stage.TouchOn<GiftDialog>("￥6");
        stage.Pay();
        Assert.False(stage.UntilPage<MainBoard>().gift.Active);
        // One hour short of three days there is still no offer, even at a new visit. The 72nd hour
        // brings the next one while the main board is already open.
        clock.Time += TimeSpan.FromHours(71);
        ComeAgain();
        Assert.Equal(((600, 3, 3), 1, null), (Goods, Reports("Special_Offer1_Buy_Finish"), Shop.Offer));
        clock.Time += TimeSpan.FromHours(1);
        stage.Run(0.2f);
        Assert.Equal((true, 1), (MainBoard.Ins!.gift.Active, Shop.LimitGood));
    }

    [Theory]
    [InlineData(23, false, 0, 1)]
    [InlineData(24, false, 1, 24)]
    [InlineData(60, false, 2, 12)]
    [InlineData(84, false, 0, 12)]
    [InlineData(60, true, 0, 12)]
    public void OffersGoOnChangingWhileThePlayerIsAway(int hoursAway, bool hasNoAdverts, int offer, int hoursLeft)
    {
        // The constructor's visit began offer 0, and each offer lasts 24 hours. After 60 hours
        // offer 2 has run since hour 48 and has 12 left. For a player without adverts offer 2 is
        // left out, so offer 0 is back at hour 48. After 84 hours offer 0 is in its second round,
        // since hour 72.
        AdvertNetwork.Install();
        ClientData.Purchase.RemoveAds = hasNoAdverts;
        ComeAgain(hoursAway);
        Assert.Equal((offer, hoursLeft * 3600), (Shop.LimitGood, Shop.NextLimitTimeStamp - TimeUtil.Timestamp));
    }

    [Theory]
    [InlineData(0, false, 1)]
    [InlineData(48, true, 2)]
    public void RemovingAdvertsEndsAnOfferOfTheSameAndMovesAnyOtherOn(int hoursAway, bool isOfferBought, int offer)
    {
        AdvertNetwork.Install();
        // At hour 0 the offer is another one, so it is passed over unbought and offer 1 follows.
        // At hour 48 it is offer 2, which removes adverts itself: it counts as bought and stays.
        ComeAgain(hoursAway);
        stage.Touch("免广告");
        stage.TouchOn<RemoveAdsBuyDialog>("￥18");
        stage.Pay();
        stage.Await(static () => !MainBoard.Ins!.btnRemoveAds.Active, "the adverts to go");
        Assert.Equal((true, isOfferBought, offer), (Host.Ads.IsRemoveAds, Shop.BuyLimitGood, Shop.LimitGood));
    }

    [Fact]
    public void OnlyWhatWasPaidIsRestored()
    {
        AdvertNetwork.Install();
        ComeAgain(48);
        stage.Touch("特惠");
        // Nothing has been paid yet, so the store has to refuse and no flag may change.
        stage.TouchOn<GiftDialog>("恢复购买");
        stage.Await(static () => Visit.Texts.Contains("没有找到可恢复的购买"), "the store's no");
        Assert.Equal((false, false), (ClientData.Purchase.RemoveAds, Shop.BuyLimitGood));

        stage.Escape();
        stage.TouchOn<MainBoard>("免广告");
        stage.TouchOn<RemoveAdsBuyDialog>("￥18");
        stage.Pay();
        stage.Await(static () => ClientData.Purchase.RemoveAds, "the purchase");
        ClientData.Purchase.RemoveAds = false; // as on another device
        stage.TouchOn<MainBoard>("免广告");
        stage.TouchOn<RemoveAdsBuyDialog>("恢复购买");
        stage.Await(static () => ClientData.Purchase.RemoveAds, "the store's yes");
    }

    [Fact]
    public void WhatTheDeviceHasForgottenComesBackFromTheStore()
    {
        AdvertNetwork.Install();
        // Hour 48 brings the offer with the removal of adverts, whose bundle is bought here for
        // 25.
        ComeAgain(48);
        stage.Touch("特惠");
        stage.TouchOn<GiftDialog>("￥25");
        stage.TouchOn<RemoveAdsBuyDialog>("￥25");
        stage.Pay();
        stage.Await(static () => ClientData.Purchase.RemoveAds, "the bundle");
        stage.TouchOn<MainBoard>("贵宾");
        stage.TouchOn<VIPDialog>("￥198");
        stage.Pay();
        stage.Await(static () => ClientData.Purchase.IsVip, "the membership");
        stage.UntilPage<MainBoard>();

        (ClientData.Purchase.RemoveAds, ClientData.Purchase.VIPType) = (false, ProductEnum.None);
        // The flags were cleared as if the device had lost them. The membership returns by
        // entering alone, while the removal of adverts has to be asked for with the restore
        // button.
        ComeAgain();
        stage.Await(static () => ClientData.Purchase.VIPType == ProductEnum.YearVip, "the membership");
        stage.Touch("免广告");
        stage.TouchOn<RemoveAdsBuyDialog>("恢复购买");
        stage.Await(static () => ClientData.Purchase.RemoveAds, "the store's yes");
    }

    [Fact]
    public void WhereThereAreNoAdvertsNothingSpeaksOfThem()
    {
        // Without an advert network the offer of hour 48 must not be the one that removes adverts.
        ComeAgain(48);
        Assert.DoesNotContain("免广告", Visit.Texts);
        Assert.False(ModShop.RemovesAds(Shop.Offer));
        stage.Touch("贵宾");
        stage.UntilPage<VIPDialog>();
        Assert.DoesNotContain("不见广告", Visit.Texts);
        Host.Ads.Manager.Pass(500);
        PlayBoard.Show();
        stage.Run(0.1f);
        Assert.False(PlayBoard.Ins!.ADButton.Active);
    }

    [Fact]
    public void ThePauseHoldsTheMusicAndSellsAMembership()
    {
        var music = AudioManager.Ins!.MusicPlayer.Source;
        PlayBoard.Show();
        stage.Await(() => music.IsPlaying, "the music");
        stage.Escape();
        stage.TouchOn<SettingBoard>("贵宾");
        // Under the pause the music is silent already; coming back to the app must not start it.
        Minimize();
        Assert.False(music.IsPlaying);
        stage.TouchOn<VIPDialog>("￥30");
        stage.Pay();
        Assert.False(stage.UntilPage<SettingBoard>().vip.Active);
        stage.Touch("继续游戏");
        Assert.True(music.IsPlaying);
        // Now it played before the app was left, so it has to play again afterwards.
        Minimize();
        Assert.True(music.IsPlaying);
        ComeAgain();
        Assert.Equal((ProductEnum.MonthVip, 1), (ClientData.Purchase.VIPType, Reports("VIP_Month_Buy_Finish")));

        void Minimize()
        {
            // Leaves the app and returns. Silence is demanded here only while away; the callers
            // check what holds after the return.
            foreach (bool isAway in new[] { true, false })
            {
                World.Current.Get<AppEvents>().Feed(isAway, !isAway);
                stage.Run();
                Assert.False(isAway && music.IsPlaying);
            }
        }
    }

    [Fact]
    public void RecordsShowEachPeriodBesideTheBest()
    {
        // The days are the 3rd and 4th of January 2024: 800 first, 200 a day later.
        Owned.SetScore(800, GameMode.Normal);
        ComeAgain(24);
        Owned.SetScore(200, GameMode.Normal);
        stage.Touch("战绩");
        var records = stage.UntilPage<StatisticsDialog>();
        // The number is the best of the current period, here today's 200. Bars are percentages of
        // the highest one: 800 is 100 and 200 is 25. An empty day still shows a bar of 1.
        Assert.Equal("200 | 29:1 30:1 31:1 1:1 2:1 3:100 4:25", Read());
        stage.Touch("年");
        Assert.Equal("800 | 2022:1 2023:1 2024:100", Read());
        stage.Touch("月");
        stage.Touch("无尽");
        Assert.Equal("0 | 7:1 8:1 9:1 10:1 11:1 12:1 1:1", Read());

        string Read()
        {
            // The bars are measured after 0.6 seconds, when they have reached their height.
            stage.Run(0.6f);
            var bars = Studio.Find<TimeRecordItem>(records.Node)
                .Select(static bar => $"{bar.date.Text}:{100 * bar.fill.Node.Rect!.Size.Y / bar.totalFill.Size.Y:0}");
            return $"{records.bestScore.Text} | {string.Join(' ', bars)}";
        }
    }

    [Theory]
    [InlineData(3, "Rate_Game_Bad")]
    [InlineData(4, "Rate_Game_Good")]
    public void ARatingNeedsAStarAndIsReported(int stars, string report)
    {
        ClientData.Game.FinishedGames = 3;
        PlayBoard.Ins!.GiveUp();
        stage.TouchOn<GameOverDialog>("打个分");
        // Without a star this press must do nothing: the same dialog is still found below, and the
        // final count has just one report.
        stage.TouchOn<RateUsDialog>("评价");
        stage.Press(stage.UntilPage<RateUsDialog>().stars.Node.Children[stars - 1]);
        stage.Touch("评价");
        // The shared beginning of both names counts good and bad together, so the second 1 rules
        // out the other report.
        Assert.Equal((1, 1), (Reports(report), Reports("Rate_Game_")));
        Assert.False(stage.UntilPage<GameOverDialog>().rate.Active);
    }

    void Note(LogLevel level, string line)
    {
        // Counting takes the same lock, so a line may arrive from another thread meanwhile.
        lock (logged) logged.Add(line);
    }

    int Reports(string name)
    {
        // Looks for the name as part of a line, so a beginning such as "Rate_Game_" counts each
        // longer name as well.
        lock (logged) return logged.Count(line => line.Contains($"ReportEvent: {name}"));
    }

    void ComeAgain(int hoursAway = 0)
    {
        // The clock has to move before the game is entered, as entering works out what the absence
        // has changed. The products are awaited because pages and purchases need them.
        clock.Time += TimeSpan.FromHours(hoursAway);
        Visit.Enter(GameCenterRankingType.MergeBlock);
        BlockPlayer.SkipTutorial();
        MainBoard.Show();
        stage.Await(static () => Host.IAP.Products.Count > 0, "the products");
        stage.UntilPage<MainBoard>();
    }
}
