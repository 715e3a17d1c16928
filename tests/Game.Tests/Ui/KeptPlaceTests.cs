using System.Numerics;

namespace Game.Tests.Ui;

/// <summary>Whoever has scrolled down a list, and buys, answers or closes something there, reads on where they were.</summary>
public sealed class KeptPlaceTests : IDisposable
{
    const float Opens = 1.5f, Settles = 0.7f; // seconds
    const float WorthScrolling = 60, Tolerance = 2;

    readonly SignedInStage stage = new();
    readonly List<string> problems = [];
    int scrolled;

    public void Dispose() => stage.Dispose();

    [Fact]
    public void ListsStayWhereTheyWereScrolledTo()
    {
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
        {
            Check(screen, "on the way back", static _ => UI.Dialog.Renew());
            Check(screen, "with new data", static open => open.SetData());
            UI.Dialog.BackToMainMenu(new UIStack(UIType.Dialog_MainMenu_Main));
        }
        Assert.True(scrolled > 50, "hardly any list was long enough");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    void Check(Screen screen, string when, Action<DialogUI> renew)
    {
        ScreenSamples.Open(screen);
        stage.Run(Opens);
        if (UI.Dialog.CurrentScreen is not { } open || open.Info.Type != screen.Info.Type) return;
        var views = StaleScreens.PartsOf<ScrollView>(open).FindAll(static view => view.Usable && view.Range.Length() > WorthScrolling);
        foreach (var view in views) view.Progress = new(0.7f);
        stage.Run(Settles);
        var places = views.ConvertAll(static view => view.Offset);
        renew(open);
        stage.Run(Settles);
        foreach (var (view, place) in views.Zip(places))
        {
            scrolled++;
            if (!view.IsDestroyed && view.IsWorking && Vector2.Distance(view.Offset, Vector2.Min(place, view.Range)) > Tolerance)
                problems.Add($"{screen.Class.Name}: {when} {view.Node.Path} stands at {view.Offset}, not at {place}");
        }
    }
}
