/*
 * Tests the mall's packages from the player's side: buying for gems and money, limits, refusals,
 * notification dots and the evening's offer. Most tests sign in at noon on Saturday, 6 January
 * 2024, and let the clock jump with Pass, which also gives the game time to notice. Many check a
 * rule twice, on the screen and with Allows, which asks the realm directly. The first test plays
 * the whole game from the main screen instead, and the popup test uses a Fairgoer with its own
 * clock.
 */
using Game.Tests.Items;
using static Game.Tests.Features.Shopper;

namespace Game.Tests.Features;

public sealed class MallPackageTests
{
    const int Souls = 40200;

    readonly TestClock clock = new() { Time = new(2024, 1, 6, 12, 0, 0) }; // a Saturday

    static MallPackage Packages => Client.Mall.MallPackage;

    [Fact]
    public void TheMainScreenLeadsToHornsAndToAPackageForMoney() => PlayedGame.Play(Account.New, game =>
    {
        int gems = Purse.Of(Gems), souls = Purse.Of(Souls);
        game.ClickOn("MallName");
        game.ClickOn("PackageLantern");
        game.Click("跨服喇叭");
        game.ClickOn("Window/Buy");
        game.Click("确定");
        Assert.Equal((5, gems - 45), (Purse.Of(Horn), Purse.Of(Gems)));

        game.Click("英雄");
        game.Click("精魄满匣");
        game.ClickOn("Window/Buy");
        // Backing out of the payment must leave the package buyable, so it is bought again right
        // away.
        game.Click("取消");
        game.ClickOn("Window/Buy");
        game.ReadBeginning("【测试钱包】精魄满匣，价格68元");
        game.Click("测试支付");
        game.Until(() => Purse.Of(Souls) == souls + 30);
        while (Top != UIType.Dialog_MallBoard) Leave();
        game.Read("售罄");
        while (!MainUI.IsBare) Leave(); // the back key rests while a new feature is presented

        void Leave()
        {
            // The wait lets a feature's presentation end, as the back key does nothing during it.
            // The screen may have become bare meanwhile, so that is checked again before the key
            // is pressed.
            game.Run(1.5f);
            if (!MainUI.IsBare) game.Press(Key.Escape);
            game.Run(0.5f);
        }
    });

    /// <summary>
    /// Buys a package up to its limit, then looks at it on Sunday and on the next Saturday. Only
    /// the daily one is back on Sunday; the weekly and the weekend ones are back after seven days,
    /// while the monthly one still has to wait, because 13 January is in the same month.
    /// </summary>
    [Theory]
    [InlineData(101, "掌柜的添头", 1, true, true)] // by the day
    [InlineData(212, "闭关三日", 2, false, true)] // by the week
    [InlineData(107, "到岸头一船", 5, false, true)] // for all players, each weekend
    [InlineData(304, "压箱底", 1, false, false)] // each month
    public void ALimitHoldsUntilItsTimeIsOver(int id, string name, int limit, bool isBackTomorrow, bool isBackNextWeek)
    {
        using var stage = SignIn(clock);
        Open(stage, Packages[id]!.PackageType);
        var goods = Packages[id]!.Items[0];
        int held = goods.Data.NowAmount;
        // A free package has a jade button, one with a price a cinnabar one.
        string color = Packages[id]!.IsFree ? "jade" : "cinnabar";
        for (int times = 0; times < limit; times++)
        {
            Assert.EndsWith(color, ButtonOf(id));
            stage.Press(name);
            stage.Press("Buy");
            stage.TakeGoods();
        }
        Assert.Equal(held + limit * goods.Amount, goods.Data.NowAmount);
        var listed = Studio.Find<MallPackageItem>(UI.Dialog.Node).OrderBy(static entry => entry.itemIndex).ToList();
        // A sold-out package that returns within the week moves to the end of the list and turns
        // grey; one that doesn't is taken off, which gives the index -1.
        Assert.Equal(isBackNextWeek ? listed.Count - 1 : -1, listed.FindIndex(entry => entry.Info.ID == id));
        if (isBackNextWeek) Assert.EndsWith("disabled", ButtonOf(id));
        Assert.False(stage.Allows("Mall", "BuyPackage", id));

        stage.Pass(clock, TimeSpan.FromDays(1));
        Assert.Equal(isBackTomorrow, Packages[id]!.CanBuy);
        stage.Pass(clock, TimeSpan.FromDays(6));
        Assert.Equal((isBackNextWeek, isBackNextWeek), (Packages[id]!.CanBuy, stage.Allows("Mall", "BuyPackage", id)));

        static string ButtonOf(int id) =>
            Studio.Find<MallPackageItem>(UI.Dialog.Node).Single(entry => entry.Info.ID == id).price.imgButton.Path;
    }

