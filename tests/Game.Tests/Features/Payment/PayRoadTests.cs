/*
 * Plays purchases from the order to the arrival of the goods, with the money coming from a test
 * purse or from cash tickets. A Payer supplies the game, the realm and the clock; PlayUpTo brings
 * a purchase to a chosen step, and the tests then break, delay, cancel or repeat something. Gems
 * and tickets held by the client are compared with what the realm says was paid. Payment questions
 * are answered by PayIfAsked, mostly from within a wait.
 */
using OrvPlugin.Pack;

namespace Game.Tests.Features;

public sealed class PayRoadTests
{
    /// <summary>
    /// The first pack and the stall's goods both cost 6 and bring 120 gems, so one amount serves
    /// every way of paying.
    /// </summary>
    const int FirstPack = 41, GemsInIt = 120, CashTicket = 30700;
    const string Purse = "notice 【测试钱包】";

    public enum Way { Recharge, Feature, Tickets }
    /// <summary>
    /// The steps stand in the order in which a purchase passes them, since they are compared by
    /// size.
    /// </summary>
    public enum Step { Ordering, Ordered, Paying, Paid, Claiming, Claimed }
    public enum Fault { LineCut, GameEnded }

    public static TheoryData<Way, Step, Fault> Mishaps()
    {
        // Three ways, six steps and two faults make 36 cases.
        var all = new TheoryData<Way, Step, Fault>();
        foreach (var way in Enum.GetValues<Way>())
            foreach (var step in Enum.GetValues<Step>())
                foreach (var fault in Enum.GetValues<Fault>()) all.Add(way, step, fault);
        return all;
    }

    [Theory]
    [MemberData(nameof(Mishaps))]
    public void WhatIsPaidArrivesOnceAndNothingElseEver(Way way, Step step, Fault fault)
    {
        Mistakes.Expect("[Client] CheckOrderList:"); // if it falls into the gap
        using var payer = new Payer();
        if (way == Way.Tickets) payer.Give(CashTicket, 6);
        int before = Client.Me.Gem.Amount;
        bool? isCredited = null;
        void Done(bool isPaid, bool hasCome) => isCredited = hasCome;
        // Recharge and Tickets make the same call; holding six tickets is what changes the
        // question that follows.
        if (way == Way.Feature) payer.Stall.Buy(new PackItem { M = "Stall", A = "RequestOrder" }, Done);
        else Client.IAP[FirstPack]!.Pay(Done);
        PlayUpTo(step, payer, way);

        if (fault == Fault.LineCut)
        {
            payer.CutTheLine();
            // The cut may come before the question or after the payment, so the wait ends with
            // either a press or the callback.
            payer.Game.Until(() => PayIfAsked(payer) || isCredited is not null);
            payer.Game.Until(() => isCredited is not null);
            payer.Game.Until(() => Client.Me.Gem.Amount == before + (payer.HasPaid ? GemsInIt : 0)); // without a new login
            // At Paying the cut meets a payment that may or may not have gone through, so the
            // callback may report either.
            if (step != Step.Paying) Assert.True(isCredited);
        }
        // The first login fetches what is still owed, and the second shows that nothing arrives
        // twice.
        for (int login = 0; login < 2; login++)
        {
            payer.StartAgain();
            Assert.Equal(before + (payer.HasPaid ? GemsInIt : 0), Client.Me.Gem.Amount);
        }
        if (way == Way.Tickets) Assert.Equal(payer.HasPaid ? 0 : 6, Client.Item[CashTicket]!.NowAmount);
        // Before Paying nobody has pressed the button, and a game that has ended can't press it
        // later. At Paying both outcomes are allowed.
        if (step >= Step.Paid) Assert.True(payer.HasPaid);
        else if (step < Step.Paying && fault == Fault.GameEnded) Assert.False(payer.HasPaid);
    }

