namespace GameUI;

/// <summary>An entry whose data are all of one kind. Most only say in <see cref="BaseLoopListItem.RefreshData"/> how it looks.</summary>
public abstract class ListItem<T> : BaseLoopListItem
{
    /// <summary>What it shows.</summary>
    [NotASetting] public T Info { get; private set; } = default!;

    /// <summary>The name by which guides and tests point at the entry of a piece of data, where any do.</summary>
    protected virtual string? KnownAs => null;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        Info = (T)data;
        if (KnownAs is { } name) Node.Name = name;
        RefreshData();
    }
}
