namespace GameUI;

/// <summary>Asks how many stones are to be used.</summary>
public sealed class AddMeridianChipDialog : DialogUI
{
    const string AmountColor = "00C800";

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_AddMeridianChipDialog, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Character/AddMeridianChipDialog"]);

    int maxCount = 1;
    Action<int>? onChosen;

    public CommonItemIcon itemIcon = null!;
    public AmountChooser chooser = null!;
    public Label labOwned = null!, labMost = null!, labConfirm = null!;

    public static void Show(ItemData item, int maxCount, Action<int> onChosen) =>
        UI.Dialog.ShowUI<AddMeridianChipDialog>(ThisInfo, dialog =>
        {
            dialog.onChosen = onChosen;
            dialog.SetData(item, maxCount);
        });

    public void SetData(ItemData item, int maxCount)
    {
        this.maxCount = Math.Max(maxCount, 1);
        itemIcon.SetItemIconData(item);
        labOwned.Text = $"{UIData.StrColorDarkRed}拥有 {UIData.ColorText($"{item.NowAmount}", AmountColor)} 件{UIData.StrColorEnd}";
        labMost.Write(this.maxCount);
        chooser.SetRange(1, this.maxCount);
    }

    public void UpdateButtonText(int chipAmount) => labConfirm.Text = chipAmount == maxCount ? "修炼" : "确定";

    public void UseButton()
    {
        CloseScreen();
        onChosen?.Invoke(chooser.Amount);
    }
}
