/*
 * Shows pet equipment by kind, puts it on a pet and sells it. In PetEquipmentDialog each
 * PetEquipItem cell hands its kind to OnToggleClick, which redraws the whole dialog around it;
 * OnWear then equips that kind. PetEquipSheet draws the details of whatever piece its subclass
 * names through petEquipInfo: a fixed kind that can be sold, or the one a pet is wearing.
 */
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>All kinds of pet equipment; the chosen one is put on a pet.</summary>
public sealed class PetEquipmentDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetEquipment, [BackGround, "UI/Dialog/Pet/PetEquipmentDialog"]);

    PetInfo pet = null!;
    /// <summary>
    /// Null until the first SetData, which picks the first kind; afterwards it survives each Renew.
    /// </summary>
    PetEquipInfo? equipInfo;

    public PetEquipItem[] EquipItems = [];
    public CommonItemIcon ShowEquipItem = null!;
    public Label TxtAttr = null!, TxtPrice = null!;
    public CostRow amount = null!;
    public Button ImgWear = null!;

    public static void Show(PetInfo pet) => UI.Dialog.ShowUI<PetEquipmentDialog>(ThisInfo, dialog => dialog.pet = pet);

    /// <summary>
    /// Runs the same path as a click, so amounts and the button are brought up to date too. First()
    /// needs at least one kind in the table.
    /// </summary>
    public override void SetData() => OnToggleClick(equipInfo ?? Client.Pet.PetEquipInfos.Values.First());

    public override void Renew() => SetData();

    /// <summary>
    /// Redraws every cell, since the mark has to leave the old kind as well as reach the new one.
    /// </summary>
    public void OnToggleClick(PetEquipInfo piece)
    {
        equipInfo = piece;
        var item = Client.Item[piece.ItemID]!;
        EquipItems.ShowEach([.. Client.Pet.PetEquipInfos.Values], (cell, kind) => cell.SetData(kind, kind == piece));
        ShowEquipItem.SetItemIconData(item);
        amount.SetData(item, 1);
        TxtAttr.Text = piece.Data.GetDescription();
        // An item without ConsumeData has no price and is labelled so.
        TxtPrice.Text = item.ConsumeData is { } price ? $"{price.Amount} {price.Data.Name}" : "无价";
        // Kinds that the player does not own can be viewed, but the wear button is grey for them.
        ImgWear.SetGrey(piece.Amount < 1);
    }

    /// <summary>
    /// An EquipmentId of 0 means that the pet wears nothing, so nothing is lost and no consent is
    /// needed.
    /// </summary>
    public void OnWear()
    {
        if (pet.EquipmentId == 0) Wear();
        else NoticeTip.Show(NoticeTipData.Loss("穿戴后当前装备会消失，确定穿戴吗？", Wear));
    }

    public void OnGet() => PetEquipDetailDialog.Show(equipInfo!);
    public void ShowEquipRule() => PetEquipRuleDialog.Show();

    void Wear() => Client.Pet.Equipment(pet, equipInfo, isDone =>
    {
        // After a failure the dialog stays open and the chosen kind is kept.
        if (!isDone) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Equipment);
        CloseScreen();
    });
}

/// <summary>A kind of pet equipment, grey while the player has none.</summary>
public sealed class PetEquipItem : Component
{
    PetEquipInfo info = null!;

    public CommonItemIcon icon = null!;
    public Node ObjTag = null!;

    public void SetData(PetEquipInfo piece, bool isChosen)
    {
        info = piece;
        ObjTag.Active = isChosen;
        // The amount goes onto the icon; at 0 the cell turns grey but still keeps its kind for
        // Choose.
        icon.SetItemIconData(Client.Item[piece.ItemID]!, piece.Amount);
        icon.SetGrey(piece.Amount == 0);
    }

    public void Choose()
    {
        var dialog = Node.GetAbove<PetEquipmentDialog>()!;
        dialog.OnToggleClick(info);
        // Takes the focus from the cell to the wear button, the next step after choosing.
        FocusManager.Ins.GoOnTo(dialog.ImgWear.Node);
    }
}

/// <summary>All about a piece of pet equipment.</summary>
public abstract class PetEquipSheet : DialogUI
{
    public CommonItemIcon imgEquipIcon = null!;
    public Label txtEquipCount = null!, txtEquipDesc = null!, txtEquipPrice = null!;

    /// <summary>
    /// Read anew at each use, so Renew shows the piece that applies at that moment. It must be
    /// available before SetData runs.
    /// </summary>
    protected abstract PetEquipInfo petEquipInfo { get; }
    ItemData Item => Client.Item[petEquipInfo.ItemID]!;

    public override void SetData()
    {
        imgEquipIcon.SetItemIconData(Item);
        // Owned pieces against the most that can be held: 2 of 99 reads "拥有 2/99".
        txtEquipCount.Text = $"拥有 {petEquipInfo.Amount}/{Item.MaxAmount}";
        txtEquipDesc.Text = $"{Item.Description}\n{Item.Story}";
        txtEquipPrice.Text = Item.CanSell ? $"<icon=icons/currency/gold>{Item.SellingPrice}" : "无法出售";
    }

    public override void Renew() => SetData();

    public void OnGetWayClick() => GetPlaceDialog.Show(Item);
}

/// <summary>A piece in the bag, which can be sold.</summary>
public sealed class PetEquipDetailDialog : PetEquipSheet
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetEquipDetail, [BackGround, "UI/Dialog/Pet/PetEquipDetailDialog"]);

    PetEquipInfo piece = null!;

    protected override PetEquipInfo petEquipInfo => piece;

    public static void Show(PetEquipInfo piece) => UI.Dialog.ShowUI<PetEquipDetailDialog>(ThisInfo, dialog => dialog.piece = piece);

    public void OnSellClick()
    {
        // Checked first, because the sale looks the item up in the bag and counts on finding it
        // there.
        if (piece.Amount == 0) TextTip.Show("物品不足");
        else Client.Bag[piece.ItemID]!.Sell(1, isDone =>
        {
            // Each sale is of one piece. Success closes the dialog, while a failure leaves it
            // open.
            if (!isDone) return;
            TextTip.Show("出售成功！");
            CloseScreen();
        });
    }
}

/// <summary>The piece that a pet wears.</summary>
public sealed class PetEquipedDetailDialog : PetEquipSheet
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetEquipDetailHasEquiped, [BackGround, "UI/Dialog/Pet/PetEquipedDetailDialog"]);

    PetInfo petInfo = null!;

    /// <summary>
    /// Looked up by the pet's current EquipmentId, so after a replacement the sheet follows to the
    /// new piece. The pet has to be wearing one, or the lookup has no piece to find.
    /// </summary>
    protected override PetEquipInfo petEquipInfo => Client.Pet.PetEquipInfos[petInfo.EquipmentId];

    public static void Show(PetInfo pet) => UI.Dialog.ShowUI<PetEquipedDetailDialog>(ThisInfo, dialog => dialog.petInfo = pet);

    public void OnReplaceClick() => PetEquipmentDialog.Show(petInfo);
}
