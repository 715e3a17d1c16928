namespace Realm.Players;

/// <summary>
/// A counter that gains a point every so many seconds until it is full: {"Value", "RestoreStart"}. It reckons as the game's own
/// <see cref="AutoRestoreValue"/> does. One that was never used is full.
/// </summary>
sealed class RestoringValue(JObject json, int max, int period, long now, bool canOverflow = false) : Record(json)
{
    public int Max => max;

    /// <summary>What it was when it began to restore; replies carry both.</summary>
    public int Value { get => Get(max); private set => Set(value); }

    /// <summary>0 while it is full.</summary>
    public long RestoreStart { get => Get(0L); private set => Set(value); }

    public int NowValue => RestoreStart == 0 ? Value : now >= RestoreEnd ? max : Value + (int)((now - RestoreStart) / period);

    long RestoreEnd => RestoreStart + (long)(max - Value) * period;

    public void Change(int delta)
    {
        int value = NowValue + delta;
        // What has passed of the present period still counts.
        long start = RestoreStart != 0 && now < RestoreEnd ? now - (now - RestoreStart) % period : now;
        (Value, RestoreStart) = (canOverflow ? value : Math.Min(value, max), value >= max ? 0 : start);
    }

    /// <summary>Writes down what it holds, before a new level changes its limits; with these it has to <see cref="Fit"/> again.</summary>
    public void Keep() => Value = Value;

    public void Fit()
    {
        if (Value >= max) (Value, RestoreStart) = (canOverflow ? Value : max, 0);
        else if (RestoreStart == 0) RestoreStart = now;
    }
}
