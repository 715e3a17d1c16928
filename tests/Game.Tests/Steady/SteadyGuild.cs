/*
 * Runs a sitting's guild business, starting with membership because everything after it needs a
 * guild. Reward, prayers, errands and activity rewards follow in turn. Each request is settled
 * before the next step, so later checks read the state that earlier answers left.
 */
namespace Game.Tests.Steady;

/// <summary>Joins a guild that takes anybody, prays, draws the salary and does errands.</summary>
sealed class SteadyGuild : SteadyHabit
{
    public override void Act()
    {
        if (!IsOpen("Guild") || !AskGuild(Client.Guild.GetMyGuildInfo)) return;
        if (Client.Me.Guild is null) Join();
        if (Client.Me.Guild is not { } guild) return;
        if (!guild.TodayGetGuildReward) AskGuild(onDone => guild.GetDailyReward((state, _) => onDone(state)));
        // Repeats while prayers remain; a refusal or an answer without rewards ends it, whatever
        // the state says.
        foreach (var prayer in new[] { guild.GoldPrayInfo, guild.BestPrayInfo })
            while (prayer.GetPrayState == PrayState.CanPray && Ask(onDone => prayer.Pray(rewards => onDone(rewards is not null)))) { }
        Client.GuildTask.Read();
        SteadyPlayer.Settle();
        RunErrands();
        // Each round needs the price in hand, a random task not yet started and a granted refresh,
        // so a refusal can't make it spin.
        while (Client.GuildTask.RefreshCost is var order && order.Data.NowAmount >= order.Amount
            && Client.GuildTask.GetRandomTaskList().Exists(static task => task.StartTime == 0) && Ask(Client.GuildTask.UpdateInfo))
            RunErrands();
        Ask(onDone => Client.GuildActivity.GetState(onDone));
        // However many rungs are claimed, the count rises by two at most: five claims add 2, not
        // 5.
        AtOnce(() => { foreach (var rung in Rungs.Where(static rung => rung.CanGetReward).ToList()) Ask(rung.GetReward); });
    }

    static IEnumerable<TaskInfo> Rungs =>
    [
        .. Client.GuildActivity.GetGuildActivityTask_Box(), .. Client.GuildActivity.GetPersonalActivityTask(),
        .. Client.GuildActivity.GetPersonalActivityTask_Box(),
    ];

    // What nobody can do now is changed for something else, as long as the guild's orders last.
    void RunErrands() =>
        Player.My<SteadyErrands>().Send([.. Client.GuildTask.GetFixedTaskList(), .. Client.GuildTask.GetRandomTaskList()]);

    static void Join()
    {
        List<GuildInfo> guilds = [];
        AskGuild(onDone => Client.Guild.FindGuildList((state, found) =>
        {
            guilds = found ?? [];
            onDone(state);
        }));
        var open = guilds.Where(static guild => guild.RequireLevel <= Client.Me.Level);
        foreach (var guild in open.OrderByDescending(static guild => guild.Level.Level))
        {
            // The answer is ignored: only membership ends the search, so a refusal leads to the
            // next lower guild.
            AskGuild(guild.RequestJoin);
            if (Client.Me.Guild is not null) return;
        }
    }

    static bool AskGuild(Action<Action<GuildOperationState>> request) =>
        Ask(onDone => request(state => onDone(state == GuildOperationState.OK)));
}
