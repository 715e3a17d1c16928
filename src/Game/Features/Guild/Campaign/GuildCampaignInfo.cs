namespace GameClient;

/// <summary>Whether the player may have a level, or why not: it hasn't been reached, or another member holds it.</summary>
public enum CampaignPrepareState { OK, NotOpen, InPrepare, InPlay }

/// <summary>A level of the guild's campaign, whose bosses keep their wounds from one member's battle to the next.</summary>
public sealed class GuildCampaignInfo(CampaignData data) : CampaignInfo(data)
{
    const float NoLife = 1e-8f;

    CampaignPrepareState prepareState;

    /// <summary>Who holds the level, and since when.</summary>
    public PlayerInfo? CurrentPlayer { get; private set; }
    public long PrepareTimeStamp { get; private set; }

    /// <summary>A hold runs out by itself.</summary>
    public CampaignPrepareState PrepareState =>
        prepareState == CampaignPrepareState.NotOpen || RemainPrepareTime > 0 ? prepareState : CampaignPrepareState.OK;

    /// <summary>The seconds for which the level is held, and those that are left of them.</summary>
    public int PrepareTime =>
        Client.System.GetMiscValue<int>(prepareState == CampaignPrepareState.InPlay ? "Game.TimeLimit" : "Campaign.Guild.PrepareTimeLimit");

    public long RemainPrepareTime => PrepareTime - (Client.System.NowTimeStamp - PrepareTimeStamp);

    protected override string Module => "GuildCampaign";

    /// <summary>Realm reckons with it as well.</summary>
    public static int GoldFor(float damage, float ratio) => (int)(damage * ratio);

    /// <summary>Asks who holds the level, and how its bosses are.</summary>
    public void QueryPrepare(Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "GetState", [Data.MapID], onDone, (LevelHoldReply reply) =>
        {
            TakeHold(reply);
            if (prepareState != CampaignPrepareState.NotOpen) TakeBossLife(reply.Life ?? []);
        });

    /// <summary>Asks to hold the level; it is the player's if <see cref="PrepareState"/> is OK afterwards.</summary>
    public void StartPrepare(Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "EnterPrepare", null, onDone, (LevelHoldReply reply) => TakeHold(reply));

    public void CancelPrepare(Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "CancelPrepare", null, onDone, _ => prepareState = CampaignPrepareState.OK);

    public override void StartGame(Action<bool>? onDone) =>
        Client.DataPack.Ask(Module, "Start", [Data.MapID], onDone, (GuildCampaignStartReply reply) =>
        {
            if (reply.Life is { } life) TakeBossLife(life); // others may have fought since the player looked
            BossDamage = 0;
            BossDamagePercent = 0;
            PetIsDead = false;
            EnterBattle(reply.Stamina, reply.RestoreStart);
        });

    public override void GameWin(Action<bool>? onDone) => Report(isBeaten: true, onDone);

    /// <summary>A lost battle counts like a won one, with the damage that it has done.</summary>
    public override void GameFail(Action<bool>? onDone)
    {
        TellOfFail();
        Report(isBeaten: false, onDone);
    }

    internal void Forget()
    {
        prepareState = CampaignPrepareState.OK;
        PrepareTimeStamp = 0;
        CurrentPlayer = null;
        BossLife.Clear();
    }

    // Nothing changes before the realm has agreed, so a report that has failed can be sent again.
    void Report(bool isBeaten, Action<bool>? onDone)
    {
        var battle = Client.Game.GameInfo;
        int gold = battle.Reward.GoldReward + GoldFor((long)BossDamage, Client.Campaign.TeamCampaignDamageGoldRatio);
        Client.DataPack.AskForExp(Module, "GameOver", MakeReport(battle, gold), 0, onDone, (GuildCampaignReply reply) =>
        {
            battle.Reward.GoldReward = gold;
            TakeWinnings(reply, battle);
            SaveTodayDropCount(battle.Reward.DroppedItems);
            int before = ClearRank;
            SetClearRank(Math.Max(before, battle.ClearRank));
            Client.Campaign.TodayTeamPlayedTimes = reply.Played;
            Client.Campaign.Team.PetInfo?.PetEnergy.SetValue(reply.PetEnergy, reply.PetRestoreStart);
            Client.EventMgr.Send(
                new LevelWon(Data.MapID, before, ClearRank, false, false, isBeaten) { What = EventEnum.Game_Campaign_Win });
        });
    }

    // A battle that beats a level before the chapter's last reports the next one, with its bosses whole.
    JArray MakeReport(GameInfo battle, int gold)
    {
        bool isBeaten = BossLife.Values.Sum() <= NoLife, isCleared = isBeaten && Data.Chapter!.LastCampaign == this;
        var reported = isBeaten && !isCleared ? new GuildCampaignInfo(NextCampaign!.Data) : this;
        if (reported != this) reported.InitBossLife();
        var items = RewardItemInfo.EncodeListParam(battle.Reward.GetDroppedItemsList());
        int stars = AllStars * (Data.Index + (isBeaten ? 1 : 0));
        return [reported.Data.MapID, stars, gold, items, reported.EncodeBossLife(), (long)BossDamage, isCleared, PetIsDead];
    }

    JArray EncodeBossLife() => JArray.From(BossLife, static boss => new JArray { boss.Key, (double)boss.Value });

    void TakeHold(LevelHoldReply reply)
    {
        prepareState = reply.State ?? CampaignPrepareState.NotOpen;
        PrepareTimeStamp = reply.Since ?? PrepareTimeStamp;
        if (reply.Holder is { Count: > 0 } holder) CurrentPlayer = PlayerInfo.From(holder);
    }

    void TakeBossLife(JArray life)
    {
        InitBossLife();
        foreach (var boss in life) SetBossLife(boss[0].AsInt(), boss[1].OptFloat(0));
        if (life.Count == 0) Reset();
        if (Client.Campaign.NowTeamCampIndex == Data.MapID) Client.Campaign.TakeBossLife(life);
    }
}
