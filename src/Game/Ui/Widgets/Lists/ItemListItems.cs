namespace GameUI;

/// <summary>An entry of lists of items that describes the item while it is held down.</summary>
public sealed class CommonItemListItem : ListItem<ItemData>
{
    public CommonItemIcon item { get; set; } = null!;

    /// <summary>Where the tip stands.</summary>
    public Node? tipPos { get; set; }

    public override void RefreshData() => item.SetItemIconData(Info);

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.GetOrAdd<HeldTip>().Show = () => Info is null ? null : ItemInfoTipDialog.Show(Info, tipPos ?? Node);
    }
}

/// <summary>A currency in a list, with its amount.</summary>
public sealed class CommonCoinItem : ListItem<ItemAmount>
{
    public Picture? sprFrame { get; set; }
    public Picture sprIcon { get; set; } = null!;
    public Label? labAmount { get; set; }

    public override void RefreshData()
    {
        var icon = Info.GetIcon();
        sprFrame.Show(icon.Frame);
        sprIcon.Show(icon.Content);
        labAmount.Write(Info.Amount);
    }
}
