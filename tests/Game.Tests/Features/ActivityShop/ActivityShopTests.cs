/*
 * Plays the shops with limited stocks from the board down to the realm. Open signs in with the
 * test's clock and walks to the board as a player would; Buy then presses a counter by its slot.
 * Results are read from the texts on the screen, the purse and the item amounts, and stage.Allows
 * sends the same request past the board to see that the realm refuses it too. The clock starts one
 * minute before the stock changes at 19:00, and several tests step over that hour.
 */
using Game.Tests.Items;
using Game.Tests.Scene;
using Realm.Actions;
using Realm.Modules;
using static Game.Tests.Features.Shopper;

namespace Game.Tests.Features;

public sealed class ActivityShopTests
{
    /// <summary>
    /// The first two are shop numbers as the realm takes them; the others are slots, which serve
    /// both as the index into Counters and as the realm's second parameter.
    /// </summary>
    const int NightMarket = 1, Boats = 2, Free = 0, ForGems = 2, ForScore = 6, ForMoney = 7;

    readonly TestClock clock = new() { Time = new(2024, 1, 10, 18, 59, 0) }; // a Wednesday, when only the night market is open

    /// <summary>
    /// Sorted by itemIndex, so that a slot can be used as an index. It is looked up anew at each
    /// use: after a change of stock Counters[slot].Info is the new entry, while one kept in a
    /// variable is still the old.
    /// </summary>
    static List<ActivityShopItem> Counters => [.. Studio.Find<ActivityShopItem>(UI.Dialog.Node).OrderBy(static one => one.itemIndex)];

    [Theory]
    [InlineData(Free), InlineData(ForGems), InlineData(ForMoney)]
    public void ACounterSellsUpToItsLimitAndANewStockBeginsAnew(int slot)
    {
        using var stage = Open();
        var entry = Counters[slot].Info;
        int held = entry.Item.Data.NowAmount, gems = Purse.Of(Gems);
        for (int times = 1; times <= entry.TotalBuyTimes; times++)
        {
            Buy(stage, slot);
            // Goods for money take a second step: the order names the item and its amount, and
            // nothing arrives before the purse has paid.
            if (entry.IsRMB)
            {
                string asked = $"【测试钱包】{entry.Item.Data.Name}x{entry.Item.Amount}，价格";
                Assert.Contains(stage.Texts(), text => text.StartsWith(asked));
                stage.PayByPurse();
            }
            stage.TakeGoods();
            Assert.Equal($"（限购{times}/{entry.TotalBuyTimes}）", Counters[slot].txtLimitCount.Text);
        }
        Assert.Equal(held + entry.TotalBuyTimes * entry.Item.Amount, entry.Item.Data.NowAmount);
        // One purchase beyond the limit. The board says that it is sold out, and the realm has to
        // refuse the request that belongs to this kind of goods.
        Buy(stage, slot);
        Assert.Contains("该物品已售罄", stage.Texts());
        Assert.False(stage.Allows("ActivityShop", entry.IsRMB ? "RequestOrder" : "Buy", NightMarket, slot));

        stage.Press("刷新");
        Assert.Contains("显示一批新货物需要消耗30元宝\n是否继续？", stage.Texts());
        stage.Press("确定");
        Assert.True(Counters[slot].Info.CanBuy);
        // The new stock costs 30 gems. At the money counter that is the whole difference, as its
        // goods were paid for by the purse.
        Assert.Equal(gems - 30 - (entry.IsRMB ? 0 : entry.TotalBuyTimes * entry.Currency.Amount), Purse.Of(Gems));
    }

    [Fact]
    public void TheHourBringsNewGoodsAndTheWeekendAnotherShopWithItsDot()
    {
        using var stage = Open();
        Buy(stage, Free);
        stage.TakeGoods();
        Assert.False(Client.ActivityShop.NotifyMark.IsNotify);
        int gems = Purse.Of(Gems);
        // The question is opened at 18:59 and answered at 19:00. The goods have changed by
        // themselves meanwhile, so the answer must cost nothing.
        stage.Press("刷新");
        stage.Pass(clock, TimeSpan.FromMinutes(1));
        stage.Press("确定");
        Assert.Contains("货物已经换了一批", stage.Texts());
        Assert.Equal((true, gems), (Counters[Free].Info.CanBuy, Purse.Of(Gems)));
        Assert.Contains(stage.Texts(), static text => text.Contains("明日5点"));

        // Wednesday becomes Saturday, and the second shop is open.
        stage.Pass(clock, TimeSpan.FromDays(3));
        Assert.True(Client.ActivityShop[Boats]!.ReadNotifyMark.IsNotify);
        stage.Press("周末船集"); // its sign was hung up while the board was open
        stage.Press("灯埠夜市");
        // A look into both shops puts the dot out, although nothing was bought from the new
        // stocks.
        Assert.False(Client.ActivityShop.NotifyMark.IsNotify);

        // Saturday becomes Monday, when the realm must no longer sell from the weekend's shop.
        stage.Pass(clock, TimeSpan.FromDays(2));
        Assert.False(stage.Allows("ActivityShop", "Buy", Boats, 0));
    }

