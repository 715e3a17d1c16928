using System.Numerics;

namespace Engine;

/// <summary>Cheap random numbers that repeat for a seed, so that effects and sounds can be the same every time.</summary>
struct Dice(int seed)
{
    uint state = (uint)seed * 2654435761 | 1;

    /// <summary>The next number from 0 to 1.</summary>
    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (state >> 8) / 16777216f;
    }

    /// <summary>A number from -1 to 1.</summary>
    public float Either() => Next() * 2 - 1;

    /// <summary>A number between two.</summary>
    public float Between(Vector2 range) => range.X + (range.Y - range.X) * Next();

    /// <summary>A direction, each as likely.</summary>
    public Vector3 Direction()
    {
        float up = Either(), beside = MathF.Sqrt(MathF.Max(0, 1 - up * up));
        var (sin, cos) = MathF.SinCos(Next() * MathF.Tau);
        return new(beside * cos, up, beside * sin);
    }
}
