/*
 * Carries one match from the choice of sides to the server's answer. SetSides has to come first,
 * since StartGame turns the match down without a rival. Once the server agrees, StartGame clears
 * what an earlier match left here and enters the battle. GameWin and GameFail both send the record
 * built by ToJson, then announce the end and refresh the arena. CloseGame undoes the listening
 * that StartGame began.
 */
namespace GameClient;

/// <summary>A match in the pinnacle arena, from its start to its result.</summary>
public sealed class PinnacleArenaInfo() : DuelInfo(new())
{
    /// <summary>The player's teams by their bouts, from 1; an empty one is missing.</summary>
    public Dictionary<int, TeamInfo> BattleTeam { get; } = [];

    public PinnacleArenaEnemy? EnemyPlayer { get; private set; }

    /// <summary>The bouts that have ended, true for those that the player has won.</summary>
    public List<bool> resultDetail { get; } = [];

    /// <summary>The player's place and best place when the match began.</summary>
    public int OldRanking { get; private set; }
    public int OldHistoryRanking { get; private set; }

    /// <summary>What a new best place has brought.</summary>
    public int GemGet { get; private set; }
    public List<ItemAmount> ExtraRewards { get; private set; } = [];

    public bool IsSurrender { get; private set; }

    public int MyWins => resultDetail.Count(static isWon => isWon);
    public int EnemyWins => resultDetail.Count - MyWins;
    public bool IsWon => MyWins > EnemyWins;
    /// <summary>
    /// Tells something only after GameWin has stored the reply. With an old best of 120, a reply of
    /// 95 makes it true and one of 120 leaves it false.
    /// </summary>
    public bool IsNewBest => Arena.Ranking > 0 && Arena.HistoryRanking != OldHistoryRanking;
    public override PlayerInfo Rival => EnemyPlayer!;
    public override IReadOnlyList<TeamInfo> RivalTeams => EnemyPlayer!.TeamInfos;

    /// <summary>
    /// Teams of the player are keyed from 1 and those of the rival from 0, so the third result
    /// joins BattleTeam[3] with RivalTeams[2]. The rival needs a team for each result, while a
    /// missing team of the player just becomes null.
    /// </summary>
    public List<PinnacleBout> Bouts => [.. resultDetail.Select((isWon, index) =>
        new PinnacleBout(index + 1, isWon, BattleTeam.GetValueOrDefault(index + 1), RivalTeams[index]))];

    static ModPinnacleArena Arena => Client.PinnacleArena;

    public void SetSides(IReadOnlyList<TeamInfo> teams, PinnacleArenaEnemy enemy)
    {
        BattleTeam.Clear();
        // The key keeps the place in the line-up: with the second of three teams empty, the keys
        // are 1 and 3, and bout 3 still finds its own team.
        foreach (var (index, team) in ModPinnacleArena.CopyTeams(teams, teams.Count).Index())
            if (team.ActualCount > 0) BattleTeam[index + 1] = team;
        EnemyPlayer = enemy;
    }

    public override void StartGame(Action<bool>? onDone)
    {
        // Nothing is sent to the server in this case. Empty teams don't get in the way, as
        // SetSides has left them out.
        if (EnemyPlayer is null || BattleTeam.Values.Any(static team => team.Leader is null)) onDone?.Invoke(false);
        else Ask("Start", [EnemyPlayer.PlayerID], onDone, _ =>
        {
            Arena.CountFight();
            // Both are noted now because GameWin overwrites the arena's values, and IsNewBest
            // needs the old one to compare.
            OldRanking = Arena.Ranking;
            OldHistoryRanking = Arena.HistoryRanking;
            GemGet = 0;
            ExtraRewards = [];
            IsSurrender = false;
            resultDetail.Clear();
            EnemyPlayer.InitTeam();
            Client.Game.GameInfo.TeamDic = BattleTeam;
            Client.EventMgr.AddListener(EventEnum.Game_PinnacleArena_Surrender, OnSurrender);
            Enter(Arena.GetRandomPinnacleArena(), GameMode.PinnacleArena, null, EventEnum.Game_PinnacleArena_Start);
        });
    }

    public override void GameWin(Action<bool>? onDone) => Ask("Win", [ToJson()], onDone, values =>
    {
        var reply = ServerReply.Read<PinnacleWinReply>(values);
        // Place and best are stored before DuelEnded goes out, so that whoever hears it can
        // already rely on IsNewBest.
        Arena.Ranking = reply.Place;
        Arena.HistoryRanking = reply.Best;
        GemGet = reply.GemsWon;
        Client.Me.Gem.SetAmount(reply.Gem);
        ExtraRewards = reply.Extra.ToList(static pair => new ItemAmount(pair[0].AsInt(), pair[1].AsInt()));
        Client.Bag.ApplyItemAmount(reply.Rows, null);
        Client.EventMgr.Send(new DuelEnded(true) { What = EventEnum.Game_PinnacleArena_End });
        Arena.SeekOtherRivals();
        Arena.RefreshInfo(null);
    });

    // A first match gives a place even when it is lost.
    public override void GameFail(Action<bool>? onDone) => Ask("Fail", [ToJson()], onDone, static _ =>
    {
        Client.EventMgr.Send(new DuelEnded(false) { What = EventEnum.Game_PinnacleArena_End });
        Arena.RefreshInfo(null);
    });

    public override void CloseGame()
    {
        base.CloseGame();
        // Without this, a surrender in a later match would still mark this one.
        Client.EventMgr.RemoveListener(EventEnum.Game_PinnacleArena_Surrender, OnSurrender);
    }

    public JObject ToJson()
    {
        var match = new JObject { ["EnemyID"] = EnemyPlayer!.PlayerID, ["ResultDetail"] = JArray.From(resultDetail, static won => won) };
        // Bouts count from 1 but team keys from 0, so bout 1 goes under TeamKey(0). Empty teams
        // have no entry.
        foreach (var (bout, team) in BattleTeam) match[ModPinnacleArena.TeamKey(bout - 1)] = ModPinnacleArena.Write(team);
        return match;
    }

    static void Ask(string action, JArray parameters, Action<bool>? onDone, Action<JArray> onSuccess) =>
        Client.DataPack.Ask(ModPinnacleArena.ArenaKeys.Feature, action, parameters, onDone, onSuccess);

    void OnSurrender(EventEnum eventType, object[] args) => IsSurrender = true;
}
