using OrvPlugin.Tests;

namespace Game.Tests.Features;

/// <summary>Takes a signed-in player up the tower without the battles.</summary>
static class TowerShortcuts
{
    public static void ClimbTo(int floor)
    {
        foreach (var below in Client.ExpTower.TowerLevels.Values.Take(floor).Where(static level => !level.Unlock))
        {
            Client.ExpTower.FightBoss(below, Assert.True);
            Client.ExpTower.BossWin(below, Assert.True);
        }
        World.Current.StepUntil(() => Client.ExpTower.CurrentTower >= floor, static () => "the floor stays locked");
    }

    /// <summary>Counts kills for a run, as beating that many would.</summary>
    public static void Kill(ExpTowerInfo run, int kills)
    {
        for (int kill = 0; kill < kills; kill++) run.OnKillEnemy(run.TowerLevelInfo.GetRandomEnemies()[0]);
    }

    /// <summary>A whole run of so many kills, paid and settled.</summary>
    public static ExpTowerInfo Run(int floor, int kills, bool useCard = false)
    {
        var run = new ExpTowerInfo(Client.ExpTower.TowerLevels[floor], useCard);
        Client.ExpTower.EnterTower(run.TowerLevelInfo, useCard, Assert.True);
        Kill(run, kills);
        bool isSettled = false;
        run.GameWin(isDone => isSettled = isDone);
        World.Current.StepUntil(() => isSettled, static () => "the run isn't settled");
        return run;
    }
}
