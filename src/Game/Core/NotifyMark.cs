namespace GameClient;

/// <summary>
/// A hint that something wants attention, shown as a red dot. Hints form a tree: a mark is lit while one below it is.
/// </summary>
public sealed class NotifyMark
{
    readonly HashSet<NotifyMark> litChildren = [];
    Action<bool>? onChange;

    /// <summary>Whether it is lit.</summary>
    public bool IsNotify { get; private set; }

    /// <summary>The mark above it.</summary>
    public NotifyMark? ParentMark { get; private set; }

    /// <summary>How many marks right below it are lit.</summary>
    public int SubNotifyCount => litChildren.Count;

    /// <summary>Hears every change; who begins to listen hears the present state at once.</summary>
    public event Action<bool> OnChange
    {
        add { onChange += value; value(IsNotify); }
        remove => onChange -= value;
    }

    public static implicit operator bool(NotifyMark? mark) => mark is { IsNotify: true };

    /// <summary>Makes one that hangs below another.</summary>
    public static NotifyMark Below(NotifyMark? parent)
    {
        var mark = new NotifyMark();
        mark.SetParentNotify(parent);
        return mark;
    }

    /// <summary>Lights it or puts it out; the marks above follow before anyone who listens hears of it.</summary>
    public void ChangeNotify(bool isNotify)
    {
        if (isNotify == IsNotify) return;
        IsNotify = isNotify;
        ParentMark?.OnSubNotifyChange(this, isNotify);
        onChange?.Invoke(isNotify);
    }

    /// <summary>Hangs it below another mark, or below none.</summary>
    public void SetParentNotify(NotifyMark? parent)
    {
        if (parent == ParentMark) return;
        if (IsNotify) ParentMark?.OnSubNotifyChange(this, false);
        ParentMark = parent;
        if (IsNotify) parent?.OnSubNotifyChange(this, true);
    }

    /// <summary>Makes it as new: dark, alone and heard by nobody.</summary>
    public void Reset()
    {
        CleanSub();
        ChangeNotify(false);
        ParentMark = null;
        onChange = null;
    }

    /// <summary>Puts it out and lets go of the lit marks below it, before their list is made anew.</summary>
    public void CleanSub()
    {
        foreach (var child in litChildren) child.ParentMark = null;
        litChildren.Clear();
        ChangeNotify(false);
    }

    void OnSubNotifyChange(NotifyMark child, bool notify)
    {
        if (notify) litChildren.Add(child); else litChildren.Remove(child);
        ChangeNotify(litChildren.Count > 0);
    }
}