    [Fact]
    public void APressAsTheHourStrikesBuysNothingOfTheNewGoods()
    {
        using var stage = Open();
        var hand = new QuickHand(stage.Step);
        // The place is taken before the hour, because the click has to land where the old goods
        // were.
        var place = Counters[ForGems].txtBuy.Node.Rect!.OnScreen.Center;
        var before = Counters[ForGems].Info;
        int gems = Purse.Of(Gems);
        clock.Time += TimeSpan.FromMinutes(1);
        // Stops as soon as the counter has another entry, so the first click comes right after the
        // change and must not count. The second, 30 frames later, must.
        stage.Until(() => Counters.Count > ForGems && Counters[ForGems].Info != before, "the new goods");
        hand.Click(place);
        hand.Play(30);
        Assert.Equal(gems, Purse.Of(Gems));
        hand.Click(place);
        hand.Play(30);
        // The price of the new goods isn't known here, so any loss of at least one gem will do.
        Assert.InRange(Purse.Of(Gems), 0, gems - 1);
    }

    [Fact]
    public void AShopClosesAtMidnightAlsoBeforeItsVisitors()
    {
        // Set before Open, which signs in with this clock.
        clock.Time = new(2024, 1, 14, 23, 59, 0); // a Sunday
        using var stage = Open();
        UI.EventMgr.RegisterListener();
        stage.Press("周末船集");
        Assert.Contains("今日24点收摊", stage.Texts());
        stage.Pass(clock, TimeSpan.FromMinutes(3));
        Assert.DoesNotContain("周末船集", stage.Texts());
        Assert.Null(Client.ActivityShop[Boats]);
    }

    [Fact]
    public void AStockThatWasPaidForAsTheHourStruckStays()
    {
        using var stage = Open();
        clock.Time += TimeSpan.FromMinutes(2);
        JToken? paid = null, seen = null;
        // Both requests leave before the stage runs again, at 19:01 and with the old stock still
        // on the board. The second must give the very stock that the first one sold.
        Client.DataPack.Ask("ActivityShop", "RefreshShopItem", [NightMarket], Assert.True, reply => paid = reply[1].Copy());
        Client.DataPack.Ask("ActivityShop", "GetShopItem", [NightMarket], Assert.True, reply => seen = reply[0].Copy());
        stage.Run();
        Assert.Equal($"{paid}", $"{seen}");
        // Two missing replies would both be written as empty text and pass for equal.
        Assert.NotNull(paid);
    }

    [Fact]
    public void WhatTheServerRefusesToSellIsRefusedWithItsReason()
    {
        using var stage = Open();
        // The game itself still believes in the gems, so the request goes out and the refusal
        // comes from the server.
        Purse.TakeUnseen(Gems);
        Buy(stage, ForGems);
        Assert.Contains("元宝不足", stage.Texts());
        Assert.DoesNotContain("购买物品失败", stage.Texts());
    }

    [Fact]
    public void APaymentThatWasCutOffArrivesWithTheBoardAndIsCounted()
    {
        using var stage = Open();
        var goods = Counters[ForMoney].Info.Item;
        stage.Escape();
        stage.PayOnly("ActivityShop", "RequestOrder", NightMarket, ForMoney);
        // Counted after the payment and before the board opens, so that the goods can only have
        // come with the board.
        int held = goods.Data.NowAmount;
        stage.Press("ActivityShopName");
        stage.TakeGoods();
        Assert.Equal((held + goods.Amount, "（限购1/2）"), (goods.Data.NowAmount, Counters[ForMoney].txtLimitCount.Text));
    }

    [Fact]
    public void WhatWasPaidInAShopThatIsNoMoreArrives()
    {
        using var stage = Open();
        var goods = Counters[ForMoney].Info.Item;
        stage.PayOnly("ActivityShop", "RequestOrder", NightMarket, ForMoney);
        // The order now names shop 999, which is neither of the two. The goods have to come from
        // the order alone.
        Assert.True(stage.Allows("FormerShop", "Move"));
        int held = goods.Data.NowAmount;
        Client.IAP.Sync();
        stage.Run();
        Assert.Equal(held + goods.Amount, goods.Data.NowAmount);
    }

    [Fact]
    public void ABeginnerIsToldWhatIsMissing()
    {
        using var stage = SignIn(clock, Account.New);
        ActivityShopBoard.Show();
        stage.Run(1);
        Assert.Contains("达到28级后开启", stage.Texts());
        Assert.False(Client.ActivityShop.NotifyMark.IsNotify || stage.Allows("ActivityShop", "GetShopItem", NightMarket));
        StoryShortcuts.RiseTo(28);
        stage.Run();
        ActivityShopBoard.Show();
        stage.Run(2);
        Buy(stage, ForScore);
        Assert.Contains("当前所需的货币不足", stage.Texts());
        Buy(stage, 5);
        Assert.Contains("该物品VIP3尊享，VIP特权等级不足！", stage.Texts());
        stage.Press("取消");
        // The realm checks the VIP level itself, and goods for money can't be had through the
        // ordinary Buy.
        Assert.False(stage.Allows("ActivityShop", "Buy", NightMarket, 5) || stage.Allows("ActivityShop", "Buy", NightMarket, ForMoney));
    }

    static void Buy(SignedInStage stage, int slot) => stage.Press(Counters[slot].txtBuy.Node);

    SignedInStage Open()
    {
        var stage = SignIn(clock);
        MainUI.Show();
        stage.Run(1.5f);
        stage.Press("ActivityShopName");
        stage.Run(1);
        return stage;
    }
}

/// <summary>Has players' orders come from a shop that an update has taken away.</summary>
sealed class FormerShopActions : ModuleActions
{
    /// <summary>
    /// Reached as action Move of module FormerShop. It changes all the player's orders, so the one
    /// paid just before is among them.
    /// </summary>
    public void Move()
    {
        foreach (var order in Order.All(Me)) order.Subject = "999:0:1";
    }
}
