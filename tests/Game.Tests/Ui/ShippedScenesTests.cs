/*
 * Builds each template under scenes/ in one stage with the whole game, plays it briefly, checks
 * its operations and destroys it; logged mistakes are counted only after the last scene.
 */
using Engine;
using Engine.Tests;

namespace Game.Tests.Ui;

public sealed class ShippedScenesTests
{
    [Fact]
    public void EachIsBuiltAndPlaysWithoutAMistake()
    {
        using var stage = new Stage(withGame: true);
        using var mistakes = new LoggedMistakes();
        foreach (string path in Resources.All<Template>().Where(static path => path.StartsWith("scenes/", StringComparison.OrdinalIgnoreCase)).ToArray())
        {
            var scene = Template.Build(path)!;
            stage.Run();
            Template.CheckOperations(scene);
            scene.Destroy();
        }
        Assert.Empty(mistakes.All);
    }
}
