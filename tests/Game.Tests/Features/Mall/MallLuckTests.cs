/*
 * Plays the lucky cat and the one-coin snatch through the mall's screens, against a realm whose
 * calendar follows the test clock. The clock starts on a Saturday evening, inside a pool that runs
 * from Friday to Sunday; tests move it to reach the pool's first second, its end or the next pool.
 * OpenSnatch signs in and visits the snatch page. PayOnly leaves an order paid but unclaimed,
 * Client.IAP.Sync claims it later, and EmptyMailbox collects whatever the realm sends by mail.
 */
using Game.Tests.Items;
using static Game.Tests.Features.Shopper;

namespace Game.Tests.Features;

/// <summary>The lucky cat and the one-coin snatch.</summary>
public sealed class MallLuckTests
{
    readonly TestClock clock = new() { Time = MallDays.CatAndSnatch };

    static MallLuckyCat Cat => Client.Mall.MallLuckyCat;
    static MallLuckyOne Pool => Client.Mall.MallLuckyOne;

    [Fact]
    public void TheReelsStopOnWhatTheCatPaysFiveTimesAMonth()
    {
        using var stage = SignIn(clock, Account.New);
        using var replaced = new Replaced();
        int cheers = 0;
        // Counts the reward sound instead of playing it; each of the five rolls must sound it
        // once.
        replaced.Method(typeof(AudioController), nameof(AudioController.SetAudio), sound =>
        {
            if (sound[0] is AudioName.Audio_Get_Reward) cheers++;
        });
        Purse.Set(Gems, 2000);
        MallBoard.Show();
        stage.Run(1.5f);
        var page = Studio.Find<MallLuckyCatPage>(UI.Dialog.Node).Single();
        Assert.False(Cat.NotifyMark.IsNotify);
        int total = 0;
        foreach (var roll in Cat.Items[..5])
        {
            int before = Purse.Of(Gems);
            stage.Press("招财送宝");
            // While the reels turn, neither a second press nor the back key may do anything: the
            // board stays on top, and the total shown is still the one from before the roll.
            stage.Press("正在招财中");
            stage.Escape();
            Assert.Equal((UIType.Dialog_MallBoard, $"{before:#,0}"), (Top, page.txtTotalGem.Text));
            stage.Run(4.5f);
            // The reels hold one digit each, so 0, 1, 2 and 8 read as 128. The purse must have
            // changed by exactly that, less the price of the roll.
            int won = int.Parse(string.Concat(page.cats.Select(static reel => reel.txtNum.Text)));
            Assert.InRange(won, roll.NeedGem + 1, roll.CanGetGem);
            Assert.Equal(before - roll.NeedGem + won, Purse.Of(Gems));
            total += won;
        }
        Assert.Equal(5, cheers);
        Assert.Contains("当前VIP0剩余次数：0/5", stage.Texts());
        // The player's own rolls are the newest five lines of the broadcast.
        Assert.Equal(total, Client.Mall.LuckCatBroadcastList[^5..].Sum(static line => line.amount));
        Assert.False(stage.Allows("Mall", "GetLuckyGem", Cat.ActivityInfo!.ID));
        stage.Press("查看VIP");
        Assert.Contains("次数已用完，请下次再来", stage.Texts());
        stage.Escape();

        List<IPlayerLeader>? leaders = null;
        Cat.GetLuckyCatRank((_, rows) => leaders = rows);
        stage.Run();
        Assert.Equal($"总共获得元宝：{total:#,0}", leaders!.Single(static row => row.Player.IsMe).RankingText);
        Assert.True(leaders!.Count > 1);

        stage.Escape();
        // Thirty days after 6 January is 5 February, so the rolls and the ranking have begun anew.
        stage.Pass(clock, TimeSpan.FromDays(30));
        Client.Activity.Sync();
        stage.Run(4);
        Cat.GetLuckyCatRank((_, rows) => leaders = rows);
        stage.Run();
        Assert.Equal((5, true, false), (Cat.LeftTimes, Cat.NotifyMark.IsNotify, leaders!.Exists(static row => row.Player.IsMe)));
    }

    [Fact]
    public void WhoHasHadAllRollsReadsThatThereAreNoMore()
    {
        using var stage = SignIn(clock);
        // The count is written straight into the activity's statistics, which spares the test from
        // rolling; it must be set before the board is shown.
        Cat.ActivityInfo!.StatValue[MallLuckyCat.CountKey] = Cat.Items.Count;
        MallBoard.Show();
        stage.Run(1.5f);
        Assert.Contains("这一期的财都招来了，下一期再来。", stage.Texts());
        Assert.True(Studio.Find<MallLuckyCatPage>(UI.Dialog.Node).Single().roll.Get<Fade>()!.Grey);
    }

