namespace GameClient;

public sealed partial class Client
{
    public static ModGameCenter GameCenter => Find<ModGameCenter>();
}

/// <summary>The three merge games. Their names are also those of their namespaces and of their folders in the content.</summary>
public enum GameCenterRankingType { TGame, MergeBlock, ShootMerge }

/// <summary>The best scores and rankings of the casual games. Those who ask for one hear nothing when the request fails.</summary>
public sealed partial class ModGameCenter : ClientModule
{
    /// <summary>The best score in tap-merge that the server is known to have.</summary>
    [NotASetting] public int TGameHighestScore { get; private set; }

    /// <summary>The game whose ranking the hub shows first: that which was chosen or played last.</summary>
    [NotASetting] public GameCenterRankingType showRankingType { get; set; } = GameCenterRankingType.ShootMerge;

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("GameCenter");

    public void TGameRecordRank(int score) => Record("TGameRecord", score, isKept =>
    {
        if (isKept) TGameHighestScore = Math.Max(TGameHighestScore, score);
    });

    /// <summary>Brings <see cref="TGameHighestScore"/> up to date; tells whether that worked, and whether there is no record.</summary>
    public void TGameGetOwnRank(Action<bool, bool>? onDone) => Client.DataPack.AddPack(new()
    {
        M = "GameCenter", A = "TGameGetOwnRank", P = [], NotShowWating = onDone is null,
        CallBack = pack =>
        {
            var record = pack.Success ? pack.Msg[0].GetObject() : null;
            if (pack.Success) TGameHighestScore = record?["HighestScore"].OptInt(0) ?? 0;
            onDone?.Invoke(pack.Success, record is null);
        },
    });

    public void TGameGetRankList(Action<List<GameCenterData>> onDone) => Ask("TGameGetRankList", reply =>
    {
        var rows = reply[0].AsArray();
        for (int i = 0; i < rows.Count; i++) rows[i].AsObject()["Ranking"] = i + 1;
        onDone(Read(rows));
    });

    public void TGameClear() => Ask("ClearTGame", _ => TGameHighestScore = 0);

    public void MergeBlockRecord(int score, Action<bool>? onDone) => Record("MergeBlockRecord", score, onDone);
    public void MergeBlockGetRank(Action<List<GameCenterData>> onDone) => Ask("MergeBlockGetRank", reply => onDone(Read(reply[1])));
    public void MergeBlockGetOwnScore(Action<int> onDone) => AskQuietly("MergeBlockGetScore", reply => onDone(reply[0].OptInt(0)));
    public void MergeBlockGameClear() => Ask("ClearMergeBlockGame", null);

    public void ShootMergeRecord(int score, Action<bool>? onDone) => Record("ShootMergeRecord", score, onDone);
    public void ShootMergeGetRank(Action<List<GameCenterData>> onDone) => Ask("ShootMergeGetRankList", reply => onDone(Read(reply[1])));
    public void ShootMergeGetOwnBestScore(Action<int> onDone) =>
        AskQuietly("ShootMergeGetOwnBestScore", reply => onDone(reply[0].OptInt(0)));
    public void ShootMergeClear() => Ask("ClearShootMergeGame", null);

    public void GetRankList(GameCenterRankingType game, Action<List<GameCenterData>> onDone)
    {
        if (game == GameCenterRankingType.TGame) TGameGetRankList(onDone);
        else if (game == GameCenterRankingType.MergeBlock) MergeBlockGetRank(onDone);
        else ShootMergeGetRank(onDone);
    }

    public void GetOwnScore(GameCenterRankingType game, Action<int> onDone)
    {
        if (game == GameCenterRankingType.TGame) TGameGetOwnRank((_, _) => onDone(TGameHighestScore));
        else if (game == GameCenterRankingType.MergeBlock) MergeBlockGetOwnScore(onDone);
        else ShootMergeGetOwnBestScore(onDone);
    }

    public override void Sync() => TGameGetOwnRank(null);

    // Not in ResetInfo, which also runs when the player's document comes anew in the middle of a game.
    public override void ResetData()
    {
        TGameHighestScore = 0;
        showRankingType = GameCenterRankingType.ShootMerge;
        EndVisit();
    }

    // In the middle of a game, so no waiting sign may take the player's next move away.
    static void Record(string action, int score, Action<bool>? onDone) => Client.DataPack.AddPack(new()
    {
        M = "GameCenter", A = action, P = [score], NotShowWating = true,
        OnDone = isKept =>
        {
            onDone?.Invoke(isKept);
            if (isKept) Client.EventMgr.SendEvent(EventEnum.GameCenter_Record, []);
        },
    });

    static void Ask(string action, Action<JArray>? onSuccess) => Client.DataPack.Ask("GameCenter", action, null, null, onSuccess);

    static void AskQuietly(string action, Action<JArray> onSuccess) =>
        Client.DataPack.AskQuietly("GameCenter", action, null, null, onSuccess);

    static List<GameCenterData> Read(JToken rows) => rows.OptArray().ToList(static json =>
    {
        var row = new GameCenterData();
        row.InitInfo(json.AsObject());
        return row;
    });
}
