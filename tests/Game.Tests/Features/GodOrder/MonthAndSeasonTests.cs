/*
 * Runs the sign-in calendar and the god order against a clock that the tests move, to see what is
 * kept, what starts afresh and what is fetched again. ComeBack reaches a new time through a logout
 * and login, PlayOnUntil reaches it within a running game, and DoAllOfTheDay then claims whatever
 * the day offers. All of them work on the static Client through one Payer. Payer.Settle has to
 * follow requests before their results are read, because rewards, experience and levels change
 * with the answers.
 */
using System.Globalization;
using Game.Tests.Tables;
using OrvPlugin.Cache;
using OrvPlugin.Pack;
using static Game.Tests.Features.Fairgoer;

namespace Game.Tests.Features;

/// <summary>The sign-in and the god order over weeks, logins and accounts.</summary>
public sealed class MonthAndSeasonTests : IDisposable
{
    const int Jade = 10300;

    readonly Payer payer = new();

    public void Dispose() => payer.Dispose();

    static ModSignIn SignIn => Client.SignIn;
    static ModGodOrder Order => Client.GodOrder;
    /// <summary>
    /// Read from the achievement that counts login days, so a login by a wrong clock would show
    /// here if it were counted.
    /// </summary>
    static int DaysOnTheRoad => Client.Task.GetTask(TaskMode.AchieveTask).First(static task => task.Data.TaskType == "TotalLogin").Progress;
    /// <summary>
    /// Built anew at each reading, daily tasks first, so a loop over it starts from the lists as
    /// they are then.
    /// </summary>
    static GodOrderTaskInfo[] Tasks => [.. Order.GetTask(GodOrderTaskMode.DAILY), .. Order.GetTask(GodOrderTaskMode.WEEKLY)];

    /// <summary>Signs out, and in again at a later time.</summary>
    void ComeBack(DateTime time, string account = "Wukong", Action? meanwhile = null)
    {
        // Open requests are settled before the logout, and the clock moves while nobody is signed
        // in, so the login is the first to meet the new time. Wukong logs in to an existing
        // account, while another name is registered and can therefore be used once per test.
        payer.Settle();
        Client.Login.Logout();
        payer.Game.UntilSeen("login as");
        Client.Login.IsLogout = false;
        payer.Clock.Time = time;
        meanwhile?.Invoke();
        if (account == "Wukong") Client.Login.Login(account, "sesame1");
        else Client.Login.Register(account, "sesame2");
        payer.Enter();
    }

    void PlayOnUntil(DateTime time)
    {
        payer.Clock.Time = time;
        payer.Game.Step(1);
        payer.Settle(); // after a leap the game asks for the time first
        payer.Game.Step(160);
        payer.Settle();
    }

    void DoAllOfTheDay()
    {
        // The order matters: tasks are finished before they are claimed, and the sign-in and
        // claims are settled before boxes and levels are looked at. Days signed open the boxes and
        // experience opens the levels, so an earlier look would miss what this day has just
        // earned.
        SignIn.SignIn(static (isDone, _, _) => Assert.True(isDone));
        foreach (var task in Tasks.Where(static task => task.State == TaskState.Doing)) GodOrderShortcuts.Finish(task);
        foreach (var task in Tasks.Where(static task => task.CanGetReward)) task.GetReward(static (isDone, _) => Assert.True(isDone));
        payer.Settle();
        foreach (var box in SignIn.ContinuedRewardList!.Values.Where(static box => box.CanGetReward)) box.GetSignInReward(Succeeds);
        foreach (var level in Order.LevelRewards)
        {
            // The free and the paid reward of a level are claimed separately, the paid one under
            // the package that was bought.
            if (level.CanTakeCommon) Order.GetRewardByLevel(level.Level, GodOrderPayState.NOPAY, Succeeds);
            if (level.CanTakeAdvance) Order.GetRewardByLevel(level.Level, Order.PayState, Succeeds);
        }
        payer.Settle();
    }

    /// <summary>
    /// A success that brings no goods counts as a failure here.
    /// </summary>
    static void Succeeds(bool isDone, List<RewardItemInfo> rewards) => Assert.True(isDone && rewards.Count > 0);

    static void AssertUntouched()
    {
        Assert.Equal((0, 0, 0, true), (SignIn.SignInCount, SignIn.SignedDays.Count, SignIn.RewardedPackages.Count, SignIn.CanSignIn));
        Assert.Equal((true, 0, 1, GodOrderPayState.NOPAY), (Order.CanShow, Order.Exp, Order.Level, Order.PayState));
        Assert.Empty(Order.Info.HasCommonRewardList.Concat(Order.Info.HasAdvanceRewardList));
        // Nine tasks are 4 daily and 5 weekly ones. They may be locked or open, depending on the
        // player's level, but must have no progress.
        Assert.Equal(9, Tasks.Count(static task => task is { Progress: 0, State: TaskState.Locked or TaskState.Doing }));
    }

