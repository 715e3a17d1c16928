using System.Numerics;

namespace Engine;

/// <summary>Steps towards a value, and reckoning with angles in degrees.</summary>
public static class Approach
{
    /// <summary>A number moved towards another by at most a step.</summary>
    public static float Number(float current, float target, float step) =>
        MathF.Abs(target - current) <= step ? target : current + MathF.Sign(target - current) * step;

    /// <summary>A point moved towards another by at most a step.</summary>
    public static Vector3 Vector(Vector3 current, Vector3 target, float step)
    {
        var way = target - current;
        float length = way.Length();
        return length <= step ? target : current + way * (step / length);
    }

    /// <summary>An angle turned towards another by at most a step, the short way round.</summary>
    public static float Angle(float current, float target, float step) =>
        Number(current, current + Difference(current, target), step);

    /// <summary>An angle between two, the short way round; 0 gives the first and 1 the second.</summary>
    public static float BetweenAngles(float from, float to, float t) => from + Difference(from, to) * t;

    /// <summary>How far one has to turn from one angle to another, from -180 to 180.</summary>
    public static float Difference(float from, float to) => MathF.IEEERemainder(to - from, 360);
}
