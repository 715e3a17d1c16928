/*
 * Checks what the client's catalogue of activities keeps over a new login and what it makes of
 * broken or changed entries. Entries come in by two ways: SignInAgain goes through logout, cache
 * files and the server's answer, while Arrive hands them straight to TakeCatalogue, so the server
 * knows nothing of them. Results are read back through the static Client.Activity. xunit builds a
 * new instance of the class for each test case, so each starts with its own Payer and disposes it
 * at the end.
 */
using OrvPlugin.Cache;

namespace Game.Tests.Features;

/// <summary>What is kept between logins, and what the server may get wrong.</summary>
public sealed class ActivityCatalogueTests : IDisposable
{
    readonly Payer payer = new();

    public void Dispose() => payer.Dispose();

    /// <summary>
    /// Local activities are left out, and the IDs are sorted so that two lists taken at different
    /// times can be compared as they are.
    /// </summary>
    static int[] HeldIDs => [.. Client.Activity.All.Where(static one => one is not LocalActivityInfo).Select(static one => one.ID).Order()];

    /// <summary>
    /// The smallest entry these tests take for whole. The end goes into both ShowTimeEnd and
    /// EndTime, and 0 leaves it open: 901 in the test of lists has no end and reads as 长期有效.
    /// </summary>
    static JObject Entry(int id, long begins = 0, long ends = 0, int index = 0) => new()
    {
        ["ID"] = id, ["Version"] = 1, ["Title"] = $"{id}", ["Type"] = (int)ActivityType.Festival, ["Index"] = index,
        ["ShowTimeBegin"] = 0, ["ShowTimeEnd"] = ends, ["StartTime"] = begins, ["EndTime"] = ends,
    };

    /// <summary>
    /// Builds what a server answer would carry: one object with the entries keyed by ID, inside an
    /// array. Two entries with the same ID would leave only the later one.
    /// </summary>
    static void Arrive(params JObject[] entries)
    {
        var changes = new JObject();
        foreach (var entry in entries) changes[entry["ID"].AsInt()] = entry;
        Client.Activity.TakeCatalogue([changes]);
    }

    /// <summary>
    /// Logs out and in within the same game. What is passed as meanwhile runs after the logout has
    /// been seen and before the next login, which is the moment to touch cache files: the client
    /// has left them and not yet read them again.
    /// </summary>
    void SignInAgain(Action? meanwhile = null, bool asAnother = false)
    {
        payer.Settle();
        Client.Login.Logout();
        payer.Game.UntilSeen("login as");
        Client.Login.IsLogout = false;
        meanwhile?.Invoke();
        if (asAnother) Client.Login.Register("Bajie", "sesame2");
        else Client.Login.Login("Wukong", "sesame1");
        payer.Enter();
    }

    /// <summary>
    /// Logs in again twice, first as the same account and then as another. The same account gets no
    /// changed entries, a new script component, and its reward and read marks back; the other
    /// account sees the same task as merely Completed and nothing read.
    /// </summary>
    [Fact]
    public void OnlyChangesTravelWhileProgressAndReadMarksStayWithTheirAccount()
    {
        // Filled by the listener with the latest answer to QueryActivity. Its first element holds
        // the changed entries, so a Count of 0 there means that nothing was sent anew.
        JArray reply = [];
        Client.EventMgr.AddSysListener((PackAnswered answered) =>
        {
            if (answered.Pack is { A: "QueryActivity" } pack) reply = pack.Msg;
        });
        Client.Activity[16]!.GetTaskInfo(1)!.GetReward((isDone, _) => Assert.True(isDone));
        Client.Activity[16]!.Read();
        Client.Activity.GetLocalActivityInfo(2)!.Read();
        Client.Activity.AddIsReadLocalActivity(11); // which ends like the number of an unread one
        var script = Client.Activity[13]!.GetLuaComponent()!;

        SignInAgain();
        Assert.Equal((0, true), (reply[0].Count, script.IsDestroyed));
        Assert.NotNull(Client.Activity[13]!.GetLuaComponent());
        Assert.Equal((TaskState.Rewarded, true, false, true, false), Marks());
        SignInAgain(asAnother: true);
        Assert.Equal((TaskState.Completed, false, false, false, false), Marks());

        static (TaskState, bool, bool, bool, bool) Marks() => (Client.Activity[16]!.GetTaskInfo(1)!.State, Client.Activity[16]!.IsRead,
            Client.Activity[11]!.IsRead, Client.Activity.GetLocalActivityInfo(2)!.IsRead, Client.Activity.GetLocalActivityInfo(1)!.IsRead);
    }

