/*
 * Tests the mailbox from two sides. Some tests press through the mail dialog on a stage or in a
 * played game and compare its texts with Client.Mailbox; the others use RandomPlay and a second
 * player to check what the realm keeps, drops and pays out. Mails come from Post.Send for the
 * player, or from Neighbor requests for either player. Time is moved through the clock, after
 * which the mailbox has to be asked, or the player has to return, before the result can be seen.
 */
using Game.Tests.Scene;
using Game.Tests.State;
using OrvPlugin.Pack;

namespace Game.Tests.Features;

public sealed class MailTests
{
    static ModMailbox Mailbox => Client.Mailbox;

    [Fact]
    [Logs("阅后即焚")] // stays in the list until it has been read
    public void MailsAreReadAndEmptiedByPressing() => PlayedGame.Play(Account.New, game =>
    {
        int gold = Client.Me.Gold.Amount, heroes = Client.Me.MyHerosCount;
        Post.Send("赏钱", "请点一点。", goods: (Post.Gold, 500));
        Post.Send("阅后即焚", "今夜有雨。", autoDestroy: true);
        Post.Send("故人来", goods: [(Post.Hero, 1), (Post.Gold, 7)]);
        game.Read("收到新的邮件，请注意查收");
        game.ClickOn("MailListName");
        game.Read("见字如面。"); // the latest opens by itself
        game.Click("阅后即焚");
        game.Read("今夜有雨。");
        game.Read("附件：无");
        game.Click("赏钱");
        game.Read("附件：");
        game.Click("领取附件");
        game.Read("成功领取");
        Assert.Equal(gold + 500, Client.Me.Gold.Amount);
        game.Press(Engine.Key.Escape);
        game.Read("请点一点。");
        game.Read("附件：无");
        // The mail marked autoDestroy is gone once read, and the emptied 赏钱 has moved behind the
        // two that still hold something.
        game.Until(static () => Mailbox.GetMailList().Select(static mail => mail.Title).SequenceEqual(["故人来", "一路平安", "赏钱"]));
        Assert.True(Mailbox.NotifyMark); // two are still to be read

        game.Click("一键领取");
        game.Until(static () => GetItemDialog.instance?.listReward?.Count == 3);
        // The 500 gold was taken on its own before and must not be listed again. Hero and 7 gold
        // belong to 故人来, the three of 30400 to 一路平安, so gold ends at 500 + 7 = 507 more.
        Assert.Equal([(30400, 3), (Post.Hero, 1), (Post.Gold, 7)],
            GetItemDialog.instance!.listReward!.Select(static reward => (reward.Data.ID, reward.Amount)));
        Assert.Equal((gold + 507, heroes + 1), (Client.Me.Gold.Amount, Client.Me.MyHerosCount));
        game.Run(1);
        // Escape is pressed until the main screen is bare, at most six times, so a dialog that
        // will not close cannot hang the test.
        for (int presses = 0; presses < 6 && !MainUI.IsBare; presses++) game.Press(Engine.Key.Escape);
        game.Run(1.5f);
        Assert.Null(UI.Dialog.Node.GetBelow<MailListName>(withInactive: false));

        UIInterface.GoToThePositionAndDisplayEntrance(EntranceType.Mail);
        game.Click("一键领取");
        game.Read("暂无可领取附件");
        // The dialog is still open, so the new mail must show up without opening it again.
        Post.Send("刚送到的");
        game.Read("刚送到的");
    });

    [Fact]
    public void AnOpenMailFollowsTheMailbox()
    {
        using var stage = new SignedInStage();
        Post.Send("赏钱", goods: (Post.Gold, 500));
        MailDialog.Show();
        stage.Run(1);
        Assert.Contains("附件：", stage.Texts());
        Post.Send("后到的");
        stage.Run(1);
        // Taking everything goes past the mail on display, whose text must change to 无 all the
        // same. Escape first closes the window with the rewards.
        stage.Press("一键领取");
        stage.Escape();
        Assert.Contains("附件：无", stage.Texts());
        stage.Press("领取附件");
        Assert.Contains("暂无可领取附件", stage.Texts());
    }

