using System.Numerics;

namespace GameUI;

/// <summary>Lets a button grow below the pointer.</summary>
public sealed class UIButtonScale : Component
{
    public Node? tweenTarget { get; set; }
    public Vector3 hover { get; set; } = new(1.1f);
    public Vector3 pressed { get; set; } = new(1.05f);
    public float duration { get; set; } = 0.2f;
}
