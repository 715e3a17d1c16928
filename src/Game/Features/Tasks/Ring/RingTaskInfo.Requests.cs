using OrvPlugin.Security;

namespace GameClient;

public enum RingCurrency { Gem, Gold }

public sealed partial class RingTaskInfo
{
    readonly HashSet<string> underWay = [];

    public bool HasDevoteItem => Data.DevoteItem is { } wanted && wanted.Data.MyInfo?.Amount >= wanted.Amount;

    /// <summary>Pays the fee and takes the ring, from its beginning.</summary>
    public void StartTask(Action<bool>? onDone) => Ask(!Module.IsUsedUp && State is RingTaskState.Locked or RingTaskState.Fail,
        "StartTask", [Data.ID], onDone, reply =>
        {
            Client.Me.Gold.SetAmount(reply[0].AsInt());
            Module.Load(new() { ["ID"] = Data.ID, ["State"] = (int)RingTaskState.Doing, ["EndTime"] = reply[1].AsLong() }, new(),
                Module.RingCount);
        });

    public void PauseTask(Action<bool>? onDone) => Ask(State == RingTaskState.Doing && Module.RingTaskLock.Amount >= Module.LockCost,
        "PauseTask", [Data.ID], onDone, reply =>
        {
            PauseTime = reply[0].AsLong();
            Module.RingTaskLock.SetAmount(reply[1].AsInt());
            ChangeTo(RingTaskState.Pause);
        });

    public void ContinueTask(Action<bool>? onDone) => Ask(State == RingTaskState.Pause, "ContinueTask", [Data.ID], onDone, reply =>
    {
        PauseTime = 0;
        EndTime = reply[0].AsLong();
        ChangeTo(RingTaskState.Doing);
    });

    public void GiveUpTask(Action<bool>? onDone) => Ask(IsTaken, "GiveUpTask", [Data.ID], onDone, _ =>
    {
        Client.EventMgr.SendEvent(EventEnum.RingTask_GiveUp, []);
        PauseTime = 0;
        EndTime = 0;
        stat.Root.Clear();
        ChangeTo(RingTaskState.Fail);
    });

    /// <summary>Pays for the ring to be done, and fetches its reward.</summary>
    public void FinishNow(RingCurrency currency, Action<bool>? onDone) => Ask(IsTaken, "FinishNow", [Data.ID, (int)currency],
        isPaid =>
        {
            if (isPaid) GetReward(onDone);
            else onDone?.Invoke(false);
        },
        reply =>
        {
            (currency == RingCurrency.Gem ? Client.Me.Gem : Client.Me.Gold).SetAmount(reply[0].AsInt());
            Client.EventMgr.SendEvent(EventEnum.RingTask_FinishNow, []);
            ChangeTo(RingTaskState.Completed);
        });

    /// <summary>Hands the goods over, which completes the ring even if its time ends while the reply is under way.</summary>
    public void Devote(Action<bool>? onDone) =>
        Ask(State == RingTaskState.Doing && HasDevoteItem, "DevoteItem", [Data.ID, Data.DevoteItem?.Data.ID], onDone, reply =>
        {
            var goods = Data.DevoteItem!;
            goods.Data.MyInfo!.SetAmount(reply[0].AsInt());
            ChangeTo(RingTaskState.Completed);
            Client.EventMgr.Send(new ItemDevoted(goods.Data.ID, goods.Amount));
            GetReward(null);
        });

    /// <summary>Takes the reward and the next ring. RingTask_CompleteTask then tells this one's row and what it has brought.</summary>
    public void GetReward(Action<bool>? onDone) => Ask(State == RingTaskState.Completed, "GetReward", [Data.ID], onDone, values =>
    {
        var reply = ServerReply.Read<RingRewardReply>(values);
        var rewards = NowTaskReward.ConvertAll(static item => new RewardItemInfo(item));
        Client.System.DailyValue[ModRingTask.TodayCounter] = reply.TodayCount;
        Client.Bag.ApplyItemAmount(reply.Rows, rewards);
        Client.EventMgr.SendEvent(EventEnum.RingTask_GetTaskReward, []);
        if (Data.IsSpecificCampaignTask) SettingsAES.SetInt(LevelSetting, 0);
        Module.Load(reply.NextRing, new(), reply.WeekCount);
        Client.EventMgr.Send(new RingTaskCompleted(Data, rewards));
    });

    static ModRingTask Module => Client.RingTask;

    // The same is never asked twice at once, and a ring that has been replaced asks nothing.
    void Ask(bool isAllowed, string action, JArray parameters, Action<bool>? onDone, Action<JArray> onReply)
    {
        if (isAllowed && Module.CurTaskInfo == this && underWay.Add(action))
            Client.DataPack.Ask("RingTask", action, parameters, Settle, onReply);
        else onDone?.Invoke(false);

        void Settle(bool isDone)
        {
            underWay.Remove(action);
            // Without a reward the player could never leave a completed ring, so the server is asked how it really stands.
            if (!isDone && state == RingTaskState.Completed && Client.IsInited) Module.RefreshInfo(null);
            onDone?.Invoke(isDone);
        }
    }
}
