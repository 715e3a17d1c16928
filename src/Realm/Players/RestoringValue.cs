namespace Realm.Players;

/// <summary>
/// A counter that gains a point every so many seconds until it is full: {"Value", "RestoreStart"}. It reckons as the game's own
/// <see cref="AutoRestoreValue"/> does. One that was never used is full.
/// </summary>
sealed class RestoringValue(JObject json, int max, int period, long now, bool canOverflow = false) : Record(json)
{
    const int Lead = 5; // seconds

    public int Max => max;

    /// <summary>What it was when it began to restore; replies carry both.</summary>
    public int Value { get => Get(max); private set => Set(value); }

    /// <summary>0 while it is full.</summary>
    public long RestoreStart { get => Get(0L); private set => Set(value); }

    public int NowValue => ValueAt(now);

    long RestoreEnd => RestoreStart + (long)(max - Value) * period;

    /// <summary>
    /// Whether the player can spend so many. The next point counts if it is about to come: the game's clock may run a little ahead,
    /// and then the player already sees that point.
    /// </summary>
    public bool Has(long amount) => ValueAt(now + Lead) >= amount;

    public void Change(int delta)
    {
        long time = NowValue + delta < 0 ? now + Lead : now;
        int value = ValueAt(time) + delta;
        // What has passed of the present period still counts.
        long start = RestoreStart != 0 && time < RestoreEnd ? time - (time - RestoreStart) % period : now;
        Value = canOverflow ? value : Math.Min(value, max);
        RestoreStart = value >= max ? 0 : start;
    }

    /// <summary>Writes down what it holds, before a new level changes its limits; with these it has to <see cref="Fit"/> again.</summary>
    public void Keep() => Value = Value;

    public void Fit()
    {
        if (Value >= max)
        {
            Value = canOverflow ? Value : max;
            RestoreStart = 0;
        }
        else if (RestoreStart == 0) RestoreStart = now;
    }

    // A clock that was put right by minutes may stand before the start.
    int ValueAt(long time) =>
        RestoreStart == 0 ? Value : time >= RestoreEnd ? max : Value + (int)(Math.Max(0, time - RestoreStart) / period);
}
