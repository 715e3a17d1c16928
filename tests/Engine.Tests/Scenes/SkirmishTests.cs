/*
 * Lets two sides of ten thousand small decisions' worth of fighting play out without a window, and
 * once draws the same scene as a picture. The first test steps the world, looks after each step
 * whether a fighter stands inside a wall, and judges the outcome at the end. The second only makes
 * sure that the picture isn't empty.
 */
namespace Engine.Tests.Scenes;

/// <summary>Twenty figures who find their way round walls, strike and fall.</summary>
public sealed class SkirmishTests : IDisposable
{
    readonly LoggedMistakes mistakes = new();

    public SkirmishTests() => SceneFiles.Open();

    public void Dispose() => mistakes.Dispose();

    [Fact]
    public void OneSideWinsAndNobodyWalksThroughWalls()
    {
        using var world = new World();
        var scene = Template.Build("scenes/Skirmish")!;
        var fighters = new List<Brawler>();
        scene.GetAllBelow(fighters);
        Assert.Equal(20, fighters.Count);
        var walls = scene.Children.Where(node => node.Get<WalkObstacle>() is not null).ToArray();
        // 600 steps of 0.1 seconds make a minute of the world's time.
        for (int tenth = 0; tenth < 600; tenth++)
        {
            world.Run(0.1f);
            // The position is taken into the wall's own space, so a turned wall needs no special
            // care. Height is left out.
            foreach (var fighter in fighters)
                Assert.DoesNotContain(walls, wall =>
                    wall.ToLocal(fighter.Node.WorldPosition) is { X: > -3 and < 3, Z: > -0.4f and < 0.4f });
        }
        // Grouping by parent gives one group for each side, and one of them must have fallen
        // entirely. The next check makes sure that it wasn't both.
        Assert.Contains(scene.Find("Heroes")!.Children.Concat(scene.Find("Bandits")!.Children).GroupBy(n => n.Parent), side =>
            side.All(n => n.Get<Brawler>()!.HasFallen));
        Assert.Contains(fighters, fighter => !fighter.HasFallen);
        Assert.Empty(mistakes.All);
    }

    [Fact]
    public void ItCanBeSeen()
    {
        var shot = SceneFiles.Draw("skirmish", 7, static () => Template.Build("scenes/Skirmish"));
        Assert.Empty(mistakes.All);
        Assert.True(Colors(shot) > 500, "there is hardly anything in the picture");
    }

    static int Colors(Shot shot)
    {
        var seen = new HashSet<Color>();
        // Each fourth pixel in both directions is enough: 320 x 180 samples of a picture of 1280 x
        // 720.
        for (int y = 0; y < shot.Height; y += 4) for (int x = 0; x < shot.Width; x += 4) seen.Add(shot[x, y]);
        return seen.Count;
    }
}
