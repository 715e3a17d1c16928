using OrvPlugin.Pack;

namespace GameClient;

/// <summary>Counters that the server keeps as well.</summary>
public abstract class ReportedTaskStat : ITaskStat
{
    public abstract JObject Root { get; }

    /// <summary>Sets a counter.</summary>
    public virtual void SetStat(string key, object value)
    {
        var token = JToken.Create(value);
        Root[key] = token;
        Client.DataPack.Report(Report(key, token));
    }

    /// <summary>The counter's plain value, or its JSON when it has several; null when there is none.</summary>
    public object? GetStat(string key) => Root[key] is { IsValid: true } token ? token.GetValue() ?? token : null;

    /// <summary>The request that tells the server.</summary>
    protected abstract PackItem Report(string key, JToken value);
}

/// <summary>The counters of normal tasks.</summary>
public sealed class NormalTaskStat : ReportedTaskStat
{
    static readonly NormalTaskStat shared = new();

    public override JObject Root => Client.Task.StatValue ?? new();

    /// <summary>The one that all normal tasks share.</summary>
    public static NormalTaskStat Create() => shared;

    protected override PackItem Report(string key, JToken value) => new() { M = "Task", A = "SetTaskStat", P = [key, value] };
}
