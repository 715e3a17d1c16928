using System.Text.RegularExpressions;

namespace Game.Tests.Wander;

/// <summary>Notes what the wanderer does, and each fault once, with what was done before it.</summary>
sealed partial class Diary : IDisposable
{
    const int PressesBefore = 15, LinesOfTrace = 10;

    // The realm says no by a rule of the game, and the tests' computer has no browser.
    static readonly string[] noFaults = [" Error! 2000:", "no xdg-open"];

    readonly SortedDictionary<string, int> tally = [];
    readonly Queue<string> last = [];
    readonly HashSet<string> known = [];
    readonly List<string> faults = [];
    int presses;

    public Diary() => Log.Written += Hear;

    /// <summary>How often each thing was done.</summary>
    public string Tally => string.Join(", ", tally.Select(static kind => $"{kind.Key} {kind.Value}"));

    /// <summary>What has gone wrong, each fault with the last presses before it.</summary>
    public string Faults { get { lock (faults) return string.Join("\n\n", faults); } }

    /// <summary>What was done last; may be asked from any thread.</summary>
    public string Last { get { lock (faults) return last.LastOrDefault() ?? ""; } }

    public void Note(string kind, string what)
    {
        tally[kind] = tally.GetValueOrDefault(kind) + 1;
        presses++;
        lock (faults)
        {
            last.Enqueue($"{kind} {what}".TrimEnd());
            if (last.Count > PressesBefore) last.Dequeue();
        }
    }

    public void NoteFault(string fault)
    {
        string[] lines = fault.Split('\n');
        // The same fault may come on many screens, so it goes by where in the game it came from.
        string source = lines.FirstOrDefault(static line => line.Contains("/src/") && !line.Contains("/src/Engine/")) ?? lines[0];
        lock (faults)
        {
            if (!known.Add(Number().Replace(source, "#"))) return;
            string before = string.Join("\n  ", last);
            faults.Add($"{string.Join('\n', lines.Take(LinesOfTrace))}\nafter {presses} presses, the last of them:\n  {before}");
            Console.Error.WriteLine($"[Wanderer] {faults[^1]}\n"); // a long walk is watched in artifacts/test-logs
        }
    }

    public void Dispose() => Log.Written -= Hear;

    void Hear(LogLevel level, string line)
    {
        if (level != LogLevel.Info && !noFaults.Any(line.Contains)) NoteFault(line);
    }

    [GeneratedRegex(@"\d+")] private static partial Regex Number();
}
