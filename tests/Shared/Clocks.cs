using System.Globalization;

namespace Tests;

/// <summary>
/// With <c>./test --at='2026-12-31 23:59:30'</c> each test begins at that moment. libfaketime sets all clocks of the process: it adds what
/// this writes into a file.
/// </summary>
static class Clocks
{
    static readonly string? beginning = Environment.GetEnvironmentVariable("TEST_AT");

    internal static void BeginTest()
    {
        if (beginning is null) return;
        Set(default);
        Set(DateTime.Parse(beginning, CultureInfo.InvariantCulture) - DateTime.Now);
    }

    static void Set(TimeSpan ahead)
    {
        string file = Environment.GetEnvironmentVariable("FAKETIME_TIMESTAMP_FILE")!;
        File.WriteAllText(file + "~", $"{ahead.TotalSeconds:+0;-0}");
        File.Move(file + "~", file, overwrite: true); // other threads may be reading it
    }
}
