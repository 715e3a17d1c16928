/*
 * Shows the current main task on the main screen and takes the player to whatever it asks for.
 * GotoNpc, run by a press or by StoryRoad, reports a task that is no longer under way; otherwise
 * it loads the task's talk and then opens a screen, starts digging, shows a level or sends the
 * avatar to a character. On arrival MainTaskErrand plays the talk that was loaded before the walk.
 * The events for a completed task and an ended talk come back to the panel, which shows rewards,
 * redraws itself or offers the battle.
 */
namespace GameUI;

/// <summary>The main screen's panel that says what the story asks for next. A press on it leads there.</summary>
public sealed class TaskInfoDialog : Component
{
    const string Done = "任务完成";
    const string LevelHint = "少侠可通过右下角日常任务里的活动来获得想要的英雄经验，金币和各种所需材料。";

    public Label TaskName = null!, underLine = null!, txtStep = null!, txtProgress = null!;
    public Node hideObject = null!, goAfterwards = null!;

    /// <summary>Lights that run round it, unless a ring task has the player's attention.</summary>
    public UIEffect_Trail_Load trialLoad = null!;

    /// <summary>
    /// The progress that is on display. SetData puts -1 here, so the next frame writes the text
    /// anew even if the new task stands at the same number as the last.
    /// </summary>
    int shownProgress;

    public static TaskInfoDialog? Ins { get => field.OrNull(); private set; }

    static MainTaskInfo mTaskInfo => Client.MainTask.CurTaskInfo;

    public void SetData()
    {
        var task = mTaskInfo.mTaskData;
        // A missing task passes this test too, so the error texts below stay visible; only a last
        // task, with no NextData, gives way to goAfterwards.
        hideObject.Active = task is not { NextData: null };
        goAfterwards.Active = !hideObject.Active;
        TaskName.Text = task?.Name ?? "任务异常";
        underLine.Text = task?.Description ?? "任务异常";
        txtStep.Text = task?.Number ?? "";
        if (task is null) Log.Error("TaskInfo Error");
        shownProgress = -1;
    }

    public void GotoNpc()
    {
        if (mTaskInfo.mTaskData is not { } task) return;
        Client.RingTask.AutoPlay = false;
        if (mTaskInfo.State != TaskState.Doing)
        {
            mTaskInfo.Report();
            return;
        }
        if (task.ID == ModMainTask.WearingTask) TextTip.Show("请穿戴装备");
        // Loaded before anything moves, because both Talk() below and MainTaskErrand on arrival
        // play what CurTalkManager holds.
        if (mTaskInfo.IsTalkTask || mTaskInfo.IsCampaignTalkTask)
            Client.MainTask.CurTalkManager.SetTaskTalkInfo(task.TalkItems, task.NpcID);

        if (!task.IsMove || mTaskInfo.IsPlayerLevelTask) Client.Scene.StandStill(); // or a door would open behind the talk
        // StoryRoad switches itself off before it calls this method, so for a talk it is this call
        // that keeps it going. It also notes a lesson before the lesson's screen opens.
        StoryRoad.Follow(task);
        // The first case that fits wins: a level task with a GotoViewName opens that screen and
        // never reaches GoToLevel, and a travel day already signed for falls through to the later
        // cases.
        if (!task.IsMove)
        {
            TalkStage.SetUp(task.ID);
            Client.MainTask.CurTalkManager.Talk();
        }
        else if (mTaskInfo.IsPlayerLevelTask) ShowLevelHint();
        else if (mTaskInfo.IsTravelDayTask && !Client.SignIn.NormalSign) SignInDialog.Show();
        else if (mTaskInfo.IsCollectionTask) TaskDiggingTip.Begin(int.Parse(task.GoalParam), mTaskInfo.TaskChecker!);
        else if (task.GotoViewName != "") Screens.Show(task.GotoViewName);
        else if (task.IsCampaignTask) GoToLevel(task, Client.Campaign[int.Parse(task.GoalParam)]);
        else Visit(task, task.NpcID);
    }

    public void RewardCheck()
    {
        if (mTaskInfo.mTaskData is { } task) MainTaskDetailDialog.Show(task, GotoNpc);
    }

    protected override void OnCreate()
    {
        Ins = this;
        Client.EventMgr.AddListener(EventEnum.Task_CompleteMainTask, OnRewardGetCheck);
        Client.EventMgr.AddListener(EventEnum.Task_EndTalk, ShowTaskFightDialog);
    }

    protected override void OnEnable() => SetData();

    protected override void OnFrame()
    {
        // Equal values mean that the lights are wrong: on during a ring task, or off without one.
        // Switching only then spares a call in each frame.
        if (trialLoad.IsOn == Client.RingTask.IsInRingTask) trialLoad.SetIsOn(!trialLoad.IsOn);
        if (mTaskInfo.TaskChecker is null || shownProgress == mTaskInfo.Progress) return;
        shownProgress = mTaskInfo.Progress;
        txtProgress.Text = mTaskInfo.Goal > 1 ? mTaskInfo.ProgressStr : "";
    }

