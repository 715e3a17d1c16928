namespace GameUI;

/// <summary>The layer over the 3D scene; it is shown or hidden as a whole.</summary>
public sealed class ModHUD : UIModule
{
    public void ShowUI() => Node.Active = true;
    public override void CloseUI() => Node.Active = false;
}

/// <summary>A layer that shows one screen at a time.</summary>
public abstract class SingleLayer : UIModule
{
    /// <summary>The screen that is shown, or None.</summary>
    private protected UIType Current { get; private set; }

    public override void ShowUI<T>(BaseUIInfo info, Action<T>? onDone = null)
    {
        var last = Current;
        Current = info.Type;
        base.ShowUI<T>(info, screen =>
        {
            onDone?.Invoke(screen);
            if (last != info.Type && GetBaseUI<SingleUI>(last) is { } other && screen is SingleUI now) other.HideUI(now);
        });
    }

    public override void CloseUI()
    {
        if (Current != UIType.None) GetBaseUI(Current)?.HideUI();
        Current = UIType.None;
    }

    /// <summary>Closes one screen; nothing when another has taken its place.</summary>
    public void CloseUI(BaseUIInfo info)
    {
        if (Current == info.Type) CloseUI();
    }

    public override void ResetData()
    {
        base.ResetData();
        Current = UIType.None;
    }
}

/// <summary>The layer of login and loading screens: one at a time.</summary>
public sealed class ModLoad : SingleLayer
{
    public UIType CurrentLoad => Current;

    /// <summary>Whether it hides what comes next, until that is ready; login screens lie here, too.</summary>
    public bool IsLoading => Current is UIType.Load_LoadingBar or UIType.Load_LoadingCloud;
}

/// <summary>The layer of stories and guides: one at a time.</summary>
public sealed class ModHelp : SingleLayer
{
    public UIType CurrentHelp => Current;

    public override void ClearUI()
    {
        CloseUI();
        base.ClearUI();
    }
}

/// <summary>The layer of tips: any number at once.</summary>
public sealed class ModTip : UIModule
{
    readonly List<UIType> shown = [];

    /// <summary>The tips that are shown, once for each time.</summary>
    public IReadOnlyList<UIType> ShowList => shown;

    /// <summary>Whether one of them is a window, which darkens all that lies behind it.</summary>
    public bool HasWindow => IsShown("UI/Tip/NoClickBGTip") || IsShown("UI/Tip/HasClickBGTip");

    public override void ShowUI<T>(BaseUIInfo info, Action<T>? onDone = null)
    {
        shown.Add(info.Type);
        base.ShowUI(info, onDone);
    }

    /// <summary>Closes one tip. The ground that it shares with another goes back below that one.</summary>
    public void CloseUI(BaseUIInfo info)
    {
        shown.Remove(info.Type);
        if (GetBaseUI<TipUI>(info.Type) is not { } closed) return;
        if (FindOnSameGround(closed) is { } other) closed.HideUI(other);
        else closed.HideUI();
    }

    /// <summary>Closes all tips.</summary>
    public override void CloseUI()
    {
        foreach (var type in shown.ToArray()) GetBaseUI(type)?.HideUI();
        shown.Clear();
    }

    public override void ResetData()
    {
        base.ResetData();
        CloseUI();
    }

    TipUI? FindOnSameGround(TipUI closed) => BaseUIList.Values.OfType<TipUI>()
        .Where(tip => tip != closed && tip.State == BaseItem.StateEnum.Show && tip.Info.ItemNames.Intersect(closed.Info.ItemNames).Any())
        .MaxBy(static tip => tip.Node.SiblingIndex);

    bool IsShown(string part) => GetBaseItem(part) is { State: BaseItem.StateEnum.Show };
}
