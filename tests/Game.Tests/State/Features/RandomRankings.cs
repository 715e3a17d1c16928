namespace Game.Tests.State;

sealed class RandomRankings : RandomFeature
{
    const int LevelTitle = 32211;

    public override Action[] Requests => [LookAtBoard, LookAtChampions, LookAround, TakeTitle, TakeTitleWrongly];

    public override IEnumerable<string> Describe() => [$"first by level: {Client.Item[LevelTitle]!.NowAmount}"];

    void LookAtBoard() => Any(RankingPage.All)!.Fetch(static (_, rows) => Assert.NotEmpty(rows!));
    void LookAtChampions() => Client.PlayerRanking.GetArenaRanking(static champions => Assert.NotNull(champions.gloryPlayer));

    void LookAround()
    {
        int count = AnyAmount();
        Client.Friend.FindPlayers(count, _ => Assert.Equal(Math.Clamp(count, 0, 20), Client.Friend.OfflinePlayers.Count));
    }

    void TakeTitle()
    {
        if (Client.Item[LevelTitle]!.NowAmount > 0) return;
        Client.DataPack.Ask("Neighbor", "Score", ["Levels", 9999], Assert.True);
        Client.Leaderboard.TitleRob(TitleRobType.Level, 1, Assert.True);
    }

    void TakeTitleWrongly() => Refused("Player", "TitleRob", Random.Next(6), Any([-1, 0, 2, 1000]));
}