    [Fact]
    public void APlayerGoesThroughAMonthAndASeasonAndNothingOfItReachesTheNextOrAnotherAccount()
    {
        const int days = 30;
        var first = new DateTime(2025, 9, 1, 12, 0, 0); // a month that begins together with a season
        ComeBack(first);
        StoryShortcuts.RiseTo(40);
        StoryShortcuts.Give(Jade, 300);
        Order.BuyGodOrder(GodOrderPayState.COMMONPAY, 300, Succeeds);
        payer.Settle();
        var (season, hero) = (Order.Season, ((RewardHero)Order.Showcase!.Data).Hero!);

        for (int day = 0; day < days; day++)
        {
            // Each fourth day is reached through a new login and the others in play, so both ways
            // of crossing a day, a week and a month's end are covered.
            if (day % 4 == 3) ComeBack(first.AddDays(day));
            else PlayOnUntil(first.AddDays(day));
            // Day 28 is 29 September, the first day after a season of 28 days: experience and
            // package are gone and the season's number is one higher.
            if (day == 28) Assert.Equal((season.ID + 1, 0, false), (Order.Season.ID, Order.Exp, Order.IsBought));
            DoAllOfTheDay();
            Assert.False(SignIn.NotifyMark || Order.NotifyMark);
            if (day != 27) continue;
            // 28 days of 4 daily tasks at 15 make 1680, and 4 weeks of 5 weekly tasks at 90 make
            // 1800, together 3480. That reaches level 30, with 30 free and 30 paid rewards taken.
            Assert.Equal((28 * 4 * 15 + 4 * 5 * 90, 30), (Order.Exp, Order.Level));
            Assert.Equal((30, 30), (Order.Info.HasCommonRewardList.Count, Order.Info.HasAdvanceRewardList.Count));
            Assert.NotNull(hero.MyInfo);
        }
        // The last box belongs to the length of the month, which is 30 for September.
        Assert.Equal([3, 7, 14, 21, days], SignIn.RewardedPackages.Order());
        var feat = Client.Task.GetTask(TaskMode.AchieveTask).First(static task => task.Data.TaskType == "SignInCount");
        // Starts as false so that an answer that never comes fails the test as well.
        bool isPaid = false;
        feat.GetReward((isDone, _) => isPaid = isDone);
        payer.Settle();
        Assert.True(isPaid);

        ComeBack(payer.Clock.Time, "Bajie");
        AssertUntouched();
        Assert.Equal(0, SignIn.TotalSignInCount);

        // Back in the first account at the same hour, the month must be as it was left, untouched
        // by the other player's empty one.
        ComeBack(payer.Clock.Time);
        Assert.Equal((days, 5, false), (SignIn.SignInCount, SignIn.RewardedPackages.Count, SignIn.CanSignIn));

        // This is 30 September 2026. A calendar that compared months without the year would still
        // show the 30 signed days, but only the lifetime total may stay.
        ComeBack(first.AddYears(1).AddDays(days - 1)); // the same month, of another year
        AssertUntouched();
        Assert.Equal((days, first.Year + 1), (SignIn.TotalSignInCount, SignIn.List!.Year));
    }

    [Theory]
    [InlineData("2000-01-01"), InlineData("2024-05-05"), InlineData("2025-10-06"), InlineData("2031-05-05")]
    public void ALoginByAWrongClockCostsNothing(string wrong)
    {
        var today = new DateTime(2025, 9, 3, 12, 0, 0);
        ComeBack(today);
        StoryShortcuts.RiseTo(40);
        StoryShortcuts.Give(Jade, 300);
        Order.BuyGodOrder(GodOrderPayState.COMMONPAY, 300, Succeeds);
        payer.Settle();
        DoAllOfTheDay();
        // The tuple copies the numbers now, so the later comparison is with the state before the
        // wrong login.
        var before = Reached();
        ComeBack(DateTime.Parse(wrong, CultureInfo.InvariantCulture));
        ComeBack(today);
        Assert.Equal(before, Reached());
        ComeBack(today.AddDays(1));
        Assert.True(Order.IsBought);
        DoAllOfTheDay();
        // Signing in on the next day must succeed and count as the second, so the wrong date has
        // neither used up a day nor blocked one.
        Assert.Equal((2, 2), (SignIn.SignInCount, SignIn.TotalSignInCount));

        static (bool, int, int, int, int, int) Reached() => (Order.IsBought, Order.Exp, SignIn.SignInCount,
            Client.DailyTask.DailyScoreGet, Client.WeekTask.WeekScoreGet, DaysOnTheRoad);
    }

