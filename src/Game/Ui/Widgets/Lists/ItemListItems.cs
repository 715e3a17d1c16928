namespace GameUI;

/// <summary>An entry of lists of items that describes the item while it is held down.</summary>
public sealed class CommonItemListItem : BaseLoopListItem
{
    public CommonItemIcon item { get; set; } = null!;

    /// <summary>Where the tip stands.</summary>
    public Node? tipPos { get; set; }

    [NotASetting] public ItemData? data { get; private set; }

    public override void OnSetItemData(int index, object obj)
    {
        base.OnSetItemData(index, obj);
        data = (ItemData)obj;
        RefreshData();
    }

    public override void RefreshData() => item.SetItemIconData(data);

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.GetOrAdd<HeldTip>().Show = () => data is null ? null : ItemInfoTipDialog.Show(data, tipPos ?? Node);
    }
}

/// <summary>A currency in a list, with its amount.</summary>
public sealed class CommonCoinItem : BaseLoopListItem
{
    public Picture? sprFrame { get; set; }
    public Picture sprIcon { get; set; } = null!;
    public Label? labAmount { get; set; }

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        var entry = (ItemAmount)data;
        var icon = entry.GetIcon();
        sprFrame.Show(icon.Frame);
        sprIcon.Show(icon.Content);
        labAmount.Write(entry.Amount);
    }
}
