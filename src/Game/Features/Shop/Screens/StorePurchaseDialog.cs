/*
 * Shows one shelf entry and carries out its purchase. The static Show of each subclass sets Entry
 * through the callback it gives to ShowUI, and SetData fills the labels from it. Buy sends the
 * request by way of Confirm, which a subclass can override to put a question in between, and
 * Answer closes the dialog on success.
 */
namespace GameUI;

/// <summary>What the dialogs share in which something on a shop's shelf is bought.</summary>
public abstract class StorePurchaseDialog : DialogUI
{
    public const string SoldOut = "该物品已售罄";

    public Label labHeld = null!, labBuy = null!;
    public CostRow price = null!;
    public Color amountColor, buyColor;

    protected ShopItemInfo Entry { get; set; } = null!;

    protected virtual int Held => Entry.Data.Item.NowAmount;

    public override void SetData()
    {
        labHeld.Text = $"{UIData.StrColorDarkRed}拥有 {UIData.ColorText($"{Held}", amountColor)} 件{UIData.StrColorEnd}";
        labBuy.Text = $"{UIData.StrColorBrown}购买 {UIData.ColorText($"{Entry.Data.ItemAmount}", buyColor)} 件{UIData.StrColorEnd}";
        price.SetData(Entry.Data.Currency, Entry.Data.CurrencyAmount);
    }

    public void Buy()
    {
        // The state is read at the press, because the coins may have changed since the dialog was
        // filled.
        switch (Entry.GetBuyState())
        {
            case ShopItemBuyState.SoldOut: TextTip.Show(SoldOut); break;
            case ShopItemBuyState.NoCurrency: StoreBoard.TellOfShortage(Entry.Data.Currency, "购买"); break;
            default: Confirm(() => Entry.Buy(Answer)); break;
        }
    }

    /// <summary>For goods about which the player has to be asked.</summary>
    protected virtual void Confirm(Action buy) => buy();

    /// <summary>
    /// After a failure the dialog stays open. The reply may also come when the dialog is already
    /// gone, so closing depends on IsDestroyed while the sound plays either way.
    /// </summary>
    void Answer(bool isDone)
    {
        if (!isDone) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Store_Buy);
        if (!IsDestroyed) CloseScreen();
    }
}

public sealed class StoreBuyDialog : StorePurchaseDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_StoreBuy, [BackGround, "UI/Dialog/Store/StoreBuyDialog"]);

    public CommonItemIcon itemIcon = null!;
    public Label labDescription = null!, labStory = null!;
    public Color chipColor;

    public static void Show(ShopItemInfo entry) => UI.Dialog.ShowUI<StoreBuyDialog>(ThisInfo, dialog => dialog.Entry = entry);

    public override void SetData()
    {
        base.SetData();
        var item = Entry.Data.Item;
        itemIcon.SetItemIconData(item);
        labDescription.Text = item.GetDescription();
        labStory.Text = item.Story;
        // Chips are counted against the first SubItemAmount of the first parent: 12 held of 30
        // needed reads 12/30. A soul stone gets its line only while the hero's MyInfo is null.
        if (item is { ItemType: ItemType.EquipMat, ParentList: [var whole, ..] })
            labDescription.Text += $"\n\n合成需要碎片： {UIData.ColorText($"{item.NowAmount}", chipColor)}/{whole.SubItemAmount[0]}";
        else if (item.ItemType == ItemType.SoulStone && Client.Hero[item.ItemParam] is { MyInfo: null } hero)
            labDescription.Text += $"\n\n召唤需要精魄： {UIData.ColorText($"{item.NowAmount}", chipColor)}/{hero.UnlockSoulStoneCost}";
    }
}

public sealed class StoreBuyEquipDialog : StorePurchaseDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_BuyEquipInfo, [BackGround, "UI/Dialog/Store/StoreBuyEquipDialog"]);

    public EquipSheet sheet = null!;

    /// <summary>
    /// The goods stand for a piece of equipment, so the count comes from the equipment with that
    /// EquipID, not from the item's own amount.
    /// </summary>
    protected override int Held => Client.Equip.GetInfo(Entry.Data.Item.EquipID).Count;
    EquipData Piece => Client.Equip[Entry.Data.Item.EquipID]!;

    public static void Show(ShopItemInfo entry) => UI.Dialog.ShowUI<StoreBuyEquipDialog>(ThisInfo, dialog => dialog.Entry = entry);

    public override void SetData()
    {
        base.SetData();
        sheet.Show(Piece.Preview(Entry.Data.Item.Rating));
    }

    protected override void Confirm(Action buy) => WearerCheck.AskFirst(Piece, "购买", buy);
}
