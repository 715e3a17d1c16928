using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModGlory Glory => Find<ModGlory>();
}

/// <summary>Glory: seasons in which one team wins and loses score against rivals that the server picks. Its board fetches it.</summary>
public sealed class ModGlory() : TicketModule(ArenaKeys, EventEnum.Glory_BuyTicket)
{
    public static readonly ArenaKeys ArenaKeys = new("Glory", "Glory");

    const int RewardSlots = 6;

    readonly Dictionary<int, GloryChestData> GloryChestList = [];

    /// <summary>The grades, from the lowest.</summary>
    public List<GloryData> GloryList { get; } = [];

    /// <summary>What a season's end brings.</summary>
    public RewardBands RewardList { get; } = [];

    [NotASetting] public GloryInfo GloryInfo { get; private set; } = new();

    /// <summary>It both challenges and defends; null until it is fetched.</summary>
    [NotASetting] public TeamInfo? Team { get; private set; }

    [NotASetting] public int season { get; private set; } = 1;
    [NotASetting] public long EndTime { get; private set; }
    [NotASetting] public int Score { get; set; }

    /// <summary>The highest score of any season.</summary>
    [NotASetting] public int HistroyScore { get; private set; }

    /// <summary>0 for none.</summary>
    [NotASetting] public int Ranking { get; private set; }

    /// <summary>The rival of the next fight; null until one is picked.</summary>
    [NotASetting] public GloryEnemy? EnemyPlayers { get; private set; }

    /// <summary>By their slots; null where the grade has none.</summary>
    [NotASetting] public GloryChestInfo?[] GloryChests { get; private set; } = [];

    /// <summary>The season's first players.</summary>
    [NotASetting] public List<GloryEnemy> RankList { get; private set; } = [];

    public int Grade => GetGrade(Score);
    public GloryData CurrentGloryData => GloryList[Grade - 1];

    /// <summary>What the next grade still takes; 0 in the highest.</summary>
    public int ScoreTip => Grade < GloryList.Count ? GloryList[Grade].Score - Score : 0;

    public float TimeLimit => Client.System.GetMiscValue<float>("Glory.TimeLimit");
    public int PlayHeroCount => Misc("PlayHeroCount");
    public int FrontHeroLimit => Misc("FrontHeroLimit");
    public override int LimitBuyTicket => Client.Me.VIPLevel.Data.LimitBuyGloryTicket;

    /// <summary>The seconds between two seasons.</summary>
    public long SeasonCD => (long)Misc("CDTime") * ModSystem.OneDayTimeSeconds;

    public bool IsOpen => TimeBoforeClose > 0;
    public override bool IsClosed => !IsOpen;
    public long TimeBoforeClose => Math.Max(0, EndTime - Client.System.NowTimeStamp);
    public long TimeBeforeOpen => IsOpen ? 0 : Math.Max(0, EndTime + SeasonCD - Client.System.NowTimeStamp);

    protected override JArray TicketParameters => [season];

    /// <summary>Whether a chest can be opened: one of the player's grade, or one of a lower grade that stands in for it.</summary>
    public bool IsChestWaiting => GetFunc().Unlocked && CurrentGloryData.Chests.Index().Any(slot =>
        slot.Item is not null && GloryList.Exists(grade => grade.Chests[slot.Index]?.Score <= Score)
        && Today[GloryChestInfo.KeyOf(slot.Index + 1)].OptInt(0) == 0);

    /// <summary>Counted from 1.</summary>
    public int GetGrade(int score) => Math.Max(1, GloryList.Count(grade => grade.Score <= score));

    /// <summary>Fetches the season, and the team if that is missing.</summary>
    public void RefreshInfo(Action<bool>? onDone)
    {
        Ask("GetState", null, null, (GloryStateReply reply) => TakeState(reply));
        FetchChallengers();
        Client.DataPack.AddCallBack(onDone);
    }

    public void SaveDefenceTeam(TeamInfo team, Action<bool>? onDone)
    {
        if (Team?.IsSame(team) == true) onDone?.Invoke(true);
        else Ask("SetTeam", [new JArray(team.GetIDList())], onDone, _ => Team = new(team));
    }

    /// <summary>Has a rival picked.</summary>
    public void RefreshEnemy(Action<bool>? onDone) =>
        Ask("RefreshEnemy", [season], onDone, reply => EnemyPlayers = RivalInfo.From<GloryEnemy>(reply[0]));

    public void StartGame(Action<bool>? onDone)
    {
        if (!CanEnter || EnemyPlayers is null) onDone?.Invoke(false);
        else
        {
            GloryInfo.EnemyPlayer = EnemyPlayers;
            GloryInfo.StartGame(onDone);
        }
    }

    public void GetLeaderBoard(Action<bool, List<GloryEnemy>?> onDone) => Fetch("GetLeaderBoard", [season], onDone, reply =>
    {
        Ranking = reply[0].AsInt();
        return reply[1].AsArray().ToList(RivalInfo.From<GloryEnemy>);
    });

    public void GetBattleLog(Action<bool, List<BattleLog>?> onDone) => Fetch("GetBattleLog", [season], onDone,
        static reply => reply[0].AsArray().ToList(static fight => new BattleLog(fight.AsObject(), "ScoreChange")));

    public override void InitData(DbAccess db)
    {
        db.ReadTable("GloryChest", "ID", GloryChestList, static row => new(row));
        for (var row = db.ReadFullTable("Glory"); row.Read();) GloryList.Add(new(row, GloryChestList.GetValueOrDefault));
        RewardList.Read(db, "GloryReward", RewardSlots);
    }

    public override void Sync()
    {
        if (GetFunc().Unlocked) Client.DataPack.AskQuietly(Keys.Feature, "GetScore", null, null, (GloryScoreReply reply) =>
        {
            season = reply.Season;
            EndTime = reply.EndTime;
            Score = reply.Score;
        });
    }

    public override void ResetData()
    {
        GloryChestList.Clear();
        GloryList.Clear();
        RewardList.Clear();
    }

    public override void ResetInfo()
    {
        GloryInfo = new();
        Team = null;
        EnemyPlayers = null;
        GloryChests = [];
        RankList = [];
        season = 1;
        EndTime = 0;
        Score = 0;
        HistroyScore = 0;
        Ranking = 0;
    }

    protected override IEnumerable<TeamInfo?> Challengers => [Team];

    protected override void FetchChallengers()
    {
        if (Team is null) Ask("GetTeam", null, null, reply =>
        {
            Team = new() { HerosLimit = 0 };
            Team.LoadHero(reply[0].AsArray(), true);
        });
    }

    void TakeState(GloryStateReply reply)
    {
        season = reply.Season;
        EndTime = reply.EndTime;
        Score = reply.Score;
        HistroyScore = reply.Best;
        RankList = reply.Leaders.ToList(RivalInfo.From<GloryEnemy>);
        Ranking = reply.Place;
        var states = reply.Chests;
        states.HasOpenEnd = true; // chests that it doesn't name are locked
        GloryChests = [.. CurrentGloryData.Chests.Select((chest, slot) =>
            chest is null ? null : new GloryChestInfo(chest, slot + 1, states[slot].OptEnum(GloryChestState.Locked)))];
    }
}
