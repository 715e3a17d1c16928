using Engine.Tests;

namespace Game.Tests.Ui;

/// <summary>A screen as a player may have it before a press: behind a tab, and with another row chosen in a list that marks one.</summary>
sealed record Situation(Screen Screen, string Bar = "", int Tab = 0, string List = "")
{
    /// <summary>The screen as it opens, and behind each other tab.</summary>
    public static List<Situation> BehindTabs(Screen screen, SignedInStage stage)
    {
        var first = new Situation(screen);
        first.Open(stage);
        return
        [
            first, .. from bar in Choices.All<TabBar>(screen) from tab in Enumerable.Range(0, bar.Node.Children.Count)
            where tab != bar.Current && bar[tab].Node.Active select new Situation(screen, bar.Node.Path, tab),
        ];
    }

    /// <summary>The same, and each time also with the last row in sight of its lists.</summary>
    public static IEnumerable<Situation> All(Screen screen, SignedInStage stage)
    {
        foreach (var tab in BehindTabs(screen, stage))
        {
            yield return tab;
            tab.Open(stage);
            foreach (string list in Choices.All<LoopListContent>(screen).Select(static list => list.Node.Path).ToList())
                if (tab with { List = list } is var chosen && chosen.Open(stage)) yield return chosen;
        }
    }

    /// <summary>Opens the screen and brings it about; says whether that is possible.</summary>
    public bool Open(SignedInStage stage)
    {
        stage.GoHome();
        ScreenSamples.Open(Screen);
        stage.Run(0.6f);
        if (Bar != "") Find<TabBar>(Bar)?[Tab].Click();
        stage.Run(0.1f);
        if (List == "") return true;
        if (Find<LoopListContent>(List)?.GetItemList() is not [_, .., var row]) return false;
        if (Studio.Find<Component>(row.Node).Find(static part => part is IClickable) is not { } button) return false;
        var (open, before) = (UI.Dialog.CurrentScreen, PartsOf(row));
        World.Current.Get<UiSystem>().Click(button.Node);
        stage.Run(0.3f);
        bool isStillThere = !NoticeTip.IsAsking && UI.Dialog.CurrentScreen == open && row is { IsWorking: true };
        PressTests.AnswerQuestions();
        return isStillThere && PartsOf(row).Except(before).Any(); // its mark
    }

    public override string ToString() => $"{Screen.Class.Name} {Bar} {Tab} {List}";

    T? Find<T>(string path) where T : Component => Choices.All<T>(Screen).FirstOrDefault(part => part.Node.Path == path);

    static string[] PartsOf(BaseLoopListItem row) => [.. Studio.Find<Visual>(row.Node).Select(static part => part.Node.Name)];
}
