using System.Globalization;

namespace Tests;

/// <summary>
/// When tests begin: at noon of one day, since much in the game has its hours and days, or with
/// <c>./test --at='2026-12-31 23:59:30'</c> at that moment. Then libfaketime sets all clocks of the process, too: it adds what this writes
/// into a file.
/// </summary>
static class Clocks
{
    static readonly string? wanted = Environment.GetEnvironmentVariable("TEST_AT");

    /// <summary>The moment at which each test begins.</summary>
    public static DateTimeOffset Beginning { get; } = wanted is null ? Noon : DateTime.Parse(wanted, CultureInfo.InvariantCulture);

    // A Wednesday without a festival: some trials and shops are open, others aren't.
    static DateTimeOffset Noon => new(2025, 6, 11, 12, 0, 0, TimeSpan.FromHours(8));

    internal static void BeginTest()
    {
        if (wanted is null) return;
        Set(default);
        Set(Beginning - DateTimeOffset.Now);
    }

    static void Set(TimeSpan ahead)
    {
        string file = Environment.GetEnvironmentVariable("FAKETIME_TIMESTAMP_FILE")!;
        File.WriteAllText(file + "~", $"{ahead.TotalSeconds:+0;-0}");
        File.Move(file + "~", file, overwrite: true); // other threads may be reading it
    }
}
