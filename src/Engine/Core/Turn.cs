using System.Numerics;

namespace Engine;

/// <summary>Turns as quaternions, made from and shown as degrees.</summary>
public static class Turn
{
    const float Degrees = 180 / MathF.PI;

    /// <summary>Degrees about X, Y and Z as a turn; Z is applied first, then X, then Y.</summary>
    public static Quaternion FromAngles(Vector3 degrees)
    {
        var angles = (degrees - 360 * Vector3.Round(degrees / 360)) / Degrees; // whole turns end exactly upright, or letters blur
        return Quaternion.CreateFromYawPitchRoll(angles.Y, angles.X, angles.Z);
    }

    /// <summary>A turn of some degrees about an axis.</summary>
    public static Quaternion About(Vector3 axis, float degrees) =>
        Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees / Degrees);

    /// <summary>The turn that looks along a direction with its head up.</summary>
    public static Quaternion Looking(Vector3 direction)
    {
        direction = Vector3.Normalize(direction);
        float yaw = MathF.Atan2(direction.X, direction.Z), pitch = -MathF.Asin(Math.Clamp(direction.Y, -1, 1));
        return Quaternion.CreateFromYawPitchRoll(yaw, pitch, 0);
    }

    /// <summary>How far one has to turn from one angle to another, in degrees from -180 to 180.</summary>
    public static float Difference(float from, float to) => MathF.IEEERemainder(to - from, 360);

    /// <summary>The same turn, written in the numbers that lie nearest to others.</summary>
    public static Vector3 Nearest(Vector3 degrees, Vector3 to)
    {
        Vector3 same = Near(degrees), other = Near(new(180 - degrees.X, degrees.Y + 180, degrees.Z + 180));
        return Vector3.DistanceSquared(same, to) <= Vector3.DistanceSquared(other, to) ? same : other;

        Vector3 Near(Vector3 from) => to + new Vector3(Difference(to.X, from.X), Difference(to.Y, from.Y), Difference(to.Z, from.Z));
    }

    /// <summary>A turn as degrees about X, Y and Z, each from 0 to 360.</summary>
    public static Vector3 ToAngles(Quaternion q)
    {
        float sinPitch = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1), pitch = MathF.Asin(sinPitch), yaw, roll;
        if (MathF.Abs(sinPitch) > 0.9999f)
        {
            yaw = 2 * MathF.Atan2(q.Y, q.W);
            roll = 0;
        }
        else
        {
            yaw = MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y));
            roll = MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z));
        }
        return new(Full(pitch * Degrees), Full(yaw * Degrees), Full(roll * Degrees));
    }

    static float Full(float degrees) => degrees < -1e-4f ? degrees + 360 : MathF.Abs(degrees) <= 1e-4f ? 0 : degrees;
}
