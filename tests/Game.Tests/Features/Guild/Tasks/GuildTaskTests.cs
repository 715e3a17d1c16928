/*
 * Tests the guild's errands, mostly by pressing through the board, and in places by requests sent
 * straight to the realm. The constructor signs in and enters a guild; the clock handed to the
 * stage is kept, so tests can skip time and let errands end or a new day begin. Tasks, Task and
 * Drawn read the client's module afresh, which lets a test compare the lists before and after a
 * step. Send is the common path from an errand's button through the choice of heroes back to the
 * board.
 */
using Game.Tests.State;

namespace Game.Tests.Features;

/// <summary>The guild's errands, for a member of a residents' guild.</summary>
public sealed class GuildTaskTests : IDisposable
{
    /// <summary>
    /// Wood, Charm and Gate are IDs of fixed tasks; Order is an item, one of which is spent on each
    /// redraw.
    /// </summary>
    const int Wood = 1, Charm = 2, Gate = 3, Order = 31900;

    readonly TestClock clock = Lair.ClockAt(0);
    readonly SignedInStage stage;

    public GuildTaskTests()
    {
        stage = new(clock: clock);
        stage.EnterGuild();
    }

    static ModGuildTask Tasks => Client.GuildTask;
    static GuildTaskInfo Task(int id) => Tasks.GetTaskInfo(id)!;
    static int[] Drawn => [.. Tasks.GetRandomTaskList().Select(static task => task.Data.ID)];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void HeroesAreSentCalledBackWaitedForAndHurriedByPressing()
    {
        Assert.True(Client.Guild.NotifyMark.IsNotify);
        stage.Press("任务");
        stage.Run(1);
        Assert.False(Tasks.NotifyMark.IsNotify);
        int stamina = Client.Me.Stamina.NowValue, coins = Client.Me.GuildCoin.Amount;

        var hero = Send(Task(Wood));
        // Sending costs 3 stamina and leaves IsWorking false, so that flag does not tell who is
        // away. GetAvailableHeros does: the hero is missing there until the errand is given up.
        Assert.Equal((stamina - 3, false), (Client.Me.Stamina.NowValue, hero.IsWorking));
        Assert.DoesNotContain(hero, Task(Charm).GetAvailableHeros());
        stage.Press("放弃");
        stage.Press("确定");
        Assert.Contains(hero, Task(Charm).GetAvailableHeros());

        Send(Task(Wood));
        stage.Skip(clock, 1);
        Assert.True(Tasks.FixedNotifyMark.IsNotify);
        stage.Press("领取");
        stage.Escape();
        Assert.Equal((coins + 15, false), (Client.Me.GuildCoin.Amount, Tasks.NotifyMark.IsNotify));
        Assert.DoesNotContain("劈一冬的柴", stage.Texts());

        stage.Press("随机任务");
        // The second drawn task is sent on purpose: after the redraw it must stand first, which
        // shows that a task under way is both kept and moved to the front.
        var sent = Tasks.GetRandomTaskList()[1];
        Send(sent);
        var (before, orders) = (Drawn, Client.Item[Order]!.NowAmount);
        stage.Press("换一批");
        // Only one new task is required, since a redraw may bring back some of the old ones.
        Assert.NotEmpty(Drawn.Except(before));
        Assert.Equal((sent.Data.ID, 4, orders - 1), (Drawn[0], Drawn.Length, Client.Item[Order]!.NowAmount));

        int gems = Client.Me.Gem.Amount;
        stage.Press("立即完成");
        stage.Press("确定");
        stage.Escape();
        // The price is a quarter of the duration, rounded up: 4 costs (4 + 3) / 4 = 1 gem, 5 costs
        // 2. The finished task is not replaced, so three of four remain.
        Assert.Equal((3, gems - (sent.Data.Duration + 3) / 4), (Drawn.Length, Client.Me.Gem.Amount));
        stage.Escape();
        Assert.Equal(UIType.Dialog_GuildBoard, UI.Dialog.CurrentStack.Top);
        stage.Press("任务");
        // The board was left on the page of random tasks; opening it again must start on page 0.
        Assert.Equal(0, UIInfo.GuildTaskPageIndex);
    }

    [Fact]
    public void WhatEndsWhileTheBoardIsOpenCanBeTakenTogether()
    {
        stage.Press("任务");
        stage.Run(1);
        Send(Task(Wood));
        Send(Task(Charm));
        stage.Skip(clock, 8);
        stage.Press("一键领取");
        Assert.Contains("任务完成", stage.Texts());
    }

    [Fact]
    public void WhoeverSendsHeroesOnAllErrandsSeesEveryTeamBeforeItGoes()
    {
        stage.Press("任务");
        stage.Run(1);
        stage.Press("一键派遣");
        stage.Run(0.5f);
        Assert.Contains(stage.Texts(), static text => text.StartsWith("这些差事不误出战"));
        // The titles are copied before the press. The query for sent tasks below is lazy and runs
        // only in the assertion, after the teams have gone.
        var shown = Studio.Find<PlannedTeamRow>(UI.Dialog.CurrentScreen!.Node).ConvertAll(static row => row.labTitle.Text);
        stage.Press("派出");
        var sent = Tasks.GetFixedTaskList().Concat(Tasks.GetRandomTaskList()).Where(static task => task.IsUnderWay);
        Assert.InRange(shown.Count, 5, 8); // for one that is drawn nobody may be left
        Assert.Equal(shown.Order(), sent.Select(static task => task.Data.Title).Order());
    }

