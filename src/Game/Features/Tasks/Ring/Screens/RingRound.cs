namespace GameUI;

/// <summary>Runs from ring to ring: walks to each, shows what it has brought, and goes on until the player steps in.</summary>
public sealed class RingRound : UIListener
{
    readonly Queue<(string Name, List<RewardItemInfo> Goods)> unshown = [];

    static ModRingTask Rings => Client.RingTask;

    /// <summary>Sends the avatar to the running ring's place, and lets it play on from there.</summary>
    public static void GotoNpc(RingTaskInfo ring)
    {
        var task = ring.Data;
        Rings.AutoPlay = true;
        if (task.IsTalkTask) Rings.CurTalkManager.SetTaskTalkInfo(task.TalkItems, task.TaskNPC);
        if (task.IsSpecificCampaignTask)
        {
            UIInfo.IsTasking = true;
            UIInfo.CampaignTaskID = ring.CampaignTaskID;
        }
        if (task.IsCollectionTask) TaskDiggingTip.Begin(int.Parse(task.TaskParam), ring.TaskChecker);
        else Client.Scene.Visit(task.TaskNPC);
        Client.EventMgr.Send(new AutoPathingSwitched(false));
    }

    /// <summary>Goes to the ring if it runs; any other wants a decision.</summary>
    public static void GoOn()
    {
        if (Rings.CurTaskInfo is { State: RingTaskState.Doing } ring) GotoNpc(ring);
        else
        {
            Rings.AutoPlay = false;
            RingTaskDialog.Show();
        }
    }

    public override void Register()
    {
        On((RingTaskCompleted done) =>
        {
            unshown.Enqueue((done.Task.Name, done.Rewards));
            if (HasSweptForIt) GameLevelInfoDialog.instance!.CloseScreen();
            ShowRewards();
        });
        On(EventEnum.RingTask_GetTaskReward, RemoveMark);
        On(EventEnum.RingTask_GiveUp, RemoveMark);
        On(EventEnum.UI_EnterMenu, () =>
        {
            if (Rings.CurTaskInfo is { State: RingTaskState.Fail }) RemoveMark();
            if (!IsInTown || UI.Dialog.CurrentDialog is not (UIType.None or UIType.Dialog_GetItem or UIType.Dialog_DevoteItem))
                Rings.AutoPlay = false;
            UI.Dialog.AfterChange(ShowRewards);
        });
        On(EventEnum.AutoPlay_RingTask, static () => Rings.DelayAct(GoOn));
    }

    /// <summary>The maps no longer point at the ring's level.</summary>
    static void RemoveMark()
    {
        if (Rings.CurTaskInfo?.CampaignTaskID == UIInfo.CampaignTaskID) UIInfo.IsTasking = false;
    }

    static bool IsInTown => UI.Dialog.CurrentMenu == UIType.Dialog_MainMenu_Main;

    static bool IsAtLevel =>
        UI.Dialog.CurrentStack.DialogList.Exists(static dialog => dialog is UIType.Dialog_GameLevel_Info or UIType.Dialog_Sweep);

    /// <summary>Whether the level that the round has opened has been swept.</summary>
    static bool HasSweptForIt => IsInTown
        && UI.Dialog.CurrentStack.DialogList is [UIType.Dialog_GameLevel_Info, UIType.Dialog_Sweep, ..];

    // What a battle or a sweep has completed waits until the player is back.
    void ShowRewards()
    {
        while (IsInTown && !IsAtLevel && unshown.TryDequeue(out var reward))
        {
            GetItemDialog.ShowInPassing($"{reward.Name}奖励", reward.Goods);
            Rings.DelayAct(ConfirmReward);
        }
    }

    static void ConfirmReward()
    {
        if (UI.Dialog.CurrentDialog != UIType.Dialog_GetItem) Rings.AutoPlay = false;
        else
        {
            GetItemDialog.instance!.PassOn();
            Client.EventMgr.SendEvent(EventEnum.AutoPlay_RingTask, []);
        }
    }
}

/// <summary>Has the ring's talk, hands its goods over or opens its level when the round reaches its character.</summary>
public sealed class RingErrand : TownErrand
{
    public override void Begin()
    {
        var talk = Client.RingTask.CurTalkManager;
        if (talk.IsTalked)
        {
            talk.Talk();
            Chat(talk);
        }
        else if (Client.RingTask.CurTaskInfo!.Level is { } level)
        {
            Client.RingTask.LeaveToPlayer();
            GameLevelInfoDialog.Show(level, isQuick: false, -1);
        }
        else DevoteItemDialog.Show();
    }

    protected override bool LeadsTo(DisplayEntrance entrance) =>
        Client.RingTask is { AutoPlay: true, IsInRingTask: true, CurTaskInfo: { } ring, CurTalkManager: var talk }
        && ring.Data.TaskNPC == entrance.NpcId && (talk.IsTalked || ring.Data.DevoteItem is not null || ring.Level is not null);

    static void Chat(TaskTalkManager talk)
    {
        if (talk.talkParam is not { } line) return;
        Client.RingTask.DelayAct(() =>
        {
            if (talk.talkParam != line) return;
            talk.OnNextTalk();
            Chat(talk);
        });
    }
}
