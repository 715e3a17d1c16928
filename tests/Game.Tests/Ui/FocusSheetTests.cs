using Engine;
using GameUI;
using OrvPlugin.Focus;

namespace Game.Tests.Ui;

/// <summary>
/// Draws a screen after some keys of a remote control, for people to look at: FOCUS=ConquestRuleDialog,Right,Enter dotnet test --filter
/// FocusSheet
/// </summary>
public sealed class FocusSheetTests
{
    [Fact]
    public void DrawsTheScreenAskedFor()
    {
        if (Environment.GetEnvironmentVariable("FOCUS") is not { Length: > 0 } wanted) return;
        string[] steps = wanted.Split(',');
        Stage.Draw(1280, 720, $"focus-{string.Join('-', steps)}.png", () =>
        {
            FocusManager.Ins.Enable = true;
            ScreenSamples.Open(Screens.All.First(screen => screen.Class.Name == steps[0]));
            World.Current.Run(1);
            foreach (string key in steps.Skip(1)) Remote.Press(Enum.Parse<Key>(key));
        });
    }
}

/// <summary>Presses keys as players do: down for a moment, then up.</summary>
public static class Remote
{
    public static void Press(Key key, float seconds = 0.1f)
    {
        var world = World.Current;
        world.Get<Input>().Feed(key, true);
        world.Run(seconds);
        world.Get<Input>().Feed(key, false);
        world.Run(0.5f);
    }
}
