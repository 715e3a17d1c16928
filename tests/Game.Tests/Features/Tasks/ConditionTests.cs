/*
 * Checks how task conditions turn game events into kept counters. Listening creates a checker by
 * name and parameter and enables it; Tell and Change build actions that send events; the checkers
 * write into the KeptStat of the test, whose JSON is compared with what is expected. The test
 * framework creates a new instance for each test, so the stage and the counters start fresh, but
 * within a test the counters stay until they are cleared.
 */
namespace Game.Tests.Features;

public sealed class ConditionTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New);
    readonly KeptStat stat = new();

    [Fact]
    public void EventsMoveTheCountersThatTheyShould()
    {
        var fought = new LevelWon(1003, 0, 3, false, false) { What = EventEnum.Game_Campaign_Win };
        // A sweep of another level that already had its three stars. Sent together with the first
        // win, it shows which conditions count both and which count only one of them.
        var swept = fought with { Level = 101003, OldStars = 3, IsSwept = true };
        int enemies = Client.Campaign[1003]!.LevelData.Enemies.Count();
        (string Name, string Param, Action Happen, string Kept)[] cases =
        [
            ("PlayCampaign", "", Tell(fought, swept), """{"PlayCampaign":2}"""),
            ("PlayElite", "", Tell(fought, swept), """{"PlayElite":1}"""),
            ("UseSweep", "", Tell(fought, swept), """{"UseSweep":1}"""),
            ("HeroDead", "", Tell(fought, swept), """{"HeroDead":1}"""),
            ("KillEnemy", "any", Tell(fought, fought), $$"""{"KillEnemy_0":{{2 * enemies}}}"""),
            ("UseHeroWinCampaign", "8030|1003", Tell(fought), "{}"),
            ("UseItem", "030400", Change((30400, 10, 7), (30400, 7, 12), (30401, 10, 7)), """{"UseItem_30400":3}"""),
            ("GatherGold", "", Change((10100, 5, 9), (10100, 9, 2), (10200, 0, 50)), """{"GatherGold":4}"""),
            ("DevoteItem", "0", Tell(new ItemDevoted(5, 2), new ItemDevoted(6, 3)), """{"DevoteItem_0":5}"""),
            ("TaskCampaign", "12", Tell(new CampaignFought(12, 3), new CampaignFought(12, 2), new CampaignFought(13, 1)),
                """{"StarLevel":2}"""),
            ("MineAttack", "3", Tell(new MineFightEnded(true, 3), new MineFightEnded(false, 3), new MineFightEnded(true, 2)),
                """{"MineAttack_3":1}"""),
            ("ArtifactBreach", "1", Tell(new ArtifactBreached(1, 0, true, 2), new ArtifactBreached(1, 0, false, 2)),
                """{"ArtifactBreach_True":1}"""),
            ("TaskOperate", "14", static () => Client.EventMgr.SendEvent(EventEnum.Task_MeridianRank, []), """{"TaskOperate_14":999}"""),
            // The VIP double of a day that was signed before.
            ("TravelDay", "99999999", Tell(new SignedIn(false, true) { What = EventEnum.Player_SignIn }), "{}"),
        ];
        Assert.All(cases, row =>
        {
            stat.Root.Clear();
            // Both listen at once, so a counter that each of them raised would come out doubled.
            TaskChecker[] twins = [Listening(row.Name, row.Param), Listening(row.Name, row.Param)]; // they share one counter
            row.Happen();
            // A checker left enabled would go on counting the events of later rows into the same
            // store.
            foreach (var checker in twins) checker.Enabled = false;
            Assert.Equal(row.Kept, stat.Root.ToString());
        });
    }

    [Fact]
    public void EveryRowMakesAConditionThatCanBeRead() => Assert.All(Client.Condition.All, row =>
    {
        var checker = Listening(row.Name, "1");
        Assert.True(checker is RowChecker or MeasuredChecker, "A class hides this row");
        Assert.False(checker.Completed);
    });

    [Fact]
    public void DaysAreCountedOnceEachAndAMissedOneStaysMissed()
    {
        var clock = new TestClock { Time = Client.System.NowTime };
        Client.System.DeviceClock = clock;
        List<string> seen = [];
        // The steps lead to days 1, 1, 2 and 4. Logins count the days visited, so they reach 3,
        // while the count towards day 3 stays at 2 because that day was skipped.
        foreach (int days in new[] { 0, 0, 1, 2 })
        {
            clock.Time += TimeSpan.FromDays(days);
            for (int day = 1; day <= 4; day++) Listening("DaySinceEnter", $"{day}");
            seen.Add($"{Listening("TotalLogin", "").TaskProgress} {Listening("TotalDay", "3").TaskProgress}");
        }
        Assert.Equal(["1 1", "1 1", "2 2", "3 2"], seen);
    }

    public void Dispose() => stage.Dispose();

    /// <summary>
    /// Sends nothing yet: the events go out in the given order when the action is called, after the
    /// checkers have been enabled.
    /// </summary>
    static Action Tell(params Happening[] happenings) => () => Array.ForEach(happenings, Client.EventMgr.Send);

    static Action Change(params (int Item, int Old, int Now)[] amounts) =>
        Tell(Array.ConvertAll(amounts, static change => new AmountChanged(change.Item, change.Old, change.Now)));

    TaskChecker Listening(string name, string parameter)
    {
        var checker = TaskChecker.CreateChecker(name, parameter, 999, stat);
        checker.Enabled = true;
        return checker;
    }

    /// <summary>
    /// Keeps the counters in memory and answers null for a key that was never set.
    /// </summary>
    sealed class KeptStat : ITaskStat
    {
        public JObject Root { get; } = new();
        public void SetStat(string key, object value) => Root[key] = JToken.Create(value);
        public object? GetStat(string key) => Root[key].IsValid ? Root[key].GetValue() : null;
    }
}
