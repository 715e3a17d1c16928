namespace GameUI;

/// <summary>An entry whose data are all of one kind. Most only say in <see cref="BaseLoopListItem.RefreshData"/> how it looks.</summary>
public abstract class ListItem<T> : BaseLoopListItem
{
    /// <summary>What it shows.</summary>
    [NotASetting] public T Info { get; private set; } = default!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        Info = (T)data;
        RefreshData();
    }
}