    [Fact]
    public void WhoeverBuysTheLastOfAnOfferReadsOnWhereTheyWere()
    {
        using var stage = SignIn(clock);
        MallBoard.Show();
        stage.Run(1.5f);
        stage.Press("礼包");
        stage.Press("全部");
        stage.Run(1);
        var list = Studio.Find<MallSpecialPackage>(UI.Dialog.Node).Single().loopListGo;
        // Scrolls away from the top, so that a list rebuilt by the purchase would show itself by
        // jumping back. Choosing another tab, on the other hand, must start at 0.
        list.BarValue = 300;
        stage.Run(0.5f);
        int before = list.GetDataLength();
        MallPackageInfoDialog.Show(Packages[403]!);
        stage.Run(1);
        stage.Press("Buy");
        stage.TakeGoods();
        Assert.Equal((before - 1, 300), (list.GetDataLength(), list.BarValue));
        stage.Press("英雄");
        stage.Run(1);
        Assert.Equal(0, list.BarValue);
    }

    /// <summary>
    /// Each package fails for one reason: 102 costs 45 gems and the purse holds 44, 106 lacks
    /// score, 301 needs a VIP level, and 105 needs the payments that are switched off here. The id
    /// -1 finds nothing and so stands for the first package that hasn't started.
    /// </summary>
    [Theory]
    [InlineData(102, "元宝不足，是否充值？"), InlineData(106, "当前所需的积分不足"), InlineData(301, "该礼包VIP1尊享，VIP特权等级不足！")]
    [InlineData(105, "支付功能未开启"), InlineData(-1, "活动时间未到，请耐心等待")]
    public void ARefusalSaysWhyAndTheRealmRefusesToo(int id, string text)
    {
        using var stage = SignIn(clock, Account.New);
        Purse.Set(Gems, 44);
        Client.Config.IsOrderEnable = false;
        var package = Packages[id] ?? Packages.PackageInfos.First(static package => !package.IsStart);
        MallPackageInfoDialog.Show(package);
        stage.Run(1);
        stage.Press("Buy");
        Assert.Contains(text, stage.Texts());
        Assert.False(stage.Allows("Mall", "BuyPackage", package.ID));
    }

    [Fact]
    public void ADotGoesWithReadingButAFreePackageKeepsItsOwnUntilItIsTaken()
    {
        using var stage = SignIn(clock);
        // Reading puts out every dot except those of the free packages, 101 among the assets and
        // 301 for VIPs. Taking both clears the rest, and a day later the daily 101 brings its dot
        // back.
        foreach (var package in Packages.SortList()) package.Read();
        Assert.Equal((true, true, false), (Packages.AssetMark.IsNotify, Packages.VipMark.IsNotify, Packages.HeroMark.IsNotify));
        foreach (int free in new[] { 101, 301 }) Packages[free]!.Buy(null);
        Open(stage, GiftPackageType.Asset);
        Assert.False(Packages.NotifyMark.IsNotify);
        Assert.Contains("明日可再次领取", stage.Texts());
        stage.Pass(clock, TimeSpan.FromDays(1));
        Assert.True(Packages.AssetMark.IsNotify);
        Assert.DoesNotContain("已领取", stage.Texts());
    }

    [Fact]
    public void WhatWasPaidArrivesWithTheNextVisitEvenAfterItsPackageHasLeft()
    {
        // The evening's package may be missing at this hour or cost gems, so the clock moves on by
        // eight hours until one for money is on sale.
        using var stage = SignIn(clock);
        while (Packages.GetNightPackage() is not { IsRMB: true }) stage.Pass(clock, TimeSpan.FromHours(8));
        var night = Packages.GetNightPackage()!;
        stage.PayOnly("Mall", "RequestPackageOrder", night.ID);
        // An order that is paid but not yet claimed already counts against the limit.
        Assert.False(stage.Allows("Mall", "RequestPackageOrder", night.ID));
        int gems = Purse.Of(Gems);
        stage.Pass(clock, TimeSpan.FromDays(1));
        Assert.Null(Packages[night.ID]);
        // Showing the mall claims the open order, although the package itself is no longer in the
        // catalogue.
        Open(stage, GiftPackageType.Asset);
        Assert.Contains("商城礼包", stage.Texts());
        Assert.Equal(gems + night.Items[0].Amount, Purse.Of(Gems));
    }