    [Fact]
    public void WhenTheClockIsPutRightInPlayTheGameNeverBelievesAWrongTime()
    {
        var today = payer.Clock.Time;
        ComeBack(new(2000, 1, 1));
        payer.Clock.Time = today.AddDays(1);
        // Keeps the highest time seen in any frame. A leap of the clock added on top of the right
        // time would overshoot and stay visible here, even if it was corrected a frame later.
        var latest = DateTime.MinValue;
        for (int frame = 0; frame < 200; frame++)
        {
            payer.Game.Step(1);
            if (Client.System.NowTime > latest) latest = Client.System.NowTime;
        }
        payer.Settle();
        Assert.InRange(latest, today, today.AddDays(1));
        Assert.Equal(today.AddDays(1), Client.System.NowTime);
    }

    [Theory]
    [InlineData("", false), InlineData("no seal", true), InlineData("half of it", true)]
    [Logs("Load SignIn cache failed", "Load local GodOrder Info failed", "is malformed")]
    public void MonthAndSeasonTravelAgainOnlyWhenTheirCopiesAreDamaged(string damage, bool travel)
    {
        Dictionary<string, PackItem> replies = [];
        // Set up before the login so that its answers are caught. Replies are kept by name, and a
        // later one replaces an earlier one.
        Client.EventMgr.AddSysListener((PackAnswered answered) => replies[answered.Pack.A] = answered.Pack);
        // One case writes the same text back without its seal, the other seals a text whose key
        // has been renamed. The empty case leaves both copies alone, and then nothing should
        // travel.
        foreach (var (file, key) in new[] { ("SignIn", "\"Reward\""), ("GodOrder/Info", "\"Levels\"") })
            if (damage == "no seal") CacheFile.Save(file, CacheFile.ReadSealed(file)!);
            else if (damage == "half of it") CacheFile.SaveSealed(file, CacheFile.ReadSealed(file)!.Replace(key, "\"Lost\""));

        ComeBack(payer.Clock.Time);
        Assert.Equal((travel, travel), (replies["GetData"].Msg.Count > 0, replies["GetState"].Msg[0]["Info"].IsValid));
        // Whether from the copy or from the realm, the contents must be complete: 31 days and the
        // first level's 5000.
        Assert.Equal((31, 5000), (SignIn.SignInList!.Count, Order.LevelRewards[0].CommonReward[0].Amount));
    }

    [Fact]
    public void WhatIsAskedWhileTheLineIsCutArrivesOnce()
    {
        StoryShortcuts.RiseTo(33);
        payer.Settle();
        int gems = Held(Gem), gold = Held(Gold);
        payer.CutTheLine();
        SignIn.SignIn(null);
        Order.GetRewardByLevel(1, GodOrderPayState.NOPAY, null);
        payer.Settle();
        // The sums hold only if each request arrives exactly once: lost ones would add nothing,
        // repeated ones too much.
        Assert.Equal((gems + 20, gold + 5000), (Held(Gem), Held(Gold)));
        // The new login reads everything again, so the client's own sums are checked against the
        // realm's.
        ComeBack(payer.Clock.Time);
        Assert.Equal((gems + 20, gold + 5000, 1, false), (Held(Gem), Held(Gold), SignIn.SignInCount, Order.RewardNotifyMark.IsNotify));
    }

    [Theory]
    [InlineData(Gem, 0.2), InlineData(Gold, 0.05)]
    public void WhatIsFreeKeepsToItsShareOfTheIncome(int item, double share)
    {
        var month = SignIn.SignInList!.Values.Select(static day => day.Reward)
            .Concat(SignIn.ContinuedRewardList!.Values.SelectMany(static box => box.RewardItems));
        // The month's gifts are spread over 31 days and the free rewards of a season over 28.
        // Dividing by a double keeps the fractions.
        double aDay = Sum(month) / 31.0 + Sum(Order.LevelRewards.SelectMany(static level => level.CommonReward)) / 28.0;
        var income = ShippedTables.All["DailyIncome"].Single(row => $"{row["Level"]} {row["ItemID"]}" == $"33 {item}");
        // The lower bound of 1 catches an item that has dropped out of the gifts, which an upper
        // limit alone would let pass.
        Assert.InRange(aDay, 1, share * Convert.ToInt32(income["ADay"]));

        int Sum(IEnumerable<ItemAmount> goods) => goods.Where(some => some.Data.ID == item).Sum(static some => some.Amount);
    }
}
