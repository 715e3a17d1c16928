namespace GameClient;

/// <summary>In the order in which tasks are listed; None is one that waits.</summary>
public enum ImmortalTaskState { Completed, Doing, None }

/// <summary>One of the player's journeys: whom it asks for, who is away on it, and what it pays.</summary>
public sealed class ImmortalTaskInfo
{
    bool isAsking;

    public ImmortalTaskInfo(JObject json) => Read(json);

    public ImmortalTaskData Data { get; private set; } = null!;

    /// <summary>It takes at least so many heroes, all of this type and of this level or more.</summary>
    public int HeroCount { get; private set; }
    public ImmortalHeroType HeroType { get; private set; } = null!;
    public int HeroLevel { get; private set; }

    /// <summary>Empty, and 0, while it waits.</summary>
    public TeamInfo Team { get; private set; } = new();
    public long StartTime { get; private set; }

    public List<ItemAmount> RewardList { get; private set; } = [];

    public string RequirementStr => $"英雄等级不低于{HeroLevel}级，{HeroType.Description}，上阵人数不低于{HeroCount}人。";
    public int Honour => Module.Rules.Honour(Data.Duration, HeroLevel, HeroType.Honour, HeroCount);
    public int StaminaCost => Module.Rules.StaminaCost(Data.Duration);
    public bool HasStamina => Client.Me.Stamina.NowValue >= StaminaCost;
    public int FinishNowCost => StartTime == 0 ? 0 : Module.Rules.FinishNowCost(SecondsLeft);
    public bool CanGetReward => GetState() == ImmortalTaskState.Completed;

    public long SecondsLeft => Math.Max(0, Data.Duration * 60 - (StartTime == 0 ? 0 : Client.System.NowTimeStamp - StartTime));
    public string LeftTimeStr => CanGetReward ? "已完成" : $"{SecondsLeft / 3600:00}:{SecondsLeft / 60 % 60:00}:{SecondsLeft % 60:00}";

    public ImmortalTaskState GetState() =>
        StartTime == 0 ? ImmortalTaskState.None : SecondsLeft > 0 ? ImmortalTaskState.Doing : ImmortalTaskState.Completed;

    /// <summary>Heroes are free again when the time is over, before the reward is fetched.</summary>
    public bool IsWorkingHero(int heroID) => GetState() == ImmortalTaskState.Doing && Team.IsInTeam(heroID);

    public List<HeroInfo> GetAvailableHeros() =>
        Client.Me.GetMyHeros().FindAll(hero => hero.Level >= HeroLevel && HeroType.Takes(hero.Data.HeroType) && !hero.IsWorking);

    public void Start(TeamInfo team, Action<bool>? onDone) =>
        Ask(StartTime == 0 && HasStamina, "Start", [Data.ID, new JArray(team.GetIDList())], onDone, reply =>
        {
            (Team, StartTime) = (team, reply[0].AsLong());
            Client.Me.Stamina.SetValue(reply[1].AsInt(), reply[2].AsLong());
            Client.EventMgr.SendEvent(EventEnum.ImmortalTask_Start, [Data.ID]);
        });

    public void GiveUp(Action<bool>? onDone) => Ask(StartTime != 0, "GiveUp", [Data.ID], onDone, _ =>
    {
        (Team, StartTime) = (new(), 0);
        Client.EventMgr.SendEvent(EventEnum.ImmortalTask_GiveUp, [Data.ID]);
    });

    public void GetReward(Action<bool, List<RewardItemInfo>?>? onDone)
    {
        List<RewardItemInfo>? rewards = null;
        Ask(CanGetReward, "GetReward", [Data.ID], isDone => onDone?.Invoke(isDone, rewards), reply =>
            rewards = TakeReward(reply, reply[2], reply[3], EventEnum.ImmortalTask_GetTaskReward));
    }

    public void FinishNow(Action<bool, List<RewardItemInfo>?>? onDone)
    {
        List<RewardItemInfo>? rewards = null;
        bool isAllowed = StartTime != 0 && Client.Me.Gem.Amount >= FinishNowCost;
        Ask(isAllowed, "FinishNow", [Data.ID], isDone => onDone?.Invoke(isDone, rewards), reply =>
        {
            Client.Me.Gem.SetAmount(reply[2].AsInt());
            rewards = TakeReward(reply, reply[3], reply[4], EventEnum.ImmortalTask_FinishNow);
        });
    }

    static ModImmortalTask Module => Client.ImmortalTask;

    void Read(JObject json)
    {
        (Data, StartTime, Team) = (Module.GetTaskData(json["ID"].AsInt()), json["StartTime"].OptLong(0), new());
        var require = json["Require"];
        (HeroLevel, HeroType, HeroCount) = (require[0].AsInt(), Module.GetHeroType(require[1].AsInt()), require[2].AsInt());
        RewardList = json["Reward"].AsArray().ToList(key => Module.TaskReward[key.AsInt()])
            .ConvertAll(hourly => new ItemAmount(hourly.Data.ID, hourly.Amount * ImmortalRules.HoursOf(Data.Duration)));
        if (json["Team"] is JArray heroes) Team.LoadHero(heroes, true);
    }

    // Both replies begin with the goods and the bag's rows.
    List<RewardItemInfo> TakeReward(JArray reply, JToken task, JToken honour, EventEnum happening)
    {
        var rewards = reply[0].AsArray().ToList(static pair => new RewardItemInfo(new ItemAmount(pair[0].AsInt(), pair[1].AsInt())));
        Client.Bag.ApplyItemAmount(reply[1].AsArray(), rewards);
        Read(task.AsObject());
        Client.Me.ImmortalHonour = honour.AsInt();
        Client.EventMgr.SendEvent(happening, [Data.ID, Honour]);
        return rewards;
    }

    void Ask(bool isAllowed, string action, JArray parameters, Action<bool>? onDone, Action<JArray> onReply)
    {
        if (!isAllowed || isAsking)
        {
            onDone?.Invoke(false);
            return;
        }
        isAsking = true;
        Client.DataPack.Ask("Immortal", action, parameters, Settle, onReply);

        void Settle(bool isDone)
        {
            isAsking = false;
            if (isDone) Module.CheckNotify();
            onDone?.Invoke(isDone);
        }
    }
}