    /// <summary>Whoever couldn't pay for the next roll is asked for that first.</summary>
    [Theory, InlineData(5000, false), InlineData(0, true)]
    public void WhoHasHadTheRollsOfTheirLevelIsLedToTheNext(int gems, bool isAsked)
    {
        using var stage = SignIn(clock);
        Client.Me.VIPLevel.SetLevel(0);
        // The rolls of level 0 are used up, so the button offers the next level. With 5000 gems it
        // leads straight to the dialog, with none a question comes first.
        Cat.ActivityInfo!.StatValue[MallLuckyCat.CountKey] = Cat.VipTotalTimes;
        Purse.Set(Gems, gems);
        MallBoard.Show();
        stage.Run(1.5f);
        stage.Press("查看VIP");
        Assert.Equal((isAsked, !isAsked), (NoticeTip.IsAsking, UI.Dialog.CurrentScreen is DiamondDialog));
    }

    [Fact]
    public void ARefusedRollChangesNothingAndLeavesNoShield()
    {
        using var stage = SignIn(clock);
        MallBoard.Show();
        stage.Run(1.5f);
        // The roll after this is refused. A shield left over from it would swallow the back key
        // below, and the board would stay open.
        Purse.TakeUnseen(Gems);
        stage.Press("招财送宝");
        stage.Run(5);
        Assert.Equal((0, UIType.None), (Cat.NowIndex, UI.Help.CurrentHelp));
        stage.Escape();
        Assert.NotEqual(UIType.Dialog_MallBoard, Top);
    }

    [Fact]
    public void SharesBringScoreAndAPlaceAndTheNextPoolNamesTheWinner()
    {
        using var stage = OpenSnatch();
        int sold = Pool.NowCount, score = Purse.Of(Score);
        // At least three shares must be left for the order below.
        Assert.InRange(sold, 1, Pool.TotalCount - 3);
        stage.Press("夺宝");
        // The choice starts at one share, so two presses make three, at one yuan and one point of
        // score each.
        stage.Press("More");
        stage.Press("More");
        stage.Press("3元");
        stage.PayByPurse();
        Assert.Equal((UIType.Dialog_MallBoard, score + 3), (Top, Purse.Of(Score)));
        Assert.Contains("已购买3份，积分3", stage.Texts());
        Assert.Contains($"{sold + 3}/{Pool.TotalCount}", stage.Texts());
        stage.Press("排行");
        Assert.Equal(UIType.Dialog_CommonRanking, Top);
        stage.Escape();

        // Two days lead from Saturday to Monday, when the pool is over but its page still open;
        // five more lead to the next Saturday and a new pool.
        stage.Pass(clock, TimeSpan.FromDays(2));
        Assert.Contains("活动已结束", stage.Texts());
        stage.Press("夺宝");
        Assert.Contains("活动时间内才可以购买哦", stage.Texts());
        stage.Pass(clock, TimeSpan.FromDays(5));
        stage.Press("OneLantern");
        Assert.Equal(0, Pool.MyCount);
        Assert.NotEqual("", Pool.LastLuckyPerson);
        var ticker = Studio.Find<MallBroadcastItem>(UI.Dialog.Node);
        Assert.NotEmpty(ticker);
        Assert.All(ticker, static line => Assert.True(line.Info.timeStamp >= Pool.StartTime, "the last pool's purchases are still told"));
    }

    [Fact]
    public void WhoHoldsNearlyAllSharesIsMailedThePrizeOnce()
    {
        clock.Time = clock.Time.Date.AddDays(-1); // the pool's first second
        using var stage = OpenSnatch();
        Purse.Set(CashTicket, 1000);
        var prize = Pool.Items[1];
        // Each order takes the greatest number on offer. The loop ends when nothing is left, and
        // after four orders at the latest.
        for (int orders = 0; orders < 4 && Pool.CanBuy; orders++)
        {
            stage.Press("夺宝");
            stage.Press("最大");
            stage.Press("Pay");
            stage.Press("用券支付");
        }
        stage.Press("夺宝");
        Assert.Contains("宝物已被抢夺一空，下次活动早点来哦", stage.Texts());
        Assert.True(Studio.Find<MallOne>(UI.Dialog.Node).Single().buy.Get<Fade>()!.Grey);
        Assert.False(stage.Allows("Mall", "RequestLuckyOneOrder", Pool.ID, 1));
        // Counted before the draw. The mailbox is emptied twice below, yet the prize may be added
        // only once.
        int held = prize.Data.NowAmount;
        stage.Pass(clock, TimeSpan.FromDays(30));
        for (int times = 0; times < 2; times++) EmptyMailbox(stage);
        Assert.Equal(held + prize.Amount, prize.Data.NowAmount);
    }

    [Fact]
    public void AChoiceShrinksToWhatOthersHaveLeft()
    {
        clock.Time = clock.Time.Date.AddDays(-1);
        using var stage = SignIn(clock);
        // These 248 shares are paid but not yet claimed; the sync below turns them into the
        // player's own and leaves only a few in the pool.
        foreach (int shares in new[] { 99, 99, 50 }) stage.PayOnly("Mall", "RequestLuckyOneOrder", Pool.ID, shares);
        Client.IAP.Sync();
        stage.Run();
        Visit(stage);
        stage.Press("夺宝");
        stage.Press("最大");
        // The greatest number was chosen before the others came, so it is now too high. The first
        // Pay reports that and lowers the choice, the second asks for as many tickets as shares
        // are left.
        clock.Time += TimeSpan.FromHours(3); // in which one to four have been here
        stage.Press("Pay");
        Assert.Contains("购买数量超出剩余数量", stage.Texts());
        stage.Press("Pay");
        Assert.Contains(stage.Texts(), static text => text.StartsWith($"是否用{Pool.LeftCount}张代金券"));
    }