    [Fact]
    public void TakingWhatAMailHoldsLeavesTheListWhereItIs()
    {
        using var stage = new SignedInStage();
        for (int i = 0; i < 12; i++) Post.Send($"赏钱{i}", goods: (Post.Gold, 500));
        stage.Run();
        MailDialog.Show();
        stage.Run(1);
        int asked = 0;
        // The listener is added after the dialog has opened, so its own first request is not
        // counted. Holding an attachment must neither fetch the list nor open another dialog.
        Client.EventMgr.AddListener((PackSent sent) => asked += sent.Pack.A == "FetchMailList" ? 1 : 0);
        stage.Press(MailDialog.instance!.rewardsList.GetItem(0)!.Node, hold: 1);
        Assert.Equal((0, UIType.Dialog_Mail), (asked, UI.Dialog.CurrentStack.Top));
        stage.Press("领取附件");
        stage.Escape();
        // The emptied mail stays on display and the list stays at its top.
        Assert.Equal(("附件：无", 0), (MailDialog.instance.AttachmentTip.Text, MailDialog.instance.mailList.BarValue));
    }

    [Fact]
    public void AMailThatComesAsAFightEndsIsToldAfterwards()
    {
        const string News = "收到新的邮件，请注意查收";
        using var stage = new SignedInStage();
        ScreenSamples.Of(typeof(DefeatBoard))!();
        Post.Send("赏钱");
        stage.Run(1);
        // While the board of the lost fight is up the news is held back; leaving the board lets it
        // through.
        Assert.DoesNotContain(News, stage.Texts());
        stage.Press("返回");
        stage.Until(() => stage.Texts().Contains(News), "the news");
    }

    [Fact]
    public void AnOpenMailboxShowsWhatTheNightHasBrought()
    {
        var clock = new TestClock();
        using var stage = new SignedInStage(clock: clock);
        UI.EventMgr.RegisterListener();
        Client.DataPack.Ask("Arena", "GetArenaState", null, Assert.True);
        // Emptying the box makes the button start out grey. No mail is sent afterwards, so only
        // the passing of the day can bring what lights it again.
        Client.DataPack.Ask("Mail", "GetAllAttachment", null, Assert.True);
        MailDialog.Show();
        stage.Run(1);
        Assert.True(TakesAll().Grey);
        clock.Time += TimeSpan.FromDays(1);
        stage.Run(6);
        Assert.False(TakesAll().Grey);

        static Engine.Fade TakesAll() => MailDialog.instance!.takeAllButton.Get<Engine.Fade>()!;
    }

    [Fact]
    public void TheMailThatOpensByItselfComesLaterWhenItIsRefused()
    {
        using var stage = new SignedInStage();
        // The mark is cleared so that the wait below ends with this mail and not with an older
        // unread one.
        Mailbox.NotifyMark.ChangeNotify(false);
        Post.Send("赏钱", "请点一点。");
        stage.Until(static () => Mailbox.NotifyMark, "the mail"); // or its arrival would have the open dialog ask again
        int asked = 0;
        // Only the first GetMailDetail is refused. The counter stands behind &&, so other requests
        // do not use it up.
        _ = new Refusals(pack => pack.A == "GetMailDetail" && asked++ == 0);
        MailDialog.Show();
        stage.Run(1);
        Assert.DoesNotContain("请点一点。", stage.Texts());
        stage.Run(5);
        Assert.Contains("请点一点。", stage.Texts());
    }

    [Fact]
    public void AMailIsReadAlsoWhenTheListComesAnewMeanwhile()
    {
        using var stage = new SignedInStage();
        Post.Send("刚送到的");
        Mailbox.FetchMailList(Assert.True);
        stage.Run();
        foreach (var mail in Mailbox.GetMailList())
        {
            // The list is asked for again before each content, so the answer may find that the
            // mail it was asked for belongs to a replaced list. Every mail must still end up read.
            Mailbox.FetchMailList(Assert.True);
            mail.GetContent(_ => mail.GetAttachment(null));
        }
        stage.Run(1);
        Assert.Equal((true, false), (Mailbox.GetMailList().TrueForAll(static mail => mail.IsRead), Mailbox.NotifyMark.IsNotify));
    }

    [Fact]
    public void AnEmptyMailboxSaysThatThereIsNothingToTake()
    {
        var clock = new TestClock();
        using var stage = new SignedInStage(Account.New, clock: clock);
        Client.DataPack.Ask("Mail", "GetAllAttachment", null, Assert.True);
        stage.Run();
        // Forty days are more than the thirty for which a mail is kept, so the list is empty when
        // the dialog opens.
        clock.Time += TimeSpan.FromDays(40);
        MailDialog.Show();
        stage.Run(1);
        Assert.Empty(Mailbox.GetMailList());
        stage.Press("一键领取");
        Assert.Contains("暂无可领取附件", stage.Texts());
    }