    /// <summary>
    /// Cuts the last nine characters off a cache file between two logins. The complaint has to be
    /// logged, and the same IDs have to be there again afterwards. Read marks outlive damage to the
    /// file of activity 13 or of the carnival, but not damage to the index.
    /// </summary>
    [Theory]
    [InlineData("Activity/13", "Load local Activity [13] cache failed", true)]
    [InlineData("Activity/Index", "Load local Activity index failed", false)]
    [InlineData("Carnival/CarnivalActivity", "活动数据解析错误", true)]
    public void ADamagedFileIsFetchedAgain(string file, string complaint, bool keepsMarks)
    {
        Mistakes.Expect(complaint);
        var (before, path) = (HeldIDs, CacheFile.RootDir + file);
        Client.Activity[11]!.Read();
        SignInAgain(() => File.WriteAllText(path, File.ReadAllText(path)[..^9]));
        Assert.Contains(payer.Game.Logged, line => line.Contains(complaint));
        Assert.Equal(before, HeldIDs);
        Assert.Equal((keepsMarks, true), (Client.Activity[11]!.IsRead, Client.Carnival.CanShow));
    }

    /// <summary>
    /// Four entries, each broken in its own way. 901 without a title and 903 with a price that is
    /// no number are dropped; 902 loses only the task with mode 7 and keeps the other; 904 stays
    /// though its script throws.
    /// </summary>
    [Fact]
    [Logs("is malformed", "Not Support TaskMode:7", "Activity:904 failed")]
    public void ABadEntryCostsOnlyItself()
    {
        JObject untitled = Entry(901), oddTask = Entry(902), badPrice = Entry(903), badScript = Entry(904);
        untitled.Remove("Title");
        oddTask["Task"] = JObject.Parse("""
            {"1": {"ID": 1, "Name": "a", "TaskType": "PlayerLevel", "TaskGoal": 1, "TaskMode": 7},
             "2": {"ID": 2, "Name": "b", "TaskType": "PlayerLevel", "TaskGoal": 1}}
            """)!;
        badPrice["Task"] =
            JObject.Parse("""{"1": {"ID": 1, "Name": "a", "TaskType": "GiftPackage", "TaskParam": "six", "TaskGoal": 1}}""")!;
        badScript["Lua"] = "error('no')";
        Arrive(untitled, oddTask, badPrice, badScript);
        // The range leaves out what the server itself has sent, so only the entries made here are
        // compared.
        Assert.Equal([902, 904], HeldIDs.Where(static id => id is > 900 and < 1000));
        Assert.Equal(TaskState.Completed, Assert.Single(Client.Activity[902]!.GetTaskList()).State);

        SignInAgain(); // the realm knows none of them
        Assert.DoesNotContain(902, HeldIDs);
        Assert.False(CacheFile.IsFileExist("Activity/902"));
    }

    /// <summary>
    /// A task made from the cache stays Locked until the server has answered for its progress. The
    /// same task object is looked at before and after, so the answer has to reach the tasks that
    /// are already there.
    /// </summary>
    [Fact]
    public void CachedTasksCountNothingBeforeTheirProgressHasCome()
    {
        SignInAgain();
        Client.Activity.ResetInfo();
        Client.Activity.InitInfo(new());
        var task = Client.Activity[16]!.GetTaskList()[0];
        Assert.Equal(TaskState.Locked, task.State);
        Client.Activity.QueryActivity(Assert.True);
        payer.Settle();
        Assert.Equal(TaskState.Completed, task.State);
    }

    /// <summary>
    /// The first purchase brings the old task to 1. Version 2 then makes a new task that takes over
    /// this 1, and the second purchase raises only the new one to 2. Had the old one gone on
    /// listening, it would show 2 as well.
    /// </summary>
    [Fact]
    public void AChangedDescriptionKeepsTheProgressAndTheOldTasksStopCounting()
    {
        var entry = Entry(900);
        entry["Task"] = JObject.Parse("""{"1": {"ID": 1, "Name": "a", "TaskType": "BuyStamina", "TaskGoal": 5}}""")!;
        Arrive(entry);
        var old = Client.Activity[900]!.GetTaskInfo(1)!;
        Client.EventMgr.SendEvent(EventEnum.Player_BuyStamina, []);
        Arrive(entry.Copy().AsObject().Merge(new() { ["Version"] = 2 }));
        Client.EventMgr.SendEvent(EventEnum.Player_BuyStamina, []);
        Assert.Equal((1, 2), (old.Progress, Client.Activity[900]!.GetTaskInfo(1)!.Progress));
    }

