using System.Diagnostics;

namespace Engine;

/// <summary>The system's web browser.</summary>
public static class Browser
{
    /// <summary>Who fails later than this has found a browser; its own end is nobody's business.</summary>
    static readonly TimeSpan search = TimeSpan.FromSeconds(10);

    static string Opener => OperatingSystem.IsWindows() ? "web browser" : OperatingSystem.IsMacOS() ? "open" : "xdg-open";

    /// <summary>
    /// Opens a web page; anything but an http or https address is refused. That no browser was found is told by
    /// <see cref="AppEvents.PageUnopened"/>.
    /// </summary>
    /// <param name="page">What is told then in place of an address that holds only for now.</param>
    public static bool Open(string address, string? page = null)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Error("[Browser] Only http and https addresses are opened");
            return false;
        }
        var world = World.Current;
        try
        {
            if (OperatingSystem.IsWindows()) Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            else _ = Await(Start(uri), TellUnopened);
            return true;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            Log.Error($"[Browser] This system has no {Opener}");
            TellUnopened();
            return false;
        }

        void TellUnopened() => world.Post(() => world.Get<AppEvents>().TellUnopened(page ?? address));
    }

    // The address goes over as one argument, so that no shell ever reads it.
    static Process Start(Uri address)
    {
        var start = new ProcessStartInfo(Opener, [address.AbsoluteUri]) { RedirectStandardOutput = true, RedirectStandardError = true };
        var opener = Process.Start(start)!;
        opener.BeginOutputReadLine(); // or a talkative browser would wait for a reader
        opener.BeginErrorReadLine();
        return opener;
    }

    static async Task Await(Process opener, Action onFailure)
    {
        var watch = Stopwatch.StartNew();
        using (opener)
        {
            await opener.WaitForExitAsync().ConfigureAwait(false);
            if (opener.ExitCode != 0 && watch.Elapsed < search) onFailure();
        }
    }
}
