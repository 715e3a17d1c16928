namespace GameClient;

/// <summary>The counters of normal tasks; the server keeps them as well.</summary>
public sealed class NormalTaskStat : ITaskStat
{
    static readonly NormalTaskStat shared = new();

    public JObject Root => Client.Task.StatValue ?? new();

    /// <summary>The one that all normal tasks share.</summary>
    public static NormalTaskStat Create() => shared;

    public void SetStat(string key, object value) => throw new NotImplementedException();
    public object? GetStat(string key) => throw new NotImplementedException();
}
