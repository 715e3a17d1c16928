namespace GameUI;

/// <summary>
/// How the player has left the screens of a step: on which tabs, and where their lists stood. One that is made anew on the way back has its
/// tabs lit before its SetData, which shows what lies behind them, or lights others if it knows better.
/// </summary>
sealed class LeftScreens
{
    readonly Dictionary<UIType, (int[] Tabs, FirstInSight?[] Lists)> screens = [];

    public void Keep(DialogUI screen) => screens[screen.Info.Type] =
    (
        [.. screen.Node.Widgets<TabBar>().Select(static bar => bar.Current)],
        [.. screen.Node.Widgets<LoopListContent>().Select(static list => list.FirstInSight)]
    );

    public void Restore(DialogUI screen)
    {
        if (!screens.TryGetValue(screen.Info.Type, out var last)) return;
        foreach (var (bar, tab) in screen.Node.Widgets<TabBar>().Zip(last.Tabs)) bar.Current = tab;
        foreach (var (list, place) in screen.Node.Widgets<LoopListContent>().Zip(last.Lists)) list.BeginAt(place);
    }
}
