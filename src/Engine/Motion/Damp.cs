using System.Numerics;

namespace Engine;

/// <summary>
/// Smooth following, as if on a spring that never swings over. The caller keeps the velocity between the calls.
/// It takes about the smooth time to arrive, and the way is the same at any frame rate.
/// </summary>
public static class Damp
{
    /// <summary>A number on its way to another.</summary>
    public static float Number(float current, float target, ref float velocity, float smoothTime, float seconds)
    {
        var (pull, left) = Spring(smoothTime, seconds);
        float away = current - target, push = (velocity + pull * away) * seconds;
        velocity = (velocity - pull * push) * left;
        return target + (away + push) * left;
    }

    /// <summary>A flat vector on its way to another.</summary>
    public static Vector2 Vector(Vector2 current, Vector2 target, ref Vector2 velocity, float smoothTime, float seconds)
    {
        var (pull, left) = Spring(smoothTime, seconds);
        Vector2 away = current - target, push = (velocity + pull * away) * seconds;
        velocity = (velocity - pull * push) * left;
        return target + (away + push) * left;
    }

    /// <summary>A vector on its way to another.</summary>
    public static Vector3 Vector(Vector3 current, Vector3 target, ref Vector3 velocity, float smoothTime, float seconds)
    {
        var (pull, left) = Spring(smoothTime, seconds);
        Vector3 away = current - target, push = (velocity + pull * away) * seconds;
        velocity = (velocity - pull * push) * left;
        return target + (away + push) * left;
    }

    /// <summary>An angle in degrees on its way to another, the short way round.</summary>
    public static float Angle(float current, float target, ref float velocity, float smoothTime, float seconds) =>
        Number(current, current + Turn.Difference(current, target), ref velocity, smoothTime, seconds);

    static (float Pull, float Left) Spring(float smoothTime, float seconds)
    {
        float pull = 2 / MathF.Max(smoothTime, 1e-4f);
        return (pull, MathF.Exp(-pull * seconds));
    }
}
