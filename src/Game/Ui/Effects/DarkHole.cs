using System.Numerics;
using OrvPlugin;

namespace GameUI;

/// <summary>The mask of the main game's guide, which lights up places of the interface.</summary>
public sealed class DarkHole : QuadMask
{
    public DarkHole() => Alpha = 0.5f;

    public static DarkHole? ins { get => field.OrNull(); private set; }

    /// <summary>How much the dark hides, from 0 to 1.</summary>
    public float Alpha { get => Color.A; set => Color = Color.WithAlpha(value); }

    protected override Vector2? OnScreen(Vector3 place) => Node.Rect!.ToScreen(Node.ToLocal(place).AsVector2());

    protected override void OnCreate() => ins = this;
}
