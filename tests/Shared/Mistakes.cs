using Engine;

namespace Tests;

/// <summary>A test fails when a mistake is logged while it runs, on any thread, unless it has said that it expects it.</summary>
public static class Mistakes
{
    // The realm says no by a rule of the game, such as "金币不足": players meet that every day.
    const string RefusedByARule = " Error! 2000:";

    static readonly Lock gate = new();
    static readonly List<string> logged = [], expected = [];

    /// <summary>Lets mistakes pass that contain one of these texts, until the end of the test. Tests themselves use [Logs].</summary>
    public static void Expect(params string[] texts)
    {
        lock (gate) expected.AddRange(texts);
    }

    internal static void Listen() => Log.Written += static (level, line) =>
    {
        if (level == LogLevel.Info || line.Contains(RefusedByARule)) return;
        lock (gate) logged.Add(line);
    };

    /// <summary>Gives those that nobody expected, and forgets all.</summary>
    internal static string[] TakeUnexpected()
    {
        lock (gate)
        {
            string[] unexpected = [.. logged.Distinct().Where(static line => !expected.Exists(line.Contains))];
            logged.Clear();
            expected.Clear();
            return unexpected;
        }
    }
}
