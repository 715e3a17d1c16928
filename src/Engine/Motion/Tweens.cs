using System.Numerics;

namespace Engine;

/// <summary>Runs the tweens of a world.</summary>
public sealed class Tweens : WorldService
{
    readonly List<Tween> running = [];

    protected internal override void Frame()
    {
        int count = running.Count;
        for (int i = 0; i < count && i < running.Count; i++)
        {
            var tween = running[i];
            if (tween.Owner.IsDestroyed) tween.Kill();
            if (tween.IsDone || tween.Paused) continue;
            try { tween.Advance(tween.UsesRealTime ? World.Time.RealDelta : World.Time.Delta); }
            catch (Exception fault)
            {
                Log.Exception($"[Tweens] A tween of {tween.Owner} failed", fault);
                tween.Kill();
            }
        }
        running.RemoveAll(static t => t.IsDone);
    }

    internal static Tween Start(Tween tween)
    {
        Of(tween).running.Add(tween);
        return tween;
    }

    /// <summary>Hands a tween over to a sequence.</summary>
    internal static void Release(Tween tween) => Of(tween).running.Remove(tween);

    /// <summary>Ends the older tweens of the value that this one now changes.</summary>
    internal static void Displace(Tween newer)
    {
        if (newer.Changes is Tween.Kind.Nothing or Tween.Kind.Number) return;
        foreach (var tween in Of(newer).running)
            if (tween.Changes == newer.Changes && tween.Target == newer.Target && tween != newer) tween.Kill();
    }

    static Tweens Of(Tween tween) => (tween.Owner is Node node ? node.World : ((Component)tween.Owner).World).Get<Tweens>();
}

/// <summary>The tweens that things can start on themselves.</summary>
public static class TweenExtensions
{
    /// <summary>Moves it to a place relative to its parent.</summary>
    public static Tween MoveTo(this Node node, Vector3 position, float seconds) =>
        Start(node, Tween.Kind.Position, node, position.AsVector4(), seconds);

    /// <summary>Turns it to angles in degrees relative to its parent, the short way round.</summary>
    public static Tween TurnTo(this Node node, Vector3 angles, float seconds) =>
        Start(node, Tween.Kind.Turn, node, Turn.FromAngles(angles).AsVector4(), seconds);

    /// <summary>Grows or shrinks it to a size relative to its parent.</summary>
    public static Tween ScaleTo(this Node node, Vector3 scale, float seconds) =>
        Start(node, Tween.Kind.Scale, node, scale.AsVector4(), seconds);

    /// <summary>Grows or shrinks it evenly.</summary>
    public static Tween ScaleTo(this Node node, float scale, float seconds) => node.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Moves a rectangle to a place seen from its anchors.</summary>
    public static Tween MoveTo(this UiRect rect, Vector2 anchoredPosition, float seconds) =>
        Start(rect.Node, Tween.Kind.Place, rect, anchoredPosition.AsVector4(), seconds);

    /// <summary>Changes its width and height.</summary>
    public static Tween SizeTo(this UiRect rect, Vector2 size, float seconds) =>
        Start(rect.Node, Tween.Kind.Size, rect, size.AsVector4(), seconds);

    /// <summary>Changes its color, opacity included.</summary>
    public static Tween ColorTo<T>(this T thing, Color color, float seconds) where T : Component, IHasColor =>
        Start(thing.Node, Tween.Kind.Color, thing, color.Parts, seconds);

    public static Tween FadeTo<T>(this T thing, float opacity, float seconds) where T : Component, IHasOpacity =>
        Start(thing.Node, Tween.Kind.Opacity, thing, new(opacity), seconds);

    /// <summary>Fills or empties it.</summary>
    public static Tween FillTo<T>(this T thing, float fill, float seconds) where T : Component, IHasFill =>
        Start(thing.Node, Tween.Kind.Fill, thing, new(fill), seconds);

    static Tween Start(Node owner, Tween.Kind changes, object target, Vector4 to, float seconds) =>
        Tweens.Start(new(owner, changes, target, to, seconds));
}
