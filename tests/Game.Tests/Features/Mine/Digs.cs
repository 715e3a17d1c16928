/*
 * Wraps the mine's callback requests into plain calls that return their results. Each passes its
 * request to Done and copies the answer into a local before calling onDone, so the result is
 * complete when Done returns. OccupyFree builds on Field and ChooseTeam.
 */
using static Game.Tests.Features.March;

namespace Game.Tests.Features;

/// <summary>Steps in the mines for a player who is signed in, each waiting for its answer.</summary>
static class Digs
{
    /// <summary>All mines of a field; by default of the player's own.</summary>
    public static List<MineInfo> Field(int field = 0)
    {
        List<MineInfo> all = [];
        // Asks for one area after another; a field of 0 means the one nearest to the player's
        // level.
        for (int area = ModMine.MinePageMin; area <= ModMine.MinePageMax; area++)
            Done(onDone => Client.Mine.InitInfo(field > 0 ? field : Client.Mine.GetNearestPage(Client.Me.Level), area, (isDone, mines) =>
            {
                all.AddRange(mines);
                onDone(isDone);
            }));
        return all;
    }

    public static MineInfo FindRobbable() => Field().First(static mine => mine is { IsOccupied: true, InSafeTime: false, IsMyMine: false });

    /// <summary>
    /// Takes the first heroes up to the team's size, sets them as the battle team and saves them.
    /// </summary>
    public static void ChooseTeam()
    {
        var team = new TeamInfo();
        foreach (var hero in Client.Me.GetMyHeros().Take(team.HeroCount)) team.SetHero(hero, -1);
        Client.Mine.SetBattleTeam(team);
        Done(onDone => Client.Mine.SaveTeam(team, onDone));
    }

    public static MineInfo OccupyFree(int field = 0)
    {
        // First throws when the field has no free mine.
        var mine = Field(field).First(static mine => !mine.IsOccupied);
        // The team has to be chosen before the game starts.
        ChooseTeam();
        mine.OperationType = MineOperationType.Occupy;
        Done(mine.StartGame);
        return mine;
    }

    public static MineHarvest Collect()
    {
        MineHarvest got = default;
        Done(onDone => Client.Mine.GetOccupyReward((isDone, harvest) =>
        {
            got = harvest;
            onDone(isDone);
        }));
        return got;
    }

    public static List<MineLog> Log()
    {
        List<MineLog> all = [];
        Done(onDone => Client.Mine.GetLog((isDone, logs) =>
        {
            all = logs;
            onDone(isDone);
        }));
        return all;
    }
}
