/*
 * Presses through the recharge, VIP, card and money tree screens, with test money or tickets, and
 * checks what the player then holds and sees. Tests of the whole game run through PlayedGame;
 * those that need control over time or single frames use a SignedInStage. The VIP and present
 * steps of the first test depend on the level that its one purchase reaches.
 */
using Game.Tests.Scene;

namespace Game.Tests.Features;

/// <summary>Recharging and VIP levels by pressing.</summary>
public sealed class RechargePlayTests
{
    static UIType Top => UI.Dialog.CurrentStack.Top;

    [Fact]
    public void ANewPlayerRechargesRisesAndFetchesThePresentThatWasPassedOver() => PlayedGame.Play(Account.New, game =>
    {
        int gems = Client.Me.Gem.Amount;
        game.ClickOn("RechargeName");
        game.Click("一匣元宝");
        game.Click("取消");
        // The purchase that was just cancelled must be open to a second try.
        game.Click("一匣元宝");
        game.ReadBeginning("【测试钱包】一匣元宝，价格30元");
        game.Click("测试支付");
        game.Read("VIP升级");
        game.Click("确定");
        game.Read("300/1000");
        game.Read("另赠30");
        // This purchase brought 600 gems, and from now on the pack promises only 30 on top.
        Assert.Equal(gems + 600, Client.Me.Gem.Amount);

        Assert.True(WaitsFor("Presents"));
        game.Click("特权");
        game.Click("查看礼盒");
        game.Click("已领取");
        game.Read("您已领取过该礼包");
        game.Press(Key.Escape);
        // The present of the level shown is already taken, so the mark on the way back must point
        // to the one passed over.
        Assert.True(WaitsFor("Earlier"));
        game.ClickOn("Before");
        game.Read("VIP1等级特权");
        game.Click("查看礼盒");
        int held = Client.Item[40200]!.NowAmount;
        game.Click("领取");
        game.Click("确定");
        Assert.Equal(held + 5, Client.Item[40200]!.NowAmount);
        game.Until(static () => !WaitsFor("Presents"));
        game.ClickOn("After");
        // Two levels above VIP1 is one the player hasn't reached, so its box leads to recharging
        // and not to fetching.
        game.ClickOn("After");
        game.Click("查看礼盒");
        game.Click("充值");
        game.Read("充  值");

        game.ClickOn("DiamondDialog/MenuFrame/Owned/Chips/Jade/More");
        game.Click("一枚翡翠");
        game.Click("测试支付");
        game.Until(static () => Client.Me.Jade.Amount == 60);
        game.Press(Key.Escape);
        game.Until(static () => MainUI.IsBare);
    });

    static bool WaitsFor(string dot) => UI.Dialog.Node.Find(dot)!.Active;

    [Fact]
    public void APaymentThatWasNeverFetchedIsPresentedOnTheMainScreen() => PlayedGame.Play(Account.Tester, game =>
    {
        // The order is made and paid with tickets directly, without the purchase that would fetch
        // the goods; Sync then has to find it.
        Client.IAP[31]!.RequestOrder(static order => Client.IAP.ConsumeCashTicket(order!.CpOrderID, static _ => Client.IAP.Sync()));
        game.Read("先前支付的订单已到账");
        game.Read("充  值");
    });

    [Fact]
    public void ACardBringsItsGemsOnEachOfItsDays()
    {
        var clock = new TestClock { Time = new(2024, 1, 3, 10, 0, 0) };
        using var stage = new SignedInStage(clock: clock);
        clock.Time = clock.Time.AddDays(40); // the test account's own card is over
        stage.Run(4);
        Assert.Equal(TaskState.Doing, Gift().State);
        DiamondDialog.Show();
        stage.Run(1.5f);
        stage.Press("月卡");
        stage.Press("用券支付");
        stage.Run(2);
        // Gems are fetched on the day of purchase and again 29 days later, the card's thirtieth
        // day. Two days on, the card is over and the gift can't be fetched.
        foreach (int days in new[] { 29, 2 })
        {
            int gems = Client.Me.Gem.Amount;
            Gift().GetReward(null);
            stage.Run();
            Assert.Equal(gems + 60, Client.Me.Gem.Amount);
            clock.Time = clock.Time.AddDays(days);
            stage.Run(4);
        }
        Assert.Equal(TaskState.Doing, Gift().State);

        static TaskInfo Gift() => Client.DailyTask[2100011]!;
    }

    [Fact]
    public void GemsAndJadeGlintOneAfterTheOtherAndCardsDoNot()
    {
        using var stage = new SignedInStage();
        foreach (var show in new Action[] { DiamondDialog.Show, DiamondDialog.ShowJade })
        {
            show();
            var seen = new HashSet<DiamondItem>();
            int most = 0;
            for (float time = 0; time < 6; time += 0.05f)
            {
                stage.Run(0.05f);
                // An item counts as lit while its glint is active and wider than 0.7. Sampling
                // every 0.05 for 6 gives time for each item's turn.
                var lit = Studio.Find<DiamondItem>(UI.Dialog.Node)
                    .FindAll(static item => item.glint.Node is { IsActive: true, Scale.X: > 0.7f });
                seen.UnionWith(lit);
                most = Math.Max(most, lit.Count);
            }
            var goods = Studio.Find<DiamondItem>(UI.Dialog.Node).Where(static item => item.Info.Data.OrderType != OrderType.MonthCard);
            // Each item except the month cards has glinted, and at no sample more than one did.
            Assert.Equal((true, 1), (seen.SetEquals(goods), most));
        }
    }

    [Fact]
    public void TheTreeAndTheRechargeScreenLeadToOneAnotherAndBack()
    {
        using var stage = new SignedInStage();
        foreach (var show in new Action[] { DiamondDialog.Show, MoneyTreeBoard.Show, DiamondDialog.ShowJade })
        {
            show();
            stage.Run(1);
        }
        Assert.Equal(UIType.Dialog_Diamond, Top);
        stage.Press("特权");
        Assert.Contains("VIP15等级特权", stage.Texts());
        // Three presses must be enough to leave, though the screens were opened in a circle; the
        // bound keeps a loop between them from running on.
        for (int back = 0; back < 3 && Top is UIType.Dialog_Diamond or UIType.Dialog_MoneyTreeBoard; back++) stage.Escape();
        Assert.DoesNotContain(stage.Texts(), static text => text is "钱庄" or "招财");
    }

    [Fact]
    public void ATaskThatCountsVipsHearsOfEachNewOneAndWaitsForThePlayersOwnLevel()
    {
        using var stage = new SignedInStage(Account.New);
        Client.Activity.GetAllVipStatInfo();
        stage.Run();
        int others = Client.Activity.AllVipStat["AllVIP_1"].AsInt();
        // The goal is one more than the players counted so far, so the count has to be read first.
        var checker = TaskChecker.CreateChecker("AllVIP", "1|2", others + 1, null);
        checker.Enabled = true;
        // Both rounds expect the same count, as the player is counted once; the first gift fills
        // the count, but only the second completes the task.
        foreach (bool isCompleted in new[] { false, true })
        {
            Client.DataPack.Ask("RandomPlay", "Give", [20701, 1], Assert.True,
                static reply => Client.Bag.ApplyItemAmount(reply[0].AsArray(), []));
            stage.Until(() => checker.TaskProgress == others + 1, "the player is counted");
            stage.Run();
            Assert.Equal(isCompleted, checker.Completed);
        }
    }
}
