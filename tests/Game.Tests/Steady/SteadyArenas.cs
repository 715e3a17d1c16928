/*
 * Runs duels in three modes, each behind its own unlock check and booked in the ledger under its
 * own name. The three methods follow one path: refresh the mode and give up if that fails, see to
 * the defence team, then start battles through Player.Fight. Arena and pinnacle pick their rival
 * with Choose, while glory fights whoever RefreshEnemy brings.
 */
using Game.Tests.Features;

namespace Game.Tests.Steady;

/// <summary>Fights the best rivals that look beatable in the arena, in glory and on the pinnacle.</summary>
sealed class SteadyArenas : SteadyHabit
{
    const int DuelsASitting = 2; // rivals have to be waited for

    public override void Act()
    {
        if (IsOpen("Arena")) Player.Ledger.Book("Arena", FightInArena);
        if (IsOpen("Glory")) Player.Ledger.Book("Glory", FightInGlory);
        if (IsOpen("PinnacleArena")) Player.Ledger.Book("Pinnacle", FightOnPinnacle);
    }

    void FightInArena()
    {
        var (arena, team) = (Client.Arena, Player.My<SteadyHeroes>().Team());
        if (!Look(arena.RefreshInfo)) return;
        if (arena.DefenceTeam?.IsSame(team) != true) Ask(onDone => arena.SaveDefenceTeam(team, team.TotalBattlePoint, onDone));
        if (Look(arena.GetTopOnePlayerInfo) && arena.TopOnePlayer is { CanBeWorship: true } best)
            Ask(onDone => arena.WorshipPlayer(best, onDone));
        arena.SetBattleTeam(team);
        for (int duels = 0; duels < DuelsASitting && arena.RemainPlayTimes > 0; duels++)
        {
            Player.Wait(arena.PlayCDTime);
            // Choose takes the first rival who is no stronger than the team, or else the weakest:
            // with 1000 points against 1200, 900 and 800 it takes 900, against 1300 and 1200 it
            // takes 1200. A null or empty list gives null, which ends the sitting.
            var rival = Choose(arena.EnemyPlayers, team.TotalBattlePoint, static rival => rival.BattlePoint);
            if (!arena.CanEnter || rival is null) return;
            Player.Fight(onDone => arena.StartGame(rival, onDone));
            if (!Look(arena.RefreshInfo)) return;
        }
    }

    void FightInGlory()
    {
        var glory = Client.Glory;
        if (!Look(glory.RefreshInfo)) return;
        AtOnce(() =>
        {
            foreach (var chest in glory.GloryChests.ToList()) if (chest is { CanGetReward: true }) Ask(chest.GetReward);
        });
        var team = Duels.GloryTeam(Client.Me.GetMyHeros().OrderByDescending(static hero => hero.BattlePoint));
        if (!glory.IsOpen || !Ask(onDone => glory.SaveDefenceTeam(team, onDone))) return;
        // RefreshEnemy runs before each duel, and not at all once CanEnter is false.
        for (int duels = 0; duels < DuelsASitting && glory.CanEnter && Look(glory.RefreshEnemy); duels++) Player.Fight(glory.StartGame);
    }

    void FightOnPinnacle()
    {
        var arena = Client.PinnacleArena;
        if (!Look(arena.RefreshInfo) || arena.IsSeasonEnd) return;
        var heroes = Client.Me.GetMyHeros().OrderByDescending(static hero => hero.BattlePoint).ToList();
        Ask(onDone => arena.SetDefenceTeam(Climber.Deal(heroes, arena.NowTeamNumber), onDone));
        var admitted = arena.EnemyPlayers?.Where(static rival => PinnacleArenaEnemyItem.WhyTooWeak(rival) is null);
        // Own power is the sum of the nine strongest heroes, however many teams the rival fields;
        // the next line asks for at least one hero per team.
        var rival = Choose(admitted, heroes.Take(9).Sum(static hero => hero.BattlePoint), static rival => rival.BattlePoint);
        if (!arena.CanEnter || rival is null || heroes.Count < rival.TeamInfos.Count) return;
        Player.Fight(onDone => arena.StartGame(Climber.Deal(heroes, rival.TeamInfos.Count), rival, onDone));
    }

    // They stand in the order of their places.
    static T? Choose<T>(IEnumerable<T>? rivals, int power, Func<T, int> powerOf) where T : class =>
        rivals?.FirstOrDefault(rival => powerOf(rival) <= power) ?? rivals?.MinBy(powerOf);
}
