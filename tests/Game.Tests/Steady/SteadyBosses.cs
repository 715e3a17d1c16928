/*
 * Takes part in the world boss and the guild boss by reporting a computed damage. Act looks for an
 * open field of either kind and hands it to Strike with the number that the room calls use. Strike
 * sets the team, enters and starts, then joins the room, waits, reports, ends the battle and
 * leaves, in that order.
 */
using Game.Tests.Features;

namespace Game.Tests.Steady;

/// <summary>Strikes the bosses that are awake, the world's and the guild's, once each time.</summary>
sealed class SteadyBosses : SteadyHabit
{
    const int Seconds = 120;

    public override void Act()
    {
        if (IsOpen("WorldBoss") && Client.WorldBoss.GetCurrentField() is { IsOpening: true } field)
            Player.Ledger.Book("WorldBoss", () => Strike(field, field.ID));
        if (IsOpen("GuildBoss") && Client.Me.Guild is not null && Look(Client.GuildBoss.Refresh)
            && Client.GuildBoss.GetCurrentField() is { IsOpening: true } shadow)
            Player.Ledger.Book("GuildBoss", () => Strike(shadow, shadow.Data.MapID));
    }

    // The battle isn't played: the realm believes what residents of such power would deal.
    void Strike(BossInfo field, int number)
    {
        var heroes = Player.My<SteadyHeroes>().Team().Heros.OfType<HeroInfo>().ToList();
        string name = field.Mod.ModeName;
        // A failure up to here ends the strike; later answers are ignored, so the leaving calls
        // still run.
        if (!Ask(onDone => field.Mod.SetTeam(Lair.TeamOf([.. heroes.Select(static hero => (int?)hero.Data.ID)]), onDone))
            || !Look(field.Enter) || !Look(field.Start)) return;
        foreach (string news in new[] { "OnPlayerEnter", "OnPlayerLeave" }) Client.DataPack.RegisterRPC($"{name}.{news}", static _ => { });
        int leader = heroes[0].Data.ID;
        float byPower = Client.System.GetMiscValue<float>("WorldBoss.ResidentDamageByPower");
        // This is damage per second: an average power of 1000 and a factor of 0.5 give 500,
        // reported as 60000 for 120 seconds. The team must hold at least one hero.
        int damage = (int)(heroes.Average(static hero => hero.BattlePoint) * byPower);
        Look(onDone => Client.DataPack.Ask(name, "EnterRoom", [number, leader, leader], onDone));
        Player.Wait(Seconds);
        Look(onDone => Client.DataPack.Ask(name, "ReportDamage", [number, damage * Seconds], onDone));
        Look(onDone => field.BattleOver(0, onDone));
        Look(onDone => Client.DataPack.Ask(name, "LeaveRoom", [number], onDone));
        Look(field.Leave);
    }
}
