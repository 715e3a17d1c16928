namespace Game.Tests.State;

sealed class RandomMines : RandomFeature
{
    public override void Prepare()
    {
        GiveHeroes();
        Give(ItemType.ProtectSign, 200);
    }

    public override Action[] Requests => [Rob, Occupy, Occupy, Collect, Protect, Abandon, Inspect, Wait, AskWrongly];

    public override IEnumerable<string> Describe()
    {
        Fetch();
        return
        [
            $"mines: {Client.Me.MineCoin.Amount} coins, {Mines.ProtectSign.NowAmount} signs, "
                + $"{Mines.MineAttackTimes} attacks, {Mines.MineOccupyTimes} occupations",
            $"mines' team: {string.Join(",", Mines.Team?.GetIDList().OfType<int>() ?? [])}",
            Mines.MyMine is { } own ? $"mine {own.ID} with {own.ProtectCount} signs" : "no mine",
        ];
    }

    static ModMine Mines => Client.Mine;

    void Rob() => Fight(MineOperationType.Attack);
    void Occupy() => Fight(MineOperationType.Occupy);
    void Collect() => Mines.GetOccupyReward(static (_, _) => { });
    void Protect() => Mines.MyMine?.UseProtect(Random.Next(2) == 0 ? 1 : AnyAmount(), null);
    void Wait() => Play.Clock.Time += TimeSpan.FromMinutes(Random.Next(3) == 0 ? 700 : 25);

    void Abandon()
    {
        if (Random.Next(3) == 0) Mines.MyMine?.Abandon(null);
    }

    void Inspect()
    {
        Any(Fetch())?.GetTeam(Assert.True);
        Mines.GetLog(static (_, _) => { });
    }

    List<MineInfo> Fetch()
    {
        List<MineInfo> page = [];
        Mines.InitInfo(Random.Next(4) == 0 ? 5 : Mines.GetNearestPage(Client.Me.Level), Random.Next(1, 6), (_, mines) => page = mines);
        Play.Settle();
        return page;
    }

    void Fight(MineOperationType operation)
    {
        if (Any(Fetch()) is not { } mine) return;
        var team = new TeamInfo();
        foreach (var hero in Client.Me.GetMyHeros().OrderBy(_ => Random.Next()).Take(Random.Next(1, 5))) team.SetHero(hero, -1);
        Mines.SetBattleTeam(team);
        if (operation == MineOperationType.Occupy) Mines.SaveTeam(team, Assert.True);
        mine.OperationType = operation;
        mine.StartGame(null);
        Play.Settle();
        if (Client.Game.MapInfo != mine) return;
        if (Random.Next(4) > 0) mine.GameWin(Assert.True);
        else mine.GameFail(Assert.True);
        Play.Settle();
        Client.Game.CloseMap();
    }

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Mine", "InitInfo", new JArray { 7 }),
        () => Refused("Mine", "Start", Client.Me.Level >= 60 ? 111 : 7, true), // a new player may have grown into that pit's levels
        () => Refused("Mine", "Occupy", 111),
        () => Refused("Mine", "Win", 111, 3),
        () => Refused("Mine", "Abandon", 7),
        () => Refused("Mine", "SetTeam", new JArray { 9001 }, new JArray(), 0, new JNull()),
    ])!();
}
