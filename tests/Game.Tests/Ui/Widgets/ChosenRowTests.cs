namespace Game.Tests.Ui;

/// <summary>A list that is filled anew has its chosen row in sight, however far down that is.</summary>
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
            for (int i = 0; Open(screen) is { } opened && i < Lists(screen).Count; i++)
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

    DialogUI? Open(Screen screen)
    {
        stage.GoHome();
        ScreenSamples.Open(screen);
        stage.Run(1.2f);
        return screen.Layer.GetBaseUI(screen.Info.Type) as DialogUI;
    }

    /// <summary>Presses the last row of a list, and gives the names of what marks it since.</summary>
    string[] MarkLast(Screen screen, LoopListContent list)
    {
        list.Index = list.GetDataLength() - 1;
        stage.Run(0.05f);
        if (list.BarValue == 0 || list.GetItemList() is not [.., var row and not AmountChoiceItem]) return [];
        if (Studio.Find<Component>(row.Node).Find(static part => part is IClickable) is not { } button) return [];
        string[] before = PartsOf(row);
        World.Current.Get<UiSystem>().Click(button.Node);
        stage.Run(0.3f);
        bool isStillThere = UI.Dialog.CurrentStack.Top == screen.Info.Type && row is { IsWorking: true };
        return isStillThere ? [.. PartsOf(row).Except(before)] : [];
    }

    static List<LoopListContent> Lists(Screen screen) =>
    [
        .. screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>()
            .SelectMany(static item => Studio.Find<LoopListContent>(item.Node)),
    ];

    static string[] PartsOf(BaseLoopListItem row) => [.. Studio.Find<Visual>(row.Node).Select(static part => part.Node.Name)];

    static bool IsSeen(BaseLoopListItem row) =>
        row.Node.GetAbove<ScrollView>()!.Node.Rect!.OnScreen.Contains(row.Node.Rect!.OnScreen.Center);
}
