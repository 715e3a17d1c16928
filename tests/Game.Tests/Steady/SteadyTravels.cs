using Game.Tests.Features;
using GameClient;

namespace Game.Tests.Steady;

/// <summary>What lies beside the road: the conquest, mines, treasure and the world's bosses.</summary>
sealed class SteadyTravels : SteadyHabit
{
    const int BossSeconds = 120;

    public override void Act()
    {
        if (IsOpen("Conquest")) Player.Ledger.Book("Conquest", Conquer);
        if (IsOpen("Mine")) Player.Ledger.Book("Mine", Dig);
        if (IsOpen("Treasure")) Player.Ledger.Book("Treasure", LookForTreasure);
        if (IsOpen("WorldBoss")) Player.Ledger.Book("WorldBoss", FightBoss);
    }

    void Conquer()
    {
        var conquest = Client.Conquest;
        while (Ask(conquest.RefreshInfo))
        {
            if (conquest.GetConquest() is null && conquest.Furthest is { } opened)
                Ask(onDone => conquest.GetNextConquest(opened.Data.MapID, onDone));
            if (conquest.GetConquest() is not { } stage) return;
            if (stage.CanGetReward)
            {
                if (!Ask(stage.GetReward)) return;
                if (stage.IsLast) break;
                continue;
            }
            var team = new TeamInfo();
            foreach (var hero in conquest.GetAvailableHeros(true).OrderByDescending(static hero => hero.BattlePoint).Take(team.HeroCount))
                team.SetHero(hero, -1);
            if (stage.State != ConquestState.UnPass || team.Leader is null) break;
            conquest.SetTeam(team);
            Player.Fight(stage.StartGame);
        }
        if (conquest.RemainResetTimes > 0 && Ask(conquest.ResetConquest)) Conquer();
    }

    void Dig()
    {
        var mines = Client.Mine;
        List<MineInfo> page = [];
        if (!Ask(onDone => mines.InitInfo(mines.GetNearestPage(Client.Me.Level), 1, (isDone, found) =>
        {
            page = found;
            onDone(isDone);
        }))) return;
        if (mines.MyMine is not null) Ask(static onDone => Client.Mine.GetOccupyReward((isDone, _) => onDone(isDone)));
        if (mines.MyMine is not null || mines.RemainOccupyTimes < 1) return;
        var free = page.Where(static mine => !mine.IsOccupied).MaxBy(static mine => mine.Level);
        if (free is null) return;
        var team = Player.My<SteadyHeroes>().Team();
        mines.SetBattleTeam(team);
        Ask(onDone => mines.SaveTeam(team, onDone));
        free.OperationType = MineOperationType.Occupy;
        Ask(free.StartGame);
    }

    static void LookForTreasure()
    {
        var treasure = Client.Treasure;
        if (Ask(treasure.GetBoxPos))
            foreach (var place in Client.Scene.Regions.Keys.SelectMany(treasure.ChestsIn).ToList())
                Ask(onDone => treasure.GetBoxReward(place.PosID, (isDone, _, _) => onDone(isDone)));
        while (Client.Bag.FindItemByType(ItemType.TreasureMap) is { Amount: > 0 } map
            && (Client.Me.TreasurePos is not null || Ask(treasure.UseTreasureMap))
            && Ask(onDone => treasure.GetTreasureReward(map, onDone))) { }
    }

    void FightBoss()
    {
        if (Client.WorldBoss.GetCurrentField() is not { IsOpening: true } field) return;
        var team = Player.My<SteadyHeroes>().Team();
        var heroes = team.Heros.OfType<HeroInfo>().ToList();
        if (!Ask(onDone => Client.WorldBoss.SetTeam(Lair.TeamOf([.. heroes.Select(static hero => (int?)hero.Data.ID)]), onDone))
            || !Ask(field.Enter) || !Ask(field.Start)) return;
        foreach (string news in new[] { "OnPlayerEnter", "OnPlayerLeave" })
            Client.DataPack.RegisterRPC($"WorldBoss.{news}", static _ => { });
        int leader = heroes[0].Data.ID;
        float byPower = Client.System.GetMiscValue<float>("WorldBoss.ResidentDamageByPower");
        int damage = (int)(heroes.Average(static hero => hero.BattlePoint) * byPower);
        Ask(onDone => Client.DataPack.Ask("WorldBoss", "EnterRoom", [field.ID, leader, leader], onDone));
        Player.Wait(BossSeconds);
        Ask(onDone => Client.DataPack.Ask("WorldBoss", "ReportDamage", [field.ID, damage * BossSeconds], onDone));
        Ask(onDone => field.BattleOver(0, onDone));
        Ask(onDone => Client.DataPack.Ask("WorldBoss", "LeaveRoom", [field.ID], onDone));
        Ask(field.Leave);
    }
}
