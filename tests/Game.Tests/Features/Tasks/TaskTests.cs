/*
 * Checks the client's task rules without any dialog: how tasks open, how saved rewards and
 * counters are read, how counter changes wait to be sent, and how task data passes through JSON.
 * Each test sets up its own PlayerWorld and disposes of it at the end, because the code under test
 * is reached through the static Client.
 */
namespace Game.Tests.Player;

public sealed class TaskTests
{
    /// <summary>
    /// Reads the first three normal tasks anew at each call, so that one string compares them
    /// before and after a change of level.
    /// </summary>
    static string States() => string.Join(" ", Client.Task.GetTask(TaskMode.NormalTask).Take(3).Select(task => task.State));

    [Theory]
    [InlineData("On", 1), InlineData("Absent", 0), InlineData("Absent|true", 1)]
    public void ASwitchOfTheGateIsOffUnlessItOrItsDefaultSaysOtherwise(string parameter, int progress)
    {
        using var world = new PlayerWorld();
        // Only "On" is configured. "Absent" therefore gives 0, while "Absent|true" falls back on
        // the word after the bar and gives 1.
        Client.FuncMgr.FuncConfig = new() { ["On"] = true };
        Assert.Equal(progress, TaskChecker.CreateChecker("FuncConfig", parameter, 1, null).TaskProgress);
    }

    [Fact]
    public void TasksOpenOneAfterAnotherAndWithThePlayersLevel()
    {
        using var world = new PlayerWorld();
        Assert.Equal("Doing Locked Locked", States());
        Client.Me.Level.SetLevel(3);
        Assert.Equal("Completed Completed Locked", States());
        Assert.True(Client.Task.TaskNotifyMark.IsNotify);
        Client.Me.Level.SetLevel(4);
        Assert.Equal("Completed Completed Completed", States());
        // No card before there are cards.
        Assert.Equal([1, 2, 3], Client.Task.GetDisplayTask(TaskMode.NormalTask).Select(task => task.Data.ID));
    }

    [Fact]
    [Logs("is no task")]
    public void RewardedTasksStaySo()
    {
        // Only an entry with true makes a task Rewarded: task 2 is judged by its progress, and 777
        // and x match no task, which the expected log line reports.
        using var world = new PlayerWorld(""","Task":{"Stat":{"Fish":3},"Reward":{"1":true,"2":false,"777":true,"x":true}}""");
        Assert.Equal("Rewarded Completed Locked", States());
        // A counter that was never set reads as null, not as zero.
        Assert.Equal((3, null), (NormalTaskStat.Create().GetStat("Fish"), NormalTaskStat.Create().GetStat("Birds")));
    }

    [Fact]
    public void OfManyChangesOfACounterOnlyTheLastIsSent()
    {
        using var world = new PlayerWorld();
        var stat = NormalTaskStat.Create();
        foreach (var (key, value) in new[] { ("Fish", 1), ("Birds", 1), ("Fish", 2) }) stat.SetStat(key, value);
        List<string> sent = [];
        // Returning false keeps the search going, so it passes over the whole queue. Fish was set
        // to 1 and then 2, yet one pack remains for it, with the last value and ahead of Birds.
        Client.DataPack.FindPack(pack =>
        {
            if (pack.A == "SetTaskStat") sent.Add(pack.P!.ToString());
            return false;
        });
        Assert.Equal(["""["Fish",2]""", """["Birds",1]"""], sent);
        Assert.Equal(2, stat.GetStat("Fish"));
    }

    [Fact]
    public void ActivitiesCarryTasksAsJson()
    {
        using var world = new PlayerWorld();
        var json = Client.Task.GetTaskData(1)!.ToJson();
        Assert.Equal(json.ToString(), new TaskData(json).ToJson().ToString());
        var least = new TaskData(JObject.Parse("""{"ID":5,"Name":"","TaskMode":3,"TaskType":"PlayerLevel","TaskGoal":1}""")!);
        Assert.Equal((1, null, 0), (least.RequireLevel, least.RequireTaskID, least.RewardList.Count));
    }
}
