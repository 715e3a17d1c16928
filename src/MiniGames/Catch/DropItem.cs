namespace MiniGame;

/// <summary>Something that falls. It bounces once and can still be caught until it lies on the ground.</summary>
public sealed class DropItem(Vector2 place)
{
    public const float Ground = 30;
    const float Gravity = 330, Bounce = 0.4f, time = 4;

    readonly float fallTime = MathF.Sqrt(2 * (place.Y - Ground) / Gravity);
    float age;

    public Vector2 Place => place with
    {
        Y = HasLanded ? Ground + Math.Max(Flight(Bounce * Gravity * fallTime, age - fallTime), 0) : place.Y + Flight(0, age),
    };

    public bool HasLanded => age >= fallTime;

    /// <summary>Whether it lies on the ground, where nobody gets it any more.</summary>
    public bool IsMissed => !IsCaught && age >= fallTime * (1 + 2 * Bounce);

    public bool IsCaught { get; internal set; }

    public bool IsGone => IsCaught || age >= time;

    internal void Pass(float seconds) => age += seconds;

    static float Flight(float speed, float seconds) => (speed - Gravity * seconds / 2) * seconds;
}
