namespace Game.Tests.Ui;

/// <summary>What a player has typed and chosen on an open screen.</summary>
static class Choices
{
    /// <summary>Leaves nothing as it was when the screen opened.</summary>
    public static void Make(Screen screen)
    {
        foreach (var tabs in All<TabBar>(screen)) if (tabs.Node.Children.Count > 1) tabs[1].Click();
        foreach (var field in All<TextField>(screen)) field.Text = "灯";
        foreach (var slider in All<Slider>(screen)) slider.Value = slider.Max;
    }

    public static string[] On(Screen screen) =>
    [
        .. All<TabBar>(screen).Select(static tabs => $"{tabs.Node.Path} {tabs.Current}"),
        .. All<TextField>(screen).Select(static field => $"{field.Node.Path} {field.Text}"),
        .. All<Slider>(screen).Select(static slider => $"{slider.Node.Path} {slider.Value}"),
    ];

    /// <summary>Leaves the screen as it opened, and then presses each other tab in turn: "with Tabs 1 ".</summary>
    public static IEnumerable<string> Tabs(Screen screen)
    {
        yield return "";
        foreach (var tabs in All<TabBar>(screen).ToList())
            for (int i = 0; !tabs.IsDestroyed && i < tabs.Node.Children.Count; i++)
            {
                if (i == tabs.Current || !tabs[i].Node.Active) continue;
                tabs[i].Click();
                yield return $"with {tabs.Node.Name} {i} ";
            }
    }

    /// <summary>All parts of a kind that are there on it.</summary>
    public static IEnumerable<T> All<T>(Screen screen) where T : Component =>
        screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>().SelectMany(static item => Studio.Find<T>(item.Node));
}
