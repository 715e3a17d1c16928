/*
 * Carries a challenge in the arena from the request to start it to the report of its result.
 * ModArena.StartGame sets EnemyPlayer and calls StartGame here, which enters the battle once the
 * server agrees; GameWin or GameFail then reports the same Result and sends DuelEnded. The object
 * serves one fight after another until ModArena.ResetInfo replaces it, so each start renews the
 * old places and GemGet.
 */
namespace GameClient;

/// <summary>A fight in the arena, from its start to its result.</summary>
public sealed class ArenaInfo() : DuelInfo(new())
{
    /// <summary>
    /// Kept between fights; ModArena fills it from the player's choice or from the team saved on
    /// the device.
    /// </summary>
    public TeamInfo BattleTeam { get; } = new();
    public ArenaEnemy? EnemyPlayer { get; set; }

    /// <summary>The player's place and best place when the last fight began.</summary>
    public int OldRanking { get; private set; }
    public int OldHistroyRanking { get; private set; }

    /// <summary>What a new best place has brought.</summary>
    public int GemGet { get; private set; }

    /// <summary>Where the last win has left the rival.</summary>
    public int RivalPlace { get; private set; }

    public override PlayerInfo Rival => EnemyPlayer!;
    public override IReadOnlyList<TeamInfo> RivalTeams => [EnemyPlayer!.Team!];
    public override (string, int, int)? Standing => ("排名：", Arena.Ranking, RivalPlace);

    static ModArena Arena => Client.Arena;
    JArray Result => [EnemyPlayer!.PlayerID, new JArray(BattleTeam.GetIDList()), BattleTeam.PetToJson()];

    public override void OnVictoryShown()
    {
        // A smaller place is better, and below 1 means there was none. GameWin has already updated
        // the best place: from 50 to 40 opens the dialog, 50 again doesn't.
        if (OldHistroyRanking < 1 || Arena.HistroyRanking < OldHistroyRanking) ArenaBestRankingDialog.Show();
    }

    public override void StartGame(Action<bool>? onDone)
    {
        if (BattleTeam.Leader is null || EnemyPlayer is null) onDone?.Invoke(false);
        else Client.DataPack.Ask("Arena", "Start", [EnemyPlayer.PlayerID], onDone, _ =>
        {
            Arena.CountFight();
            // Kept now, because GameWin overwrites both places and the comparisons afterwards need
            // the earlier ones.
            OldRanking = Arena.Ranking;
            OldHistroyRanking = Arena.HistroyRanking;
            GemGet = 0;
            // Rebuilds the rival's team from its JSON, so that nothing from an earlier battle
            // enters this one.
            EnemyPlayer.InitTeam();
            Enter(Arena.GetRandomArena(), GameMode.Arena, BattleTeam, EventEnum.Game_Arena_Start, EventEnum.Task_ChallengeArena);
        });
    }

    public override void GameWin(Action<bool>? onDone) => Client.DataPack.Ask("Arena", "Win", Result, onDone, (ArenaWinReply reply) =>
    {
        Arena.Ranking = reply.Place;
        // Without a told place, the rival gets the worse of the two. From 20, beating 12 leaves
        // the rival at 20; beating 30 leaves them at 30.
        RivalPlace = reply.RivalPlace ?? Math.Max(OldRanking, EnemyPlayer!.Ranking); // a realm of an earlier version doesn't tell it
        if (Arena.HistroyRanking < 1 || Arena.Ranking < Arena.HistroyRanking) Arena.HistroyRanking = Arena.Ranking;
        // Heroes and levels are paired by position, up to the shorter list; an entry that isn't an
        // array leaves its hero unchanged.
        foreach (var (hero, told) in BattleTeam.Heros.Zip(reply.Levels))
            if (told is JArray) hero?.Level.SetValue(told[0].AsInt(), told[1].AsInt());
        GemGet = reply.GemsWon;
        Client.Me.Gem.SetAmount(reply.Gem);
        if (reply.PetLevel is { } pet) BattleTeam.PetInfo?.Level.SetValue(pet[0].AsInt(), pet[1].AsInt());
        // The rivals were offered for the former place, so they are fetched again.
        Arena.GetEnemy(null);
        // Sent after Ranking is updated, since ArenaChampionChecker compares it with OldRanking
        // and the rival's place.
        Client.EventMgr.Send(new DuelEnded(true) { What = EventEnum.Game_Arena_End });
    });

    public override void GameFail(Action<bool>? onDone) =>
        Client.DataPack.Ask("Arena", "Fail", Result, onDone, static _ =>
            Client.EventMgr.Send(new DuelEnded(false) { What = EventEnum.Game_Arena_End }));
}
