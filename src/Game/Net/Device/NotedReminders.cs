using OrvPlugin.ScriptHost;

namespace GameClient;

/// <summary>A computer shows no reminders: it keeps which ones are wanted, and notes each new one in its diary.</summary>
[NotForScripts]
sealed class NotedReminders(EventDiary diary)
{
    readonly HashSet<int> scheduled = [];

    /// <param name="unit">What the time counts: "hour" or "second".</param>
    public void Schedule(object?[] arguments, string unit)
    {
        scheduled.Add((int)arguments[1]!);
        diary.Write("notification", new Dictionary<string, object> { ["message"] = arguments[0]!, [unit] = arguments[2]! });
    }

    public bool Has(int type) => scheduled.Contains(type);
    public void Remove(int type) => scheduled.Remove(type);
    public void Clear() => scheduled.Clear();
}
