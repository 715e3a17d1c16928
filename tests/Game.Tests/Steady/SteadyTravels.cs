/*
 * Visits the conquest, the mines and the treasure, each only if it is open and each booked on its
 * own. Conquer and Dig fight through the player, with teams put together here or by SteadyHeroes,
 * while LookForTreasure only sends requests. None of them keeps state between days: each fetches
 * what it needs from the server side of Client first.
 */
namespace Game.Tests.Steady;

/// <summary>What lies beside the road: the conquest, mines and treasure.</summary>
sealed class SteadyTravels : SteadyHabit
{
    const int MineAreas = 5;

    public override void Act()
    {
        if (IsOpen("Conquest")) Player.Ledger.Book("Conquest", Conquer);
        if (IsOpen("Mine")) Player.Ledger.Book("Mine", Dig);
        if (IsOpen("Treasure")) Player.Ledger.Book("Treasure", LookForTreasure);
    }

    void Conquer()
    {
        var conquest = Client.Conquest;
        // Every round starts from fresh data: it opens a stage if there is none, takes a reward
        // that is due, or fights.
        while (Look(conquest.RefreshInfo))
        {
            if (conquest.GetConquest() is null && conquest.Furthest is { } opened)
                Look(onDone => conquest.GetNextConquest(opened.Data.MapID, (isDone, _) => onDone(isDone)));
            if (conquest.GetConquest() is not { } stage) return;
            if (stage.CanGetReward)
            {
                // A refused reward leaves the method, whereas the breaks lead on to the reset
                // below.
                if (!Ask(stage.GetReward)) return;
                if (stage.IsLast) break;
                continue;
            }
            var team = new TeamInfo();
            // The strongest of those still available fill the places. If nobody is left, the team
            // has no leader and the round ends.
            foreach (var hero in conquest.GetAvailableHeros(true).OrderByDescending(static hero => hero.BattlePoint).Take(team.HeroCount))
                team.SetHero(hero, -1);
            if (stage.State != ConquestState.UnPass || team.Leader is null) break;
            conquest.SetTeam(team);
            // A defeat with no Life left doesn't end the loop; the next round tries with whoever
            // is available then.
            if (!Player.Fight(stage.StartGame) && Player.LastBattle.Life > 0) break; // neither side can beat the other
        }
        // Starts over from the beginning, as often as resets remain and are granted.
        if (conquest.RemainResetTimes > 0 && Ask(conquest.ResetConquest)) Conquer();
    }

    // Their own mine first, if nobody has taken it meanwhile, as the board tells; then they rob whom they can beat.
    void Dig()
    {
        var (mines, team) = (Client.Mine, Player.My<SteadyHeroes>().Team());
        // Called for what it updates in Client.Mine; the list itself isn't used.
        Fetch(1);
        if (mines.MyMine is not null) Ask(static onDone => Client.Mine.GetOccupyReward((isDone, _) => onDone(isDone)));
        // Nothing is left to do without attacks if they own a mine already or may not occupy one.
        if (mines.RemainAttackTimes == 0 && (mines.MyMine is not null || mines.RemainOccupyTimes == 0)) return;
        // The query runs only when Take walks through it, so areas are fetched one by one until a
        // mine fits, and anew for each Take.
        var others = Enumerable.Range(1, MineAreas).SelectMany(Fetch).Where(static mine => !mine.IsMyMine); // one area after the other
        mines.SetBattleTeam(team);
        if (mines.MyMine is null && mines.RemainOccupyTimes > 0 && Ask(onDone => mines.SaveTeam(team, onDone)))
            Take(others, MineOperationType.Occupy);
        if (mines.RemainAttackTimes > 0) Take(others.Where(static mine => mine.IsOccupied), MineOperationType.Attack);

        void Take(IEnumerable<MineInfo> candidates, MineOperationType way)
        {
            // The cheap checks come first, since GetTeam is a request and is made only for an
            // owner who is strictly weaker than the team. A free mine needs no such look.
            var mine = candidates.FirstOrDefault(mine => mine is { InSafeTime: false, IsLocked: false }
                && (!mine.IsOccupied || mine.CurrentOwner!.TotalBattlePower < team.TotalBattlePoint && Ask(mine.GetTeam)));
            if (mine is null) return;
            mine.OperationType = way;
            if (mine.IsOccupied) Player.Fight(mine.StartGame);
            else Ask(mine.StartGame);
        }
    }

    static List<MineInfo> Fetch(int area)
    {
        // Stays empty unless the answer brings mines.
        List<MineInfo> found = [];
        Ask((Action<bool> onDone) => Client.Mine.InitInfo(Client.Mine.GetNearestPage(Client.Me.Level), area, (isDone, mines) =>
        {
            found = mines;
            onDone(isDone);
        }));
        return found;
    }

    static void LookForTreasure()
    {
        var treasure = Client.Treasure;
        if (Look(treasure.GetBoxPos))
            AtOnce(() => // the avatar goes from one to the next by itself
            {
                foreach (var place in Client.Scene.Regions.Keys.SelectMany(treasure.ChestsIn).ToList())
                    Ask(onDone => treasure.GetBoxReward(place.PosID, (isDone, _, _) => onDone(isDone)));
            });
        // A place already marked is dug up before another map is used. The map is looked up again
        // each round, and the loop ends when none is left or a request fails.
        while (Client.Bag.FindItemByType(ItemType.TreasureMap) is { Amount: > 0 } map
            && (Client.Me.TreasurePos is not null || Ask(treasure.UseTreasureMap))
            && Ask(onDone => treasure.GetTreasureReward(map, onDone))) { }
    }
}
