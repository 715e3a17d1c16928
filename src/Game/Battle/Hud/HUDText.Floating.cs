using System.Numerics;
using RangeFloat = MoxUtility.RangeFloat;

namespace Game;

/// <summary>What the player reads over the characters of a battle.</summary>
interface IOverhead
{
    /// <summary>The part of its parent's space that it covers.</summary>
    Bounds Room { get; }
}

/// <summary>A text over a place of the scene, which floats away by its curves and returns to the battle's pool.</summary>
public partial class HUDText : IOverhead
{
    const int Tries = 8;

    /// <summary>The part of its life after which it is about where it will be read.</summary>
    const float Settled = 0.3f;

    /// <summary>The upper part of the screen, where boards have their plates.</summary>
    const float Plates = 125;

    static readonly Vector2 margin = new(8, 4);
    static readonly List<Bounds> taken = [];

    Vector2 origin;
    float timer;

    public Fade groText = null!;

    /// <summary>What <see cref="FadeIn"/> and <see cref="FadeOut"/> play.</summary>
    public Motion? tweText;

    /// <summary>Whether it stays as it would end, and whether it is a name plate, which never moves.</summary>
    public bool dontHide, isMenu;

    /// <summary>How long it lives, and how it looks and where it is from 0 to 1 of that.</summary>
    public float time = 1;
    public Curve alphaCurve = Curve.Full, scaleCurve = Curve.Full;
    public Curve? offsetXCurve, offsetYCurve;

    public Bounds Room
    {
        get
        {
            var (middle, half) = (PlaceAt(Math.Max(timer / time, Settled)), txtHUD.PreferredSize / 2 + margin / 2);
            return new(middle - half, middle + half);
        }
    }

    /// <summary>What its sideways way is multiplied with.</summary>
    protected float Drift { get; set; } = 1;

    /// <summary>Without a text it shows its template's own.</summary>
    public static void Spawn(Template template, Node target, string? text = null)
    {
        if (UIFollowTarget.OnScreen(target) is null) return;
        var floating = BattleHud.Spawn<HUDText>(template);
        if (text is not null) floating.SetName(text);
        floating.OnHUDTextSpawned(target);
        floating.FindRoom();
        floating.Pose(0);
    }

    public virtual void OnHUDTextSpawned(Node target)
    {
        followTargetCom?.Target = target;
        UIFollowTarget.SetToUIPos(target, Node);
        (origin, timer) = (Node.Position.AsVector2(), 0);
    }

    public void FadeIn() => tweText?.Restart();
    public void FadeOut() => tweText?.PlayBackward();

    /// <summary>How far from its place it begins; an unlucky one goes further with each try, up and down in turn.</summary>
    protected virtual Vector2 Start(int attempt) => new(0, (attempt % 2 == 0 ? -attempt / 2 : attempt / 2 + 1) * Room.Size.Y);

    protected override void OnFrame()
    {
        if (isMenu) return;
        if (!dontHide) timer += Time.Delta;
        if (timer >= time) Pool.DespawnHUD(Node);
        else Pose(dontHide ? 1 : timer / time);
    }

    void Pose(float t)
    {
        groText.Opacity = alphaCurve.Evaluate(t);
        Node.Scale = new(scaleCurve.Evaluate(t));
        Node.Position = new(PlaceAt(t), 0);
    }

    Vector2 PlaceAt(float t) => origin + new Vector2(Drift * (offsetXCurve?.Evaluate(t) ?? 0), offsetYCurve?.Evaluate(t) ?? 0);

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

/// <summary>Starts and drifts a little differently each time, so that a burst of hits can be read.</summary>
public sealed class HUDTextRandomX : HUDText
{
    const float Further = 0.3f;

    public RangeFloat RangeXMove = new(-1, 1), RangeXStart, RangeYStart;

    public override void OnHUDTextSpawned(Node target)
    {
        base.OnHUDTextSpawned(target);
        Drift = RangeXMove.Random;
    }

    protected override Vector2 Start(int attempt) => new Vector2(RangeXStart.Random, RangeYStart.Random) * (1 + attempt * Further);
}
