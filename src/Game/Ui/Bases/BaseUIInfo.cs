namespace GameUI;

/// <summary>
/// What the layers have to know of a screen. Each screen class keeps its own:
/// <c>static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Sell, [BackGround, "UI/Dialog/Sell"]);</c>
/// </summary>
public sealed class BaseUIInfo
{
    /// <summary>The known screens; the first of a type stays.</summary>
    public static Dictionary<UIType, BaseUIInfo> BaseUIInfos { get; } = [];

    public BaseUIInfo(UIType t, IReadOnlyList<string> names)
    {
        Type = t;
        ItemNames = names;
        BaseUIInfos.TryAdd(t, this);
    }

    public BaseUIInfo(UIType t, IReadOnlyList<string> names, int sort, bool changeStack, bool async) : this(t, names)
    {
        SortIndex = sort;
        IsChangeStack = changeStack;
        IsAsync = async;
    }

    public UIType Type { get; }

    /// <summary>The paths of its parts from back to front: shared backgrounds first, its own part last.</summary>
    public IReadOnlyList<string> ItemNames { get; }

    /// <summary>0 for a menu, which takes the place of all that is open; below 0 for a dialog, which lies over it.</summary>
    public int SortIndex { get; init; } = -1;

    /// <summary>Whether the player doesn't come back to what was open before it.</summary>
    public bool IsChangeStack { get; init; }

    public bool IsAsync { get; init; }

    /// <summary>Whether it stays loaded while it is hidden, until it is closed.</summary>
    public bool IsOnCloseClear { get; init; }

    /// <summary>The screen of a type, or null when its class hasn't been used yet.</summary>
    public static BaseUIInfo? Get(UIType type) => BaseUIInfos.GetValueOrDefault(type);
}
