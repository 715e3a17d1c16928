using System.Numerics;

namespace Engine;

/// <summary>
/// Keeps an interface node over a place in the 3D world, such as a name over a head; hidden while that is behind the camera.
/// </summary>
public sealed class FollowWorld : UiGroup, IBeforeDrawing
{
    bool isBehind;

    /// <summary>What it stays over.</summary>
    public Node? Target { get; set; }

    /// <summary>How far from the target's place, in the world.</summary>
    public Vector3 Offset { get; set; }

    /// <summary>The camera that sees the target; by default the one that films to the screen.</summary>
    public Camera? Camera { get; set; }

    protected internal override void OnEnable() => World.Get<UiSystem>().Add(this);
    protected internal override void OnDisable() => World.Get<UiSystem>().Remove(this);
    protected internal override void Apply(ref UiScope scope) { if (isBehind) scope.Clip = default; }

    void IBeforeDrawing.BeforeDrawing()
    {
        var camera = Camera != null ? Camera : World.Get<Drawing>().MainCamera;
        isBehind = camera is null || Target == null;
        if (isBehind || Node.Parent?.Rect is not { } parent) return;
        var seen = camera!.ToScreen(Target!.WorldPosition + Offset);
        isBehind = seen.Z <= 0;
        Node.Position = new(parent.FromScreen(Vector2.Round(seen.AsVector2())), Node.Position.Z); // whole pixels keep texts crisp
    }
}
