namespace GameClient;

/// <summary>Why a level can't be entered or swept, if it can't.</summary>
public enum CampaignEnterState
{
    Locked, RequireLevel, RequireThreeStar, Limited, NeedStamina, NoSweepTicket, NoGem, Finish, CanEnter, NotToday
}

// Fighting it. The start takes a small part of the stamina and the win the rest, so that losing costs little.
public partial class CampaignInfo
{
    const int LevelThatTeachesLosing = 1003;

    bool isFailTold; // a report that is sent again is no second loss

    public int TodayPlayedTimes
    {
        get => Client.System.DailyValue[PlayedKey(Data.MapID)].OptInt(0);
        set => Client.System.DailyValue[PlayedKey(Data.MapID)] = value;
    }

    /// <summary>Always 1 where there is no limit.</summary>
    public int RemainPlayTimes => Data.PlayLimit < 1 ? 1 : Math.Max(0, Data.PlayLimit - TodayPlayedTimes);

    protected override string Module => "Campaign";
    protected override int EnterStamina => Data.EnterStamina;

    /// <summary>The first level behind it that can be entered, or null.</summary>
    public CampaignInfo? NextCanEnterCampaign => NextCampaign is { CanEnter: false } next ? next.NextCanEnterCampaign : NextCampaign;

    /// <summary>The name of a level's counter of the day. Realm reckons with it as well.</summary>
    public static string PlayedKey(int mapID) => $"Campaign_{mapID}_Played";

    public override CampaignEnterState GetEnterState()
    {
        if (!Unlocked) return CampaignEnterState.Locked;
        if (Data.Chapter is null) return CampaignEnterState.CanEnter;
        if (IsGuild) return GetGuildEnterState();
        if (Client.Me.Level < Data.Chapter.EnterLevel) return CampaignEnterState.RequireLevel;
        if (RemainPlayTimes < 1 || !Data.IsRepeat && ClearRank > 0) return CampaignEnterState.Limited;
        return Client.Me.Stamina.NowValue < Data.EnterStamina ? CampaignEnterState.NeedStamina : CampaignEnterState.CanEnter;
    }

    /// <summary>Starts with the team that was saved last.</summary>
    public override void StartGame(Action<bool>? onDone) =>
        Client.DataPack.Ask("Campaign", "Start", [Data.MapID, Client.Campaign.Team.PetToJson()], onDone, reply =>
            EnterBattle(reply[0].AsInt(), reply[1].AsLong()));

    public override void GameWin(Action<bool>? onDone)
    {
        var battle = Client.Game.GameInfo;
        int stars = Math.Max(1, battle.ClearRank), milliseconds = (int)(battle.timePassLevel * 1000);
        var items = RewardItemInfo.EncodeListParam(battle.Reward.GetDroppedItemsList());
        JArray result = [Data.MapID, stars, battle.Reward.GoldReward, items, Data.Chapter?.ID, milliseconds, PetIsDead];
        Client.DataPack.AskForExp("Campaign", "GameWin", result, Data.EnterStamina - GetEnterStamina(), onDone, (CampaignWinReply reply) =>
        {
            TakeWinnings(reply, battle);
            TakeCounters(reply, battle);
            int before = ClearRank;
            SetClearRank(Math.Max(before, stars));
            Client.EventMgr.Send(new LevelWon(Data.MapID, before, ClearRank, false, false) { What = EventEnum.Game_Campaign_Win });
            Client.EventMgr.Send(new CampaignFought(Data.MapID, stars));
        });
    }

    public override void GameFail(Action<bool>? onDone)
    {
        TellOfFail();
        Client.DataPack.Ask("Campaign", "GameFail", [Data.MapID], onDone, reply => ClearTime = reply[0].AsInt());
    }

    /// <param name="stamina">What is left, and since when it comes back.</param>
    protected void EnterBattle(int stamina, long restoreStart)
    {
        isFailTold = false;
        InitEnemy();
        Client.Me.Stamina.SetValue(stamina, restoreStart);
        Client.Game.SetUp(this, GameMode.Campaign, Client.Campaign.Team);
        Client.EventMgr.Send(new LevelStarted(Data.MapID, false) { What = EventEnum.Game_Campaign_Start });
        InitDrop();
        Client.Game.StarLimitTime = Data.StarAcchievementLimitTime;
        Client.Game.StartGame(Data.SceneName);
    }

    protected void TellOfFail()
    {
        if (isFailTold) return;
        isFailTold = true;
        Client.EventMgr.Send(new LevelLost(Data.MapID) { What = EventEnum.Game_Campaign_Fail });
        if (Data.MapID == LevelThatTeachesLosing) Client.EventMgr.SendEvent(EventEnum.Task_BattleFail, []);
    }

    void TakeCounters(CampaignWinReply reply, GameInfo battle)
    {
        SaveTodayDropCount(battle.Reward.DroppedItems);
        if (Data.PlayLimit > 0) TodayPlayedTimes = reply.Played;
        ClearTime = reply.Battles;
        Client.Campaign.Team.PetInfo?.PetEnergy.SetValue(reply.PetEnergy, reply.PetRestoreStart);
    }
}
