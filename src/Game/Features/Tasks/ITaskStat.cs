namespace GameClient;

/// <summary>Where the conditions of one kind of task keep their counters.</summary>
public interface ITaskStat
{
    JObject Root { get; }
    void SetStat(string key, object value);
    object? GetStat(string key);
}

/// <summary>Keeps nothing, for conditions that count nothing.</summary>
public sealed class NullTaskStat : ITaskStat
{
    public JObject Root => new();
    public void SetStat(string key, object value) { }
    public object? GetStat(string key) => null;
}
