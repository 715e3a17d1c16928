using Game.Tests.Features;

namespace Game.Tests.State;

sealed class RandomPinnacle : RandomFeature
{
    const string Word = "PinnacleArena";

    static ModPinnacleArena Arena => Client.PinnacleArena;

    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        GiveHeroes();
    }

    public override ClientModule[] Synced => [Client.PinnacleArena];

    public override Action[] Requests =>
        [Defend, Fight, Fight, Fight, ReadLog, Visit, Sleep, AskWrongly, () => Arena.BuyTicket(null), () => Arena.GetWorshipMoney(null)];

    public override IEnumerable<string> Describe()
    {
        Arena.GetState(Assert.True); // what others' challenges have changed is only known by asking
        Play.Settle();
        return
        [
            $"pinnacle: place {Arena.Ranking}, best {Arena.HistoryRanking}, {Arena.TodayPlayedTimes} today, {Arena.TodayBuyTicket} tickets",
            $"pinnacle's coins {Client.Item.FindItemByType(ItemType.PinnacleArenaCoin)!.NowAmount}, gems {Client.Me.Gem.Amount}, "
                + $"gold {Client.Me.Gold.Amount}",
        ];
    }

    List<TeamInfo> AnyTeams(int count) =>
        Climber.Deal(Client.Me.GetMyHeros().OrderBy(_ => Random.Next()).Take(Random.Next(count, 22)), count);

    void Defend() => Arena.SetDefenceTeam(AnyTeams(Arena.NowTeamNumber), null);

    void Sleep()
    {
        if (Random.Next(4) == 0) Play.Clock.Time += TimeSpan.FromHours(20);
    }

    void Fight()
    {
        bool isOpen = false;
        Arena.RefreshInfo(isDone => isOpen = isDone && !Arena.IsSeasonEnd);
        Play.Settle();
        if (!isOpen) return;
        var (rival, match, mayEnter) = (Any(Arena.EnemyPlayers!)!, Arena.PinnacleArenaInfo, Arena.CanEnter);
        var teams = AnyTeams(rival.TeamInfos.Count);
        Arena.GetDefaultTeam(_ => Arena.SetDefaultTeam(teams, Assert.True));
        Arena.StartGame(teams, rival, isStarted => Assert.Equal(mayEnter, isStarted));
        Play.Settle();
        if (!mayEnter) return;
        match.resultDetail.AddRange(teams.Select(_ => Random.Next(4) > 0));
        if (match.MyWins > match.EnemyWins) match.GameWin(Assert.True);
        else match.GameFail(Assert.True);
        Play.Settle();
        Client.Game.CloseMap();
    }

    void ReadLog() => Arena.GetBattleLog((_, log) =>
    {
        if (Any(log ?? []) is PinnacleArenaBattleLog match) Arena.GetBattleLogDetail(match, null);
    });

    void Visit() => Arena.GetLeaderboard((_, leaders) =>
    {
        Assert.Equal(Enumerable.Range(1, leaders!.Count), leaders.Select(static leader => leader.Ranking));
        Arena.GetPlayerDetail(Any(leaders)!, Assert.True);
        Arena.WorshipPlayer(Any(leaders.Take(4))!, null);
    });

    void AskWrongly() => Any<Action>(
    [
        () => Refused(Word, "Start", Client.Me.PlayerID),
        () => Refused(Word, "Win", Json("""{"EnemyID":"5001","ResultDetail":[true,true,true]}""")),
        () => Refused(Word, "SetDefenceTeam", Json("""{"Team1":{"Team":[8001]},"Team2":{"Team":[8002]},"Team3":{"Team":[8001]}}""")),
        () => Refused(Word, "SetDefenceTeam", Json("""{"Team1":{"Team":[8001]},"Team2":7}""")),
        () => Refused(Word, "SetDefaultTeam", Json("""{"0":[8001,8002,8009,8010]}"""), Json("{}")),
        () => Refused(Word, "SetDefaultTeam", Json("""{"0":[8001]}"""), Json("""{"0":{"ID":1,"Index":1}}""")),
        () => Refused(Word, "GetBattleLogDetail", -1),
        () => Refused(Word, "Worship", Client.Me.PlayerID),
    ])!();

    static JToken Json(string text) => JToken.Parse(text)!;
}
