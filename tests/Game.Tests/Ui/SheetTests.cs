using GameUI;

namespace Game.Tests.Ui;

/// <summary>Draws screens for people to look at: SCREENS=ConquestRuleDialog,SellDialog (or all) dotnet test --filter Sheet</summary>
public sealed class SheetTests
{
    [Fact]
    public void DrawsTheScreensAskedFor()
    {
        string wanted = Environment.GetEnvironmentVariable("SCREENS") ?? "";
        foreach (var screen in Screens.All)
            if (wanted == "all" || wanted.Split(',').Contains(screen.Class.Name))
                Stage.Draw(1280, 720, $"{screen.Class.Name}.png", () => ScreenSamples.Open(screen));
    }
}
