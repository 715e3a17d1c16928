/*
 * Fights in the arena and for glory with random teams, and checks that the client's own forecast
 * of each start matches the answer it gets. Refresh is the hinge: it turns a request with a
 * callback into a plain bool by settling before it returns. Challenge and FightInGlory use it to
 * load data, buy tickets and find opponents, then hand over to Fight, which starts, ends and
 * closes the map. Describe refreshes whatever is unlocked and lists places, scores and money.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

sealed class RandomArenas : RandomFeature
{
    public override void Prepare()
    {
        Give(ItemType.Gem, 20_000);
        GiveHeroes();
    }

    public override ClientModule[] Synced => [Client.Glory];

    public override Action[] Requests =>
        [Defend, Challenge, Challenge, Challenge, Pay, LookAround, Worship, ChooseForGlory, FightInGlory, OpenChest, Sleep, AskWrongly];

    public override IEnumerable<string> Describe()
    {
        // A locked arena is not refreshed, and its lines then show what the module already holds.
        if (Arena.GetFunc().Unlocked) Refresh(Arena.RefreshInfo);
        if (Glory.GetFunc().Unlocked) Refresh(Glory.RefreshInfo);
        return
        [
            $"arena: place {Arena.Ranking}, best {Arena.HistroyRanking}, wait {Arena.PlayCDTime}, {Names(Arena.DefenceTeam)}",
            $"arena today: {Arena.TodayPlayedTimes} fights, {Arena.TodayBuyTicket} tickets, {Arena.TodayResetCD} waits ended",
            $"glory: {Glory.Score}, {Glory.TodayPlayedTimes} fights, {Glory.TodayBuyTicket} tickets, {Names(Glory.Team)}",
            $"glory's chests: {string.Join(",", Glory.GloryChests.Select(static chest => chest?.State))}",
            $"after arenas: gold {Client.Me.Gold.Amount}, gems {Client.Me.Gem.Amount}, glory coins {Client.Me.GloryCoin.Amount}",
        ];

        static string Names(TeamInfo? team) => string.Join(",", team?.GetIDList() ?? []);
    }

    static ModArena Arena => Client.Arena;
    static ModGlory Glory => Client.Glory;

    /// <summary>
    /// Shuffles anew on each enumeration, so two uses give two different orders.
    /// </summary>
    IEnumerable<HeroInfo> AnyHeroes => Client.Me.GetMyHeros().OrderBy(_ => Random.Next());

    /// <summary>
    /// Returns what the callback reported, or false if no callback has come by the time Settle
    /// returns.
    /// </summary>
    bool Refresh(Action<Action<bool>> ask)
    {
        bool isGranted = false;
        ask(isDone => isGranted = isDone);
        Play.Settle();
        return isGranted;
    }

    TeamInfo AnyTeam()
    {
        var team = new TeamInfo();
        // Takes 1 to 4 heroes, as the upper bound is exclusive, or fewer if fewer are owned.
        foreach (var hero in AnyHeroes.Take(Random.Next(1, 5))) team.SetHero(hero, -1);
        return team;
    }

    void Defend() => Arena.SaveDefenceTeam(AnyTeam(), AnyAmount(), null);
    void ChooseForGlory() => Glory.SaveDefenceTeam(Duels.GloryTeam(AnyHeroes), null);
    /// <summary>
    /// One sleep in eight lasts 3000 minutes, which is 50 hours; the rest last 2 minutes.
    /// </summary>
    void Sleep() => Play.Clock.Time += TimeSpan.FromMinutes(Random.Next(8) == 0 ? 3000 : 2);
    void Pay() => Any<Action<Action<bool>?>>([Arena.ResetCD, Arena.RefreshEnemy, static _ => Arena.BeWorshipGetMoney(null)])!(null);

    void OpenChest()
    {
        // The state is copied out before the request, because the reward may change the chest.
        // Only a chest that was UnLocked at that moment may be granted.
        if (Refresh(Glory.RefreshInfo) && Any(Glory.GloryChests) is { State: var state } chest)
            chest.GetReward((isDone, _) => Assert.Equal(state == GloryChestState.UnLocked, isDone));
    }

    void Challenge()
    {
        if (!Refresh(Arena.RefreshInfo)) return;
        // The result is ignored on purpose of the flow: without a ticket CanEnter decides below
        // whether a refusal is expected.
        Refresh(Arena.BuyTicket);
        if (Arena.GetEnterState() == ArenaEnterState.InCD) Refresh(Arena.ResetCD);
        Arena.SetBattleTeam(AnyTeam());
        // CanEnter is read here, after the ticket, the waiting time and the team, since each of
        // them may change it.
        Fight(Arena.CanEnter, onDone => Arena.StartGame(Any(Arena.EnemyPlayers!)!, onDone));
    }

    void FightInGlory()
    {
        if (!Refresh(Glory.RefreshInfo)) return;
        // Runs 1 to 4 fights and stops early once no new enemy is granted. CanEnter is read again
        // for each fight.
        for (int fights = Random.Next(1, 5); fights > 0 && Refresh(Glory.RefreshEnemy); fights--)
        {
            Refresh(Glory.BuyTicket);
            Fight(Glory.CanEnter, Glory.StartGame);
        }
    }

    void Fight(bool mayEnter, Action<Action<bool>> start)
    {
        // The start is requested even when it is forecast to fail, so a wrongly granted start is
        // caught as well as a wrongly refused one.
        Assert.Equal(mayEnter, Refresh(start));
        if (!mayEnter) return;
        // Two fights in three are won. Either ending must be accepted before the map is closed.
        Assert.True(Refresh(Random.Next(3) > 0 ? Client.Game.MapInfo!.GameWin : Client.Game.MapInfo!.GameFail));
        Client.Game.CloseMap();
    }

    void LookAround()
    {
        Arena.GetBattleLog(static (_, _) => { });
        Glory.GetBattleLog(static (_, _) => { });
        Glory.GetLeaderBoard(static (isDone, _) => Assert.True(isDone));
        Arena.GetLeaderBoard((_, leaders) => Arena.GetPlayerDetail(Any(leaders!)!, Assert.True));
    }

    void Worship()
    {
        Assert.True(Refresh(Arena.GetTopOnePlayerInfo));
        // Worked out before the request, as worshipping may itself change CanBeWorship.
        bool isAllowed = Arena.TopOnePlayer!.CanBeWorship && Arena.GetFunc().Unlocked;
        Assert.Equal(isAllowed, Refresh(static onDone => Arena.WorshipPlayer(Arena.TopOnePlayer, onDone)));
    }

    /// <summary>
    /// Among these are the player's own ID as opponent and as idol, hero 8001 twice in one team, an
    /// ID given as text, and a team of twelve, 8001 to 8012.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Arena", "Start", Client.Me.PlayerID),
        () => Refused("Arena", "Win", "nobody", new JArray { 8001 }, new JNull()),
        () => Refused("Arena", "SetTeam", new JArray { 8001, 8001 }, new JNull(), 1),
        () => Refused("Arena", "Worship", Client.Me.PlayerID),
        () => Refused("Arena", "GetPlayerDetail", "-1"),
        () => Refused("Glory", "SetTeam", new JArray { 8001, "8002" }),
        () => Refused("Glory", "SetTeam", new JArray(Enumerable.Range(8001, 12))),
        () => Refused("Glory", "Start", Glory.season, "0"),
        () => Refused("Glory", "GetReward", Glory.season, int.MaxValue),
    ])!();
}
