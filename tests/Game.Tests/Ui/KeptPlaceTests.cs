/*
 * Checks that dialogs keep their scrolled lists and chosen tabs when they are renewed, given new
 * data, left for another menu or reopened after a battle. The two broad tests walk through
 * Screens.All, open each dialog from its sample, scroll its long lists to 0.7 and compare places
 * afterwards. Differences gather in problems, so one run names all the screens concerned. What was
 * moved is counted too, because a run that found nothing to scroll would otherwise pass. Each
 * round ends at the main menu, which gives the next screen the same start.
 */
using System.Numerics;

namespace Game.Tests.Ui;

/// <summary>Whoever has scrolled down a list, and buys, answers or closes something there, reads on where they were.</summary>
public sealed class KeptPlaceTests : IDisposable
{
    const float Opens = 1.5f, Settles = 0.7f; // seconds
    /// <summary>
    /// Lists whose range is 60 or less are left out. Tolerance is how far an offset may stray and
    /// still count as the same place.
    /// </summary>
    const float WorthScrolling = 60, Tolerance = 2;

    /// <summary>They begin anew each time that they are seen: the smithy's shelf with all kinds, the gifts with their first page.</summary>
    static readonly Type[] beginners =
        [typeof(EquipBoard), typeof(ExplodeBoard), typeof(TimeLimitedGiftDialog), typeof(PackageBoard), typeof(GetItemDialog)];

    /// <summary>They lead to what waits or is chosen whenever they appear.</summary>
    static readonly Type[] leaders =
    [
        typeof(CharacterBoard), typeof(ExpTowerMainBoard), typeof(GodOrderDialog), typeof(GuildIconDialog), typeof(ArtifactBoard),
        typeof(ArtifactChangeSkillDialog), typeof(DungeonsQueryDialog),
    ];

    /// <summary>They fetch or reckon their entries anew.</summary>
    static readonly Type[] changers =
    [
        typeof(RankingBoard), typeof(GameCenterRankingBoard), typeof(SoulStonePowderDialog), typeof(EnchantBoard),
        typeof(EquipUpgradeDialog),
    ];

