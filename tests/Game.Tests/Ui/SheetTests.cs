using GameUI;

namespace Game.Tests.Ui;

/// <summary>
/// Draws screens for people to look at: SCREENS=ConquestRuleDialog,SellDialog (or all) dotnet test --filter Sheet.
/// SIZE=2400x1080 sets the window, SECONDS=0.1 the moment after the opening.
/// </summary>
public sealed class SheetTests
{
    [Fact]
    public void DrawsTheScreensAskedFor()
    {
        string wanted = Environment.GetEnvironmentVariable("SCREENS") ?? "";
        string[] size = (Environment.GetEnvironmentVariable("SIZE") ?? "1280x720").Split('x');
        float seconds = float.Parse(Environment.GetEnvironmentVariable("SECONDS") ?? "0.5");
        foreach (var screen in Screens.All)
            if (wanted == "all" || wanted.Split(',').Contains(screen.Class.Name))
                Stage.Draw(int.Parse(size[0]), int.Parse(size[1]), $"{screen.Class.Name}.png", () => ScreenSamples.Open(screen), seconds);
    }
}
