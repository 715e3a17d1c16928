using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModPinnacleArena PinnacleArena => Find<ModPinnacleArena>();
}

/// <summary>The pinnacle arena: a ladder in seasons, on which a match has as many bouts as the rival's place asks for teams.</summary>
public sealed partial class ModPinnacleArena() : LadderModule(ArenaKeys, GameMode.PinnacleArena,
    EventEnum.Game_PinnacleArena_BuyTicket, EventEnum.Game_PinnacleArena_ResetCD)
{
    public static readonly ArenaKeys ArenaKeys = new("PinnacleArena", "PArena");

    readonly List<DuelData> pinnacleArenaList = [];

    /// <summary>The place and the day for which the rivals were offered.</summary>
    (int Place, JObject? Day) offeredFor;

    [NotASetting] public PinnacleArenaInfo PinnacleArenaInfo { get; private set; } = new();
    [NotASetting] public int SeasonID { get; private set; }
    [NotASetting] public long SeasonEndTime { get; private set; }

    /// <summary>The best place of all seasons; 0 before the first match.</summary>
    [NotASetting] public int HistoryRanking { get; set; }

    /// <summary>How many places there are; 0 if the server doesn't tell.</summary>
    [NotASetting] public int LadderLength { get; private set; }

    /// <summary>The rivals on offer, the best first; null until they are fetched.</summary>
    [NotASetting] public List<PinnacleArenaEnemy>? EnemyPlayers { get; private set; }

    /// <summary>What each day's end brings, and what a season's.</summary>
    public RewardBands RewardList { get; } = [];
    public RewardBands SeasonRewardList { get; } = [];

    public override int LimitBuyTicket => Client.Me.VIPLevel.Data.LimitBuyPinnacleArenaTicket;
    public int NowTeamNumber => GetTeamNumber(Ranking);

    /// <summary>The seconds between two seasons, until this one ends, and until the next begins.</summary>
    public long SeasonCD => (long)Misc("SeasonCDTime") * ModSystem.OneDayTimeSeconds;
    public long SeasonRemainTime => SeasonEndTime - Client.System.NowTimeStamp;
    public long NewSeasonStartTime => SeasonRemainTime + SeasonCD;
    public bool IsSeasonEnd => SeasonRemainTime <= 0;
    public override bool IsClosed => IsSeasonEnd;

    public int GetStage(int ranking) => PinnacleArenaRules.StageOf(ranking, Misc("Stage1"), Misc("Stage2"));

    /// <summary>
    /// What a place is worth on a ladder with a place for everybody. On a shorter one the last would else ask as much as the first.
    /// </summary>
    public int PlaceOnFullLadder(int ranking)
    {
        int full = Misc("FirstRanking") - 1;
        return LadderLength > 0 && LadderLength < full ? ranking * full / LadderLength : ranking;
    }

    public int GetTeamNumber(int ranking) => PinnacleArenaRules.TeamsOn(GetStage(ranking));
    public DuelData GetRandomPinnacleArena() => pinnacleArenaList[MapInfo.Chance.Next(pinnacleArenaList.Count)];

    public void GetState(Action<bool>? onDone) => Ask("GetState", null, onDone, (PinnacleStateReply reply) => TakeState(reply));

    /// <summary>Fetches the player's place, and whatever else the board shows that is missing or out of date.</summary>
    public void RefreshInfo(Action<bool>? onDone) => GetState(isDone =>
    {
        if (isDone && !IsSeasonEnd) FetchRest(onDone);
        else onDone?.Invoke(isDone);
    });

    public void RefreshEnemy(Action<bool>? onDone) => Ask("RefreshEnemy", null, onDone, reply =>
    {
        EnemyPlayers = reply[0].AsArray().ToList(RivalInfo.From<PinnacleArenaEnemy>);
        offeredFor = (Ranking, Today);
    });

    /// <summary>Has the next refresh offer others, wherever the player stands then.</summary>
    internal void SeekOtherRivals() => offeredFor = default;

    /// <summary>Challenges a rival; a team without anybody leaves its bout to the rival.</summary>
    public void StartGame(IReadOnlyList<TeamInfo> teamInfos, PinnacleArenaEnemy enemy, Action<bool>? onDone)
    {
        if (!CanEnter) onDone?.Invoke(false);
        else
        {
            PinnacleArenaInfo.SetSides(teamInfos, enemy);
            PinnacleArenaInfo.StartGame(onDone);
        }
    }

    /// <summary>The newest first.</summary>
    public void GetBattleLog(Action<bool, List<BattleLog>?> onDone) => Fetch("GetBattleLog", null, onDone,
        static reply => reply[0].AsArray().Select(static BattleLog (match) => new PinnacleArenaBattleLog(match.AsObject()))
            .OrderByDescending(static match => match.Time).ToList());

    public void GetBattleLogDetail(PinnacleArenaBattleLog battleLog, Action<bool>? onDone) =>
        Ask("GetBattleLogDetail", [battleLog.Index], onDone, reply => battleLog.InitBattleDetail(reply[0].AsObject()));

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("PinnacleArena"); row.Read();) pinnacleArenaList.Add(new(row));
        RewardList.Read(db, "PinnacleArenaReward", items: 5);
        SeasonRewardList.Read(db, "PinnacleArenaSeasonReward", items: 5);
    }

    public override void Sync() => Client.DataPack.AskQuietly(Keys.Feature, "GetState", null, null, (PinnacleStateReply reply) =>
    {
        TakeState(reply);
        if (Ranking != 0) Client.DataPack.AskQuietly(Keys.Feature, "SyncInfo", null, null);
    });

    public override void ResetData()
    {
        pinnacleArenaList.Clear();
        RewardList.Clear();
        SeasonRewardList.Clear();
    }

    public override void ResetInfo()
    {
        base.ResetInfo();
        PinnacleArenaInfo = new();
        EnemyPlayers = null;
        DefenceTeam = null;
        defaultTeam = null;
        SeasonID = 0;
        SeasonEndTime = 0;
        HistoryRanking = 0;
        LadderLength = 0;
        WorshipMoney = 0;
        offeredFor = default;
    }

    // A new place may ask for more or fewer defenders, and has others within reach.
    void FetchRest(Action<bool>? onDone)
    {
        GetDefenceTeam(null);
        if (offeredFor.Place != Ranking || !ReferenceEquals(offeredFor.Day, Today)) RefreshEnemy(null);
        Client.DataPack.AddCallBack(onDone);
    }

    void TakeState(PinnacleStateReply reply)
    {
        SeasonID = reply.Season;
        SeasonEndTime = reply.SeasonEnd;
        Ranking = reply.Place;
        TodayPlayedTimes = reply.PlayedToday;
        LastTime = reply.LastTime;
        HistoryRanking = reply.Best;
        WorshipMoney = reply.WorshipMoney;
        LadderLength = reply.LadderLength;
    }
}
