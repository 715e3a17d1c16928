/*
 * Plays the shop screens by pressing labels and shelves, then compares purse, goods and texts with
 * what should have followed. Apart from two theories on the arithmetic of ShopData and one test in
 * PlayedGame, the tests work on a SignedInStage: they set amounts through Purse, move a TestClock
 * where hours matter, and run the stage so that replies and new screens can arrive before anything
 * is asserted. Top and Shelves look at the live UI on each use, so they follow a change of screen,
 * while a shelf kept in a variable does not. Presses depend on what is on the screen at that
 * moment, so their order and the runs between them matter.
 */
using Game.Tests.Items;
using Game.Tests.Scene;
using OrvPlugin.Pack;

namespace Game.Tests.Features;

/// <summary>Shops by pressing, with a realm behind them.</summary>
public sealed class ShopPlayTests
{
    const int Gold = 10100, Gems = 10200, ArenaCoin = 10310, GoldTicket = 30200, Whetstone = 30300, SoulCrystal = 31200;

    static UIType Top => UI.Dialog.CurrentStack.Top;
    /// <summary>
    /// Searched anew on each use and sorted by itemIndex, so that Shelves[5] means the same place
    /// whatever the order of the nodes. Places count from 0.
    /// </summary>
    static List<StoreItem> Shelves => [.. Studio.Find<StoreItem>(UI.Dialog.Node).OrderBy(static shelf => shelf.itemIndex)];

    /// <summary>
    /// With renewals at 5, 12 and 21, half past four lies before the first of the day, so the
    /// answer is 21 o'clock of the day before, three hours before midnight (-3). At 12:00 sharp the
    /// renewal of 12 already counts.
    /// </summary>
    [Theory]
    [InlineData("04:30", -3), InlineData("12:00", 12), InlineData("12:59", 12), InlineData("23:10", 21)]
    public void TheLatestRenewalMayHaveBeenYesterday(string time, int hour)
    {
        var midnight = new DateTime(2024, 1, 3);
        long now = (midnight + TimeSpan.Parse(time)).ToTimeStamp();
        Assert.Equal(midnight.AddHours(hour).ToTimeStamp(), ShopData.LastRenewal([5, 12, 21], now));
    }

    /// <summary>
    /// The price starts at 10 and doubles once for each full doubledEvery in the count: 9 / 2 gives
    /// 4 doublings, so 160. The largest int must end at the limit of 200 instead of overflowing,
    /// and a doubledEvery of 0 means that the price stays at 10 instead of dividing by zero.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 10), InlineData(2, 2, 20), InlineData(9, 2, 160), InlineData(int.MaxValue, 2, 200), InlineData(50, 0, 10)]
    public void ANewStockGetsDearerUpToALimit(int today, int doubledEvery, int price) =>
        Assert.Equal(price, ShopData.PriceOfRefresh(today, 10, doubledEvery, 200));

    [Fact]
    public void TheMainScreenLeadsToEveryShopAndEachSellsOnce() => PlayedGame.Play(Account.Tester, game =>
    {
        game.ClickOn("NormalStoreName");
        foreach (var shop in Client.Shop.GetAllShops(unlockedOnly: true))
        {
            game.Click(shop.Data.Name_S);
            game.Read(shop.Data.Greeting);
            // The number of shelves alone would not do, as the shop before may have just as many.
            // Only when the first shelf belongs to this shop are the goods read below its own.
            game.Until(() => Shelves.Count == shop.Data.Slot && Shelves[0].Info.Shop == shop);
            var offers = Shelves.ConvertAll(static shelf => shelf.Info.Data);
            var goods = offers.First(one => offers.Count(other => other.Item.Name == one.Item.Name) == 1); // it is found by its name
            // Both amounts are read before the purchase, because the assertion below compares them
            // with the same two properties afterwards.
            var (held, coins) = (goods.Item.NowAmount, goods.Currency.NowAmount);
            game.Click(goods.Item.Name);
            game.ClickOn("PurchaseFoot/CinnabarButton");
            game.Read("售罄");
            Assert.Equal((held + goods.ItemAmount, coins - goods.CurrencyAmount), (goods.Item.NowAmount, goods.Currency.NowAmount));
            game.Click("售罄");
            game.Read("该物品已售罄");
            Assert.False(shop.NotifyMark.IsNotify);
        }
        // The loop ends in the last shop of the list, from where the arrow has to lead on to
        // another one instead of stopping.
        game.ClickOn("After");
        game.Read("钱满仓");
        game.Press(Key.Escape);
        game.Until(static () => MainUI.IsBare);
    });

