namespace GameClient;

/// <summary>One of the player's tasks on which heroes are sent away: whom it asks for, who is away on it, and what it pays.</summary>
public abstract class DispatchInfo : IReward
{
    bool isAsking;

    public DispatchData Data { get; protected set; } = null!;

    /// <summary>It takes at least so many heroes, all of this type and of this level or more.</summary>
    public int HeroCount { get; protected set; }
    public DispatchHeroType HeroType { get; protected set; } = null!;
    public int HeroLevel { get; protected set; }

    /// <summary>Empty, and 0, while it waits.</summary>
    public TeamInfo Team { get; private set; } = new();
    public long StartTime { get; private set; }

    public List<ItemAmount> RewardList { get; protected set; } = [];

    public string RequirementStr => $"英雄等级不低于{HeroLevel}级，{HeroType.Description}，上阵人数不低于{HeroCount}人。";
    public int StaminaCost => Rules.StaminaCost(Data.Duration);
    public bool HasStamina => Client.Me.Stamina.NowValue >= StaminaCost;
    public int FinishNowCost => StartTime == 0 ? 0 : Rules.FinishNowCost(SecondsLeft);

    public virtual bool IsUnderWay => StartTime != 0 && SecondsLeft > 0;
    public virtual bool CanGetReward => StartTime != 0 && SecondsLeft == 0;

    public long SecondsLeft => Math.Max(0, Data.Duration * 60 - (StartTime == 0 ? 0 : Client.System.NowTimeStamp - StartTime));

    public string LeftTimeStr => StartTime != 0 && !IsUnderWay ? "已完成" : CommonUtil.GetFullFormatTime(SecondsLeft);

    /// <summary>Whether who is away on it can't fight meanwhile.</summary>
    public abstract bool KeepsFromFights { get; }

    /// <summary>Heroes are free again when the time is over, before the reward is fetched.</summary>
    public bool IsWorkingHero(int heroID) => IsUnderWay && Team.IsInTeam(heroID);

    public List<HeroInfo> GetAvailableHeros() =>
        Client.Me.GetMyHeros().FindAll(hero => hero.Level >= HeroLevel && HeroType.Takes(hero.Data.HeroType) && !IsAway(hero));

    public void Start(TeamInfo team, Action<bool>? onDone) =>
        Ask(StartTime == 0 && HasStamina, "Start", [Data.ID, new JArray(team.GetIDList())], onDone, values =>
        {
            var reply = ServerReply.Read<DispatchReply>(values);
            Team = team;
            StartTime = reply.StartTime;
            Client.Me.Stamina.SetValue(reply.Stamina, reply.RestoreStart);
            Client.EventMgr.Send(new DispatchChanged(Data.ID) { What = Events.Start });
        });

    /// <summary>Not once the time is over: the reward would be lost.</summary>
    public void GiveUp(Action<bool>? onDone) => Ask(IsUnderWay, "GiveUp", [Data.ID], onDone, _ =>
    {
        Team = new();
        StartTime = 0;
        Client.EventMgr.Send(new DispatchChanged(Data.ID) { What = Events.GiveUp });
    });

    public void GetReward(Action<bool, List<RewardItemInfo>?>? onDone) => Claim(CanGetReward, isHurried: false, onDone);

    public void FinishNow(Action<bool, List<RewardItemInfo>?>? onDone) =>
        Claim((IsUnderWay || CanGetReward) && Client.Me.Gem.Amount >= FinishNowCost, isHurried: true, onDone);

    /// <summary>The module word of its requests.</summary>
    protected abstract string Family { get; }

    protected abstract DispatchRules Rules { get; }
    protected abstract (EventEnum Start, EventEnum GiveUp) Events { get; }

    /// <summary>Whether a hero is on any task of the family.</summary>
    protected abstract bool IsAway(HeroInfo hero);

    /// <param name="rest">What the reply says behind the goods, the bag's rows and, after hurrying, the gems.</param>
    protected abstract void OnPaid(JToken[] rest, bool isHurried);

    /// <summary>Sets the red dots after any change.</summary>
    public abstract void CheckNotify();

    protected void ReadProgress(JObject json)
    {
        StartTime = json["StartTime"].OptLong(0);
        Team = new();
        if (json["Team"] is JArray heroes) Team.LoadHero(heroes, true);
    }

    void Claim(bool isAllowed, bool isHurried, Action<bool, List<RewardItemInfo>?>? onDone)
    {
        List<RewardItemInfo>? rewards = null;
        Ask(isAllowed, isHurried ? "FinishNow" : "GetReward", [Data.ID], isDone => onDone?.Invoke(isDone, rewards), reply =>
        {
            if (isHurried) Client.Me.Gem.SetAmount(reply[2].AsInt());
            rewards = Client.Bag.Receive(reply[0].AsArray(), reply[1]);
            OnPaid([.. reply.Skip(isHurried ? 3 : 2)], isHurried);
        });
    }

    void Ask(bool isAllowed, string action, JArray parameters, Action<bool>? onDone, Action<JArray> onReply)
    {
        if (!isAllowed || isAsking)
        {
            onDone?.Invoke(false);
            return;
        }
        isAsking = true;
        Client.DataPack.Ask(Family, action, parameters, Settle, onReply);

        void Settle(bool isDone)
        {
            isAsking = false;
            if (isDone) CheckNotify();
            onDone?.Invoke(isDone);
        }
    }
}
