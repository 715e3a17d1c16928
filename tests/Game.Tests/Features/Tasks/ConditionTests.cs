namespace Game.Tests.Features;

public sealed class ConditionTests : IDisposable
{
    readonly SignedInStage stage = new(Account.New);
    readonly KeptStat stat = new();

    [Fact]
    public void EventsMoveTheCountersThatTheyShould()
    {
        const EventEnum win = EventEnum.Game_Campaign_Win, amount = EventEnum.Item_AmountChange;
        object[] fought = [1003, 0, 3, false, false], swept = [101003, 3, 3, true, false];
        int enemies = Client.Campaign[1003]!.LevelData.Enemies.Count();
        (string Name, string Param, EventEnum Event, object[][] Args, string Kept)[] cases =
        [
            ("PlayCampaign", "", win, [fought, swept], """{"PlayCampaign":2}"""),
            ("PlayElite", "", win, [fought, swept, []], """{"PlayElite":1}"""),
            ("UseSweep", "", win, [fought, swept, [1003]], """{"UseSweep":1}"""),
            ("HeroDead", "", win, [fought, swept], """{"HeroDead":1}"""),
            ("KillEnemy", "any", win, [fought, fought], $$"""{"KillEnemy_0":{{2 * enemies}}}"""),
            ("UseHeroWinCampaign", "8030|1003", win, [fought], "{}"),
            ("UseItem", "030400", amount, [[30400, 10, 7], [30400, 7, 12], [30401, 10, 7]], """{"UseItem_30400":3}"""),
            ("GatherGold", "", amount, [[10100, 5, 9], [10100, 9, 2], [10200, 0, 50]], """{"GatherGold":4}"""),
            ("DevoteItem", "0", EventEnum.Item_DevoteItem, [[5, 2], [6, 3], [6]], """{"DevoteItem_0":5}"""),
            ("TaskCampaign", "12", EventEnum.Task_Campaign, [[12, 3], [12, 2], [13, 1]], """{"StarLevel":2}"""),
            ("MineAttack", "3", EventEnum.Game_Mine_End, [[true, 3], [false, 3], [true, 2]], """{"MineAttack_3":1}"""),
            ("ArtifactBreach", "1", EventEnum.Artifact_Breach, [[1, 0, true, 2], [1, 0, false, 2]], """{"ArtifactBreach_True":1}"""),
            ("TaskOperate", "14", EventEnum.Task_MeridianRank, [[]], """{"TaskOperate_14":999}"""),
            ("TravelDay", "99999999", EventEnum.Player_SignIn, [[false, true]], "{}"), // the VIP double of a day that was signed before
        ];
        Assert.All(cases, row =>
        {
            stat.Root.Clear();
            TaskChecker[] twins = [Listening(row.Name, row.Param), Listening(row.Name, row.Param)]; // they share one counter
            foreach (var args in row.Args) Client.EventMgr.SendEvent(row.Event, args);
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
        foreach (int days in new[] { 0, 0, 1, 2 })
        {
            clock.Time += TimeSpan.FromDays(days);
            for (int day = 1; day <= 4; day++) Listening("DaySinceEnter", $"{day}");
            seen.Add($"{Listening("TotalLogin", "").TaskProgress} {Listening("TotalDay", "3").TaskProgress}");
        }
        Assert.Equal(["1 1", "1 1", "2 2", "3 2"], seen);
    }

    public void Dispose() => stage.Dispose();

    TaskChecker Listening(string name, string parameter)
    {
        var checker = TaskChecker.CreateChecker(name, parameter, 999, stat);
        checker.Enabled = true;
        return checker;
    }

    sealed class KeptStat : ITaskStat
    {
        public JObject Root { get; } = new();
        public void SetStat(string key, object value) => Root[key] = JToken.Create(value);
        public object? GetStat(string key) => Root[key].IsValid ? Root[key].GetValue() : null;
    }
}
