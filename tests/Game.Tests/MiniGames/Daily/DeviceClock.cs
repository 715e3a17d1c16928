using Shell;

namespace Game.Tests.MiniGames;

/// <summary>The casual games' clock for the length of a test. It stands still, eight hours east of Greenwich.</summary>
sealed class DeviceClock : TimeProvider
{
    static readonly TimeSpan East = TimeSpan.FromHours(8);

    public DeviceClock() => TimeUtil.Clock = this;

    /// <summary>At first a Wednesday.</summary>
    public DateTime Time { get; set; } = new(2024, 1, 3, 12, 0, 0);

    public override TimeZoneInfo LocalTimeZone { get; } = TimeZoneInfo.CreateCustomTimeZone("East", East, null, null);

    public override DateTimeOffset GetUtcNow() => new DateTimeOffset(Time, East).ToUniversalTime();
}
