/*
 * Checks the conditions that tell whether a task is done, in a host with the player and main task
 * modules. A checker is created by name or by class with a goal; Check reads the state at once,
 * and an enabled checker also follows events. Watched writes down what a checker tells, so that
 * tests compare the order as well as the outcome. Names are registered statically, so Dispose has
 * to clear them before the next test.
 */
namespace Game.Tests.Core;

public sealed class TaskCheckerTests : IDisposable
{
    readonly TestHost host = new(typeof(ModPlayer), typeof(ModMainTask));
    readonly List<string> told = [];

    public void Dispose()
    {
        TaskChecker.ClearRegistedChecker();
        host.Dispose();
    }

    T Watched<T>(T checker, string name = "") where T : TaskChecker
    {
        checker.OnTaskComplete += () => told.Add(name + "complete");
        checker.OnTaskFail += () => told.Add(name + "fail");
        return checker;
    }

    /// <summary>
    /// The level is set before the event is sent, because checkers read it from the player; the 1
    /// and 2 in the event play no part in the expected progress.
    /// </summary>
    static void LevelUp(int level)
    {
        Client.Me.Level.Level = level;
        Client.EventMgr.Send(new LevelUp(1, 2));
    }

    [Fact]
    public void AConditionListensUntilItsGoalIsReached()
    {
        var checker = Watched(TaskChecker.CreateChecker("PlayerLevel", "", 30, null));
        LevelUp(30);
        Assert.False(checker.Completed);
        // Still disabled, so this event isn't heard; the 29 shows up although no event follows the
        // enabling.
        LevelUp(29);
        checker.Enabled = true;
        Assert.Equal("29/30", checker.ProgressStr);
        LevelUp(31);
        // Reaching 31 has completed and disabled the checker, so 32 tells nothing more, and the
        // progress stays capped at 30/30.
        LevelUp(32);
        Assert.Equal((true, false, "30/30"), (checker.Completed, checker.Enabled, checker.ProgressStr));
        Assert.Equal(["complete"], told);

        Client.Me.Level.Level = 5;
        Assert.False(checker.Check());
        // A fall below the goal is told once, by the first Check; the second finds nothing
        // changed.
        Assert.False(checker.Check());
        Assert.Equal(["complete", "fail"], told);
    }

    [Fact]
    [Logs("TaskChecker")]
    public void NamesFindRegisteredConditionsThenClasses()
    {
        Assert.IsType<PlayerLevelChecker>(TaskChecker.CreateChecker("PlayerLevel", "", 1, null));
        // A registered name goes before the class of that name: level 9 isn't reached, yet the
        // default checker is met.
        TaskChecker.RegisterChecker("PlayerLevel", TaskChecker.CreateDefaultChecker);
        Assert.True(TaskChecker.CreateChecker("PlayerLevel", "", 9, null).Check());
        TaskChecker.ClearRegistedChecker();
        TaskChecker.RegisterChecker("Nothing", () => null);
        // Names that lead to no checker, including one in the wrong case and one whose factory
        // gives null, still give an object that is never met instead of null.
        foreach (string? name in new[] { null, "", "Nothing", "NoSuch", "Combo", "playerlevel" })
        {
            var none = TaskChecker.CreateChecker(name, "", 4, null);
            Assert.Equal((false, "0/4"), (none.Check(), none.ProgressStr));
        }
    }

    [Fact]
    public void CombinationsFollowTheirParts()
    {
        TaskChecker Level(int goal) => Watched(TaskChecker.CreateChecker<PlayerLevelChecker>("", goal, null), goal + " ");
        var any = Watched(TaskChecker.CreateChecker<ComboOrChecker>("", 1, null), "any ");
        var all = Watched(TaskChecker.CreateChecker<ComboAndChecker>("", 1, null), "all ");
        foreach (int goal in new[] { 10, 20 })
        {
            any.Add(Level(goal));
            all.Add(Level(goal));
        }
        any.Enabled = true;
        all.Enabled = true;
        LevelUp(10);
        LevelUp(20);
        // Level 10 completes "any", whose part for 20 then stays silent, so "20 complete" comes
        // once, from "all".
        Assert.Equal(["10 complete", "any complete", "10 complete", "20 complete", "all complete"], told);
        // Without parts, "and" is met and "or" isn't.
        Assert.True(TaskChecker.CreateChecker<ComboAndChecker>("", 1, null).Check());
        Assert.False(TaskChecker.CreateChecker<ComboOrChecker>("", 1, null).Check());
    }

    [Theory]
    [InlineData("3-1", false)]
    [InlineData("3-2", true)]
    [InlineData("3-10", true)]
    [InlineData("4-1", true)]
    public void AMainTaskCountsFromTheMomentItIsReached(string current, bool met)
    {
        // The parts of an ID compare as numbers: 3-10 comes after 3-2, though as text it would
        // come before.
        Client.MainTask.CurTaskInfo.mTaskData = new() { ID = current };
        Assert.Equal(met, TaskChecker.CreateChecker("TaskComplete", "3-2", 1, null).Check());
    }

    [Fact]
    public void AScriptMayBeACondition()
    {
        using var lua = new NLua.Lua();
        // With two dollar signs only double braces insert a value, so Lua's own single braces stay
        // as they are.
        var script = (NLua.LuaTable)lua.DoString($$"""
            return {
                n = 0,
                SetTaskParam = function(self, text) self.n = tonumber(text) end,
                get_TaskProgress = function(self) return self.n end,
                get_EventEnums = function(self) return { {{(int)EventEnum.OpenBox}} } end,
                OnEvent = function(self, event, args) self.n = self.n + args[0] end,
                IsShow = function(self, task) return false end,
            }
            """)[0];
        TaskChecker.RegisterChecker("Boxes", () => new LuaTaskChecker(script));
        var checker = TaskChecker.CreateChecker("Boxes", "2", 5, null);
        checker.Enabled = true;
        Client.EventMgr.SendEvent(EventEnum.OpenBox, [3]);
        // The parameter "2" sets n to 2 and the event adds 3, which reaches the goal of 5.
        Assert.Equal((5, "5/5", false),
            (checker.TaskProgress, checker.ProgressStr, checker.IsShow(new(null!) { State = TaskState.Doing })));
        Assert.True(checker.Check());
    }
}
