/*
 * Previews rewards in a dialog that its button simply closes, with no queue: Show opens it, and
 * the callback fills it through the inherited ShowList, which picks a row or a scrolling list by
 * their number.
 */
namespace GameUI;

/// <summary>Shows what the player would receive.</summary>
public sealed class GetItemPreviewDialog : RewardListDialog
{
    public static readonly string[] strContentTips = ["你将获得以下物品", "完成任务后你将获得以下奖励"];

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetItemPreview,
        [BackGround, "UI/Dialog/Common/GetItemPreviewDialog"]) { IsOnCloseClear = true };

    public static void Show(string title, List<ItemAmount> rewards, string? contentTip = null)
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        // Without a contentTip the first of strContentTips stands below the title.
        UI.Dialog.ShowUI<GetItemPreviewDialog>(ThisInfo, dialog => dialog.SetListData(title, contentTip ?? strContentTips[0], rewards));
    }

    public void SetListData(string title, string contentTip, List<ItemAmount> list) => ShowList(title, contentTip, list);
    public void GetItemDialogButtonOK() => CloseScreen();
}