    [Fact]
    public void NothingAttachedIsLostOrDoubledHoweverFullTheBoxAndLongTheAbsence()
    {
        using var play = new RandomPlay(1, Beginning.New);
        using var bajie = new OtherPlayer("Bajie2");
        // Rows are pairs of item ID and amount, and the first row for gold counts; without one,
        // First throws. These are totals after the change, so the single gold given here serves to
        // learn the starting amount.
        int GoldOf(JArray rows) => rows.First(static row => row[0].AsInt() == Post.Gold)[1].AsInt();
        int before = GoldOf(bajie.Do("RandomPlay", "Give", Post.Gold, 1)[0].AsArray());
        bajie.Leave();
        for (int i = 0; i < 130; i++)
            Client.DataPack.Ask("Neighbor", "MailTo",
                [bajie.ID, $"{i}", i % 2 == 0 ? Post.Pairs((Post.Gold, 10)) : Post.Pairs()], Assert.True);
        play.Settle();
        play.Clock.Time += TimeSpan.FromDays(400);
        bajie.Return();

        var mails = bajie.Do("Mail", "FetchMailList")[0].AsArray();
        Assert.InRange(mails.Count, 49, 50);
        Assert.Equal(before + 650, GoldOf(bajie.Do("Mail", "GetAllAttachment")[0].AsArray()));
        Assert.Equal("附件已领取", bajie.Ask("Mail", "GetAttachment", mails[0]["ID"].AsInt()).Info);
        Assert.Empty(bajie.Do("Mail", "FetchMailList")[0].AsArray());
        Mailbox.FetchMailList(Assert.True);
        play.Settle();
        // The player's own box is untouched by all this.
        Assert.Equal("一路平安", Assert.Single(Mailbox.GetMailList()).Title);
    }

    [Fact]
    public void AFullBoxMakesRoomWithWhatWasReadAndThenWithTheOldest()
    {
        using var play = new RandomPlay(1, Beginning.New);
        using var bajie = new OtherPlayer("Bajie2");
        bajie.Do("Mail", "CheckNewMail"); // which brings the first one, with a gift in it
        int sent = 1;
        // The gift mail is number 1, so this adds 2 to 50 and fills the box exactly.
        Fill(upTo: 50);
        foreach (int read in new[] { 30, 50, 49 }) bajie.Do("Mail", "GetMailDetail", read);
        Fill(upTo: 53);
        // Three new mails push out the three that were read, 30, 49 and 50, though older unread
        // ones exist: 1 + 28 + 18 + 3 = 50.
        Assert.Equal([1, .. Enumerable.Range(2, 28), .. Enumerable.Range(31, 18), 51, 52, 53], Left());
        Fill(upTo: 55);
        // With no read mail left, two more push out the oldest, 2 and 3. Number 1 is older but
        // stays, as it holds a gift.
        Assert.Equal([1, .. Enumerable.Range(4, 26), .. Enumerable.Range(31, 18), .. Enumerable.Range(51, 5)], Left());

        // The counter sent lives outside and carries on between calls, so upTo is the total ever
        // sent: after 50, Fill(53) sends three.
        void Fill(int upTo)
        {
            for (; sent < upTo; sent++) bajie.Do("Neighbor", "Mail", "信", "", Post.Pairs(), false);
        }

        IEnumerable<int> Left() => bajie.Do("Mail", "FetchMailList")[0].AsArray().Select(static mail => mail["ID"].AsInt()).Order();
    }

    [Theory]
    [InlineData(130, 100, 30)]
    [InlineData(300, 290, 10)]
    public void OfAFullBoxOnlyPrizesThatCameTooEarlyAreTakenBack(int all, int since, int early)
    {
        using var play = new RandomPlay(1, Beginning.New);
        using var bajie = new OtherPlayer("Bajie2");
        bajie.Do("Neighbor", "Award", 1, all, Post.Pairs((Post.Gold, 10)));
        Assert.Equal(early, bajie.Do("Neighbor", "TakeBack", since)[0].AsInt());
        bajie.Do("Neighbor", "Award", 1, since, Post.Pairs((Post.Gold, 10))); // they have had these
        Assert.Equal($"[[{Post.Gold},{since * 10}]]", $"{bajie.Do("Mail", "GetAllAttachment")[1]}");
        bajie.Do("Neighbor", "PutBack");
        Assert.InRange(bajie.Do("Mail", "FetchMailList")[0].AsArray().Count, early, 50);
        Assert.Equal($"[[{Post.Gold},{early * 10}]]", $"{bajie.Do("Mail", "GetAllAttachment")[1]}");
    }

