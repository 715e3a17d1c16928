/*
 * Fills the tip that describes an item while it is held down. Show has the dialog opened with a
 * callback that passes the item and the anchor to SetData, then looks the dialog up by its type to
 * return it. SetData writes the texts, and last places the tip beside the anchor.
 */
namespace GameUI;

/// <summary>Describes an item while it is held down.</summary>
public sealed class ItemInfoTipDialog : HeldTipDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ItemInfoTip, ["UI/Dialog/Common/ItemInfoTipDialog"]);

    public CommonItemIcon itemIcon { get; set; } = null!;
    public Label labName { get; set; } = null!;
    public Label labLevel { get; set; } = null!;
    public Label labAmount { get; set; } = null!;

    /// <summary>Its parent goes with it.</summary>
    public Label labPrice { get; set; } = null!;

    public Label labDescribe { get; set; } = null!;

    /// <summary>Opens it beside something; returns what to close again.</summary>
    public static ItemInfoTipDialog? Show(ItemData item, Node anchor)
    {
        // ShowUI returns no dialog here, so the next line fetches it; that may yield null, which
        // callers have to expect.
        UI.Dialog.ShowUI<ItemInfoTipDialog>(ThisInfo, dialog => dialog.SetData(item, anchor));
        return UI.Dialog.GetBaseUI<ItemInfoTipDialog>(ThisInfo.Type);
    }

    public void SetData(ItemData item, Node anchor)
    {
        itemIcon.SetItemIconData(item);
        labName.Write(item.Name);
        labAmount.Write(item.InBag ? $"拥有 {UIData.StrColorDkGreen}{item.Held}{UIData.StrColorEnd} 件" : "");
        labPrice.Write(GoodsText.Price(item.SellingPrice));
        labPrice.Node.Parent!.Active = item.SellingPrice > 0;
        // Null for whatever isn't equipment; then the item's own description is shown and the
        // level line is switched off.
        var equip = (item as RewardEquip)?.Equip;
        labDescribe.Write(equip is null ? item.GetDescription() : $"{equip.MinAttr.Attr}{equip.MinAttr.Buff}");
        labLevel.SetShown(equip is not null);
        if (equip is not null) labLevel.Write($"需要英雄等级 {equip.HeroLevel}");
        StandBeside(anchor);
    }
}
