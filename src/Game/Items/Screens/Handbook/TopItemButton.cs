/*
 * Draws one item of the followed chain and reports a press on it, by position, to the
 * EquipmentDialog above.
 */
namespace GameUI;

/// <summary>A link of the chain.</summary>
public sealed class TopItemButton : ListItem<ItemData>
{
    public CommonItemIcon itemIcon = null!;
    public Node leftArrow = null!;

    public override void RefreshData()
    {
        itemIcon.SetItemIconData(Info);
        leftArrow.Active = itemIndex > 0;
    }

    public void Choose() => Node.GetAbove<EquipmentDialog>()!.TopItemButton(itemIndex);
}