    readonly SignedInStage stage = new();
    readonly List<string> problems = [];
    /// <summary>
    /// Counts lists per pass, not different lists: one that is checked both on the way back and
    /// with new data counts twice.
    /// </summary>
    int scrolled;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ListsStayWhereTheyWereScrolledTo()
    {
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
        {
            // Check opens the screen itself, so each of the two passes scrolls anew and doesn't
            // build on the other's outcome.
            Check(screen, "on the way back", static _ => UI.Dialog.Renew());
            Check(screen, "with new data", static open => open.SetData());
            UI.Dialog.BackToMainMenu(new UIStack(UIType.Dialog_MainMenu_Main));
        }
        Assert.True(scrolled > 50, "hardly any list was long enough");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    /// <summary>Where something can be got may have led there, and the screen is made anew.</summary>
    [Fact]
    public void WhoComesBackFromAMenuFindsTheTabsThatWereChosenAndListsWhereTheyWereLeft()
    {
        int chosen = 0;
        // Beginners are left out altogether. Leaders and changers stay in, but only for their tabs
        // and texts, since their lists aren't scrolled below.
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog && !beginners.Contains(screen.Class)))
        {
            ScreenSamples.Open(screen);
            stage.Run(Opens);
            // Tabs come before lists, because another tab can bring up other lists, and those are
            // the ones to be scrolled.
            chosen += ChooseLastTabs(screen);
            if (!leaders.Contains(screen.Class) && !changers.Contains(screen.Class)) ScrollLists(screen);
            // Opening or choosing may have led elsewhere. Closing the package then wouldn't come
            // back to this screen, so there would be nothing to compare.
            if (UI.Dialog.CurrentStack.Top == screen.Info.Type)
            {
                string[] before = [.. TabsAndTexts(screen), .. PlacesOfLists(screen)];
                AwayAndBack();
                // Only what was there before and is gone now counts; new entries are fine. A list
                // that read "at 420" and now reads "at 0" is reported with its old place.
                string[] missing = [.. before.Except([.. TabsAndTexts(screen), .. PlacesOfLists(screen)])];
                if (missing.Length > 0) problems.Add($"{screen.Class.Name} doesn't come back to {string.Join(" | ", missing.Take(4))}");
            }
            UI.Dialog.BackToMainMenu(new UIStack(UIType.Dialog_MainMenu_Main));
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));
        Assert.True(chosen > 30, $"only {chosen} tabs were chosen");
        Assert.True(scrolled > 20, $"only {scrolled} lists were scrolled");
    }

    [Fact]
    public void SoDoesWhoComesBackFromABattleAndTheUsualButtonLeadsToTheTop()
    {
        TaskDialog.Show();
        stage.Run(Opens);
        Slips().BarValue = 400;
        stage.Run(Settles);
        UI.Dialog.ClearUI(); // as it begins
        // The stack names the task dialog again after everything was cleared, and that way of
        // opening must restore 400. Closing it and calling Show, as the button does, must start at
        // 0.
        UI.Dialog.BackToMainMenu(new UIStack(UIType.None, UIType.Dialog_Task));
        stage.Run(Opens);
        Assert.Equal(400, Slips().BarValue);
        UI.Dialog.CloseUI();
        TaskDialog.Show();
        stage.Run(Opens);
        Assert.Equal(0, Slips().BarValue);

        // The dialog is looked up at each call, because clearing the screens may have replaced the
        // earlier one.
        static LoopListContent Slips() => UI.Dialog.GetBaseUI<TaskDialog>(UIType.Dialog_Task)!.scrollContent;
    }

    /// <summary>
    /// The package board is itself one of the beginners, so it is never the screen that is being
    /// left.
    /// </summary>
    void AwayAndBack()
    {
        PackageBoard.Show();
        stage.Run(Settles);
        UI.Dialog.CloseUI();
        stage.Run(Settles);
    }

    /// <summary>Also of those bars that come up only behind a tab; gives how many there are.</summary>
    int ChooseLastTabs(Screen screen)
    {
        HashSet<string> pressed = [];
        // Add is true only for a path not seen yet, so each round takes the first bar that wasn't
        // pressed. The search starts anew after each press and thus finds bars that the press has
        // brought up; it ends when all paths are known.
        while (Choices.All<TabBar>(screen).FirstOrDefault(bar => pressed.Add(bar.Node.Path)) is { } bar)
        {
            bar.Node.Children.Last(static tab => tab.Active).Get<Toggle>()!.Click();
            stage.Run(Settles);
        }
        return pressed.Count;
    }

    void ScrollLists(Screen screen)
    {
        foreach (var (_, view) in LongLists(screen))
        {
            view.Progress = new(0.7f);
            scrolled++;
        }
        stage.Run(Settles);
    }

    /// <summary>
    /// Places are rounded to whole numbers, so 419.6 and 420.3 count as the same.
    /// </summary>
    static IEnumerable<string> PlacesOfLists(Screen screen) =>
        LongLists(screen).Select(static list => $"{list.Content.Node.Path} at {list.Content.BarValue:0}");

    static IEnumerable<(LoopListContent Content, ScrollView View)> LongLists(Screen screen) => Choices.All<LoopListContent>(screen)
        .Select(static list => (list, View: list.Node.Parent!.GetAbove<ScrollView>()!))
        .Where(static list => list.View.Usable && list.View.Range.Length() > WorthScrolling);

    /// <summary>
    /// Without a tab bar this is empty, and only the places of lists are compared. Times are taken
    /// out of the texts, as they go on while the player is away.
    /// </summary>
    static string[] TabsAndTexts(Screen screen) => Choices.All<TabBar>(screen).Any() ?
    [
        .. Choices.All<TabBar>(screen).Select(static bar => $"tab {bar.Current} of {bar.Node.Path}"),
        .. Choices.All<Label>(screen).Select(static label => StaleScreens.WithoutTimes(label.Text)),
    ] : [];

    void Check(Screen screen, string when, Action<DialogUI> renew)
    {
        ScreenSamples.Open(screen);
        stage.Run(Opens);
        // A sample that ends up on another screen, or on none, is passed over without a problem;
        // the count of scrolled lists guards against too many of these.
        if (UI.Dialog.CurrentScreen is not { } open || open.Info.Type != screen.Info.Type) return;
        var views = StaleScreens.PartsOf<ScrollView>(open).FindAll(static view => view.Usable && view.Range.Length() > WorthScrolling);
        foreach (var view in views) view.Progress = new(0.7f);
        stage.Run(Settles);
        // The place is read after settling and not reckoned from 0.7, so whatever the view made of
        // it is what must be kept.
        var places = views.ConvertAll(static view => view.Offset);
        renew(open);
        stage.Run(Settles);
        foreach (var (view, place) in views.Zip(places))
        {
            scrolled++;
            // Views that were destroyed or no longer work are not judged. New data can shorten a
            // list, so the old place is cut to the new range: 500 in a list that now ends at 300
            // is expected at 300.
            if (!view.IsDestroyed && view.IsWorking && Vector2.Distance(view.Offset, Vector2.Min(place, view.Range)) > Tolerance)
                problems.Add($"{screen.Class.Name}: {when} {view.Node.Path} stands at {view.Offset}, not at {place}");
        }
    }
}
