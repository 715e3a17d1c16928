using System.Diagnostics;
using System.Text.Json;

namespace Bench;

/// <summary>
/// What is measured in a new process, as players have it: behind loading screens the game collects its memory, which takes longer the more
/// other rows have left there.
/// </summary>
abstract class SeparateMeasurement : Measurement
{
    public const string Argument = "--alone";

    public sealed override IEnumerable<Line> Measure()
    {
        string[] arguments = [typeof(SeparateMeasurement).Assembly.Location, Argument, GetType().Name];
        using var process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        return JsonSerializer.Deserialize<Line[]>(process.StandardOutput.ReadToEnd())!;
    }

    /// <summary>Measures in this process, and prints what was found.</summary>
    public int Print()
    {
        var table = Console.Out;
        Console.SetOut(TextWriter.Null); // the game is talkative
        table.Write(JsonSerializer.Serialize(MeasureHere()));
        return 0;
    }

    protected abstract IEnumerable<Line> MeasureHere();
}
