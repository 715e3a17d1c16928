/*
 * Plays the daily sign-in through the board and asks the server directly where it has to refuse
 * what the board does not offer. Fairgoer provides the player, the clock and the presses; Wait
 * moves on by days or parts of them, and the day turns at 5 in the morning, not at midnight.
 * Client.SignIn holds the state that most assertions read, and it lags behind the server until the
 * stage has run. Later tests follow the sign-in into the story's tasks and the popup that greets
 * the player.
 */
using OrvPlugin.Pack.Socket;
using static Game.Tests.Features.Fairgoer;

namespace Game.Tests.Features;

public sealed class SignInPlayTests
{
    const int VipLevel = 20701, SweepTicket = 30100;

    static UIType Top => UI.Dialog.CurrentStack.Top;
    static ModSignIn SignIn => Client.SignIn;

    /// <summary>
    /// The reward of 5,000 comes once for the sign and once more when the VIP level rises on the
    /// same day. The second share must not count as another sign, so SignInCount stays 1, and the
    /// server refuses a third.
    /// </summary>
    [Fact]
    public void ADayIsSignedAndItsDoubleFollowsWithTheVipLevel()
    {
        using var me = new Fairgoer(new(2024, 2, 1, 12, 0, 0));
        int gold = Held(Gold);
        Assert.True(SignIn.NotifyMark);
        me.Press("SignInName", "Day2");
        me.Read("本月第2次签到可领取此奖励");
        me.Stage.Escape();

        me.Press("可签到");
        me.Read("可领取双倍奖励");
        me.Press("确定");
        me.Read("本月已累计签到 1 次");
        Assert.Equal((gold + 5000, false), (Held(Gold), SignIn.NotifyMark.IsNotify));
        me.Press("Sign");
        me.Read("当日签到奖励已领取。\n升级到VIP1可领取双倍奖励，是否充值？");
        me.Press("取消");
        Assert.False(me.Asks("SignIn", "SignIn"));

        UI.EventMgr.UnRegisterListener(); // the new level's own present and dialog stay away
        me.Give(VipLevel, 1);
        // The mark had gone out with the sign and comes back only because the new level has opened
        // the second share.
        Assert.True(SignIn.NotifyMark);
        me.Press("Sign");
        Assert.Equal((true, false), (me.Stage.Texts().Contains("再领一份"), me.Stage.Texts().Contains("可领取双倍奖励")));
        me.Stage.Escape();
        Assert.Equal((gold + 10_000, 1, false), (Held(Gold), SignIn.SignInCount, me.Asks("SignIn", "SignIn")));
        me.Stage.Escape();
        Assert.Equal(UIType.Dialog_MainMenu_Main, Top);
    }

    /// <summary>
    /// The sign is made at 4:59:30 and the clock then jumps to 5:00:10. In one case the jump comes
    /// before the request has run, in the other after the socket has finished but before the client
    /// has handled the reply.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void ASignOvertakenByTheTurnOfTheDayStandsWhereTheServerHasCountedIt(bool isAnswered)
    {
        using var me = new Fairgoer(new(2024, 2, 2, 4, 59, 30));
        SignIn.SignIn(static (isDone, _, _) => Assert.True(isDone));
        if (isAnswered) World.Current.Step(0);
        while (isAnswered && WebSocketPack.Ins.IsUnderWay) Thread.Sleep(1);
        me.Clock.Time += TimeSpan.FromSeconds(40);
        me.Stage.Run(4);
        // Describes what the client believes by itself; the refresh then fetches the server's
        // count, and both must agree.
        string seen = Describe();
        SignIn.RefreshSignIn(Assert.True);
        me.Stage.Run();
        Assert.Equal(Describe(), seen);

        static string Describe() => $"{SignIn.SignInCount} signs, on day {string.Join(", ", SignIn.SignedDays)}, today {SignIn.NormalSign}";
    }

    [Theory]
    [InlineData(4, "早上5点换页")] // mail already bears the next date
    [InlineData(5, "今日宜签到")]
    public void TheAlmanacSaysWhenItTurnsIfTheClocksAreADayAhead(int hour, string saying)
    {
        using var me = new Fairgoer(new(2024, 2, 2, hour, 30, 0));
        me.Press("SignInName");
        me.Read(saying);
    }