    /// <summary>
    /// Two are bought at a limit of 2, which sells the offer out. At 4 it is open again, at 1 sold
    /// out, at 3 open, since the state follows from the count of 2 and the present limit. Both task
    /// modes have to behave alike.
    /// </summary>
    [Theory]
    [InlineData(TaskMode.ActivityTask), InlineData(TaskMode.ActivityDailyTask)]
    public void AnOfferIsSoldOutByTheLimitThatItHasNow(TaskMode mode)
    {
        var entry = Entry(900);
        entry["Task"] = JObject.Parse("""{"1": {"ID": 1, "Name": "a", "TaskType": "Exchange", "TaskParam": "[]"}}""")!;
        entry["Task"]["1"]["TaskMode"] = (int)mode;
        Buy(2, limit: 2);
        foreach (var (limit, state) in new[] { (4, TaskState.Doing), (1, TaskState.Rewarded), (3, TaskState.Doing) })
            Assert.Equal((state, false), (Offer(limit).State, (bool)Offer(limit).NotifyMark));
        Assert.Equal(TaskState.Doing, Buy(3, limit: 4));
        Assert.Equal(TaskState.Rewarded, Buy(4, limit: 4));

        // Sends the offer with a new limit and looks it up afresh, as an earlier task object may
        // belong to an older version. The limit serves as the version too, so a changed limit is
        // also a changed version.
        ActivityTaskInfo Offer(int limit)
        {
            entry["Task"]["1"]["TaskGoal"] = limit;
            Arrive(entry.Copy().AsObject().Merge(new() { ["Version"] = limit }));
            return Client.Activity[900]!.GetTaskInfo(1)!;
        }

        // What has been sold out once stays noted as such.
        TaskState Buy(int count, int limit)
        {
            var offer = Offer(limit);
            ((OfferChecker)offer.TaskChecker).Credit(count, isRewarded: true);
            return offer.State;
        }
    }

    /// <summary>
    /// The times lie close to where the text changes: 61 seconds read as one minute, 59 as 即将开始, 25
    /// hours as one day. 906 ends at this very second and is no longer listed. 901, the only one
    /// with index 1, comes last.
    /// </summary>
    [Fact]
    public void ListsAreInOrderAndTellTheTimeThatIsLeft()
    {
        long now = Client.System.NowTimeStamp;
        Arrive(Entry(901, index: 1), Entry(902, now + 59), Entry(903, now + 61), Entry(904, ends: now + 25 * 3600),
            Entry(905, ends: now + 7200), Entry(906, ends: now));
        Assert.Equal(["903 1分钟后开始", "902 即将开始", "905 2小时后结束", "904 1天后结束", "901 长期有效"],
            Client.Activity.GetActivityList(ActivityType.Festival).Select(static one => $"{one.ID} {one.GetStateDesc()}"));
        Assert.Equal("1月3日12时开始", Client.Activity[902]!.GetTimeDesc(ActivityTimeType.Short));
    }

    /// <summary>
    /// Of the three parts between the bars only the middle one is left, with its places filled in;
    /// the last place takes the activity's ID, 900.
    /// </summary>
    [Fact]
    public void ALinkLearnsWhoComes()
    {
        Arrive(Entry(900).Merge(new() { ["GotoViewName"] = "url", ["GotoViewArgs"] = "sc:|https://example.org/{0}/{1}/{2}|rest" }));
        Assert.Equal("https://example.org/MTAwMDE=/1/900", Client.Activity[900]!.GotoViewArgs);
    }

    /// <summary>
    /// Pays for an order, then starts the game again three days later, twice. A package brings its
    /// 680 gems and a fund its progress of 1 at the first start; the second start must find the
    /// same numbers, or the order was delivered twice.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasPaidBeforeTheGameEndedArrivesOnceEvenAfterItsActivity(bool isFund)
    {
        payer.Clock.Time = new(2024, 1, 6, 12, 0, 0); // the market is on
        payer.StartAgain();
        payer.Give(Fairgoer.CashTicket, 68);
        int gems = Client.Me.Gem.Amount;
        var offer = isFund ? Client.Activity.GetLocalActivityInfo(3)!.GetTaskInfo(1)! : Client.Activity[25]!.GetTaskInfo(3)!;
        offer.Ask(isFund ? "RequestGrowthFundOrder" : "RequestGiftPackageOrder", Assert.True,
            static order => Client.IAP.ConsumeCashTicket(order[1].AsString(), Assert.True));
        payer.Settle();
        payer.Clock.Time += TimeSpan.FromDays(3);
        for (int login = 0; login < 2; login++)
        {
            payer.StartAgain();
            Assert.Equal(gems + (isFund ? 0 : 680), Client.Me.Gem.Amount);
            Assert.Equal(isFund ? 1 : 0, Client.Activity.GetLocalActivityInfo(3)!.GetTaskInfo(1)!.Progress);
        }
    }
}