    [Theory]
    [InlineData(0, Purse, "测试支付")]
    [InlineData(6, "notice 是否用6张代金券购买", "用券支付")]
    public void AnOrderThatIsGivenUpEndsForItsCallerAndArrivesIfItIsPaidAfterAll(int tickets, string question, string pay)
    {
        using var payer = new Payer();
        if (tickets > 0) payer.Give(CashTicket, tickets);
        int before = Client.Me.Gem.Amount;
        Client.IAP[FirstPack]!.Pay(PayStateMsg.RechargeEnding());
        payer.Game.UntilSeen(question);
        // Pack 42 was not bought, yet it reports IsPaying, because a purchase under way holds up
        // the other packs.
        Assert.Equal(PayState.IsPaying, Client.IAP[42]!.GetPayState());
        // The purchase is given up once the clock has moved on by 201 seconds, but its question
        // stays open and can still be paid below.
        payer.Clock.Time += TimeSpan.FromSeconds(201);
        payer.Game.UntilSeen("toast 订单支付失败! ");
        payer.Settle();
        Assert.Equal((before, PayState.CanPay), (Client.Me.Gem.Amount, Client.IAP[42]!.GetPayState()));

        payer.Game.Press(pay);
        payer.Game.Until(() => Client.Me.Gem.Amount == before + GemsInIt);
        // The caller was already told of the failure, so the goods must be noted as credited late.
        Assert.Equal([PayRoadID.Recharge], Client.IAP.CreditedLate);
    }

    [Theory]
    [InlineData(0, Purse), InlineData(6, "notice 是否用6张代金券购买")]
    public void WhoeverCancelsReadsOfNoFailure(int tickets, string question)
    {
        using var payer = new Payer();
        if (tickets > 0) payer.Give(CashTicket, tickets);
        GameUIInterface.PayOrder(6);
        payer.Game.UntilSeen(question);
        payer.Game.Press("取消");
        payer.Game.Until(static () => !Client.IAP.Recharge.IsBuying);
        payer.Settle();
        // Settle lets outstanding requests end first, so a failure message that comes late would
        // be seen as well.
        Assert.Empty(payer.Game.Seen);
    }

    [Fact]
    public void TheOrderServiceTellsOfAPaymentWhoseAnswerIsLost()
    {
        using var payer = new Payer();
        // The device's answers now go to this node and not to the game, so the success can only be
        // learnt from the order service.
        new Node("Deaf").Add<Net.DesktopDeviceTests.DeviceListener>();
        SDKManager.SetOrderCallback("Deaf", "Hear");
        GameUIInterface.PayOrder(6);
        payer.Game.UntilSeen(Purse);
        payer.Game.Press("测试支付");
        payer.Game.UntilSeen("toast 充值成功！");
        Assert.Equal((1, 6), (Client.Me.VIPLevel.Level, Client.Me.CashConsume));
        Assert.Equal(1, Client.IAP.GetOrderByPrice(6)!.Data.ID); // the doubled pack is gone
    }

    [Fact]
    public void APageThatOpensDuringAPurchaseLeavesItToThatToTellOfTheGoods()
    {
        using var payer = new Payer();
        List<string> told = [];
        payer.Stall.Buy(new PackItem { M = "Stall", A = "RequestOrder" }, (_, hasCome) => told.Add($"purchase {hasCome}"));
        PlayUpTo(Step.Paid, payer, Way.Feature);
        payer.Stall.Claim((_, hasCome) => told.Add($"page {hasCome}"), isQuiet: true);
        payer.Game.Until(() => told.Count == 2);
        // The two callbacks may come in either order, so the lines are sorted before they are
        // compared. The purchase gets the goods and the page is told that none came for it.
        Assert.Equal(["page False", "purchase True"], told.Order());
    }

    [Fact]
    public void GoodsThatHaveNotComeAreAskedForAgain()
    {
        using var payer = new Payer();
        Client.IAP[FirstPack]!.Pay(PayStateMsg.RechargeEnding());
        payer.Game.UntilSeen(Purse);
        // The purse is kept because the next notice takes its place, and its button is needed
        // later to make the real payment.
        var purse = payer.Game.Notice!;
        DeviceMessage.Send("SDKPay._IAPCallback", (int)OrderResultCode.OrderSuccess, ""); // before the realm knows
        payer.Game.UntilSeen("notice 未查询到相应订单，请稍后重试！\n如果充值成功");
        payer.Game.Press("重试");
        payer.Game.UntilSeen("notice 未查询到相应订单");
        purse.OkAction!();
        // The realm must have the payment before the retry, or the same notice would come again.
        payer.Game.Until(static () => Client.Me.CashConsume > 0);
        payer.Game.Press("重试");
        payer.Game.UntilSeen("toast 充值成功！");
        Assert.Equal(6, Client.Me.CashConsume);
    }

