namespace Engine.Tests;

public sealed class MissingOperationTests
{
    /// <summary>Figures that share a clip needn't all answer its calls, and dozens of them come at once when a fight begins.</summary>
    [Fact]
    public void WhereAnOperationMayBeMissingNobodyLooksForWhatWasMeant()
    {
        using var world = new World();
        var node = new Node("Figure");
        node.Add<Animator>();
        Assert.Null(Operation.Find(node, "Footstep", out string? problem));
        Assert.Contains("Footstep", problem);

        Assert.Null(Operation.Find(node, "Footstep"));
        Assert.InRange(Allocations.Of(() => Operation.Find(node, "Footstep")), 0, 500);
    }
}
