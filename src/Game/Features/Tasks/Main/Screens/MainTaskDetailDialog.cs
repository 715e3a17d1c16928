/*
 * Shows one main task with its character and rewards, and offers a button that runs the action
 * handed to Show. SetData draws from the stored task, and the button closes the dialog before it
 * acts.
 */
namespace GameUI;

/// <summary>A main task's longer text, whom it is about, and what its stretch will pay.</summary>
public sealed class MainTaskDetailDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TaskInfoTip, [BackGround, "UI/Dialog/MainTask/MainTaskDetailDialog"]);

    public Label txtTitle = null!, txtDescription = null!, txtAim = null!, txtWho = null!, txtRewards = null!;
    public CharacterRotate figure = null!;
    public List<RewardListItem> rewards = [];
    public Node objRewards = null!;

    MainTaskData? curData;
    Action? action;

    public static void Show(MainTaskData task, Action go) =>
        UI.Dialog.ShowUI<MainTaskDetailDialog>(ThisInfo, dialog =>
        {
            dialog.curData = task;
            dialog.action = go;
        });

    public static void Close() => UI.Dialog.GetBaseUI(ThisInfo.Type)?.CloseScreen();

    public override void SetData()
    {
        // Without a given task the current one is taken and kept, so a later redraw still shows
        // the same task.
        var task = curData ??= Client.MainTask.CurTaskInfo.mTaskData!;
        txtTitle.Text = task.Name;
        txtDescription.Text = task.Detail;
        txtAim.Text = task.Description;
        // A campaign task shows the character of its level's chapter, so its GoalParam must be the
        // number of a known level. If no hero is found, the guide stands in.
        var who = Client.Hero[task.IsCampaignTask ? Client.Campaign[int.Parse(task.GoalParam)]!.Data.Chapter!.NpcId : task.NpcID]
            ?? Client.Hero[ModMainTask.Guide]!;
        txtWho.Text = who.Name;
        figure.ShowSingleHero(who);

        // A step that pays nothing itself shows what a later one pays: 7-4 without rewards shows
        // those of 7-5, if that has any.
        var goods = task.StretchReward;
        objRewards.Active = goods.Count > 0;
        txtRewards.Text = task.IsFinal ? "任务奖励" : "走完这一程可得";
        rewards.ShowEach(goods, static (slot, reward) => slot.OnSetItemData(0, reward));
    }

    public void OnGotoBtnClicked()
    {
        CloseScreen();
        action?.Invoke();
    }
}
