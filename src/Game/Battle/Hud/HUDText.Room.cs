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
    /// <summary>The part of its life after which it is about where it will be read.</summary>
    const float Settled = 0.3f;

    /// <summary>The upper part of the screen, where boards have their plates.</summary>
    const float Plates = 125;

    /// <summary>Parts of a figure's height: its width, and its head.</summary>
    const float Slender = 0.5f, LargeHead = 0.45f;

    /// <summary>How much worse than over a coat it is to lie over a face or over what is being read, and under the board.</summary>
    const float Face = 2, Legible = 3, Unseen = 8;

    /// <summary>The part of a text that may be hidden, or hide something, before it counts as crowded.</summary>
    const float Bearable = 0.2f;

    /// <summary>Where those that don't float about by chance look for room, in their own widths and heights; above all upwards.</summary>
    static readonly Vector2[] steps =
    [
        new(0, 0), new(0, 1), new(-0.5f, 0), new(0.5f, 0), new(-0.5f, 1), new(0.5f, 1), new(0, 2), new(-0.5f, 2), new(0.5f, 2),
        new(-1, 0), new(1, 0), new(-1, 1), new(1, 1), new(0, 3), new(-1, 2), new(1, 2),
        new(0, -2), new(-1, -2), new(1, -2), new(0, -3), new(0, -5),
    ];

    static readonly List<(Bounds Room, float Weight)> taken = [];
    static readonly List<Bounds> covered = [];

    bool hasGivenWay;

    /// <summary>How much more room than its letters it takes up.</summary>
    public Vector2 margin = new(8, 4);

    public Bounds Room => RoomAt(Math.Max(timer / time, Settled));

    /// <summary>How far from its place it begins; an unlucky one goes further with each try.</summary>
    protected virtual Vector2 Start(int attempt) => Vector2.Round(Room.Size * steps[attempt]);

    Bounds RoomAt(float t)
    {
        var middle = PlaceAt(t);
        var half = (txtHUD.PreferredSize + margin) * size / 2;
        return new(middle - half, middle + half);
    }

    // Begins where the board doesn't cover it and it hides the least of the bars, the fighters, and the texts that are still being read.
    bool FindsRoom()
    {
        var screen = Node.Parent!.Rect!;
        taken.Clear();
        TakeFighters(screen);
        FindCovered(screen);
        foreach (var sibling in Node.Parent.Children)
            if (sibling.Active && sibling != Node && sibling.Get<IOverhead>() is { } other) taken.Add((other.Room, Legible));
        var best = room;
        float least = float.MaxValue;
        for (int attempt = 0; attempt < steps.Length && least > 0; attempt++)
        {
            room = Start(attempt);
            float hidden = Hidden();
            if (hidden < least)
            {
                best = room;
                least = hidden;
            }
        }
        room = best;
        return least < Bearable * Legible * Area(Room.Size);
    }

    // What the board shows only now would lie over it.
    void GiveWay()
    {
        if (hasGivenWay) return;
        FindCovered(Node.Parent!.Rect!);
        if (covered.Count == 1) return; // only the plates, which are always there
        foreach (var strip in covered) hasGivenWay |= strip.Touches(Room);
        if (hasGivenWay) FindsRoom();
    }

    static void FindCovered(UiRect screen)
    {
        var all = screen.Bounds;
        covered.Clear();
        covered.Add(new(new(all.Min.X, all.Max.Y - Plates), all.Max + all.Size)); // and what lies above the screen
        if (StoryGuideDialog.Ins is { } guide) Cover(guide.Speech);
        if (GameModeBase.gameUIInterface is LevelPlayBoard board) Cover(board.Strips);

        void Cover(Node[] strips)
        {
            foreach (var strip in strips)
                if (strip.IsActive) covered.Add(screen.BoundsOf(strip.Rect!));
        }
    }

    // Heads are taken once more, so that rather a coat is hidden than a face.
    static void TakeFighters(UiRect screen)
    {
        foreach (var fighter in new CharacterManager.Roster(~CharacterUnion.Union_0, withThings: false))
        {
            if (!fighter.IsAlive || UIFollowTarget.OnScreen(fighter.characterHealth.hud.target) is not { } above) continue;
            if (UIFollowTarget.OnScreen(fighter.Node) is not { } below) continue;
            var top = screen.FromScreen(above);
            var foot = screen.FromScreen(below);
            float height = top.Y - foot.Y, half = height * Slender / 2;
            var figure = new Bounds(new(top.X - half, foot.Y), new(top.X + half, top.Y));
            taken.Add((figure, 1));
            taken.Add((figure with { Min = new(figure.Min.X, top.Y - height * LargeHead) }, Face - 1));
        }
    }

    float Hidden()
    {
        var now = Room;
        var later = RoomAt(Fading);
        var way = new Bounds(Vector2.Min(now.Min, later.Min), Vector2.Max(now.Max, later.Max)); // it may still rise
        float area = 0;
        foreach (var (other, weight) in taken) area += weight * Shared(now, other);
        foreach (var strip in covered) area += Unseen * Shared(way, strip);
        return area;
    }

    static float Shared(in Bounds one, in Bounds other) => one.Touches(other) ? Area(one.Cut(other).Size) : 0;
    static float Area(Vector2 size) => size.X * size.Y;
}
