/*
 * Opens two reward popups through static Show methods, each handing UI.Dialog its own layout and a
 * callback that fills the inherited list with a title, a tip line and the goods.
 */
namespace GameUI;

/// <summary>Goods that the player has just got, however many.</summary>
public sealed class TaskGetRewardDialog : RewardListDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TaskGetReward, [BackGround, "UI/Dialog/Misc/TaskGetRewardDialog"]);

    public static void Show(List<ItemAmount> itemAmounts)
    {
        // Without an audio controller the sound is skipped and the dialog still opens.
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        UI.Dialog.ShowUI<TaskGetRewardDialog>(ThisInfo,
            dialog => dialog.ShowList("获得物品", GetItemDialog.strContentTips[0], itemAmounts));
    }
}

/// <summary>Rewards that a box holds, under a title.</summary>
public sealed class TaskRewardListDialog : RewardListDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TaskRewardList, [BackGround, "UI/Dialog/Common/TaskRewardListDialog"]);

    public static void Show(string title, List<RewardItemInfo> rewards) =>
        UI.Dialog.ShowUI<TaskRewardListDialog>(ThisInfo, dialog => dialog.ShowList(title, GetItemPreviewDialog.strContentTips[0], rewards));
}