    [Fact]
    public void TheMailsOfAYearAreToldAtOnce()
    {
        using var play = new RandomPlay(1, Beginning.Everything);
        Client.DataPack.Ask("Arena", "GetArenaState", null, Assert.True);
        play.Settle();
        int told = 0;
        // The listener comes after the first Settle, so earlier mail is not counted. More than 20
        // mails arriving together must raise the event once.
        Client.EventMgr.AddListener(EventEnum.Mail_OnNewMail, (_, _) => told++);
        play.Clock.Time += TimeSpan.FromDays(330);
        Mailbox.FetchMailList(Assert.True);
        play.Settle();
        Assert.Equal((true, 1), (Mailbox.GetMailList().Count > 20, told));
    }

    /// <summary>
    /// A mail is still there after 29 days and gone after 31; day 30 itself is not tested.
    /// </summary>
    [Theory, InlineData(-1, 1), InlineData(1, 0)]
    public void AMailIsKeptForItsDays(int daysMore, int left)
    {
        using var play = new RandomPlay(1, Beginning.New);
        Post.Send("故人来");
        play.Settle();
        play.Clock.Time += TimeSpan.FromDays(30 + daysMore);
        Mailbox.FetchMailList(Assert.True);
        play.Settle();
        Assert.Equal(left, Mailbox.GetMailList().Count(static mail => mail.Title == "故人来"));
    }

    [Theory, InlineData(60), InlineData(0)]
    public void AClockThatRanAheadTakesNoUnreadMail(int prizes)
    {
        using var play = new RandomPlay(1, Beginning.New);
        Post.Send("故人来");
        play.Settle();
        // The right time is remembered while the clock runs 400 days ahead, far beyond the days a
        // mail is kept. Either an award or a plain fetch then touches the box at the wrong time.
        var right = play.Clock.Time;
        play.Clock.Time += TimeSpan.FromDays(400);
        play.Return();
        int now = (int)play.Clock.Time.ToTimeStamp();
        if (prizes > 0) Client.DataPack.Ask("Neighbor", "Award", [now - prizes, now, Post.Pairs((Post.Gold, 10))], Assert.True);
        else Mailbox.FetchMailList(Assert.True);
        play.Settle();
        play.Clock.Time = right;
        play.Return();
        Mailbox.FetchMailList(Assert.True);
        play.Settle();
        // Back at the right time, both unread mails must still be there, and nothing from the
        // awards stamped in the future.
        Assert.Equal(["故人来", "一路平安"], Mailbox.GetMailList().Select(static mail => mail.Title));
    }

    [Fact]
    public void AMailWaitsWhileTheBagHasNoRoomForIt()
    {
        using var play = new RandomPlay(1, Beginning.New);
        using var bajie = new OtherPlayer("Bajie2");
        // Two more pills would make 1,000,000, which is over the limit, so the pill mail, number
        // 1, is refused.
        bajie.Do("RandomPlay", "Give", Post.Pill, 999_998);
        bajie.Do("Neighbor", "Mail", "丹", "", Post.Pairs((Post.Pill, 2)), false);
        bajie.Do("Neighbor", "Mail", "钱", "", Post.Pairs((Post.Gold, 2)), false);
        Assert.StartsWith("物品已达上限", bajie.Ask("Mail", "GetAttachment", 1).Info);
        // The mail that does not fit must not hold up the other: the gold is paid, and only the
        // second call, with nothing but pills left, is refused.
        Assert.Equal($"[[{Post.Gold},2]]", $"{bajie.Do("Mail", "GetAllAttachment")[1]}");
        Assert.StartsWith("物品已达上限", bajie.Ask("Mail", "GetAllAttachment").Info);
        // The waiting mail must remain unread; a missing IsRead counts as false here.
        Assert.False(bajie.Do("Mail", "FetchMailList")[0][0]["IsRead"].OptBool(false));
    }
}