    [Fact]
    public void SharesThatArePaidTooLateComeBackAsTicketsAndEarnNothing()
    {
        using var stage = OpenSnatch();
        int score = Purse.Of(Score);
        // PayOnly fills the purse to 1000 tickets and spends 7, leaving 993. The claim comes a
        // pool too late, so the 7 return by mail and make 1000 again.
        stage.PayOnly("Mall", "RequestLuckyOneOrder", Pool.ID, 7);
        stage.Pass(clock, TimeSpan.FromDays(7));
        Client.IAP.Sync();
        stage.Run();
        EmptyMailbox(stage);
        Assert.Equal((0, score, 1000), (Pool.MyCount, Purse.Of(Score), Purse.Of(CashTicket)));
    }

    [Fact]
    public void WhoeverPaysAfterTheEndIsLedToTheirTicketAlsoWithoutAnyScore()
    {
        // This is Sunday, 23:59:30. The order is placed in time, but the minute that passes before
        // the payment carries it over the end.
        clock.Time = clock.Time.Date.AddDays(2).AddSeconds(-30); // Sunday
        using var stage = OpenSnatch();
        Purse.Set(CashTicket, 1);
        Purse.Set(Score, 0);
        stage.Press("夺宝");
        stage.Press("Pay");
        stage.Pass(clock, TimeSpan.FromMinutes(1));
        stage.Press("用券支付");
        Assert.False(NoticeTip.IsAsking); // whether to look for the payment again
        Assert.Contains("收到新的邮件，请注意查收", stage.Texts());
        EmptyMailbox(stage);
        Assert.Equal((0, 1), (Purse.Of(Score), Purse.Of(CashTicket)));
    }

    [Fact]
    public void OfSharesThatOthersHavePartlyTakenMeanwhileOnlyTheRestEarnsScore()
    {
        clock.Time = clock.Time.Date.AddDays(-1);
        using var stage = SignIn(clock);
        int score = Purse.Of(Score), wanted = Pool.LeftCount;
        // The pool is bought in orders of at most 99 shares; 250 would go as 99, 99 and 52.
        for (int left = wanted; left > 0; left -= 99) stage.PayOnly("Mall", "RequestLuckyOneOrder", Pool.ID, Math.Min(left, 99));
        // Read only after the loop, because PayOnly sets the tickets back to 1000 for each order.
        int tickets = Purse.Of(CashTicket);
        clock.Time += TimeSpan.FromHours(3); // in which one to four have been here
        Client.IAP.Sync();
        stage.Run();
        EmptyMailbox(stage);
        Assert.InRange(Pool.MyCount, 1, wanted - 1);
        // If 250 were wanted and others took 3, 247 shares would earn score and 3 tickets would
        // come back.
        Assert.Equal((score + Pool.MyCount, tickets + wanted - Pool.MyCount), (Purse.Of(Score), Purse.Of(CashTicket)));
    }

    [Fact]
    public void SharesThatWerePaidByAClockThatRanAheadAreThereInTheirTime()
    {
        using var stage = OpenSnatch();
        var now = clock.Time;
        // The first visit, a week ahead, finds no shares and buys 7. Back in the earlier pool
        // there are none, and a week ahead again the 7 are still there.
        foreach (var (days, count) in new[] { (7, 0), (0.1, 0), (7, 7) })
        {
            clock.Time = now.AddDays(days);
            stage.Return();
            Visit(stage);
            // The day stands on both sides only so that a failure tells which visit it was.
            Assert.Equal((days, count), (days, Pool.MyCount));
            if (days < 7 || count > 0) continue;
            stage.PayOnly("Mall", "RequestLuckyOneOrder", Pool.ID, 7);
            Client.IAP.Sync();
            stage.Run();
            Assert.Equal(7, Pool.MyCount);
        }
    }

    SignedInStage OpenSnatch()
    {
        var stage = SignIn(clock);
        Assert.True(Pool.NotifyMark.IsNotify); // before anybody has looked
        Visit(stage);
        return stage;
    }

    static void Visit(SignedInStage stage)
    {
        MallBoard.Show(GiftPackageType.Asset);
        stage.Run(1.5f);
        stage.Press("OneLantern");
    }

    /// <summary>
    /// The attachments are taken in the callback of the fetch, since the list must have arrived
    /// first; the run lets both requests finish.
    /// </summary>
    static void EmptyMailbox(SignedInStage stage)
    {
        Client.Mailbox.CheckNewMail(null);
        Client.Mailbox.FetchMailList(static _ => Client.Mailbox.GetAllAttachment(null));
        stage.Run();
    }
}
