namespace GameClient;

/// <summary>The counters of normal tasks; the server keeps them as well.</summary>
public sealed class NormalTaskStat : ITaskStat
{
    static readonly NormalTaskStat shared = new();

    public JObject Root => Client.Task.StatValue ?? new();

    /// <summary>The one that all normal tasks share.</summary>
    public static NormalTaskStat Create() => shared;

    /// <summary>Sets a counter. Of many changes only the last one is sent.</summary>
    public void SetStat(string key, object value)
    {
        var token = JToken.Create(value);
        Root[key] = token;
        if (Client.DataPack.FindPack(pack =>
            pack is { M: "Task", A: "SetTaskStat", P: { } parameters } && parameters[0].OptString() == key) is { } waiting)
            waiting.P![1] = token;
        else Client.DataPack.AddPack(new() { M = "Task", A = "SetTaskStat", P = [key, token], NotShowWating = true });
    }

    /// <summary>The counter's plain value, or its JSON when it has several; null when there is none.</summary>
    public object? GetStat(string key) => Root[key] is { IsValid: true } token ? token.GetValue() ?? token : null;
}