    protected override void OnDestroy()
    {
        // A newer panel may have taken Ins by now, and must keep it.
        if (ReferenceEquals(Ins, this)) Ins = null;
        if (Client.Ins == null) return;
        Client.EventMgr.RemoveListener(EventEnum.Task_CompleteMainTask, OnRewardGetCheck);
        Client.EventMgr.RemoveListener(EventEnum.Task_EndTalk, ShowTaskFightDialog);
    }

    /// <summary>Has the maps point at a level. Only whoever is new in its chapter is led to the character who knows the way.</summary>
    static void GoToLevel(MainTaskData task, CampaignInfo? level)
    {
        // Set before the checks below, so the maps point at the level even when the player is
        // first sent to a character.
        UIInfo.IsTasking = true;
        UIInfo.CampaignTaskID = int.Parse(task.GoalParam);
        if (level is not { Data.Chapter: { } chapter }) return;
        // One clear of the chapter's first level is enough, even with ClearRank 0, and so is
        // standing beside its character. A locked level leads to that character all the same.
        bool knowsTheWay = chapter.FirstCampaign is { ClearRank: > 0 } or { ClearTime: > 0 } || ModScene.IsBeside(chapter.NpcId);
        if (!knowsTheWay || !level.Unlocked)
        {
            Visit(task, chapter.NpcId);
            return;
        }
        GameLevelInfoDialog.LeadsOn = level is { ClearRank: 0, ClearTime: > 0 };
        GameLevelInfoDialog.Show(level, true, -1);
    }

    static void Visit(MainTaskData task, int npc)
    {
        if (ModMainTask.TasksThatCloseDialogs.Contains(task.ID)) UI.Dialog.NeedCloseUI = true;
        Client.Scene.Visit(npc);
    }

    static void ShowLevelHint() => StoryGuideDialog.Show(new()
    {
        HeroID = ModMainTask.Guide, isLeft = true, HideFinger = true, ShowAnchor = new(0.5f), ShowPosition = new(-90, 200, 0),
        Content = LevelHint, Next = CloseLevelHint,
    });

    // Whoever clicks on the button of which it speaks, or on another one, means that; only the panel would say it all again.
    static void CloseLevelHint()
    {
        var ui = UI.Help.World.Get<UiSystem>();
        bool isClick = ui.World.Get<Input>().WasReleased(PointerButton.Left);
        // Looked up while the hint is still open, since its canvas is the bound below which to
        // search. The click itself waits until the hint is closed.
        var behind = isClick ? ui.VisualAt(ui.Pointer.Position, below: StoryGuideDialog.Ins!.Node.GetAbove<Canvas>()) : null;
        UI.Help.CloseUI();
        if (behind?.Node.GetAbove<Button>() is { } meant && meant.Node.GetAbove<TaskInfoDialog>() == null) ui.Click(meant.Node);
    }

    void OnRewardGetCheck(EventEnum eventType, object[] args)
    {
        if (Happening.Read(eventType, args) is MainTaskCompleted { Rewards: { Count: > 0 } list, Task: var task })
        {
            // A single new item is enough for the full window. Amounts are compared after the
            // reward has arrived: 5 received and 5 owned is new, 5 received and 6 owned is not.
            if (list.Exists(reward => IsNews(reward, task))) GetItemDialog.Show(Done, list, GetItemDialog.strContentTips[1]);
            else GetItemDialog.ShowInPassing(Done, list, GetItemDialog.strContentTips[1]);
        }
        SetData();
    }

    /// <summary>Whether the player had none of it, and no earlier task has brought any: they want to read what it is.</summary>
    static bool IsNews(RewardItemInfo reward, string task) => reward.Data.InBag && reward.NowAmount <= reward.Amount
        && !Client.MainTask.GetAllTaskData().TakeWhile(earlier => earlier.ID != task)
            .Any(earlier => earlier.RewardList.Exists(item => item.Data == reward.Data));

    void ShowTaskFightDialog(EventEnum eventType, object[] args)
    {
        // Other talks end without a battle.
        if (mTaskInfo.IsCampaignTalkTask) TaskFightDialog.Show(mTaskInfo.mTaskData!);
    }
}

/// <summary>Plays the story's talk when the avatar reaches the character who has it.</summary>
public sealed class MainTaskErrand : TownErrand
{
    protected override int Order => 1;

    static TaskTalkManager Talk => Client.MainTask.CurTalkManager;

    public override void Begin() => Talk.Talk();

    /// <summary>
    /// TalkStage takes IsTalked turning false as the end of a talk, so here it means one still to
    /// be held. The number keeps another character's entrance from starting it.
    /// </summary>
    protected override bool LeadsTo(DisplayEntrance entrance) => Talk.IsTalked && Talk.npcId == entrance.NpcId;
}
