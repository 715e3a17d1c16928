namespace Engine;

/// <summary>The clocks of a world: game time, which slows and stops with <see cref="Scale"/>, and real time, which doesn't.</summary>
public sealed class Time
{
    /// <summary>The length of one fixed step in seconds of game time.</summary>
    public const float FixedDelta = 0.02f;

    /// <summary>Real time longer than this is cut off a frame, so that a hiccup doesn't make things jump.</summary>
    public const float LongestFrame = 0.1f;

    /// <summary>Seconds of game time since the last frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds of real time since the last frame.</summary>
    public float RealDelta { get; private set; }

    /// <summary>Seconds of game time since the world began.</summary>
    public double Now { get; private set; }

    /// <summary>Seconds of real time since the world began.</summary>
    public double RealNow { get; private set; }

    /// <summary>The number of the frame, from 1.</summary>
    public int Frame { get; private set; }

    /// <summary>How fast game time runs beside real time: 1 as usual, 0 stopped.</summary>
    public float Scale { get; set { field = Math.Clamp(value, 0, 100); } } = 1;

    /// <summary>Whether game time stands still whatever its scale, as while the program is set aside.</summary>
    public bool IsHeld { get; set; }

    /// <summary>What some seconds leave of something that keeps this share of itself for a sixtieth of one.</summary>
    public static float Left(float share, float seconds) => MathF.Pow(share, seconds * 60);

    /// <summary>Takes the game time off the present frame, for what has only just come into it.</summary>
    internal void BeginAnew() => Delta = 0;

    internal void Advance(float realSeconds)
    {
        Frame++;
        RealDelta = realSeconds;
        RealNow += realSeconds;
        Delta = Math.Min(realSeconds, LongestFrame) * (IsHeld ? 0 : Scale);
        Now += Delta;
    }
}
