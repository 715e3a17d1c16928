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
    const int Tries = 12;

    /// <summary>The part of its life after which it is about where it will be read.</summary>
    const float Settled = 0.3f;

    /// <summary>The upper part of the screen, where boards have their plates.</summary>
    const float Plates = 125;

    /// <summary>Parts of a figure's height: its width, and its head.</summary>
    const float Slender = 0.5f, LargeHead = 0.45f;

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
        return new(0, lines * MathF.Ceiling(Room.Size.Y));
    }

    // Begins where it hides the least of the bars, the fighters, and the texts that are still being read.
    void FindRoom()
    {
        var screen = Node.Parent!.Rect!.Bounds;
        taken.Clear();
        TakeFighters(Node.Parent.Rect);
        taken.Add(new(new(screen.Min.X, screen.Max.Y - Plates), screen.Max + screen.Size)); // and what lies above the screen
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

    // Heads are taken once more, so that rather a coat is hidden than a face.
    static void TakeFighters(UiRect screen)
    {
        foreach (var fighter in new CharacterManager.Roster(~CharacterUnion.Union_0, withThings: false))
        {
            if (!fighter.IsAlive || UIFollowTarget.OnScreen(fighter.characterHealth.hud.target) is not { } above) continue;
            if (UIFollowTarget.OnScreen(fighter.Node) is not { } below) continue;
            var (top, foot) = (screen.FromScreen(above), screen.FromScreen(below));
            float height = top.Y - foot.Y, half = height * Slender / 2;
            var figure = new Bounds(new(top.X - half, foot.Y), new(top.X + half, top.Y));
            taken.Add(figure);
            taken.Add(figure with { Min = new(figure.Min.X, top.Y - height * LargeHead) });
        }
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
