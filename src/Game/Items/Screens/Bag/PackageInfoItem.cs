namespace GameUI;

/// <summary>An entry of a list of goods, with their name and amount below the picture.</summary>
public sealed class PackageInfoItem : ListItem<ItemAmount>
{
    public CommonItemIcon icon = null!;

    public override void RefreshData()
    {
        icon.SetItemIconData(Info.Data);
        icon.labName.Write($"{Info.Data.Name} x{Info.Amount}");
    }
}