    /// <summary>
    /// Goes through the ways of being short of a coin. Arena coins only bring a message, both for a
    /// new stock and for a good, while a lack of gold leads on to the board where more is to be
    /// had.
    /// </summary>
    [Fact]
    public void WhatCannotBePaidLeadsToMoreOrSaysSo()
    {
        using var stage = Open(ShopType.Arena);
        // One less than the 20 that a new stock costs, so the question still appears and only the
        // answer to it is refused.
        Purse.Set(ArenaCoin, 19);
        stage.Press("刷新");
        Assert.Contains("显示一批新货物需要消耗20比武牌\n是否继续？（今日已刷新0次）", stage.Texts());
        stage.Press("确定");
        Assert.Contains("您的比武牌数目不足，无法刷新", stage.Texts());
        Buy(stage, 0);
        Assert.Contains("您的比武牌数目不足，无法购买", stage.Texts());
        stage.Escape();

        stage.Press("杂货");
        // After this the purchase neither goes through nor leads to more gold: the dialog stays
        // open and the shelf unsold. Purse.Set further down gives the other case, in which the
        // same button asks and then opens the MoneyTreeBoard.
        Purse.TakeUnseen(Gold);
        Buy(stage, 0);
        Assert.Equal((UIType.Dialog_StoreBuy, false), (Top, Shelves[0].Info.IsSoldOut));
        PackageBoard.Show(); // the dialog is made anew on the way back
        stage.Run(1);
        stage.Escape();
        Assert.Equal(UIType.Dialog_StoreBuy, Top);
        Purse.Set(Gold, 0);
        stage.Press("CinnabarButton");
        stage.Press("确定");
        Assert.Equal(UIType.Dialog_MoneyTreeBoard, Top);
    }

