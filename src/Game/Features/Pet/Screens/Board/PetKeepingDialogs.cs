/*
 * Holds the dialogs that ask before the player pays or loses something: a new name, the release of
 * a senior pet, a further place. Show hands over the pet where there is one, SetData fills the
 * screen, and a button checks the input or the purse before it sends the request through
 * Client.Pet. BuyGridDialog.Offer chooses between its two subclasses, which share the gem button
 * and the answer.
 */
namespace GameUI;

/// <summary>Gives a pet a name; each costs more than the last.</summary>
public sealed class PetRenameDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_PetRename, [BackGround, "UI/Dialog/Pet/PetRenameDialog"]);

    PetInfo petInfo = null!;

    public TextField input = null!;
    public CharacterRotate figure = null!;

    /// <summary>
    /// The pet is handed over in the callback because SetData already reads petInfo.
    /// </summary>
    public static void Show(PetInfo pet) => UI.Dialog.ShowUI<PetRenameDialog>(ThisInfo, dialog => dialog.petInfo = pet);

    public override void SetData()
    {
        input.Text = petInfo.Data.Name;
        figure.ShowSingleHero(petInfo.Data);
    }

    public void GetRandomName() => input.Text = Client.Words.GetFilteredNickName();

    public void OkButton()
    {
        string name = Writing.NameIn(input);
        int cost = Client.Pet.GetRenameCost(petInfo);
        // The name is tested before the purse, and only a name that passes both reaches IsDecent
        // and the question about the price. Exactly enough gold will do: 500 passes for a cost of
        // 500.
        if (name == "") TextTip.Show("请输入昵称");
        else if (name == petInfo.Data.Name) TextTip.Show("昵称未更改!");
        else if (Client.Me.Gold.Amount < cost) TextTip.Show("金币数量不足");
        else if (Writing.IsDecent(name, "昵称"))
            NoticeTip.Show(NoticeTipData.Price($"更换昵称需花费{cost}金币。\n是否继续？", () => Rename(name)));
    }

    void Rename(string name) => Client.Pet.ChangeName(name, petInfo, isDone =>
    {
        // A failed request leaves the dialog open with the name still written in it.
        if (isDone) CloseScreen();
    });
}

/// <summary>A senior pet is released only when the player writes it down.</summary>
public sealed class FreePetDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_FreePet, [BackGround, "UI/Dialog/Pet/FreePetDialog"]);
    static readonly string[] answers = ["删除", "shanchu"]; // a remote control writes only Latin letters

    PetInfo petInfo = null!;

    public TextField input = null!;
    public CommonPetIcon card = null!;
    public CharacterRotate figure = null!;

    public static void Show(PetInfo pet) => UI.Dialog.ShowUI<FreePetDialog>(ThisInfo, dialog => dialog.petInfo = pet);

    public override void SetData()
    {
        card.SetData(petInfo);
        figure.ShowSingleHero(petInfo.Data);
    }

    public void OnComfirm()
    {
        // Case doesn't matter but spaces do: "ShanChu" is accepted, "shanchu " is not. Once the
        // request is answered the dialog closes, whatever the answer.
        if (!answers.Contains(input.Text, StringComparer.OrdinalIgnoreCase)) TextTip.Show("输入内容有误！");
        else Client.Pet.Release(petInfo, _ => CloseScreen());
    }
}

/// <summary>Sells a place for one more pet.</summary>
public abstract class BuyGridDialog : DialogUI
{
    public Label TxtGem = null!;

    /// <summary>The first places can be had for gold as well.</summary>
    public static void Offer()
    {
        // A null GridGoldCost means that gold isn't taken for the next place, so only the gem
        // dialog fits.
        if (Client.Pet.GridGoldCost is null) BuyGridByGemTipDialog.Show();
        else BuyGridByCoinOrGemTipDialog.Show();
    }

    public override void SetData() => TxtGem.Text = $"x {Client.Pet.GridGemCost}";

    public void OnBuyByGemClick()
    {
        // The first argument of BuyGrid is the way to pay: 0 for gems, 1 for gold.
        if (Client.Me.Gem.Amount < Client.Pet.GridGemCost) GameUIInterface.ShowNoGemTip();
        else Client.Pet.BuyGrid(0, Answer);
    }

    /// <summary>
    /// Both ways to pay end here. After a failure the dialog stays open, so the player can try
    /// again or pay otherwise.
    /// </summary>
    protected void Answer(bool isDone)
    {
        if (!isDone) return;
        TextTip.ShowBought("购买成功！");
        CloseScreen();
    }
}

public sealed class BuyGridByGemTipDialog : BuyGridDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_BuyGrid, [BackGround, "UI/Dialog/Pet/BuyGridByGemTipDialog"]);

    public static void Show() => UI.Dialog.ShowUI<BuyGridByGemTipDialog>(ThisInfo);
}

public sealed class BuyGridByCoinOrGemTipDialog : BuyGridDialog
{
    /// <summary>
    /// Has the same UIType as the gem dialog; only the layout that is loaded differs.
    /// </summary>
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_BuyGrid, [BackGround, "UI/Dialog/Pet/BuyGridByCoinOrGemTipDialog"]);

    public Label TxtGold = null!;

    public static void Show() => UI.Dialog.ShowUI<BuyGridByCoinOrGemTipDialog>(ThisInfo);

    public override void SetData()
    {
        base.SetData();
        TxtGold.Text = $"x {Client.Pet.GridGoldCost}";
    }

    public void OnBuyByGoldClick()
    {
        // Relies on Offer opening this dialog only when there is a price in gold: a comparison
        // with null is false and would not stop the purchase.
        if (Client.Me.Gold.Amount < Client.Pet.GridGoldCost) GameUIInterface.ShowNoGoldTip();
        else Client.Pet.BuyGrid(1, Answer);
    }
}