    [Fact]
    public void TheFirstMissedDayIsMadeUpForGemsAndCountsForABox()
    {
        using var me = new Fairgoer(new(2024, 2, 1, 12, 0, 0));
        me.Give(Gem, 100);
        // Signs on the 1st, 2nd, 3rd, 5th and 6th and ends on the 8th, as each number is the wait
        // after a sign.
        foreach (int days in new[] { 1, 1, 2, 1, 2 }) // the 4th and the 7th are missed
        {
            SignIn.SignIn(null);
            me.Stage.Run();
            me.Wait(days);
        }
        me.Press("SignInName");
        Assert.DoesNotContain("可补签", me.Stage.Texts()); // today comes first
        me.Press("Sign", "确定");
        // With six signs the box only shows what it holds. The seventh, made up below, lets the
        // same press yield 20 gems.
        me.Stage.Press(Box(1));
        Assert.Equal(UIType.Dialog_TaskRewardList, Top);
        me.Stage.Escape();

        var (gems, tickets) = (Held(Gem), Held(SweepTicket));
        // The 7th is refused while the 4th is still open: missed days can only be made up in
        // order.
        Assert.False(me.Asks("SignIn", "RemedySignIn", 2, 7));
        me.Press("可补签");
        me.Read($"是否花费{UIData.StrColorBrightGreen}20{UIData.StrColorEnd}元宝补签该日签到？");
        me.Press("确定", "确定");
        Assert.Equal([1, 2, 3, 4, 5, 6, 8], SignIn.SignedDays.Order());
        Assert.Equal((gems - 20, tickets + 10), (Held(Gem), Held(SweepTicket)));
        Assert.Equal(20, me.Gain(Gem, "奖励物品", () => me.Stage.Press(Box(1))));
        me.Stage.Press(Box(1));
        me.Read("已领取该奖励");

        me.Wait(1); // one a month is all that VIP 0 has
        me.Press("Sign", "确定");
        Assert.Equal((false, false), (me.Stage.Texts().Contains("可补签"), me.Asks("SignIn", "RemedySignIn", 2, 7)));
        me.Press("Day7");
        me.Read("剩余补签次数不足，提升VIP等级可获得更多补签次数");

        // Reads the open board's instance, so it works only while that board is there.
        static Engine.Node Box(int place) => SignInDialog.instance!.reward.goList[place].Node.Find("Chest")!;
    }

    /// <summary>
    /// The question about the missed 1st is opened on the 2nd, after that day's sign, but answered
    /// on the 3rd. By then a new day is unsigned, so nothing may be paid or signed.
    /// </summary>
    [Fact]
    public void WhoAgreesToMakeUpADayOnlyTomorrowReadsThatTomorrowComesFirst()
    {
        using var me = new Fairgoer(new(2024, 2, 2, 12, 0, 0));
        me.Give(Gem, 100);
        me.Press("SignInName", "Sign", "确定", "可补签");
        int gems = Held(Gem);
        me.Wait(1);
        me.Press("确定");
        me.Read("请先完成今日签到");
        Assert.Equal((gems, 2), (Held(Gem), Assert.Single(SignIn.SignedDays)));
    }

    [Fact]
    public void TheOpenBoardTurnsToTheNewMonthAtTheDayLineAndNotAtMidnight()
    {
        using var me = new Fairgoer(new(2024, 12, 31, 23, 0, 0));
        me.Press("SignInName", "Sign", "确定");
        // Five and a half hours after 23:00 it is 4:30 on 1 January, which still belongs to 31
        // December. The next hour crosses the line at 5.
        me.Wait(5.5 / 24);
        me.Read("12月签到奖励");
        Assert.Equal((31, false), (SignIn.TodaySignInData!.Day, me.Asks("SignIn", "SignIn")));

        me.Wait(1.0 / 24);
        me.Read("1月签到奖励");
        me.Read("本月已累计签到 0 次");
        me.Press("可签到", "确定");
        // The days of the month begin again with the 1st, while the total goes on over both
        // months.
        Assert.Equal((1, 2), (Assert.Single(SignIn.SignedDays), SignIn.TotalSignInCount));
    }

