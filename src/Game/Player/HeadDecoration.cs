namespace GameClient;

/// <summary>What players collect for their heads. It has a red dot until the player has looked at it.</summary>
public abstract class HeadDecoration
{
    public const string NoBonus = "无属性加成";

    bool isRead = true;

    /// <summary>The red dot; null while it is switched off.</summary>
    public NotifyMark? Notify { get; private set; }

    public SpriteData Icon { get; init; } = new();

    public abstract int ID { get; }

    /// <summary>Whether the player may wear it, and how to get it.</summary>
    public abstract bool CanUse { get; }
    public abstract string UnlockTip { get; }

    public bool NotifyEnabled
    {
        get => Notify is not null;
        set
        {
            if (value == NotifyEnabled) return;
            if (!value) Notify!.Reset();
            Notify = value ? NotifyMark.Below(ParentMark) : null;
            CheckNotify();
        }
    }

    /// <summary>Whether the player has looked at it; this device remembers.</summary>
    public bool Readed
    {
        get => isRead;
        set
        {
            Remember(value);
            SaveAll();
        }
    }

    protected abstract NotifyMark ParentMark { get; }

    public void CheckNotify() => Notify?.ChangeNotify(!isRead);

    /// <summary>The bonus of a skill; null when there is no such skill.</summary>
    internal static BuffInfo? BuffOf(int? skillID)
    {
        int id = skillID ?? 0;
        return id != 0 && Client.Skill[id] is { } skill ? new(skill) : null;
    }

    /// <summary>Takes what the device remembered.</summary>
    internal void Remember(bool isRead)
    {
        this.isRead = isRead;
        CheckNotify();
    }

    protected abstract void SaveAll();
}
