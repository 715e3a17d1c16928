namespace Engine;

/// <summary>Tells when the program is set aside, comes back or ends. The window feeds it; anybody may ask for the end.</summary>
public sealed class AppEvents : WorldService
{
    bool hasToldEnd;

    /// <summary>The program was set aside (its window minimised): save what matters, silence what plays. Game time stands still.</summary>
    public event Action? Paused;

    /// <summary>It is in front again after a pause.</summary>
    public event Action? Resumed;

    /// <summary>The window got the keyboard (true) or lost it (false); the game goes on.</summary>
    public event Action<bool>? FocusChanged;

    /// <summary>The program is about to end, and everything still stands: the last chance to save.</summary>
    public event Action? Quitting;

    /// <summary>No browser was found for a web page, whose address this is.</summary>
    public event Action<string>? PageUnopened;

    /// <summary>Whether it is set aside now.</summary>
    public bool IsPaused { get; private set; }

    /// <summary>Whether its window has the keyboard.</summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>Whether somebody asked for the end; the program's main loop leaves then.</summary>
    public bool IsQuitting { get; private set; }

    /// <summary>Asks the program to end after this frame.</summary>
    public void Quit() => IsQuitting = true;

    /// <summary>Takes over how the window stands now.</summary>
    public void Feed(bool minimized, bool focused)
    {
        if (HasFocus != focused)
        {
            HasFocus = focused;
            Tell(FocusChanged, focused);
        }
        if (IsPaused == minimized) return;
        IsPaused = World.Time.IsHeld = minimized;
        Tell(minimized ? Paused : Resumed);
    }

    /// <summary>Tells of the end, once. The world's own end does so too; whoever needs frames after it calls this before.</summary>
    public void TellEnd()
    {
        if (hasToldEnd) return;
        hasToldEnd = IsQuitting = true;
        Tell(Quitting);
    }

    /// <summary>Tells that nobody can show a page.</summary>
    public void TellUnopened(string address) => PageUnopened?.Invoke(address);

    protected internal override void BeforeEnd() => TellEnd();

    // One listener's fault must not keep the others from saving.
    static void Tell(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try { listener(); }
            catch (Exception fault) { Log.Exception("[AppEvents] A listener failed", fault); }
    }

    static void Tell(Action<bool>? listeners, bool value)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            try { listener(value); }
            catch (Exception fault) { Log.Exception("[AppEvents] A listener failed", fault); }
    }
}