    /// <summary>
    /// Two nights of the story wait for 3 and 4 signs. On 3 February, with only 2 signs, the first
    /// is passed at once, but the second has to be waited for.
    /// </summary>
    [Fact]
    public void WhoWasAwayCatchesUpWithTheStoryAndItsNextNightEndsWithTheNextDaysSignAlone()
    {
        using var me = new Fairgoer(new(2024, 2, 1, 12, 0, 0));
        me.Give(Fairgoer.Gem, 1000);
        me.Press("SignInName", "Sign", "确定");
        me.Wait(2);
        me.Press("Sign", "确定");
        MainTaskData[] nights = [.. Client.MainTask.GetAllTaskData().Where(static task => task.GoalType == "TravelDay").Take(2)];
        Assert.Equal((2, 3, 4), (SignIn.TotalSignInCount, nights[0].GoalNum, nights[1].GoalNum));
        StoryShortcuts.ComeTo(nights[0].ID);
        me.Stage.Run(0.5f);
        Assert.Equal(nights[0].NextData, Client.MainTask.CurTaskInfo.mTaskData);

        var night = nights[1];
        StoryShortcuts.ComeTo(night.ID);
        // Making up the missed day raises the total to 3, one short of the goal, and the server
        // refuses to finish the task as well. Neither this nor the new day alone may end the
        // night; only the fourth sign does.
        me.Press("可补签", "确定", "确定");
        Assert.Equal((3, night), (SignIn.TotalSignInCount, Client.MainTask.CurTaskInfo.mTaskData));
        Assert.False(me.Asks("NewMainTask", "UploadTaskProcess", night.ID));

        me.Wait(1);
        Assert.Equal(night, Client.MainTask.CurTaskInfo.mTaskData);
        me.Press("Sign", "确定");
        Assert.Equal(night.NextData, Client.MainTask.CurTaskInfo.mTaskData);
    }

    /// <summary>
    /// What was seen is kept outside the popup, as each check makes a new one. On the 3rd the
    /// missed day could still be made up, but the player has been reminded already; on the 4th the
    /// reminder is due again.
    /// </summary>
    [Fact]
    public void MissedDaysAreRecalledOnceADay()
    {
        using var me = new Fairgoer(new(2024, 2, 1, 12, 0, 0));
        Sign();
        me.Wait(2);
        new SignInPopup().NoteSeen();
        Assert.True(new SignInPopup().MayGreet); // today can still be signed
        Sign();
        Assert.Equal((true, false), (SignIn.CanSignIn, new SignInPopup().MayGreet));
        me.Wait(1);
        Sign();
        Assert.True(new SignInPopup().MayGreet);

        void Sign()
        {
            SignIn.SignIn(null);
            me.Stage.Run();
        }
    }

    /// <summary>
    /// Each Sync is a chance for the greeting: first the guide holds it back, then the open board.
    /// It appears once that board is closed, and not again after it has been closed itself,
    /// although today is still unsigned.
    /// </summary>
    [Fact]
    public void TheBoardGreetsOnceButNeverOverTheGuideOrAMenuNorWhoeverHasJustClosedIt()
    {
        using var greetings = new Greetings();
        using var me = new Fairgoer(new(2024, 2, 1, 12, 0, 0));
        // Leaves only the sign-in popup, so that no other greeting can take its turn.
        UI.EventMgr.Popups.RemoveAll(static popup => popup is not SignInPopup);
        SignIn.Sync();
        me.Stage.Run();
        Assert.Equal((true, UIType.None), (Client.Script.IsLeading, UI.Dialog.CurrentDialog));
        Greetings.FormTeam();
        PackageBoard.Show(); // as a battle's board, it takes the main screen's place
        StoryShortcuts.ComeTo("20-1");
        SignIn.Sync();
        me.Stage.Run();
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
        me.Stage.Escape();
        Assert.Equal(UIType.Dialog_SignIn, Top);
        me.Stage.Escape();
        Assert.Equal((true, UIType.None), (SignIn.CanSignIn, UI.Dialog.CurrentDialog));

        UI.EventMgr.Popups.Add(new SignInPopup()); // as after another login, in which the player is quicker
        // The player opens the board before the popup has its turn, which must then not bring it
        // up a second time.
        SignInDialog.Open();
        me.Stage.Run();
        Assert.Equal(UIType.Dialog_SignIn, Top);
        me.Stage.Escape();
        Assert.Equal(UIType.None, UI.Dialog.CurrentDialog);
    }
}
