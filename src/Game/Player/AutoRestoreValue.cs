namespace GameClient;

/// <summary>
/// A counter that gains a point every so many seconds of the server's clock until it is full. It keeps the value of one moment
/// and works out the rest when asked.
/// </summary>
public class AutoRestoreValue(bool canOverflow, int maxValue, int restoreTime) : IToldValue
{
    readonly bool canOverflow = canOverflow;
    int value;
    long restoreStart, restoreEnd; // both 0 while it doesn't restore

    /// <summary>Hears the old and the new value.</summary>
    public event Action<int, int>? OnChange;

    /// <summary>Seconds for one point; with 0 it is full at once.</summary>
    public int RestoreTime { get; private set; } = restoreTime;

    /// <summary>Where it stops restoring. Some may be above it, if they were made so.</summary>
    public int MaxValue { get; private set; } = maxValue;

    public int Ahead { get; set; }

    public virtual int NowValue
    {
        get
        {
            if (restoreStart == 0) return value;
            long now = Client.System.NowTimeStamp;
            return now >= restoreEnd ? MaxValue : (int)Math.Min(MaxValue, value + Math.Max(0, now - restoreStart) / RestoreTime);
        }
    }

    public bool IsRestoring => restoreStart != 0 && value < MaxValue && Client.System.NowTimeStamp < restoreEnd;
    public bool IsReachMax => NowValue >= MaxValue;

    /// <summary>Seconds until the next point, and until it is full; 0 while it doesn't restore.</summary>
    public int RestoreNextTime => IsRestoring ? RestoreTime - (int)((Client.System.NowTimeStamp - restoreStart) % RestoreTime) : 0;
    public int RestoreAllTime => IsRestoring ? (int)(restoreEnd - Client.System.NowTimeStamp) : 0;

    /// <summary>Reads {"Value", "RestoreStart"}. One that was never used is full.</summary>
    public virtual void Init(JObject json) => SetValue(json["Value"].OptInt(MaxValue), json["RestoreStart"].OptLong(0));

    /// <summary>Takes a value and the time from which it restores, 0 for none.</summary>
    public void SetValue(int value, long restoreStart) => Set(Math.Max(0, value + Ahead), restoreStart, MaxValue, RestoreTime);

    public void SetConfig(int maxValue, int restoreTime) => Set(value, restoreStart, maxValue, restoreTime);
    public void SetMaxValue(int maxValue) => Set(value, restoreStart, maxValue, RestoreTime);
    public void SetRestoreTime(int restoreTime) => Set(value, restoreStart, MaxValue, restoreTime);

    /// <summary>Adds or spends points; false, and nothing changes, when there are too few.</summary>
    public virtual bool ChangeValue(int delta)
    {
        int old = NowValue, now = old + delta;
        if (now < 0) return false;
        long time = Client.System.NowTimeStamp;
        // What has passed of the present period still counts.
        if (time < restoreEnd) time -= (time - restoreStart) % RestoreTime;
        Store(now, time);
        OnChange?.Invoke(old, now);
        return true;
    }

    int IToldValue.Step(int amount) => ChangeValue(amount) ? amount : 0;

    void Set(int value, long restoreStart, int maxValue, int restoreTime)
    {
        int old = NowValue;
        MaxValue = maxValue;
        RestoreTime = restoreTime;
        Store(value, restoreStart == 0 ? Client.System.NowTimeStamp : restoreStart);
        int now = NowValue;
        if (now != old) OnChange?.Invoke(old, now);
    }

    void Store(int value, long start)
    {
        this.value = canOverflow ? value : Math.Min(value, MaxValue);
        restoreStart = 0;
        restoreEnd = 0;
        if (value >= MaxValue) return;
        restoreStart = start;
        // Without a period it is full at once, even if the server's clock runs ahead.
        if (RestoreTime != 0) restoreEnd = start + (MaxValue - value) * RestoreTime;
    }
}
