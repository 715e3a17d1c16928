using System.Numerics;
using RangeFloat = MoxUtility.RangeFloat;

namespace Game;

/// <summary>
/// A text over a fighter, which floats away by its curves and returns to the battle's pool. Wherever the camera goes, it stays over the
/// place where it began, or goes along with the fighter.
/// </summary>
public partial class HUDText
{
    /// <summary>The parts of its life in which it has come to rest, and after which it fades.</summary>
    const float AtRest = 0.4f, Fading = 0.7f;

    /// <summary>How far whom it tells of may have moved away from it on the screen before something new is told beside it.</summary>
    const float Near = 60;

    float timer;
    Node? about;
    Vector3 place; // in the scene
    Vector2 anchor, room; // where that is seen, and how far from there it has found room

    public Fade groText = null!;

    /// <summary>What <see cref="FadeIn"/> and <see cref="FadeOut"/> play.</summary>
    public Motion? tweText;

    /// <summary>Whether it stays as it would end, and whether it is a name plate, which never moves.</summary>
    public bool dontHide, isMenu;

    /// <summary>Whether it goes along with whom it tells of.</summary>
    public bool goesAlong;

    /// <summary>How long it lives, and how it looks and where it is from 0 to 1 of that.</summary>
    public float time = 1;
    public Curve alphaCurve = Curve.Full, scaleCurve = Curve.Full;
    public Curve? offsetXCurve, offsetYCurve;

    /// <summary>What its sideways way is multiplied with.</summary>
    protected float Drift { get; set; } = 1;

    /// <summary>How large it is shown, as a part of what its curve says.</summary>
    float size = 1;

    /// <summary>Without a text it shows its template's own. Gives null where nobody would see it.</summary>
    /// <param name="isOptional">Whether it is rather left out than read over others.</param>
    public static HUDText? Spawn(Template template, DisplayHUD host, string? text = null, float size = 1, bool isOptional = false)
    {
        if (UIFollowTarget.OnScreen(host.target) is null) return null;
        var floating = BattleHud.Spawn<HUDText>(template);
        if (text is not null) floating.SetName(text);
        floating.size = size;
        floating.OnHUDTextSpawned(host);
        if (floating.FindsRoom() || !isOptional)
        {
            floating.Pose(0);
            return floating;
        }
        Pool.DespawnHUD(floating.Node);
        return null;
    }

    /// <summary>Whether it can still be read, and whom it tells of is still where it floats.</summary>
    public bool CanGoOn(Node target) => about == target && timer < time * Fading && UIFollowTarget.OnScreen(target) is { } seen
        && Vector2.Distance(Node.Parent!.Rect!.FromScreen(seen), anchor) < Near;

    /// <summary>Tells more, and stays for it.</summary>
    public void GoOn(string text, float newSize)
    {
        SetName(text);
        size = newSize;
        timer = MathF.Min(timer, time * AtRest);
    }

    public virtual void OnHUDTextSpawned(DisplayHUD host)
    {
        about = host.target;
        place = host.Seen;
        timer = 0;
        room = default;
        hasGivenWay = false;
        Anchor();
    }

    public void FadeIn() => tweText?.Restart();
    public void FadeOut() => tweText?.PlayBackward();

    // After the camera has moved.
    protected override void OnLateFrame()
    {
        if (isMenu) return;
        if (!dontHide) timer += Time.Delta;
        if (timer >= time)
        {
            Pool.DespawnHUD(Node);
            return;
        }
        if (goesAlong && about != null) place = about.WorldPosition;
        Anchor();
        GiveWay();
        Pose(dontHide ? 1 : timer / time);
    }

    void Anchor()
    {
        if (UIFollowTarget.SetToUIPos(place, Node)) anchor = Node.Position.AsVector2();
    }

    void Pose(float t)
    {
        groText.Opacity = alphaCurve.Evaluate(t);
        Node.Scale = new(size * scaleCurve.Evaluate(t));
        Node.Position = new(PlaceAt(t), 0);
    }

    Vector2 PlaceAt(float t) =>
        anchor + room + new Vector2(Drift * (offsetXCurve?.Evaluate(t) ?? 0), offsetYCurve?.Evaluate(t) ?? 0);
}

/// <summary>Starts and drifts a little differently each time, so that a burst of hits can be read.</summary>
public sealed class HUDTextRandomX : HUDText
{
    const float Further = 0.12f;

    public RangeFloat RangeXMove = new(-1, 1), RangeXStart, RangeYStart;

    public override void OnHUDTextSpawned(DisplayHUD host)
    {
        base.OnHUDTextSpawned(host);
        Drift = RangeXMove.Random;
    }

    protected override Vector2 Start(int attempt) => new Vector2(RangeXStart.Random, RangeYStart.Random) * (1 + attempt * Further);
}
