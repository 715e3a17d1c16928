namespace Tests;

/// <summary>How long played games let a frame take: with <c>./test --slow</c> as long as on a weak computer.</summary>
static class FrameLength
{
    const float Slow = 0.1f;

    public static bool IsSlow { get; } = Environment.GetEnvironmentVariable("TEST_SLOW") is { Length: > 0 };

    public static float Of(float usual) => IsSlow ? Slow : usual;

    /// <summary>How far off something may be that frames have to find out.</summary>
    public static float Slack => Of(1 / 60f) + 0.025f;
}
