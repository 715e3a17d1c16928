namespace Game.Tests.Saves;

/// <summary>
/// After weeks players meet what neither a new account nor the test account knows, such as yesterday's tasks without yesterday's boxes.
/// </summary>
public sealed class GrownScreensTests
{
    const int Evening = 14; // hours after the morning, when everything is open

    readonly HashSet<string> problems = [];

    [Theory, InlineData(10), InlineData(30), InlineData(60)]
    public void EveryPageHasRoomForWhatGrownPlayersHave(int day)
    {
        var clock = new TestClock { Time = SavedGame.NextMorning(day).AddHours(Evening) };
        using var stage = new SignedInStage(Account.New, clock: clock, saved: SavedGame.Unpack(day));
        foreach (var screen in Screens.All.Where(IsTheirs))
        {
            screen.Show();
            Look(stage, screen, "");
            foreach (var tabs in Choices.All<TabBar>(screen).ToList())
                for (int i = 0; i < tabs.Node.Children.Count && !tabs.IsDestroyed; i++)
                {
                    if (i == tabs.Current || !tabs[i].Node.Active) continue;
                    tabs[i].Click();
                    Look(stage, screen, $" with {tabs.Node.Name} {i}");
                }
            UI.Dialog.UIBackTo(new UIStack(UIType.Dialog_MainMenu_Main));
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>The test account's things are full grown and take nothing more, so that no press too many could pay for them.</summary>
    [Fact]
    public void WhoeverGoesOnPressingEnterPaysNothingForWhatCanStillGrow()
    {
        const int day = 60; // there are exclusive weapons by then
        var clock = new TestClock { Time = SavedGame.NextMorning(day).AddHours(Evening) };
        using var stage = new SignedInStage(Account.New, clock: clock, saved: SavedGame.Unpack(day));
        EnterTests.PaysNothing(stage, Screens.All.Where(IsTheirs));
    }

    // What needs a sample would show that. On the main screen a scroll lies on the story's slip.
    static bool IsTheirs(Screen screen) => screen.Layer is ModDialog && screen.CanShow && ScreenSamples.Of(screen.Class) is null
        && screen.Info.Type != UIType.Dialog_MainMenu_Main;

    void Look(SignedInStage stage, Screen screen, string page)
    {
        stage.Run(1);
        var shown = screen.Info.ItemNames.Select(screen.Layer.GetBaseItem).OfType<BaseItem>().Select(static item => item.Node).ToArray();
        if (LayoutCheck.Run(shown).Count == 0) return;
        stage.Run(1); // what flies in may still be on its way
        problems.UnionWith(LayoutCheck.Run(shown).Select(problem => $"{screen.Class.Name}{page}: {problem}"));
    }
}
