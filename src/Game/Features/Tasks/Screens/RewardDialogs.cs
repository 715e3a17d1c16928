namespace GameUI;

/// <summary>Goods that the player has just got, however many.</summary>
public sealed class TaskGetRewardDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_TaskGetReward, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Misc/TaskGetRewardDialog"]);

    public LoopListContent content = null!;
    List<ItemAmount> items = [];

    public static void Show(List<ItemAmount> itemAmounts) =>
        UI.Dialog.ShowUI<TaskGetRewardDialog>(ThisInfo, dialog => dialog.items = itemAmounts);

    public override void SetData()
    {
        content.setData(items);
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
    }
}

/// <summary>Rewards in one row under a title.</summary>
public sealed class TaskRewardListDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_TaskRewardList, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Common/TaskRewardListDialog"]);

    public Label labTitle = null!;
    public LoopListContent scrollContent = null!;
    List<RewardItemInfo> rewards = [];

    public static void Show(string title, List<RewardItemInfo> rewards) =>
        UI.Dialog.ShowUI<TaskRewardListDialog>(ThisInfo, dialog => (dialog.labTitle.Text, dialog.rewards) = (title, rewards));

    public override void SetData() => scrollContent.setData(rewards);
}
