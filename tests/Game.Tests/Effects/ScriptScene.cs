using System.Numerics;

namespace Game.Tests.Effects;

/// <summary>A world for scripts that are set up as content would write them.</summary>
public abstract class ScriptScene : IDisposable
{
    protected readonly World world = new();

    protected ScriptScene() => Stage.OpenContent();

    public static Node Build(string text) => new Template("test/Sample", "Sample.tree", text).Build();

    public void Dispose() => world.Dispose();

    protected void Run(float seconds) => world.Run(seconds, 0.01f);

    /// <summary>Switches it off and on, as a pool does.</summary>
    protected static void Reuse(Node node)
    {
        node.Active = false;
        node.Active = true;
    }

    public static void AssertNear(string expected, Vector3 actual, float tolerance = 0.06f) =>
        Assert.True(Vector3.Distance(ValueReader.Read<Vector3>(expected), actual) <= tolerance, $"expected {expected}, got {actual}");

    /// <summary>The names of the children that are switched on, in a row.</summary>
    protected static string Shown(Node node) => string.Concat(node.Children.Where(static n => n.Active).Select(static n => n.Name));
}
