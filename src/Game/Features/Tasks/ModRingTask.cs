namespace GameClient;

public sealed partial class Client
{
    public static ModRingTask RingTask => Find<ModRingTask>();
}

/// <summary>The tasks that come round after round.</summary>
public sealed partial class ModRingTask : ClientModule
{
    /// <summary>Whether the tasks run by themselves; the player is told when that ends.</summary>
    [NotASetting]
    public bool AutoPlay
    {
        get;
        set
        {
            if (field && !value) TextTip.Show("自动跑环中断");
            field = value;
        }
    }
}
