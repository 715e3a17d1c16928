/*
 * Draws the shelf entries and shop tabs of the store screen. A cell paints itself from its
 * ShopItemInfo in RefreshData, and Choose passes a click to the dialog that fits the item, where
 * the buying is done.
 */
namespace GameUI;

/// <summary>Something on a shop's shelf; a click asks whether to buy it.</summary>
public sealed class StoreItem : ListItem<ShopItemInfo>
{
    public CommonItemIcon itemIcon = null!;
    public Picture imgCurrency = null!;
    public Label labPrice = null!;
    public Node goSoldOut = null!;
    public Fade goods = null!;
    public Color priceColorNormal, priceColorNoMoney;

    public override void RefreshData()
    {
        itemIcon.SetItemIconData(Info.Data.Item, Info.Data.ItemAmount);
        imgCurrency.Show(Info.Data.Currency.Icon.Content);
        labPrice.Write(Info.Data.CurrencyAmount);
        // A sold-out entry keeps the normal colour even when the coins are short, since
        // GetBuyState reports SoldOut first.
        labPrice.Color = Info.GetBuyState() == ShopItemBuyState.NoCurrency ? priceColorNoMoney : priceColorNormal;
        goSoldOut.Active = goods.Grey = Info.IsSoldOut;
    }

    public void Choose()
    {
        if (Info.IsSoldOut) TextTip.Show(StorePurchaseDialog.SoldOut);
        else if (Info.Data.Item.ItemType == ItemType.RewardEquip) StoreBuyEquipDialog.Show(Info);
        else StoreBuyDialog.Show(Info);
    }
}

/// <summary>A shop's tab, with the dot of its new goods.</summary>
public sealed class StoreTagButton : Component
{
    public Label[] labName = [];
    public CommonRedPoint redPoint = null!;

    /// <summary>
    /// StoreBoard.ChooseShop reads the shop back from here, so SetTagData has to run before the tab
    /// can be pressed.
    /// </summary>
    [NotASetting] public ShopInfo Info { get; private set; } = null!;

    public void SetTagData(ShopInfo shop)
    {
        Info = shop;
        foreach (var label in labName) label.Text = shop.Data.Name_S;
        redPoint.SetData(shop.NotifyMark);
    }
}
