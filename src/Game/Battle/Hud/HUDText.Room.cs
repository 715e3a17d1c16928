using System.Numerics;

namespace Game;

/// <summary>What the player reads over the characters of a battle.</summary>
interface IOverhead
{
    /// <summary>The part of its parent's space that it covers.</summary>
    Bounds Room { get; }
}

// As a floating text it looks for a place where it hides nothing.
public partial class HUDText : IOverhead
{
    const int Tries = 8;

    /// <summary>The part of its life after which it is about where it will be read.</summary>
    const float Settled = 0.3f;

    /// <summary>The upper part of the screen, where boards have their plates.</summary>
    const float Plates = 125;

    static readonly Vector2 margin = new(8, 4);
    static readonly List<Bounds> taken = [];

    public Bounds Room
    {
        get
        {
            var (middle, half) = (PlaceAt(Math.Max(timer / time, Settled)), txtHUD.PreferredSize / 2 + margin / 2);
            return new(middle - half, middle + half);
        }
    }

    /// <summary>How far from its place it begins; an unlucky one goes further with each try, up and down in turn.</summary>
    protected virtual Vector2 Start(int attempt)
    {
        int lines = attempt % 2 == 0 ? -attempt / 2 : attempt / 2 + 1;
        return new(0, lines * Room.Size.Y);
    }

    // Begins where it hides the least of the bars, and of the texts that are still being read.
    void FindRoom()
    {
        var screen = Node.Parent!.Rect!.Bounds;
        taken.Clear();
        taken.Add(screen with { Min = new(screen.Min.X, screen.Max.Y - Plates) });
        foreach (var sibling in Node.Parent.Children)
            if (sibling.Active && sibling != Node && sibling.Get<IOverhead>() is { } other) taken.Add(other.Room);
        var (anchor, best, least) = (origin, origin, float.MaxValue);
        for (int attempt = 0; attempt < Tries && least > 0; attempt++)
        {
            origin = anchor + Start(attempt);
            float hidden = HiddenBy(Room);
            if (hidden < least) (best, least) = (origin, hidden);
        }
        origin = best;
    }

    static float HiddenBy(in Bounds room)
    {
        float area = 0;
        foreach (var other in taken)
            if (other.Touches(room)) area += Area(other.Cut(room).Size);
        return area;

        static float Area(Vector2 size) => size.X * size.Y;
    }
}
