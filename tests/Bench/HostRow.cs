using System.Diagnostics;
using Engine;
using Game.Tests;
using Game.Tests.Ui;
using GameClient;
using GameUI;

namespace Bench;

/// <summary>
/// The work of starting all modules with all tables, most of which is done while the title shows. Each time in a new process, for players
/// meet it only once a run.
/// </summary>
sealed class HostRow : Measurement
{
    const int Times = 7;

    public override IEnumerable<Line> Measure()
    {
        var starts = Enumerable.Range(0, Times).Select(static _ => Start(typeof(HostRow).Assembly.Location)).ToArray();
        double all = Timing.Median(starts.Select(s => s[0])), longest = Timing.Median(starts.Select(s => s[1]));
        yield return new("starting the host with all tables", Timing.Text(all), "", all, " ms", Goal.AtMost, 300);
        yield return new("  the longest frame meanwhile", Timing.Text(longest), "", longest, " ms", Goal.AtMost, 16);
    }

    static double[] Start(string program)
    {
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--host"]) { RedirectStandardOutput = true })!;
        string lastLine = process.StandardOutput.ReadToEnd().Trim().Split('\n')[^1]; // the host may have said something before
        return [.. lastLine.Split(' ').Select(double.Parse)];
    }

    /// <summary>Starts the host once and prints the milliseconds of all frames and of the longest.</summary>
    public static int StartOnce()
    {
        WarmUp.Begin(); // as the game does: from the second start on, another thread compiles what the last one needed
        Stage.OpenContent();
        using var replaced = new Replaced();
        replaced.Method(typeof(ModSystem), nameof(ModSystem.DeviceActive), static _ => { }); // these would ask the services
        replaced.Method(typeof(ModDataPack), nameof(ModDataPack.AddPack), static _ => { });
        using var world = new World();
        var modules = ModuleOrder.Classes.Where(static module => module != typeof(ModUpdate));
        var host = new Node("Host").Add<Client>(c => (c.ShowProgress, c.ModuleClasses) = (static (_, _) => { }, [.. modules]));
        world.Run(0.1f);
        SettleAsTheTitleDoes();
        Exception? fault = null;
        host.SetInfoJson(Documents.NewPlayer());
        var frames = new List<double> { Timing.Work(() => host.StartInit(result => fault = result)) };
        while (!host.Inited && fault is null)
        {
            frames.Add(Timing.Work(() => world.Step(1 / 60f)));
            Thread.Sleep(1); // the game data are opened meanwhile
        }
        if (fault is not null) throw new InvalidOperationException("The host can't start", fault);
        Console.Write($"{frames.Sum()} {frames.Max()}");
        return 0;
    }

    /// <summary>
    /// Players have come past the title, where events were sent and memory was collected many times. Otherwise the start would pay for
    /// both here: its first collection would have to move all that the process has made.
    /// </summary>
    static void SettleAsTheTitleDoes()
    {
        Client.EventMgr.Send(new ScreenEntered(UIType.Load_EnterServer) { What = EventEnum.UI_EnterMenu });
        GC.Collect();
    }
}
