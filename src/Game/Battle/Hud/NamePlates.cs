using System.Numerics;

namespace Game;

/// <summary>Whose name stays where several would cover one another, the least important first.</summary>
public enum NameRank { Pet, Player, Avatar, Character }

/// <summary>Ties a name to whoever bears it: it goes with them, and fades far away and where a more important one stands.</summary>
sealed class NamePlate : Component
{
    const float Legible = 42, Fading = 6, YieldSeconds = 0.2f;
    const float HalfWalker = 0.25f, HalfRider = 0.45f; // half the width, as a part of the height

    float room; // from 0 to 1

    public HUDText Text = null!;
    public NameRank Rank;

    /// <summary>Whether it gives way to another name.</summary>
    [NotASetting] public bool Yields { get; set; } = true; // until it has been looked at

    /// <summary>From the camera.</summary>
    [NotASetting] public float Distance { get; private set; }

    public bool IsInView => Text.Node.IsActive && Distance < Legible + Fading;

    /// <summary>Whom a press on it means. Through players' names, which are many, one presses the ground.</summary>
    public Node? Visited => Rank != NameRank.Character ? null
        : Node.GetAbove<IMainMenuCanBeSelected>()?.GetTransform() ?? Node.GetAbove<PortalItem>()?.Node;

    /// <summary>What the name and the title over it take up on the screen.</summary>
    public Bounds Place
    {
        get
        {
            var words = Text.txtHUD.Node.Rect!.OnScreen;
            if (Text.Title?.Node is not { Active: true, Parent.Rect: { } title }) return words;
            return new(Vector2.Min(words.Min, title.OnScreen.Min), Vector2.Max(words.Max, title.OnScreen.Max));
        }
    }

    /// <summary>What its bearer and their mount take up on the screen; null where they aren't seen.</summary>
    public Bounds? Figure
    {
        get
        {
            if (Node.GetAbove<CharacterCom>() is not { } bearer || UIFollowTarget.OnScreen(Node) is not { } head
                || UIFollowTarget.OnScreen(bearer.Node) is not { } feet) return null;
            var half = new Vector2(MathF.Abs(head.Y - feet.Y) * (bearer.c.Mount == null ? HalfWalker : HalfRider), 0);
            return new(Vector2.Min(head, feet) - half, Vector2.Max(head, feet) + half);
        }
    }

    protected override void OnCreate() => World.Get<NamePlates>().All.Add(this);

    // Far names would crowd the upper edge of the picture.
    protected override void OnLateFrame()
    {
        if (World.Get<Drawing>().MainCamera is not { } camera) return;
        Distance = Vector3.Distance(camera.Node.WorldPosition, Node.WorldPosition);
        room = Math.Clamp(room + (Yields ? -1 : 1) * Time.RealDelta / YieldSeconds, 0, 1);
        Text.groText.Opacity = Math.Clamp((Legible - Distance) / Fading + 1, 0, 1) * room;
    }

    protected override void OnDestroy()
    {
        World.Get<NamePlates>().All.Remove(this);
        Text.Node.Destroy();
    }
}

/// <summary>
/// Keeps names readable where many stand together: looks several times a second which of them cover others, or lie behind buttons.
/// </summary>
sealed class NamePlates : WorldService
{
    const float LookSeconds = 0.1f;

    readonly List<NamePlate> readable = [];
    float wait;

    public List<NamePlate> All { get; } = [];

    /// <summary>The name that can be read at a point of the screen, or null.</summary>
    public NamePlate? At(Vector2 point) => All.Find(plate => plate is { IsInView: true, Yields: false } && plate.Place.Contains(point));

    protected override void LateFrame()
    {
        wait -= World.Time.RealDelta;
        if (wait > 0) return;
        wait = LookSeconds;
        All.Sort(static (a, b) => ByImportance(a, b));
        readable.Clear();
        var avatar = All.Find(static plate => plate.Rank == NameRank.Avatar)?.Figure;
        foreach (var plate in All)
        {
            if (!plate.IsInView) continue;
            bool isAcrossAvatar = plate.Rank < NameRank.Avatar && avatar?.Touches(plate.Place) == true;
            plate.Yields = isAcrossAvatar || IsCovered(plate.Place) || IsBehindScreens(plate.Place);
            if (!plate.Yields) readable.Add(plate);
        }
    }

    // Of equals, the one that can be read already stays, or names would flicker as people pass.
    static int ByImportance(NamePlate one, NamePlate other) =>
        one.Rank != other.Rank ? other.Rank.CompareTo(one.Rank)
        : one.Yields != other.Yields ? one.Yields.CompareTo(other.Yields)
        : one.Distance.CompareTo(other.Distance);

    bool IsCovered(in Bounds place)
    {
        foreach (var plate in readable)
            if (plate.Place.Touches(place)) return true;
        return false;
    }

    // Whatever can be pressed there, and the window's edge: the names of those who walk in during a talk would flash up. The ends of a
    // name may pass behind it.
    bool IsBehindScreens(in Bounds place)
    {
        var end = place.Size * new Vector2(0.12f, 0.05f);
        var screen = World.Get<UiSystem>();
        var middle = new Bounds(place.Min + end, place.Max - end);
        return !middle.Touches(new(default, screen.WindowSize)) || screen.IsTaken(middle);
    }
}
