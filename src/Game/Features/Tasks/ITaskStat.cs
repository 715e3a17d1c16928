namespace GameClient;

/// <summary>Where the conditions of one kind of task keep their counters.</summary>
public interface ITaskStat
{
    JObject Root { get; }
    void SetStat(string key, object value);
    object? GetStat(string key);
}
