namespace GameUI;

/// <summary>
/// The tabs on which the player has left each screen. One that is made anew on the way back has them lit before its SetData, which shows
/// what lies behind them, or lights others if it knows better.
/// </summary>
public sealed class LeftTabs
{
    readonly Dictionary<UIType, int[]> places = [];

    public void Keep(DialogUI screen) => places[screen.Info.Type] = [.. screen.Node.Widgets<TabBar>().Select(static bar => bar.Current)];

    public void Light(DialogUI screen)
    {
        foreach (var (bar, place) in screen.Node.Widgets<TabBar>().Zip(places.GetValueOrDefault(screen.Info.Type, [])))
            bar.Current = place;
    }
}
