/*
 * Shows which item a decomposed mount yielded, how many of it, and the player's stock. Show stores
 * the gain in the memory that UI.Dialog keeps and SetData reads it there, so the gain must be
 * stored before the dialog opens.
 */
namespace GameUI;

/// <summary>What a mount has left behind.</summary>
public sealed class MountsDecomposeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_MountsDecomposeDialog, [BackGroundNoClick, "UI/Dialog/Mounts/MountsDecomposeDialog"]);

    public Label TxtNoticeText = null!;
    public CommonItemIcon ImgGotItem = null!;
    public MountSoulStock stock = null!;

    static ItemAmount Gain => UI.Dialog.Remember<Memory>().Gain;

    public static void Show(int itemID, int itemAmount)
    {
        UI.Dialog.Remember<Memory>().Gain = new(itemID, itemAmount);
        UI.Dialog.ShowUI<MountsDecomposeDialog>(ThisInfo);
    }

    public override void SetData()
    {
        TxtNoticeText.Text = $"恭喜获得{Gain.Amount}个";
        ImgGotItem.SetItemIconData(Gain.Data);
        stock.SetData(Gain.Data);
    }

    sealed class Memory
    {
        public ItemAmount Gain = null!;
    }
}
