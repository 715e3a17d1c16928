namespace Tests;

/// <summary>A clock that stands until the test sets it.</summary>
sealed class TestClock : TimeProvider
{
    /// <summary>The time on the servers' wall.</summary>
    public DateTime Time { get; set; } = new(2024, 1, 1); // a Monday

    public override DateTimeOffset GetUtcNow() => new DateTimeOffset(Time, TimeSpan.FromHours(8)).ToUniversalTime();
}
