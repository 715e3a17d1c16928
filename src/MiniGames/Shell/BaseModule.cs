namespace Shell;

/// <summary>
/// A service of the shell, or a game's own state. The <see cref="Host"/> takes all modules through these steps, in their order.
/// </summary>
public abstract class BaseModule
{
    /// <summary>Whether the visit is over; an answer that comes so late must leave the host alone.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Gets ready and calls back, at once or later; then the next module has its turn.</summary>
    public virtual void Init(Action cb) => cb();

    /// <summary>All modules have started.</summary>
    public virtual void Ready() { }

    /// <summary>Runs every frame.</summary>
    public virtual void Update() { }

    /// <summary>The window was set aside or has come back; the save is written right afterwards.</summary>
    public virtual void OnAppPause(bool isPaused) { }

    /// <summary>The visit ends, however that came; the save is written right afterwards.</summary>
    protected virtual void Destroy() { }

    internal void End()
    {
        Destroy();
        IsOver = true;
    }
}
