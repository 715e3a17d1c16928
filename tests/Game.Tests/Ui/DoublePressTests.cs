using Game.Tests.Scene;
using OrvPlugin.Pack;

namespace Game.Tests.Ui;

/// <summary>Whoever presses twice, even if not quickly, finds open what the first press has opened, and has done nothing there.</summary>
[Long]
public sealed class DoublePressTests : IDisposable
{
    const int Held = 6, Between = 21; // frames: the second press comes 0.45 seconds after the first

    // Another hall, what only a battle opens, and what signs out.
    static readonly Type[] elsewhere =
        [typeof(GameCenterBoard), typeof(PauseDialog), typeof(PinnacleArenaResultBoard), typeof(PlayerInfoDialog)];

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });
    readonly QuickHand hand;
    readonly List<string> asked = [], problems = [];

    public DoublePressTests() => hand = new(stage.Step);

    static string Open => $"{UI.Dialog.CurrentStack} {NoticeTip.IsAsking}";

    public void Dispose() => stage.Dispose();

    [Fact]
    public void TheSecondOfTwoPressesDoesNothingOnWhatTheFirstHasOpened()
    {
        Client.EventMgr.AddSysListener((PackSent sent) =>
        {
            if (sent.Pack is { IsUnasked: false, NotShowWating: false }) asked.Add($"{sent.Pack.M}.{sent.Pack.A}");
        });
        int opened = 0;
        foreach (var screen in Screens.All.Where(static screen => screen.Layer == UI.Dialog && !elsewhere.Contains(screen.Class)))
        {
            foreach (string path in Show(screen).Select(static button => button.Node.Path).Distinct().ToList())
                if (Show(screen).Find(button => button.Node.Path == path) is { } button && PressTwice(button)) opened++;
        }
        Assert.True(opened > 100, $"only {opened} buttons have opened anything");
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    List<Button> Show(Screen screen)
    {
        PressTests.AnswerQuestions();
        stage.GoHome();
        ScreenSamples.Open(screen);
        hand.Play(10, Time.LongestFrame); // until it has opened, and its buttons count
        return [.. Choices.All<Button>(screen).Where(static button => button.Usable && button.Get<Picture>() is not null)];
    }

    /// <summary>Says whether the first press has opened anything, or has led back to the city.</summary>
    bool PressTwice(Button button)
    {
        var (path, place) = (button.Node.Path, button.Node.Rect!.OnScreen.Center);
        var (before, depth) = (Open, UI.Dialog.CurrentStack.DialogList.Count);
        hand.Do(new Touch(place, PointerButton.Left, IsDown: true));
        hand.Play(Held);
        hand.Do(new Touch(place, PointerButton.Left));
        hand.Play(Between);
        string first = Open;
        bool isClosing = UI.Dialog.CurrentStack.DialogList.Count < depth; // of several windows, quick presses may close more
        if (first == before || isClosing && !MainUI.IsBare) return false;
        asked.Clear();
        hand.Click(place);
        hand.Play(2); // later on, more may open by itself
        if (Open != first || asked.Count > 0) problems.Add($"{path}: {first}, then {Open} {string.Join(' ', asked)}");
        return true;
    }
}
