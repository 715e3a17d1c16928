/*
 * Measures the words and bars of the task dialogs as they are laid out on a signed-in stage, and
 * compares the story's travel texts with one another. Read fills a single slip with one task after
 * another, so the dialog must be open, at the right tab, before it is called. Faults are gathered
 * in tooLong and misplaced and asserted at the end, so that one run names every task that fails.
 */
namespace Game.Tests.Features;

public sealed class TaskWordsTests : IDisposable
{
    readonly SignedInStage stage = new();
    readonly List<string> tooLong = [], misplaced = [];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void EveryTasksWordsFitOneLineOfItsPaperAndABarWithNothingBelowStandsInTheMiddle()
    {
        TaskDialog.Show();
        Read<NormalTaskListItem>(Client.Task.GetTask(TaskMode.NormalTask));
        AchieveTaskDialog.Show();
        Read<AchieveTaskListItem>(Client.Task.GetTask(TaskMode.AchieveTask));
        DailyTaskDialog.Show();
        DailyTaskDialog.instance!.ChooseTab((int)PageTaskType.Daily);
        // The same task may come back under several types; Distinct has it measured once.
        Read<TaskListItem>(Enum.GetValues<DailyTaskType>().SelectMany(Client.DailyTask.GetTask).Distinct());
        DailyTaskDialog.instance.ChooseTab((int)PageTaskType.Weekly);
        Read<TaskListItem>(Client.WeekTask.GetTask());
        GuildShortcuts.Join();
        GuildActivityDialog.Show();
        var guild = Client.GuildActivity;
        Read<GuildActivityTaskListItem>([.. guild.GetGuildActivityTask(), .. guild.GetPersonalActivityTask()]);
        Assert.True(tooLong.Count == 0, string.Join('\n', tooLong));
        Assert.True(misplaced.Count == 0, string.Join('\n', misplaced));
    }

    [Fact]
    public void WhatTheStoryAsksForStandsBesideItsCount()
    {
        var paper = Template.Build("parts/ui/tasks/TaskPanel", UI.Dialog.Node)!.Get<TaskInfoDialog>()!;
        var (words, count) = (paper.underLine, paper.txtProgress);
        // A goal above one is shown as reached, such as 12/12, which gives the count its full
        // number of digits. A goal of one shows no count.
        foreach (var task in Client.MainTask.GetAllTaskData())
        {
            (words.Text, count.Text) = (task.Description, task.GoalNum > 1 ? $"{task.GoalNum}/{task.GoalNum}" : "");
            stage.Run(0.02f);
            // The place of the last sign is counted from the middle of the text's box, so the
            // centre is added to get a position on the screen.
            float end = words.Node.Rect!.OnScreen.Center.X + words.PlaceOf(int.MaxValue).X;
            // The count ends at the right edge of its box. With an edge at 400 and a width of 30
            // it starts at 370, and words that end at 375 would run into it.
            float start = count.Node.Rect!.OnScreen.Max.X - count.Measure(float.MaxValue).X;
            if (words.Measure(words.Node.Rect.Size.X).Y > words.Node.Rect.Size.Y || (count.Text != "" && end > start))
                tooLong.Add($"{task.ID}: {words.Text} {count.Text}");
        }
        Assert.True(tooLong.Count == 0, string.Join('\n', tooLong));
    }

    [Fact]
    public void NoNightOnTheRoadReadsLikeOneOfTheLastThree()
    {
        // Digits are dropped, so two nights that differ only in a number count as the same text.
        string[] nights = [.. Client.MainTask.GetAllTaskData().Where(static task => task.GoalType == "TravelDay")
            .Select(static task => string.Concat(task.Detail.Where(static sign => !char.IsDigit(sign))))];
        // Without this the next check would pass on an empty list.
        Assert.NotEmpty(nights);
        // Night 5 is compared with nights 2, 3 and 4. Max keeps the range from starting below zero
        // for the first three.
        Assert.Empty(nights.Where((night, place) => nights[Math.Max(0, place - 3)..place].Contains(night)));
    }

    void Read<T>(IEnumerable<TaskInfo> tasks) where T : TaskSlip
    {
        stage.Run(0.5f);
        var paper = Studio.Find<T>(UI.Dialog.Node)[0];
        foreach (var task in tasks)
        {
            paper.OnSetItemData(0, task);
            stage.Run(0.02f); // its words reach up to the rewards
            var words = paper.txtDescription;
            // Measured without a limit of width, the text stays on one line, so its length can be
            // held against the box.
            if (words.Measure(float.MaxValue).X > words.Node.Rect!.Size.X) tooLong.Add($"{task.Data.ID}: {words.Text}");
            var bar = paper.sliProgress.Node.Rect!.OnScreen;
            // The bar is alone if no active button or mark shares part of its width. Parts that
            // merely touch its edge do not count.
            bool isAlone = !new[] { paper.goToButton.Node, paper.receiveButton, paper.ImgRewarded }.Any(node => node.IsActive
                && node.Rect!.OnScreen is var part && part.Min.X < bar.Max.X && bar.Min.X < part.Max.X);
            float off = MathF.Abs(bar.Center.Y - paper.sprItemIcon.Node.Rect!.OnScreen.Center.Y);
            // Fails both ways: a bar that is alone but a unit or more off the icon's middle, and
            // one that has company yet stands in the middle.
            if (isAlone != off < 1) misplaced.Add($"{task.Data.ID} {task.State}");
        }
    }
}
