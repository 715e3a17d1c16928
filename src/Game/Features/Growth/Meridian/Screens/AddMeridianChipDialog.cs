/*
 * Previews spending stones on a hero's meridians before anything is spent. Show stores the
 * callback and calls SetData, which draws the chart and limits the chooser; ShowAmount then works
 * out how far an amount reaches, and UseButton hands the chosen amount to the callback. ShowAmount
 * relies on the meridians and chart points that SetData leaves behind.
 */
namespace GameUI;

/// <summary>Asks how many stones are to be used, and shows on the hero's meridians how far they reach.</summary>
public sealed class AddMeridianChipDialog : DialogUI
{
    const string AmountColor = "00C800";

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_AddMeridianChipDialog, [BackGround, "UI/Dialog/Character/AddMeridianChipDialog"]);

    int maxCount = 1;
    MeridianInfo? meridians; // of whom the stones belong to
    Action<int>? onChosen;

    public CommonItemIcon itemIcon = null!;
    public AmountChooser chooser = null!;
    public MeridianChart chart = null!;
    public Label labOwned = null!, labMost = null!, labConfirm = null!;

    public static void Show(ItemData item, int maxCount, Action<int> onChosen) =>
        UI.Dialog.ShowUI<AddMeridianChipDialog>(ThisInfo, dialog =>
        {
            dialog.onChosen = onChosen;
            dialog.SetData(item, maxCount);
        });

    public void SetData(ItemData item, int maxCount)
    {
        // At least 1, so that the chooser's range from 1 never turns upside down.
        this.maxCount = Math.Max(maxCount, 1);
        itemIcon.SetItemIconData(item);
        labOwned.Text = $"{UIData.StrColorDarkRed}拥有 {UIData.ColorText($"{item.NowAmount}", AmountColor)} 件{UIData.StrColorEnd}";
        labMost.Write(this.maxCount);
        meridians = (item as SoulStone)?.Hero?.MyInfo?.Meridian;
        // An item without a hero's meridians gets the chart of rank 1, which ShowAmount fills from
        // level 0.
        chart.SetData(Client.Meridian.GetMeridianItems(meridians?.ShownRank ?? 1));
        chooser.SetRange(1, this.maxCount);
    }

    public void ShowAmount(int chipAmount)
    {
        UpdateButtonText(chipAmount);
        int level = meridians?.MeridianLevel ?? 0;
        int stones = chipAmount + (meridians?.StoneInNextLevel ?? 0);
        // Points[level] is the point after the last full one. From level 2 with 3 stones in the
        // next, 10 more make 13: a third point of 5 leaves 8, too few for a fourth of 10, so Fill
        // gets 3 and 8.
        while (level < chart.Points.Count && stones >= chart.Points[level].UpgradeStone)
        {
            stones -= chart.Points[level].UpgradeStone;
            level++;
        }
        chart.Fill(level, stones, run: true);
    }

    public void UpdateButtonText(int chipAmount) => labConfirm.Text = chipAmount == maxCount ? "修炼" : "确定";

    public void UseButton()
    {
        CloseScreen();
        onChosen?.Invoke(chooser.Amount);
    }
}
