using System.Numerics;
using GameUI;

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

    /// <summary>How much worse it is to lie under the board, where nothing can be read, than over a fighter.</summary>
    const float Unseen = 4;

    static readonly Vector2 margin = new(8, 4);
    static readonly List<Bounds> taken = [], covered = [];

    public Bounds Room => RoomAt(Math.Max(timer / time, Settled));

    /// <summary>How far from its place it begins; an unlucky one goes further with each try, up and down in turn.</summary>
    protected virtual Vector2 Start(int attempt)
    {
        int lines = attempt % 2 == 0 ? -attempt / 2 : attempt / 2 + 1;
        return new(0, lines * MathF.Ceiling(Room.Size.Y));
    }

    Bounds RoomAt(float t)
    {
        var (middle, half) = (PlaceAt(t), txtHUD.PreferredSize / 2 + margin / 2);
        return new(middle - half, middle + half);
    }

    // Begins where the board doesn't cover it and it hides the least of the bars, the fighters, and the texts that are still being read.
    void FindRoom()
    {
        taken.Clear();
        TakeFighters(Node.Parent!.Rect!);
        FindCovered(Node.Parent.Rect!);
        foreach (var sibling in Node.Parent.Children)
            if (sibling.Active && sibling != Node && sibling.Get<IOverhead>() is { } other) taken.Add(other.Room);
        var (anchor, best, least) = (origin, origin, float.MaxValue);
        for (int attempt = 0; attempt < Tries && least > 0; attempt++)
        {
            origin = anchor + Start(attempt);
            float hidden = Shared(Room, taken) + Unseen * Shared(RoomAt(Fading), covered); // it may still rise
            if (hidden < least) (best, least) = (origin, hidden);
        }
        origin = best;
    }

    static void FindCovered(UiRect screen)
    {
        var all = screen.Bounds;
        covered.Clear();
        covered.Add(new(new(all.Min.X, all.Max.Y - Plates), all.Max + all.Size)); // and what lies above the screen
        if (GameModeBase.gameUIInterface is not LevelPlayBoard board) return;
        foreach (var strip in board.Strips)
            if (strip.IsActive) covered.Add(screen.BoundsOf(strip.Rect!));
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

    static float Shared(in Bounds room, List<Bounds> others)
    {
        float area = 0;
        foreach (var other in others)
            if (other.Touches(room)) area += Area(other.Cut(room).Size);
        return area;

        static float Area(Vector2 size) => size.X * size.Y;
    }
}
