using System.Diagnostics;

namespace Engine;

/// <summary>The system's web browser.</summary>
public static class Browser
{
    /// <summary>Who fails later than this has found a browser; its own end is nobody's business.</summary>
    static readonly TimeSpan search = TimeSpan.FromSeconds(10);

    /// <summary>
    /// Opens a web page; anything but an http or https address is refused. That no browser was found is told by
    /// <see cref="AppEvents.PageUnopened"/>.
    /// </summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Error("[Browser] Only http and https addresses are opened");
            return false;
        }
        // The address goes over as one argument, so that no shell ever reads it.
        var start = new ProcessStartInfo("xdg-open")
        {
            UseShellExecute = false, RedirectStandardOutput = true, RedirectStandardError = true
        };
        start.ArgumentList.Add(uri.AbsoluteUri);
        var world = World.Current;
        try
        {
            var opener = Process.Start(start)!;
            opener.BeginOutputReadLine(); // or a talkative browser would wait for a reader
            opener.BeginErrorReadLine();
            _ = Await(opener, TellUnopened);
            return true;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            Log.Error("[Browser] This system has no xdg-open");
            TellUnopened();
            return false;
        }

        void TellUnopened() => world.Post(() => world.Get<AppEvents>().TellUnopened(address));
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
