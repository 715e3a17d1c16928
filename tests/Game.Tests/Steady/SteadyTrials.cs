/*
 * Each call of Act keeps playing the last promising level of every playable chapter until Win
 * fails there. Win sweeps, replays or fights it, and a lost fight leaves the team's power in
 * lostWith, which makes IsPromising pass over that level until a stronger team is there.
 */
namespace Game.Tests.Steady;

/// <summary>Wins the best step of every trial that is open today, as often as the day allows.</summary>
sealed class SteadyTrials : SteadyHabit
{
    /// <summary>
    /// By MapID, the team power of the latest lost fight; a level without an entry counts as 0.
    /// </summary>
    readonly Dictionary<int, int> lostWith = [];

    public override void Act()
    {
        foreach (var type in Enum.GetValues<TrialType>().Where(static type => Client.Trial.GetFunc(type) is { Unlocked: true }))
            foreach (var chapter in Client.Trial.GetAllChapters(type).Where(static chapter => chapter.IsPlayable))
                while (chapter.Trials.Values.LastOrDefault(IsPromising) is { } level && Win(level)) { }
    }

    bool IsPromising(TrialInfo level) => level is { Unlocked: true, CanEnter: true }
        && (level.ClearRank > 0 || TeamFor(level).TotalBattlePoint > lostWith.GetValueOrDefault(level.Data.MapID));

    static TeamInfo TeamFor(TrialInfo level)
    {
        var team = new TeamInfo();
        foreach (var hero in level.GetAvailableHeros().OrderByDescending(static hero => hero.BattlePoint).Take(team.HeroCount))
            team.SetHero(hero, -1);
        return team;
    }

    bool Win(TrialInfo level)
    {
        // A refused sweep falls through: the team is saved and the level replayed instead.
        if (level.ClearRank == SweepableInfo.AllStars && Ask(onDone => level.Sweep(1, false, onDone))) return true;
        var team = TeamFor(level);
        if (team.ActualCount == 0 || !Ask(onDone => level.SaveTeam(team, onDone))) return false;
        if (level.ClearRank == SweepableInfo.AllStars) return Player.Replay(level);
        if (Player.Fight(level.StartGame)) return true;
        lostWith[level.Data.MapID] = team.TotalBattlePoint;
        return false;
    }
}