    [Fact]
    public void TheEveningsPackageComesOnTheHourAndIsBoughtOnce()
    {
        using var stage = SignIn(clock);
        MainUI.Show();
        for (int evening = 0; evening < 3; evening++)
        {
            stage.Run(1);
            Assert.DoesNotContain("晚间礼包", stage.Texts());
            // Seven hours after noon it is 19:00, when the offer begins, with five hours left
            // until midnight. The 17 hours at the end of the round lead to the next noon.
            stage.Pass(clock, TimeSpan.FromHours(7));
            Assert.Contains("剩05:00:00", stage.Texts());
            var night = Packages.GetNightPackage()!;
            int held = night.Items[1].Data.NowAmount;
            stage.Press("晚间礼包");
            stage.Press("Buy");
            if (night.IsRMB) stage.PayByPurse();
            stage.TakeGoods();
            Assert.Equal(held + night.Items[1].Amount, night.Items[1].Data.NowAmount);
            stage.Press("已购买");
            Assert.Contains("当前礼包已售罄", stage.Texts());
            stage.Escape();
            stage.Pass(clock, TimeSpan.FromHours(17));
        }
    }

    [Fact]
    public void AnOpenOfferOfTheEveningTurnsGreyAtMidnight()
    {
        using var stage = SignIn(clock);
        stage.Pass(clock, TimeSpan.FromHours(7));
        NightPackageDialog.Show();
        stage.Run(1);
        var button = ((NightPackageDialog)UI.Dialog.CurrentScreen!).imgButton;
        // Kept as text before the offer ends, to compare with the button's picture afterwards.
        string onSale = $"{button.Path}";
        stage.Pass(clock, TimeSpan.FromHours(5));
        Assert.Contains(stage.Texts(), static text => text.EndsWith("已结束"));
        Assert.NotEqual(onSale, $"{button.Path}");
    }

    [Fact]
    public void TheEveningsPackageOffersItselfOnceADayButNeverOverTheGuideOrAMenu()
    {
        using var greetings = new Greetings();
        using var me = new Fairgoer(new(2024, 1, 3, 20, 0, 0));
        // Leaves the offer as the only popup, so that no other one can take its turn.
        UI.EventMgr.Popups.Clear();
        UI.EventMgr.Popups.Add(new NightPackagePopup()); // as for whoever comes with a team
        Assert.Equal((true, UIType.None), (Client.Script.IsLeading, UI.Dialog.CurrentDialog));
        Greetings.FormTeam();
        // The story jumps past the guide while this board is open, so the board alone holds the
        // popup back. Closing it brings the main screen, and with it the offer.
        PackageBoard.Show(); // as a battle's board, it takes the main screen's place
        StoryShortcuts.ComeTo("20-1");
        me.Wait(0);
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
        me.Stage.Escape();
        Assert.Equal(UIType.Dialog_NightPackage, Top);

        // A fresh popup on the same day stays silent, so what was already offered is remembered
        // outside the popup object.
        UI.EventMgr.Popups.Add(new NightPackagePopup()); // as after another login
        me.Stage.Escape();
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
    }

    /// <summary>
    /// On Monday the 8th the snatch is over and the cat comes first, on Saturday the 13th it is the
    /// snatch, and on Wednesday the 17th the mall falls back to its packages.
    /// </summary>
    [Theory]
    [InlineData(8, "招财送宝"), InlineData(13, "夺宝"), InlineData(17, "资源")]
    public void TheMallOpensAtTheFirstSectionThatIsOpen(int day, string text)
    {
        clock.Time = new(2024, 1, day, 12, 0, 0);
        using var stage = SignIn(clock);
        MainUI.Show();
        stage.Run(1.5f);
        stage.Press("MallName");
        Assert.Contains(text, stage.Texts());
    }

    [Fact]
    public void WhoLacksAHornIsLedToIt()
    {
        using var stage = SignIn(clock);
        GameUIInterface.ShowNoHornTip("喇叭不足");
        stage.Run(1);
        stage.Press("确定");
        stage.Run(1);
        Assert.Contains("跨服喇叭", stage.Texts());
        stage.Escape();
        // The second way to the horn: the item's own list of sources leads to the same package.
        GetPlaceDialog.Show(Client.Item[Horn]!);
        stage.Run(1);
        stage.Press("商城有售");
        Assert.Equal(UIType.Dialog_MallPackageInfo, Top);
    }

    static void Open(SignedInStage stage, GiftPackageType kind)
    {
        MallBoard.Show(kind);
        stage.Run(1.5f);
    }
}
