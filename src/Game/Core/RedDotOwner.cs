namespace GameClient;

/// <summary>Something that keeps a red dot while it is told to.</summary>
public abstract class RedDotOwner
{
    public NotifyMark? NotifyMark { get; private set; }

    /// <summary>Whether it keeps a red dot.</summary>
    public bool NotifyEnabled
    {
        get => NotifyMark is not null;
        set
        {
            if (value == NotifyEnabled) return;
            if (value)
            {
                NotifyMark = NotifyMark.Below(MarkAbove);
                Follow(true);
                CheckNotify();
            }
            else
            {
                Follow(false);
                NotifyMark!.Reset();
                NotifyMark = null;
            }
        }
    }

    /// <summary>The mark that is lit with its own.</summary>
    protected abstract NotifyMark? MarkAbove { get; }

    /// <summary>Lights its dot or puts it out.</summary>
    public abstract void CheckNotify();

    /// <summary>Begins or ends to hear of what can change that.</summary>
    protected virtual void Follow(bool isOn) { }
}
