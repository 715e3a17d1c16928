using System.Diagnostics;
using App;
using Engine;
using GameClient;
using GameUI;

namespace Bench;

/// <summary>
/// How long a returning player waits from the start until they can walk in the city, with the one press at the door. Each time the game
/// itself in a new process, as players meet it.
/// </summary>
sealed class ReturningRow : Measurement
{
    const int Times = 3, Patience = 120;
    const string Told = "Reached: ";

    public override IEnumerable<Line> Measure()
    {
        Play("--register");
        var returns = Enumerable.Range(0, Times).Select(static _ => Play("--return")).ToArray();
        double door = Timing.Median(returns.Select(static r => r[0])), city = Timing.Median(returns.Select(static r => r[1]));
        yield return new("from the start to the city, for a returning player", $"{city:0.00} s", "", city, " s", Goal.AtMost, 4);
        yield return new("  of it until the door", $"{door:0.00} s", "", door, " s", Goal.None, 0);
    }

    /// <summary>Plays the game in this process, and prints the seconds from its start to the door and to the city.</summary>
    public static int PlayOnce(bool isNew)
    {
        new Thread(() => Watch(isNew)) { IsBackground = true }.Start(); // a fault there ends the process
        typeof(LocalGame).Assembly.EntryPoint!.Invoke(null, [Array.Empty<string>()]);
        return 0;
    }

    static double[] Play(string how)
    {
        string[] arguments = [typeof(ReturningRow).Assembly.Location, how];
        using var process = Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!;
        string told = process.StandardOutput.ReadToEnd().Split('\n').First(static line => line.StartsWith(Told));
        return [.. told[Told.Length..].Split(' ').Select(double.Parse)];
    }

    static void Watch(bool isNew)
    {
        if (isNew)
        {
            Await(static () => UI.Load.CurrentLoad == UIType.Load_Login);
            Do(static () =>
            {
                Client.Login.Info.IsAgreeAgreement = true;
                Client.Login.Register("tester", "sesame1"); // whom no opening battle keeps from the city
            });
        }
        Await(static () => UI.Load.CurrentLoad == UIType.Load_EnterServer && Client.Network.NowServer is not null);
        double door = Seconds;
        Do(EnterServer.DoEnter);
        Await(static () => Client.IsInited && !LoadingBar.IsShowing && Game.MainMenuGameCamera.Ins?.Target is not null);
        Console.WriteLine($"{Told}{door} {Seconds}");
        Do(Client.Ins.World.Get<AppEvents>().Quit);
    }

    static double Seconds => (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;

    /// <summary>Waits until something is so after a frame.</summary>
    static void Await(Func<bool> isSo)
    {
        bool isNow = false;
        for (var watch = Stopwatch.StartNew(); !isNow; Do(() => isNow = isSo()))
            if (watch.Elapsed.TotalSeconds > Patience) throw new TimeoutException("The way into the city is barred");
    }

    /// <summary>Does something between two frames of the game, as soon as there is one.</summary>
    static void Do(Action action)
    {
        while (Client.Ins is null) Thread.Sleep(1);
        using var done = new ManualResetEventSlim();
        Client.Ins.World.Post(() => { try { action(); } finally { done.Set(); } });
        done.Wait();
    }
}
