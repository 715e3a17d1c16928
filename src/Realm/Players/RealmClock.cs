namespace Realm.Players;

/// <summary>
/// What time it is in the realm: what the computer says, unless it has forgotten the time and shows one from before there was this game.
/// Until it knows better, the realm goes on from when somebody was last here, or from a day that can't be if nobody was.
/// </summary>
sealed class RealmClock(TimeProvider computer, Func<long> readLastSeen)
{
    long? behind;

    public long Now
    {
        get
        {
            long shown = computer.GetUtcNow().ToUnixTimeSeconds();
            if (shown >= FirstDay)
            {
                behind = null;
                return shown;
            }
            behind ??= Math.Max(Unknown, readLastSeen()) - shown;
            return shown + behind.Value;
        }
    }

    /// <summary>What it shows at first where the time isn't known. Numbers that lie more than a day before it are no times.</summary>
    public static long Unknown { get; } = new DateTime(2000, 1, 1).ToTimeStamp();

    /// <summary>Nobody has played before it.</summary>
    public static long FirstDay { get; } = new DateTime(2024, 1, 1).ToTimeStamp();
}
