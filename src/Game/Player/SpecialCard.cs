namespace GameClient;

/// <summary>A card that gives advantages until a day: of the month, for stamina, and the best of all.</summary>
public sealed class SpecialCard(JObject json)
{
    const int ALifetime = 30_000; // days

    /// <summary>Hears the old and the new number of days.</summary>
    public event Action<int, int>? OnChange;

    /// <summary>The server's time at which it ends, 0 for no card.</summary>
    public long deadLine { get; private set; } = json["DeadLine"].OptLong(0);

    public int RemainDays
    {
        get
        {
            long rest = Math.Max(deadLine - Client.System.NowTimeStamp, 0);
            return (int)MathF.Ceiling(rest / (float)ModSystem.OneDayTimeSeconds);
        }
    }

    /// <summary>Whether it is there for good.</summary>
    public bool IsForever => RemainDays > ALifetime;

    public void SetDeadLine(long deadLine)
    {
        if (deadLine == this.deadLine) return;
        int old = RemainDays;
        this.deadLine = deadLine;
        OnChange?.Invoke(old, RemainDays);
    }
}
