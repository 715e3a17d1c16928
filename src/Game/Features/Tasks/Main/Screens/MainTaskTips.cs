using Game;

namespace GameUI;

/// <summary>Asks, after a talk, whether to fight the battle that it was about.</summary>
public sealed class TaskFightDialog : TipUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TaskFight, ["UI/Tip/NoClickBGTip", "UI/Dialog/MainTask/TaskFightDialog"]);

    public Label text = null!;
    public CharacterRotate figure = null!;

    public static void Show(MainTaskData task) => Show<TaskFightDialog>(ThisInfo, tip =>
    {
        tip.text.Text = task.Description;
        tip.figure.ShowSingleHero(Client.Hero[task.NpcID]!);
    });

    public void OnFightClick()
    {
        CloseScreen();
        FightPrepareBoard.Show(FightPrepareClass.MainTaskFight);
    }
}

/// <summary>The banner with the name of a main task that was done away from the panel.</summary>
public sealed class MaintaskTip : BannerTip
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Tip_MainTask, ["UI/Tip/MaintaskTip"]);

    protected override float StaySeconds => 2.5f;

    public static void Show(string text) => Show<MaintaskTip>(ThisInfo, tip => tip.SetText(text));

    // The window with the task's rewards has the same heading.
    protected override void OnCreate() => this.Hear((MainTaskCompleted done) =>
    {
        if (done.Rewards is { Count: > 0 }) CloseScreen();
    });
}

public sealed class MainTaskNews : UIListener
{
    MainTaskData? held;

    public override void Register()
    {
        On((MainTaskMet met) =>
        {
            if (met.Task is not { GoalType: "TaskOperate" or "TaskCampaign" } task) return;
            if (Client.Game.MapInfo is null) Announce(task);
            else held = task; // the result of a battle has news enough
        });
        On(EventEnum.UI_EnterMenu, () =>
        {
            if (held is null || Client.Game.MapInfo is not null) return;
            Announce(held);
            held = null;
        });
    }

    // On the main screen the window with a task's rewards, which has the same heading, opens at once.
    static void Announce(MainTaskData task)
    {
        if (!task.HasReward || UI.Dialog.CurrentMenu != UIType.Dialog_MainMenu_Main) MaintaskTip.Show(task.Name);
    }
}

/// <summary>Keeps the maps' mark on the story's level while the story goes on; the mark of a ring task stays.</summary>
public sealed class StoryMark : UIListener
{
    public override void Register() => On(static (MainTaskCompleted done) =>
    {
        if (!UIInfo.IsTasking || Client.MainTask[done.Task]?.GoalParam != $"{UIInfo.CampaignTaskID}") return;
        var next = Client.MainTask.CurTaskInfo;
        UIInfo.IsTasking = next.IsCamPaignTask;
        if (next.IsCamPaignTask) UIInfo.CampaignTaskID = int.Parse(next.mTaskData!.GoalParam);
    });
}

/// <summary>The town's farewell to the story: fireworks over whoever has just done its last task.</summary>
public sealed class StoryFarewell : UIListener
{
    MainTaskData? end;

    public override void Register()
    {
        On(EventEnum.Task_CompleteMainTask, () =>
        {
            if (Client.MainTask.CurTaskInfo.mTaskData is { NextData: null } last) end = last;
        });
        WhenQuiet(() =>
        {
            if (end is null || MainMenuGameCamera.Ins?.Target is not { } avatar) return;
            Effect.Show("effects/Homecoming", avatar.Position);
            AudioController.Instance?.SetAudio(AudioName.Audio_Show_Fireworks);
            MaintaskTip.Show(end.Name);
            end = null;
        });
    }
}
