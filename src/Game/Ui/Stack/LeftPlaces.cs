namespace GameUI;

/// <summary>
/// The tabs on which the player has left the screens of a step, and where their lists stood. A screen that is made anew on the way back has
/// its tabs lit before its SetData, which shows what lies behind them, or lights others if it knows better.
/// </summary>
sealed class LeftPlaces
{
    readonly Dictionary<UIType, (int[] Tabs, LeftPlace?[] Lists)> screens = [];

    public void Keep(DialogUI screen) => screens[screen.Info.Type] =
    (
        [.. screen.Node.Widgets<TabBar>().Select(static bar => bar.Current)],
        [.. screen.Node.Widgets<LoopListContent>().Select(static list => list.LeftPlace)]
    );

    public void Restore(DialogUI screen)
    {
        if (!screens.TryGetValue(screen.Info.Type, out var left)) return;
        foreach (var (bar, tab) in screen.Node.Widgets<TabBar>().Zip(left.Tabs)) bar.Current = tab;
        foreach (var (list, place) in screen.Node.Widgets<LoopListContent>().Zip(left.Lists)) list.BeginAt(place);
    }
}
