using System.Numerics;

namespace Engine;

/// <summary>
/// Where things stand in the room they are given: at its beginning (left or top), in the middle, at its end, or all over it.
/// </summary>
public enum Align { Start, Center, End, Stretch }

/// <summary>Places the nodes right below its own; see <see cref="Row"/>, <see cref="Column"/> and <see cref="Grid"/>.</summary>
[Needs(typeof(UiRect))]
public abstract class Arranger : Component
{
    private protected readonly List<UiRect> Items = [];

    /// <summary>The room left free at the left, top, right and bottom edge; one number counts for all.</summary>
    public Vector4 Padding { get; set => Change(ref field, value); }

    /// <summary>Whether the last one comes first.</summary>
    public bool Reverse { get; set => Change(ref field, value); }

    /// <summary>The size its content needs along an axis.</summary>
    internal abstract float Preferred(int axis);

    /// <summary>Gives the nodes their place and size along an axis.</summary>
    internal abstract void Arrange(int axis);

    protected internal override void OnEnable() => Node.Rect?.AskForLayout();

    private protected void Change<T>(ref T field, T value)
    {
        field = value;
        if (Node is not null) Node.Rect?.AskForLayout();
    }

    private protected float PaddingBefore(int axis) => axis == 0 ? Padding.X : Padding.Y;

    private protected float PaddingOf(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    private protected void Collect()
    {
        Items.Clear();
        var children = Node.ChildList;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is { IsActive: true, Rect: { Loose: false } rect }) Items.Add(rect);
        if (Reverse) Items.Reverse();
    }

    /// <summary>How far into a room something of some length begins.</summary>
    private protected static float Start(Align align, float room, float length) => align switch
    {
        Align.Center => (room - length) / 2,
        Align.End => room - length,
        _ => 0,
    };
}