    [Fact]
    public void WithoutADeviceThatPaysOnlyEnoughTicketsDo()
    {
        using var payer = new Payer();
        Client.Config.IsOrderEnable = false;
        // Five tickets are one short of the price, so the missing device matters; with the sixth
        // the purchase goes ahead without it.
        payer.Give(CashTicket, 5);
        GameUIInterface.PayOrder(6);
        payer.Game.UntilSeen("toast 支付功能未开启");
        GameUIInterface.PayOrder(7);
        payer.Game.UntilSeen("toast 该价格的订单不存在");
        payer.Give(CashTicket, 1);
        GameUIInterface.PayOrder(6);
        payer.Game.UntilSeen("notice 是否用6张代金券购买“一小袋元宝”？\n现有6张");
        payer.Game.Press("取消");
        payer.Game.Until(static () => !Client.IAP.Recharge.IsBuying);
        // Cancelling the question must leave the tickets untouched.
        Assert.Equal(6, Client.Item[CashTicket]!.NowAmount);
        GameUIInterface.PayOrder(6);
        PayWhenAsked(payer);
        payer.Game.UntilSeen("toast 充值成功！");
    }

    [Theory]
    [InlineData("""["kind",{"ORDER":"receipt","1-1":"forged","2-2":5}]""", true, """{"ORDER":"receipt"}""")]
    [InlineData("""["kind",{"ORDER":5}]""", true, null), InlineData("[]", true, null), InlineData("[\"kind\",", false, null)]
    public void ADeviceForgetsOnlyTheReceiptsThatTheRealmKnowsToBePaid(string held, bool isVerified, string? consumed)
    {
        if (!isVerified) Mistakes.Expect("paid orders can't be read");
        using var payer = new Payer();
        payer.Give(CashTicket, 6);
        GameUIInterface.PayOrder(6);
        PayWhenAsked(payer);
        payer.Game.UntilSeen("toast 充值成功！");
        // The order's ID exists only after the purchase, so it is put into the sample here, and
        // the device is exchanged only now.
        var channel = new Channel { [nameof(DeviceFunction.GetPaidOrder)] = held.Replace("ORDER", payer.OrderID) };
        SDKManager.Device = channel;
        bool? heard = null;
        Client.IAP.VerifyOrder(isDone => heard = isDone);
        payer.Settle();
        Assert.Equal((isVerified, consumed?.Replace("ORDER", payer.OrderID)), (heard, channel.Consumed));
    }

    [Fact]
    public void AChannelMayHideTurnAndConvertPrices()
    {
        using var payer = new Payer();
        SDKManager.Device = new Channel
        {
            ["RemoveOrder_648"] = "true", ["OrderDesc"] = "true", ["PriceConvert"] = "0.15", ["PriceUnit"] = "$", ["Order_Price_6"] = "一块",
        };
        // The larger packs run from high to low and the one at 648 is missing, while 21 to 23 keep
        // their rising order.
        Assert.Equal([21, 22, 23, 45, 44, 43, 42, 41], Client.IAP.GetOrderList().Select(static order => order.Data.ID));
        // 30 and 100 are multiplied by 0.15 to give 4.5 and 15; the price 6 has a text of its own,
        // which goes before the conversion.
        Assert.Equal(("4.5$", "一块", "$15"), (PriceText.Of(30), PriceText.OfPackage(6), PriceText.OfPackage(100, unitFirst: true)));
    }

    [Fact]
    public void ConditionsCountRecharges()
    {
        using var payer = new Payer();
        (string Name, string Param, int Progress)[] expected =
            [("PayAmount", "", 42), ("PayStatis", "", 42), ("PaySpecial", "6", 2), ("SinglePayAmount", "", 30), ("PayGemStatis", "", 360)];
        var checkers = Array.ConvertAll(expected, static row =>
            TaskChecker.CreateChecker(row.Name, row.Param, 1000, NormalTaskStat.Create()));
        // The checkers are switched on before the first purchase, since they have to hear of each
        // one.
        foreach (var checker in checkers) checker.Enabled = true;
        payer.Give(CashTicket, 100);
        foreach (int product in new[] { FirstPack, 21, 31 })
        {
            Client.IAP[product]!.Pay(PayStateMsg.RechargeEnding());
            PayWhenAsked(payer);
            payer.Game.UntilSeen("toast 充值成功！");
        }
        Assert.Equal(expected.Select(static row => row.Progress), checkers.Select(static checker => checker.TaskProgress));
    }

