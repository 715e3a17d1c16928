using System.Diagnostics;

namespace Engine;

/// <summary>The system's web browser.</summary>
public static class Browser
{
    /// <summary>Opens a web page; anything but an http or https address is refused.</summary>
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
        try
        {
            using var opener = Process.Start(start);
            return opener is not null;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            Log.Error("[Browser] This system has no xdg-open");
            return false;
        }
    }
}
