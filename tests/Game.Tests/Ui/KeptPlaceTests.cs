using System.Numerics;
using Engine.Tests;

namespace Game.Tests.Ui;

/// <summary>Whoever has scrolled down a list and buys, answers or closes something there reads on where they were.</summary>
public sealed class KeptPlaceTests
{
    const float Opens = 1.5f, Settles = 0.7f; // seconds
    const float Tolerance = 2;

    [Fact]
    public void ListsStayWhereTheyWereScrolledTo()
    {
        using var stage = new SignedInStage();
        var problems = new List<string>();
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog))
        {
            try { Check(screen, "coming back", static _ => UI.Dialog.Renew()); }
            catch (Exception fault) { problems.Add($"{screen.Class.Name}: {fault.Message}"); }
            try { Check(screen, "new data", static open => open.SetData()); }
            catch (Exception fault) { problems.Add($"{screen.Class.Name}: {fault.Message}"); }
            UI.Dialog.BackToMainMenu(new UIStack(UIType.Dialog_MainMenu_Main));
        }
        Assert.True(problems.Count == 0, string.Join('\n', problems));

        void Check(Screen screen, string what, Action<DialogUI> renew)
        {
            ScreenSamples.Open(screen);
            stage.Run(Opens);
            if (UI.Dialog.GetBaseUI(screen.Info.Type) is not DialogUI { IsWorking: true } open || UI.Dialog.CurrentScreen != open) return;
            var before = new Dictionary<ScrollView, Vector2>();
            foreach (var view in StaleScreens.PartsOf<ScrollView>(open))
                if (view.Usable && view.Range.Length() > 60) before[view] = view.Offset = new Vector2(view.Horizontal ? 1 : 0, view.Vertical ? 1 : 0) * view.Range * 0.7f;
            if (before.Count == 0) return;
            stage.Run(Settles);
            foreach (var view in before.Keys.ToArray()) before[view] = view.Offset;
            renew(open);
            stage.Run(Settles);
            if (UI.Dialog.CurrentScreen != open) { problems.Add($"{screen.Class.Name} closes"); return; }
            foreach (var (view, place) in before)
                if (view is { IsDestroyed: false, IsWorking: true } && Vector2.Distance(Vector2.Min(place, view.Range), view.Offset) > Tolerance)
                    problems.Add($"{screen.Class.Name}: after {what}, {view.Node.Path[^Math.Min(50, view.Node.Path.Length)..]} stands at {view.Offset} of {view.Range}, not at {place}");
        }
    }
}
