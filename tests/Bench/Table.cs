namespace Bench;

/// <summary>One thing to measure: a class of its own, named in Program.cs. It may fill several lines.</summary>
abstract class Measurement
{
    public abstract IEnumerable<Line> Measure();
}

/// <summary>What was found, beside the same work done directly where there is such a thing, and the goal for the result.</summary>
sealed record Line(string What, string Ours, string Bare, double Result, string Unit, Goal Goal, double Limit)
{
    public bool IsMet => Goal switch { Goal.AtMost => Result <= Limit, Goal.AtLeast => Result >= Limit, _ => true };
}

enum Goal { None, AtMost, AtLeast }

static class Table
{
    const string Layout = "{0,-54} {1,12} {2,12} {3,14}  {4,-18} {5}";

    /// <summary>Measures and prints one row after the other; tells whether all goals are met.</summary>
    public static bool Print(IEnumerable<Measurement> rows)
    {
        int missed = 0, measured = 0;
        var table = Console.Out;
        Console.SetOut(TextWriter.Null); // the game is talkative; its mistakes go to the standard error
        table.WriteLine(Layout, "", "here", "directly", "result", "goal", "");
        foreach (var row in rows)
            foreach (var line in row.Measure())
            {
                string goal = line.Goal switch { Goal.AtMost => "at most ", Goal.AtLeast => "at least ", _ => "" };
                if (goal != "") goal += $"{line.Limit:0.##}{line.Unit}";
                string result = $"{line.Result:0.##}{line.Unit}";
                table.WriteLine(Layout, line.What, line.Ours, line.Bare, result, goal, line.IsMet ? "" : "MISSED");
                if (!line.IsMet) missed++;
                measured++;
            }
        table.WriteLine(measured == 0 ? "No row has such a name." : missed == 0 ? "All goals are met." : $"{missed} goals are missed.");
        return measured > 0 && missed == 0;
    }
}
