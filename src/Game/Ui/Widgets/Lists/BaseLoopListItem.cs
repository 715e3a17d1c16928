namespace GameUI;

/// <summary>An entry of a <see cref="LoopListContent"/>; it shows one piece of data after the other.</summary>
public abstract class BaseLoopListItem : UIEffectListItem
{
    UIAnimationMode? designedMode;

    /// <summary>Which piece of the data it shows.</summary>
    [NotASetting] public int itemIndex { get; private set; } = -1;

    /// <summary>All entries stand.</summary>
    public virtual void OnStopedList() { }

    /// <summary>Shows a piece of the data; call the base first.</summary>
    public virtual void OnSetItemData(int index, object data) => itemIndex = index;

    /// <summary>Shows its data anew, since they have changed.</summary>
    public virtual void RefreshData() { }

    /// <summary>Whether it pops up as its layout says, or is just there.</summary>
    public void SetEffect(bool isPlay)
    {
        designedMode ??= mode;
        mode = isPlay ? designedMode.Value : UIAnimationMode.None;
    }
}
