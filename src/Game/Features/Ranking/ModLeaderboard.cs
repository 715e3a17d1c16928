using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModLeaderboard Leaderboard => Find<ModLeaderboard>();
}

/// <summary>The boards whose first places bring a title.</summary>
public enum TitleRobType { Arena = 1, Level, Power, Campaign }

/// <summary>Fetches the boards of the best players, and remembers where the player stood on the last ones: 0 for nowhere.</summary>
public sealed partial class ModLeaderboard : ClientModule
{
    /// <summary>Lit while a title waits, on any board and on each of them.</summary>
    public NotifyMark NotifyMark { get; } = new();
    public NotifyMark UserLevelNotify { get; } = new();
    public NotifyMark BattlePowerNotify { get; } = new();
    public NotifyMark CampaignNotify { get; } = new();

    [NotASetting] public int UserLevelRanking { get; private set; }
    [NotASetting] public int TotalBatttlePowerRanking { get; private set; }
    [NotASetting] public int AchieveRanking { get; private set; }
    [NotASetting] public int ImmortalRanking { get; private set; }

    NotifyMark[] BoardMarks => [UserLevelNotify, BattlePowerNotify, CampaignNotify];

    /// <summary>The player's place among these; 0 for none.</summary>
    public static int OwnPlace(IEnumerable<IPlayerLeader> leaders) =>
        leaders.FirstOrDefault(static leader => leader.Player.IsMe)?.RankingIndex ?? 0;

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("LeaderBoard");

    public void GetPlayerLevelLeaderBoard(Action<bool, List<IPlayerLeader>?>? onDone) =>
        Fetch<PlayerLeaderInfo>("Player", "GetLeaderBoard", null, 1, onDone, rows => UserLevelRanking = Hang(rows, UserLevelNotify));

    public void GetTotalBattlePowerBoard(Action<bool, List<IPlayerLeader>?>? onDone) =>
        Fetch<TotalBattlePowerLeaderInfo>("Player", "GetBattlePowerBoard", [Client.Me.GetTotalBattlePower()], 1, onDone,
            rows => TotalBatttlePowerRanking = Hang(rows, BattlePowerNotify));

    public void GetCampaignLeaderBoard(Action<bool, List<IPlayerLeader>?>? onDone) =>
        Client.Campaign.GetLeaderBoard((isDone, rows) => onDone?.Invoke(isDone, rows?.ToList<IPlayerLeader>()));

    public void GetTeamDamageLeaderBoard(Action<bool, List<IPlayerLeader>?>? onDone) =>
        Fetch<TeamCampaignLeaderInfo>("GuildCampaign", "GetTeamLeaderBoard", null, 1, onDone);

    public void GetAchieveRank(Action<bool, List<IPlayerLeader>?>? onDone) =>
        Fetch<AchieveRankInfo>("Achieve", "GetAchieveRank", null, 0, onDone, rows => AchieveRanking = OwnPlace(rows));

    public void GetImmortalRank(Action<bool, List<IPlayerLeader>?>? onDone) =>
        Fetch<ImmortalRankInfo>("Immortal", "GetHonourBoard", null, 0, onDone, rows => ImmortalRanking = OwnPlace(rows));

    /// <summary>Answers with the player's place as well.</summary>
    public void GetArtifactBattlePowerBoard(Action<bool, int, List<IPlayerLeader>?>? onDone) =>
        Fetch<ArtifactBattlePowerLeaderInfo>("Artifact", "GetBattlePowerBoard", null, 1,
            (isDone, rows) => onDone?.Invoke(isDone, OwnPlace(rows ?? []), rows), static rows => rows.Sort());

    /// <summary>Takes the title of the player's place from whoever has it.</summary>
    public void TitleRob(TitleRobType type, int index, Action<bool>? onDone) =>
        Client.DataPack.Ask("Player", "TitleRob", [(int)type, index], onDone, reply =>
        {
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null);
            Client.EventMgr.Send(new TitleTaken(type, index));
        });

    public override void InitData(DbAccess db)
    {
        NotifyMark.SetParentNotify(Client.System.NotifyMarkTopToolBar);
        foreach (var mark in BoardMarks) mark.SetParentNotify(NotifyMark);
    }

    public override void ResetInfo() => UserLevelRanking = TotalBatttlePowerRanking = AchieveRanking = ImmortalRanking = 0;

    public override void ResetData()
    {
        foreach (var mark in BoardMarks) mark.Reset();
        NotifyMark.Reset();
    }

    /// <summary>Asks for a board whose rows stand in one element of the reply.</summary>
    static void Fetch<T>(string module, string action, JArray? parameters, int element, Action<bool, List<IPlayerLeader>?>? onDone,
        Action<List<IPlayerLeader>>? onRows = null) where T : PlayerInfo, IPlayerLeader, new()
    {
        List<IPlayerLeader>? rows = null;
        Client.DataPack.Ask(module, action, parameters, isDone => onDone?.Invoke(isDone, rows), reply =>
        {
            rows = reply[element].AsArray().ToList<IPlayerLeader>(static json =>
            {
                var row = new T();
                row.InitInfo(json.AsObject());
                return row;
            });
            onRows?.Invoke(rows);
        });
    }

    /// <summary>Hangs the rows' red dots below that of their board, and gives the player's place.</summary>
    static int Hang(List<IPlayerLeader> rows, NotifyMark board)
    {
        board.CleanSub();
        foreach (var row in rows) row.TitleRobNotify?.SetParentNotify(board);
        return OwnPlace(rows);
    }
}