    /// <summary>
    /// Follows one shop from 20:59 through the renewal at 21:00 to 01:00 and 13:00 of the next day.
    /// The clock only jumps, so each jump needs a run of the stage for the shop to notice it.
    /// </summary>
    [Fact]
    public void TheHourBringsNewGoodsUnderAnOpenDialogAndTheDayResetsThePrice()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 20, 59, 0) };
        using var stage = Open(ShopType.Normal, clock);
        var shop = Client.Shop.GetShop(ShopType.Normal);
        int gems = Purse.Of(Gems);
        for (int times = 0; times < 3; times++) Refresh(stage);
        // The first three new stocks of a day cost 10, 10 and 20, as the price doubles with every
        // second one. The next would cost 20, which is why a RefreshCost of 10 at the end shows
        // that the count began again.
        Assert.Equal(gems - 40, Purse.Of(Gems));
        Buy(stage, 0);
        // Leaves the dialog of another shelf open, so that the renewal has something to close.
        // Shelf 0, just sold out, shows whether the goods are new.
        stage.Press(Shelves[1].Node);
        Assert.Contains(stage.Texts(), static text => text.Contains("今日21点"));

        clock.Time = clock.Time.AddMinutes(1);
        stage.Run(4);
        Assert.Equal((UIType.Menu_Store, false), (Top, Shelves[0].Info.IsSoldOut));
        Assert.Contains(stage.Texts(), static text => text.Contains("明日9点"));
        // At 01:00 the date has changed but no renewal has passed, so the same 9 o'clock is now
        // called today's instead of tomorrow's.
        clock.Time = clock.Time.AddHours(4);
        stage.Run(2);
        Assert.Contains(stage.Texts(), static text => text.Contains("今日9点"));

        // The shop is closed before its next renewal, so this time the mark has to tell of the new
        // goods.
        stage.Escape();
        clock.Time = clock.Time.AddHours(12);
        stage.Run(4);
        Assert.Equal((true, 10), (shop.NotifyMark.IsNotify, shop.RefreshCost));
    }

    /// <summary>
    /// A press aimed at the old goods may land just after they were exchanged. It must neither open
    /// nor buy what now lies in that place, whether the player was looking at the shelves or at the
    /// dialog of a purchase.
    /// </summary>
    [Theory, InlineData(true), InlineData(false)]
    public void WhoeverPressesAsTheHourStrikesIsToldAndChoosesNothingElse(bool isBuying)
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 20, 59, 0) };
        using var stage = Open(ShopType.Normal, clock);
        var hand = new QuickHand(stage.Step);
        var place = Shelves[5].Node.Rect!.OnScreen.Center;
        if (isBuying) stage.Press(Shelves[5].Node);
        World.Current.Get<Input>().FeedPointer(place);
        // Taken before the clock moves, as this entry is what the wait below looks for: once no
        // shelf holds it, the goods have changed.
        var before = Shelves[5].Info;
        clock.Time = clock.Time.AddMinutes(1);
        stage.Until(() => Shelves.TrueForAll(shelf => shelf.Info != before), "the new goods");
        hand.Click(place);
        hand.Play(30);
        Assert.Equal(UIType.Menu_Store, Top);
        Assert.Contains("货物已经换了一批", stage.Texts());
        // The same press half a minute of frames later would prove little, so it follows after 30
        // frames only: by then the player has been told and the shelf has to react again.
        hand.Click(place);
        hand.Play(30);
        Assert.Equal(UIType.Dialog_StoreBuy, Top);
    }

    /// <summary>
    /// The counterpart to the test above: a sold good changes the shelves too, but here the player
    /// caused it, so the next press has to count at once.
    /// </summary>
    [Fact]
    public void WhoeverHasBoughtSomethingIsntHeldUp()
    {
        using var stage = Open(ShopType.Normal);
        stage.Press(Shelves[0].Node);
        var hand = new QuickHand(stage.Step);
        hand.Click(stage.Find("CinnabarButton").Rect!.OnScreen.Center);
        // Advances one frame at a time, at most 60, so that the next click falls right after the
        // dialog has gone and not some time later.
        for (int frames = 0; Top != UIType.Menu_Store && frames < 60; frames++) hand.Play(1);
        hand.Click(Shelves[7].Node.Rect!.OnScreen.Center);
        hand.Play(2);
        Assert.Equal(UIType.Dialog_StoreBuy, Top);
    }

    [Fact]
    public void ShelvesThatALostRequestLeftEmptyAreFilledLater()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 13, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        using (var replaced = new Replaced())
        {
            // Calls the pack's callback at once without sending anything, so the shop's request
            // ends without an answer. The replacement lasts only for this block; the requests
            // after it go out as usual.
            replaced.Method(typeof(ModDataPack), "AddPack", static args => ((PackItem)args[0]).CallBack?.Invoke((PackItem)args[0]));
            StoreBoard.Show(ShopType.Arena, false);
            stage.Run(1);
        }
        Assert.Empty(Shelves);
        clock.Time = clock.Time.AddMinutes(1);
        stage.Run(5);
        Assert.NotEmpty(Shelves);
    }

    /// <summary>
    /// Begins below level 8, where the shop is still shut, then gives the experience for 7 levels
    /// and enters again.
    /// </summary>
    [Fact]
    public void ABeginnerHasOneShopWhichBuysTicketsAndSellsEquipment()
    {
        using var stage = new SignedInStage(Account.New);
        StoreBoard.Show();
        stage.Run(1);
        Assert.Contains("达到8级后开启", stage.Texts());
        // This asks the server directly, so the client learns of the new level only because the
        // reply is applied to its bag.
        Client.DataPack.Ask("RandomPlay", "Give", [20101, Client.Me.Level.GetExpByLevel(7)], Assert.True,
            static reply => Client.Bag.ApplyItemAmount(reply[0].AsArray(), []));
        Purse.Set(GoldTicket, 3);
        Purse.Set(Gold, 100_000);
        StoreBoard.Show();
        stage.Run(1);
        Studio.Find<SellGoldItemDialog>(UI.Dialog.Node).Single().SellOKButton();
        stage.Run(1);
        // The three tickets are sold for 2,000 each: 100,000 + 3 * 2,000 = 106,000.
        Assert.Equal(106_000, Purse.Of(Gold));
        Assert.All(UI.Dialog.Node.GetBelow<StoreBoard>()!.arrows, static arrow => Assert.True(arrow.Node.Get<Fade>()!.Grey));
        stage.Press("Before");
        Assert.Contains("其他商店暂未开启", stage.Texts());

        int piece = Shelves[5].Info.Data.Item.EquipID, held = Client.Equip.GetInfo(piece).Count;
        Buy(stage, 5);
        stage.Press("购买"); // although nobody can wear it yet
        Assert.Equal(held + 1, Client.Equip.GetInfo(piece).Count);
    }

    /// <summary>
    /// The board opens on the first shop, so one round forwards reads the second to the last and
    /// then the first. It ends where it began, and the round backwards therefore reads the list in
    /// reverse.
    /// </summary>
    [Fact]
    public void TheArrowsLeadRoundAllShops()
    {
        using var stage = new SignedInStage();
        StoreBoard.Show();
        stage.Run(1);
        var shops = Client.Shop.GetAllShops(unlockedOnly: true).ConvertAll(static shop => shop.Data.Name);
        var board = (StoreBoard)UI.Dialog.CurrentScreen!;
        Assert.Equal([.. shops.Skip(1), shops[0]], shops.ConvertAll(_ => Press("After")));
        Assert.Equal(shops.AsEnumerable().Reverse(), shops.ConvertAll(_ => Press("Before")));

        string Press(string arrow)
        {
            stage.Press(arrow);
            return board.labTitle.Text;
        }
    }

    [Theory]
    [InlineData(9021001, 8111), InlineData(9021002, 8112)]
    public void TheSourcesOfARareEggLeadToAShopThatSellsItAndItHoldsItsPet(int egg, int pet)
    {
        using var stage = new SignedInStage();
        Purse.Set(egg, 0);
        GetPlaceDialog.Show(Client.Item[egg]!);
        stage.Run(1);
        stage.Press("杂货铺");
        // The egg comes to the eighth place only by chance, so new stocks are paid for until it
        // lies there, 80 at most to keep the loop finite.
        for (int tries = 0; tries < 80 && Shelves[7].Info.Data.Item.ID != egg; tries++) Refresh(stage);
        Buy(stage, 7);
        // Has to hold before hatching, as the pet in the reply would otherwise prove nothing new.
        Assert.False(Client.Pet.HasOwned(Client.Pet.PetDatas[pet]));
        Client.Pet.StartHatch(egg, null);
        stage.Run();
        Client.DataPack.Ask("Pet", "FinishHatch", [egg, true], Assert.True, reply => Assert.Equal(pet, reply[0]["ID"].AsInt()));
        stage.Run();
    }

    /// <summary>
    /// A shop counts as a source only if the level still allows it to sell the item. Names are made
    /// distinct because a text can occur more than once, and no shop at all joins to an empty
    /// string.
    /// </summary>
    [Theory]
    [InlineData(20, "杂货铺 矿洞商店"), InlineData(47, "杂货铺"), InlineData(60, "")]
    public void OnlyShopsThatMaySellItAgainAreNamedAsASource(int level, string shops)
    {
        using var stage = new SignedInStage();
        Client.Me.Level.SetLevel(level);
        GetPlaceDialog.Show(Client.Item[Whetstone]!);
        stage.Run(1);
        Assert.Equal(shops, string.Join(' ', stage.Texts().Where(static text => text is "杂货铺" or "矿洞商店").Distinct()));
    }

    [Theory]
    [InlineData(30, "时有出售", false), InlineData(60, "94级起有售", true)] // up to level 44 it has them, too
    public void AShopThatWillOnlyHaveItLaterSaysSoAndComesLast(int level, string remark, bool isLast)
    {
        using var stage = new SignedInStage();
        Client.Me.Level.SetLevel(level);
        GetPlaceDialog.Show(Client.Item[SoulCrystal]!);
        stage.Run(1);
        var rows = Studio.Find<DropPlaceInfo>(UI.Dialog.Node).ConvertAll(static row => (row.levelName.Text, row.sectionInfo.Text));
        Assert.Contains(("杂货铺", remark), rows);
        Assert.Equal(isLast, rows[^1] == ("杂货铺", remark));
    }

    [Fact]
    public void WhoComesBackFromAShopFindsTheSourcesWhereTheyWereLeft()
    {
        const float place = 50; // the shop is in sight, whether or not a trial that is held today stands before it
        using var stage = new SignedInStage();
        GetPlaceDialog.Show(Client.Item[SoulCrystal]!);
        stage.Run(1);
        Sources().BarValue = place;
        stage.Run(1);
        stage.Press("擂台商店");
        Assert.Equal(UIType.Menu_Store, Top);
        GetPlaceDialog.Show(Client.Item[ArenaCoin]!); // the same dialog over the shop, for what is paid there
        stage.Run(1);
        Assert.Equal(0, Sources().BarValue);
        PackageBoard.Show(); // leads away from there, too
        stage.Run(1);
        // Three steps back: from the package to the sources of the arena coin, from these to the
        // shop, and from the shop to the sources of the soul crystal, which must stand at 50
        // again.
        stage.Escape();
        stage.Escape();
        stage.Escape();
        stage.Run(1);
        Assert.Equal((SoulCrystal, place), (Studio.Find<GetPlaceDialog>(UI.Dialog.Node)[0].Item.ID, Sources().BarValue));

        static LoopListContent Sources() => Studio.Find<GetPlaceDialog>(UI.Dialog.Node)[0].Content;
    }

    /// <summary>
    /// Only presses and checks nothing, so that callers can use it for purchases that fail as well.
    /// The shop has to be on top.
    /// </summary>
    static void Buy(SignedInStage stage, int shelf)
    {
        stage.Press(Shelves[shelf].Node);
        stage.Press("CinnabarButton");
    }

    static void Refresh(SignedInStage stage)
    {
        stage.Press("刷新");
        stage.Press("确定");
    }

    /// <summary>
    /// The run gives the shelves time to arrive; without it Shelves could still be empty. The
    /// caller has to dispose of the stage.
    /// </summary>
    static SignedInStage Open(ShopType type, TestClock? clock = null)
    {
        var stage = new SignedInStage(clock: clock);
        StoreBoard.Show(type, false);
        stage.Run(1.5f);
        return stage;
    }
}