    [Fact]
    public void WhoeverSendsAllEachEveningAndClaimsTheNextHasAsManyToSendAgain()
    {
        stage.Press("任务");
        stage.Run(1);
        for (int evening = 0; evening < 3; evening++)
        {
            int[] drawn = Drawn;
            // Four fixed and four drawn tasks must be waiting each evening. That holds in the
            // second and third round only if everything sent the evening before was finished and
            // claimed.
            Assert.Equal((4, 4), (Tasks.GetFixedTaskList().Count(IsWaiting), Tasks.GetRandomTaskList().Count(IsWaiting)));
            stage.Press("一键派遣");
            stage.Press("派出");
            stage.Skip(clock, 24);
            stage.Press("一键领取");
            stage.Press("确定");
            Assert.NotEqual(drawn, Drawn);
        }

        static bool IsWaiting(GuildTaskInfo task) => task.GetState() == GuildTaskState.None;
    }

    [Fact]
    public void AnotherGuildHasNoNewTasksButANewDayHasAndLosesNoneThatIsUnderWay()
    {
        GuildYard.HurryFixedTasks();
        Client.Me.Guild!.Leave(null);
        Company.Settle();
        Assert.Empty(Drawn);
        GuildShortcuts.Join(guildID: "1006");
        stage.Run();
        // Fixed tasks done in the first guild do not come back in the second on the same day,
        // while four are drawn anew. Wood can therefore be neither started nor claimed.
        Assert.Equal((0, 4), (Tasks.GetFixedTaskList().Count, Drawn.Length));
        Client.DataPack.Ask("GuildTask", "Start", [Wood, new JArray { 8001 }], Assert.False);
        Client.DataPack.Ask("GuildTask", "GetReward", [Wood], Assert.False);

        var sent = Tasks.GetRandomTaskList()[0];
        RandomErrands.Send(sent);
        Company.Settle();
        stage.Skip(clock, 24);
        Assert.Equal((4, 4), (Tasks.GetFixedTaskList().Count, Drawn.Length));
        // The new day restores the fixed tasks. The errand sent yesterday counts among the four
        // drawn ones, stands first and can still be claimed.
        Assert.Equal((sent.Data.ID, GuildTaskState.Completed), (Drawn[0], Task(Drawn[0]).GetState()));
    }

    [Fact]
    public void AnOpenQuestionOrTeamChoiceMayOutlastTheTaskOrItsDay()
    {
        stage.Press("任务");
        stage.Run(1);
        Send(Task(Wood));
        stage.Press("放弃");
        stage.Skip(clock, 1);
        // The question was asked while the errand ran and is confirmed after its end. The late
        // answer must not take the completed state away, and the realm refuses the direct request
        // too.
        stage.Press("确定");
        Assert.Equal(GuildTaskState.Completed, Task(Wood).GetState());
        Client.DataPack.Ask("GuildTask", "GiveUp", [Wood], Assert.False);

        // The skip happens between opening the choice of heroes and starting, so the team goes out
        // on the day after the one on which it was chosen.
        Send(Task(Charm), () => stage.Skip(clock, 24));
        Assert.Equal((GuildTaskState.Doing, 4), (Task(Charm).GetState(), Tasks.GetFixedTaskList().Count));
    }

    [Fact]
    public void TheRealmRefusesTooFewHeroesBusyOnesAndRewardsBeforeTheirTime()
    {
        // The order counts: Gate needs more than one hero, then Wood takes hero 8001, so Charm is
        // refused because he is busy. No time passes, so Wood has no reward yet.
        Client.DataPack.Ask("GuildTask", "Start", [Gate, new JArray { 8001 }], Assert.False);
        Client.DataPack.Ask("GuildTask", "Start", [Wood, new JArray { 8001 }], Assert.True);
        Client.DataPack.Ask("GuildTask", "Start", [Charm, new JArray { 8001 }], Assert.False);
        Client.DataPack.Ask("GuildTask", "GetReward", [Wood], Assert.False);
        Company.Settle();
    }

    /// <summary>
    /// Sends heroes by pressing and returns the team's leader. The board must show the task, as
    /// exactly one item has to hold it; meanwhile runs while the choice of heroes is open. As many
    /// heroes are taken from the front as the task needs, and isSelect is read just before each
    /// press, since pressing a chosen one could undo the choice.
    /// </summary>
    HeroInfo Send(GuildTaskInfo task, Action? meanwhile = null)
    {
        stage.Press(Studio.Find<GuildTaskItem>(UI.Ins.Node).Single(item => item.info == task).goFightButton.Children[^1]);
        meanwhile?.Invoke();
        var offered = Studio.Find<FightHeroItem>(UI.Ins.Node).Take(task.HeroCount);
        foreach (var entry in offered.Where(static entry => !entry.Info.isSelect)) stage.Press(entry.Node); // an only one is there already
        stage.Press("开始任务");
        Assert.Equal(UIType.Dialog_GuildTask, UI.Dialog.CurrentDialog);
        return task.Team.Leader!;
    }
}