    [Theory]
    [InlineData("110101201001010010", 3, 12, true)]
    [InlineData("110101201001010010", 5, 20, false)]
    [InlineData("11010119900101001X", 3, 12, false)]
    public void MinorsPlayOnlyInTheirHours(string card, int day, int hour, bool isTurnedAway)
    {
        using var payer = new Payer(limitsMinors: true);
        BindCard(payer, card);
        payer.Clock.Time = new(2024, 1, day, hour, 30, 0);
        // The clock is set first, because the new login is what gets judged by it.
        payer.StartAgain();
        payer.Game.Step(20);
        Assert.Equal(isTurnedAway ? ModAntiAddiction.AntiContent : null, payer.Game.Notice?.Content);
        if (!isTurnedAway) return;
        payer.Game.Press("知道了");
        payer.Game.UntilSeen("login as");
        Assert.False(Client.IsInited);
    }

    [Fact]
    public void AMinorWhoBindsTheirCardInTheirHourPlaysOn()
    {
        // With minors limited, the Payer stops after registering, which leaves the game waiting
        // for the card. No second login follows here.
        using var payer = new Payer(limitsMinors: true);
        payer.Clock.Time = new(2024, 1, 5, 20, 30, 0);
        BindCard(payer, "110101201001010010");
        payer.Game.Step(20);
        Assert.Null(payer.Game.Notice);
    }

    static void BindCard(Payer payer, string card)
    {
        payer.Game.UntilSeen("bind card");
        bool isBound = false;
        Client.Login.BindCard("孙悟空", WithCheckDigit(card), result => isBound = result);
        payer.Game.Until(() => isBound);
    }

    static string WithCheckDigit(string card) =>
        card[..17] + "10X98765432"[Enumerable.Range(0, 17).Sum(i => (card[i] - '0') * (1 << 17 - i)) % 11];

    static void PlayUpTo(Step step, Payer payer, Way way)
    {
        var game = payer.Game;
        string claim = way == Way.Feature ? "Stall.Claim" : "Pay.GetReward";
        game.Step(1);
        if (step >= Step.Ordered) game.Until(() => payer.OrderID != "");
        // If the question isn't open yet, nothing is pressed, so this step can end with or without
        // a payment.
        if (step == Step.Paying && !PayIfAsked(payer)) game.Step(1);
        if (step >= Step.Paid)
        {
            PayWhenAsked(payer);
            // Pressing only starts the payment; the step is reached when the realm knows of it.
            game.Until(() => payer.HasPaid);
        }
        if (step >= Step.Claiming) game.Until(() => payer.Asked.Contains(claim));
        // One more step lets the queued claim get under way before the fault strikes.
        if (step == Step.Claiming) game.Step(1);
        if (step == Step.Claimed) game.Until(() => payer.Answered.Contains(claim));
    }

    /// <summary>
    /// The condition itself presses the button, and the wait ends with that press, so a question is
    /// paid once.
    /// </summary>
    static void PayWhenAsked(Payer payer) => payer.Game.Until(() => PayIfAsked(payer));

    static bool PayIfAsked(Payer payer)
    {
        // Only the two payment questions are answered; other notices stay open for the test to
        // read.
        if (payer.Game.Notice is not { OkText: "测试支付" or "用券支付" } question) return false;
        payer.Game.Press(question.OkText);
        return true;
    }

    /// <summary>A device with values and receipts of its own.</summary>
    sealed class Channel : Dictionary<string, string>, IDevice
    {
        public string? Consumed { get; private set; }

        /// <summary>
        /// Values are looked up by their key and other functions by their own name, with null for
        /// what is missing. Consuming is recorded, so it stays null if it was not asked for.
        /// </summary>
        public object? Call(DeviceFunction function, params object?[] arguments) => function switch
        {
            DeviceFunction.IsSupport => true,
            DeviceFunction.GetValue => this.GetValueOrDefault((string)arguments[0]!),
            DeviceFunction.ConsumeOrder => Consumed = (string)arguments[0]!,
            _ => this.GetValueOrDefault($"{function}"),
        };
    }
}
