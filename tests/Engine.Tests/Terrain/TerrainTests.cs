/*
 * Builds a small island from text and checks where things are scattered on it and how far one can
 * walk. The island stands at (100, 5, 0), so Trees takes positions back into its own space, while
 * the paths are asked for in the world's. The expected numbers follow from the sizes in the text.
 */
using System.Numerics;

namespace Engine.Tests;

public sealed class TerrainTests : IDisposable
{
    const string Island = """
        Node at=100,5,0
          Paving points="-18,0 18,0" wide=4
          Land at=0,3,12 size=8 round solid depth=3
          Land size=40 round walk depth=2
            Scatter spacing=3 clear=1 hides=6
              WalkObstacle Tree size=0.4
        """;

    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void TreesGrowOnTheLandButNeitherOnTheRoadNorBeforeItNorInTheRock()
    {
        var trees = Trees(Build());
        Assert.True(trees.Length > 30);
        // The land's radius of 20 less the clear 1 gives 19, with 0.1 to spare.
        Assert.All(trees, tree => Assert.InRange(tree.Length(), 0, 19.1f));
        // The road reaches 2 to each side. On one side the clear 1 is added, which gives -3, and
        // on the other the 6 of hides, which gives 8.
        Assert.DoesNotContain(trees, tree => MathF.Abs(tree.X) < 18 && tree.Z is > -3 and < 8);
        // The rock's radius of 4 and the clear 1 make 5, checked a little inside.
        Assert.DoesNotContain(trees, tree => Vector3.Distance(tree, new(0, 0, 12)) < 4.8f);
        // A second build has to put each tree in the same place.
        Assert.Equal(trees, Trees(Build()));
    }

    [Fact]
    public void LitterLiesOnTheRoadToo() => Assert.Contains(Trees(Build(Island.Replace("hides=6", "litter"))),
        static leaf => MathF.Abs(leaf.X) < 18 && MathF.Abs(leaf.Z) < 2);

    [Theory]
    [InlineData(17, 0, PathState.Complete)]
    [InlineData(23, 0, PathState.Partial)]
    [InlineData(0, 12, PathState.Partial)]
    public void WaysEndAtTheCliffs(float x, float z, PathState expected)
    {
        Build();
        // The way starts at -15 on the island. 17 lies within its radius of 20, 23 beyond the
        // edge, and (0, 12) in the middle of the rock.
        Assert.Equal(expected, world.Get<Navigation>().FindPath(new(85, 5, 0), new(100 + x, 5, z), []));
    }

    static Node Build(string text = Island) => new Template("island", "island.tree", text).Build();

    static Vector3[] Trees(Node island) =>
        [.. island.GetBelow<Scatter>()!.Node.Children.Select(tree => island.ToLocal(tree.WorldPosition))];
}
