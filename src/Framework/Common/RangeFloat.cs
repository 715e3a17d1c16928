using System.Numerics;
using Engine;

namespace MoxUtility;

/// <summary>A stretch of numbers; its upper end is outside.</summary>
public record struct RangeFloat(float min, float max)
{
    public RangeFloat() : this(0, 1) { }

    /// <summary>Reads "min,max", as content writes it.</summary>
    public static RangeFloat Parse(string text)
    {
        var ends = ValueReader.Read<Vector2>(text);
        return new(ends.X, ends.Y);
    }

    public readonly float Random => min + (max - min) * System.Random.Shared.NextSingle();

    public readonly bool InsideRange(float value) => min <= value && value < max;
}

/// <summary>Even movement from one value to another: call it once a frame with the same timer.</summary>
public static class MathUtility
{
    public static float UniformLerp(float from, float to, ref float timer, float time) => float.Lerp(from, to, Share(ref timer, time));
    public static Vector3 UniformLerp(Vector3 from, Vector3 to, ref float timer, float time) =>
        Vector3.Lerp(from, to, Share(ref timer, time));
    public static Quaternion UniformLerp(Quaternion from, Quaternion to, ref float timer, float time) =>
        Quaternion.Lerp(from, to, Share(ref timer, time));

    static float Share(ref float timer, float time)
    {
        timer += World.Current.Time.Delta;
        return timer >= time ? 1 : timer / time;
    }
}
