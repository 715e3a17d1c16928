/*
 * Climbs floor after floor while the level suffices and the team is stronger than at its last
 * defeat, then spends the tickets on the highest floor reached. A sweep is preferred; where it
 * isn't possible or fails, Run plays the floor through.
 */
namespace Game.Tests.Steady;

/// <summary>Climbs the tower of experience, and uses its tickets on the highest floor.</summary>
sealed class SteadyTower : SteadyHabit
{
    const int KillsOfRun = 90;

    /// <summary>
    /// The power of the team that lost last, 0 before any defeat. After a loss with 5000 the climb
    /// rests until the team has more than 5000.
    /// </summary>
    int lostWith;

    static ModExpTower Tower => Client.ExpTower;

    public override void Act()
    {
        if (!IsOpen("ExpTower")) return;
        var team = Player.My<SteadyHeroes>().Team();
        Tower.SaveTeam(team);
        while (Tower.TowerLevels.GetValueOrDefault(Tower.CurrentTower + 1) is { } floor && floor.Data.RecommendLevel <= Client.Me.Level
            && team.TotalBattlePoint > lostWith)
            if (!Player.Fight(new ExpTowerInfo(floor, false).StartGame)) lostWith = team.TotalBattlePoint;
        if (Tower.TowerLevels.GetValueOrDefault(Tower.CurrentTower) is not { } best) return;
        // Ends when the tickets are gone, or when neither sweep nor run succeeds.
        while (Has(ItemType.ExpTowerTicket))
            if (!(Tower.RecordGreaterZero(best.Data.Level) && Has(ItemType.ExpTowerSweepTicket)
                && Ask(onDone => Tower.Sweep(best, Has(ItemType.DoubleExpCard), onDone))) && !Run(best)) return;
    }

    static bool Has(ItemType kind) => Client.Item.FindItemByType(kind)!.NowAmount > 0;

    // Two minutes against whatever comes; tests of the table Pace say how many fall.
    bool Run(ExpTowerLevelInfo floor)
    {
        // Asked once, before entering, so that the request and the run agree about the card.
        bool useCard = Has(ItemType.DoubleExpCard);
        if (!Ask(onDone => Tower.EnterTower(floor, useCard, onDone))) return false;
        var run = new ExpTowerInfo(floor, useCard);
        Features.TowerShortcuts.Kill(run, KillsOfRun);
        Player.Wait(Tower.MaxTime);
        return Ask(run.GameWin);
    }
}
