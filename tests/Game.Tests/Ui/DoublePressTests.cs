using Game.Tests.Scene;
using OrvPlugin.Pack;

namespace Game.Tests.Ui;

/// <summary>Whoever presses twice, however slowly, finds open what the first press has opened, and has done nothing there.</summary>
[Long]
public sealed class DoublePressTests : IDisposable
{
    const float Gap = 0.5f, Opens = 1; // seconds

    // Another hall, what only a battle opens, and what signs out.
    static readonly Type[] elsewhere =
        [typeof(GameCenterBoard), typeof(PauseDialog), typeof(PinnacleArenaResultBoard), typeof(PlayerInfoDialog)];

    readonly SignedInStage stage = new(clock: new TestClock { Time = new(2026, 3, 4, 12, 0, 0) });
    readonly List<string> asked = [], problems = [];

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
        Pass(Opens);
        return [.. Choices.All<Button>(screen).Where(static button => button.Usable && button.Get<Picture>() is not null)];
    }

    /// <summary>Says whether the first press has opened anything, or has led back to the city.</summary>
    bool PressTwice(Button button)
    {
        var (path, place) = (button.Node.Path, button.Node.Rect!.OnScreen.Center);
        var (before, depth) = (Open, UI.Dialog.CurrentStack.DialogList.Count);
        var hand = new QuickHand(stage.Step);
        hand.Click(place);
        hand.Play((int)(Gap * 60));
        string first = Open;
        bool isClosing = UI.Dialog.CurrentStack.DialogList.Count < depth; // of several windows, quick presses may close more
        if (first == before || isClosing && !MainUI.IsBare) return false;
        asked.Clear();
        hand.Click(place);
        hand.Play(2); // later on, more may open by itself
        if (Open != first || asked.Count > 0) problems.Add($"{path}: {first}, then {Open} {string.Join(' ', asked)}");
        return true;
    }

    void Pass(float seconds)
    {
        for (float time = 0; time < seconds; time += Time.LongestFrame) stage.Step(Time.LongestFrame);
    }
}
