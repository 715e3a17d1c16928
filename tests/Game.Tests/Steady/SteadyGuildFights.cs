/*
 * Refreshes the fight's state, signs up the strongest available heroes while that is open, then
 * waits for the start and fights until entry, time or the request for an enemy stops it.
 */
namespace Game.Tests.Steady;

/// <summary>Signs up for the fight between guilds by day, and fights in the evening.</summary>
sealed class SteadyGuildFights : SteadyHabit
{
    public override void Act()
    {
        if (!IsOpen("GuildAcross") || Client.Me.Guild?.GuildAcrossFight is not { } fight || !Look(fight.InitInfo)) return;
        if ((fight.GetTimeState(), fight.GetEnterState()) == (GuildAcrossFightTimeState.DuringSignUp, GuildAcrossFightState.UnSignUp))
            Ask(onDone => fight.SignUp(BestOf(fight.GetAvailableHeros()), onDone));
        if (!fight.CanEnter) return;
        // Moves the clock on to the start so that the loop below can find the fight running; a
        // start already past adds no time.
        if (fight.GetTimeState() == GuildAcrossFightTimeState.WaitForFight)
            Player.Wait(fight.FightStartTimeTimestamp - Client.System.NowTimeStamp);
        // The typed parameter picks the Ask overload whose answer is a single bool.
        while (fight is { CanEnter: true } && fight.GetTimeState() == GuildAcrossFightTimeState.DuringFight
            && Ask((Action<bool> onDone) => fight.GetEnemyInfo((isDone, _) => onDone(isDone)))) Player.Fight(fight.StartGame);
    }

    static TeamInfo BestOf(IEnumerable<HeroInfo> heroes)
    {
        var team = new TeamInfo();
        var strongest = heroes.OrderByDescending(static hero => hero.BattlePoint).Take(Client.Game.OpenTeamPlaces);
        foreach (var hero in strongest) team.SetHero(hero, -1);
        return team;
    }
}
