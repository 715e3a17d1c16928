using System.Numerics;

namespace Game;

/// <summary>A rectangle on the ground, by the least and the greatest value of each of its two coordinates.</summary>
public sealed class SpawnPosition(Vector2 first, Vector2 second)
{
    public Vector2 GetRandomPos() => new(Between(first), Between(second));

    static float Between(Vector2 range) => BattleRandom.Range(range.X, range.Y);
}
