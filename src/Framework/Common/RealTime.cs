namespace OrvPlugin.Common;

/// <summary>The clock for waiting on others. It goes on while a world stands still, as servers do.</summary>
public static class RealTime
{
    /// <summary>Seconds since a moment before the program began.</summary>
    public static double Now => Engine.Background.Clock.GetElapsedTime(0).TotalSeconds;

    /// <summary>The current world's real time, and the length of its last frame: for what moves on while the game is stopped.</summary>
    public static float time => (float)Engine.World.Current.Time.RealNow;
    public static float deltaTime => Engine.World.Current.Time.RealDelta;
}
