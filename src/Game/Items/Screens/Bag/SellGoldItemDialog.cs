namespace GameUI;

/// <summary>Offers to sell all that is good for nothing but gold; for shops to open when the player comes with such things.</summary>
public sealed class SellGoldItemDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SellGoldItem, [BackGround, "UI/Dialog/Store/SellGoldItemDialog"]);

    List<BagItemInfo> infoList = [];

    public LoopListContent content = null!;
    public Label labPrice = null!;

    /// <summary>How many stacks fit into a line; fewer stand in its middle.</summary>
    public int mostInARow = 4;

    public static void Show(List<BagItemInfo> list)
    {
        if (list.Count == 0) Log.Error("list is null");
        else UI.Dialog.ShowUI<SellGoldItemDialog>(ThisInfo, dialog => dialog.infoList = list);
    }

    public override void SetData()
    {
        content.ShowCentered(infoList, mostInARow);
        labPrice.Text = GoodsText.Price(infoList.Sum(static stack => (long)stack.Data.SellingPrice * stack.Amount));
    }

    public void SellOKButton()
    {
        foreach (var stack in infoList) stack.Sell(stack.Amount, stack == infoList[^1] ? Answer : null);
        AudioController.Instance?.SetAudio(AudioName.Audio_Sale_Buy);
    }

    // What a refusal has left over stays on offer.
    void Answer(bool isDone)
    {
        if (IsDestroyed) return;
        infoList = infoList.FindAll(static stack => stack.Amount > 0);
        if (infoList.Count == 0) CloseScreen();
        else SetData();
    }
}
