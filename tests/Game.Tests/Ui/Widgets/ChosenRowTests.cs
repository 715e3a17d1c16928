namespace Game.Tests.Ui;

/// <summary>A list marks the row that was pressed, and has it in sight when it is filled anew, however far down that is.</summary>
[Logs("No damage is counted")] // a sample shows the result of a fight that nobody fought
public sealed class ChosenRowTests : IDisposable
{
    readonly SignedInStage stage = new();
    readonly List<string> problems = [];

    public void Dispose() => stage.Dispose();

    [Fact]
    public void WhatIsChosenIsInSight()
    {
        int tried = 0;
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
            for (int i = 0; Open(screen, stage.Run) is { } opened && i < Lists(screen).Count; i++)
                if (MarkLast(screen, Lists(screen)[i]) is { Length: > 0 } marks)
                {
                    tried++;
                    opened.SetData();
                    stage.Run(1);
                    if (!Lists(screen).Exists(list => list.GetItemList().Any(row => IsSeen(row) && !marks.Except(PartsOf(row)).Any())))
                        problems.Add($"{screen.Class.Name} has its chosen row out of sight");
                }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
        Assert.True(tried > 5, $"only {tried} lists have something to choose far down");
    }

    [Fact]
    [Logs("称号易主")] // a mail that stays in its list until it has been read
    public void AMarkGoesOverToTheRowThatIsPressed()
    {
        int tried = 0;
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog && StaleScreens.CanCompare(screen.Class)))
            for (int i = 0; Open(screen, Pass) is not null && i < Lists(screen).Count; i++)
            {
                if (Lists(screen)[i].GetItemList() is not [_, var row, ..] || ButtonOf(row) is not { } button) continue;
                World.Current.Get<UiSystem>().Click(button.Node);
                Pass(0.3f);
                if (UI.Dialog.CurrentStack.Top != screen.Info.Type) continue;
                tried++;
                StaleScreens.Check(Pass, isChanged: true);
            }
        Assert.True(tried > 30, $"only {tried} lists have something to press");
    }

    // In long steps, since nothing has to be seen on its way.
    static void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += 0.1f)
        {
            World.Current.Step(0.1f);
            SignedInStage.AwaitReplies();
        }
    }

    DialogUI? Open(Screen screen, Action<float> run)
    {
        stage.GoHome();
        ScreenSamples.Open(screen);
        run(1.2f);
        return screen.Layer.GetBaseUI(screen.Info.Type) as DialogUI;
    }

    /// <summary>Presses the last row of a list, and gives the names of what marks it since.</summary>
    string[] MarkLast(Screen screen, LoopListContent list)
    {
        list.Index = list.GetDataLength() - 1;
        stage.Run(0.05f);
        if (list.BarValue == 0 || list.GetItemList() is not [.., var row and not AmountChoiceItem]) return [];
        if (ButtonOf(row) is not { } button) return [];
        string[] before = PartsOf(row);
        World.Current.Get<UiSystem>().Click(button.Node);
        stage.Run(0.3f);
        bool isStillThere = UI.Dialog.CurrentStack.Top == screen.Info.Type && row is { IsWorking: true };
        return isStillThere ? [.. PartsOf(row).Except(before)] : [];
    }

    static Component? ButtonOf(BaseLoopListItem row) => Studio.Find<Component>(row.Node).Find(static part => part is IClickable);

    static List<LoopListContent> Lists(Screen screen) =>
    [
        .. screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>()
            .SelectMany(static item => Studio.Find<LoopListContent>(item.Node)),
    ];

    static string[] PartsOf(BaseLoopListItem row) => [.. Studio.Find<Visual>(row.Node).Select(static part => part.Node.Name)];

    static bool IsSeen(BaseLoopListItem row) =>
        row.Node.GetAbove<ScrollView>()!.Node.Rect!.OnScreen.Contains(row.Node.Rect!.OnScreen.Center);
}
