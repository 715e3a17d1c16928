using Realm.Services;

namespace Realm.Modules;

// Rankings and logs, and how guilds and players are shown in them.
sealed partial class GuildAcrossActions
{
    const int LongestBoard = 100;

    /// <summary>Gives the guilds and the players of one of this week's stages, the best first. Who has no points has no place.</summary>
    public JArray GetLeaderBoard(GuildAcrossPromotionStage stage) =>
    [
        ShowGuilds(Settle().GuildsIn(stage).Where(static guild => guild.Score > 0)),
        JArray.From(Week.PlayersIn(stage).Where(static player => player.Score > 0).Take(LongestBoard),
            player => WithResults(ProfileOf(player.ID), player)),
    ];

    /// <summary>Both give the battles after a time, the oldest first.</summary>
    public JArray GetMyLog(long after) => [ShowLog(OwnLog, after)];
    public JArray GetGuildLog(long after)
    {
        Settle();
        return [ShowLog(LogOf(My<GuildActions>().Own), after)];
    }

    JArray OwnLog => new Logbook(Mine).Log;

    static JArray LogOf(Guild guild) => new Logbook(guild.Section("Fight")).Log;

    // Games ask by the time of the last entry that they have, so no two may have the same.
    JObject Note(JArray log, FightWeek.Fighter enemy, bool isWon, long time)
    {
        if (log is [.., var last]) time = Math.Max(time, last["Time"].AsLong() + 1);
        var entry = new JObject { ["Enemy"] = enemy.ID, ["Guild"] = enemy.Guild, ["Time"] = time, ["Win"] = isWon };
        log.Add(entry);
        log.KeepLatest(Misc("MostLogs"));
        return entry;
    }

    JArray ShowLog(JArray log, long after) => JArray.From(log.Where(entry => entry["Time"].AsLong() > after), entry =>
    {
        var shown = entry.Copy().AsObject();
        shown["Enemy"] = WithGuild(ProfileOf(entry["Enemy"].AsInt()), entry["Guild"].AsInt());
        if (entry["For"].GetInt() is { } own) shown["For"] = GuildNameOf(own);
        return shown;
    });

    // A sign-up holds only for the guild that it was made for.
    JObject ShowOwn(Guild guild)
    {
        var today = Week[Me.ID];
        var stage = GuildAcrossFight.PromotionStageOn(WeekdayOf(Now));
        var own = new JObject
        {
            ["WinCount"] = today?.WinCount ?? 0, ["Score"] = Array.Find(Week.PlayersIn(stage), player => player.ID == Me.ID)?.Score ?? 0,
        };
        if (today?.Guild != guild.ID) return own;
        own["SignUpTime"] = today.SignUpTime;
        own["Team"] = Mine["Team"].Copy();
        if (Mine["Pet"].IsValid) own["Pet"] = Mine["Pet"].Copy();
        return own;
    }

    // Who has begun anew since the sign-up has no such team any more.
    JObject ShowTeam() => Residents.Find(Me.ID) is { } resident
        ? My<TeamActions>().Show(JArray.From(TeamOf(resident), static hero => hero.ID), Me["Campaign"]["Pet"])
        : Mine["Team"] is JArray team ? My<TeamActions>().Show(team, Mine["Pet"]) : My<TeamActions>().Show();

    JArray ShowGuilds(IEnumerable<FightWeek.Standing> standings) => JArray.From(standings.Where(Exists).Take(LongestBoard), standing =>
        My<GuildActions>().Show(Guilds.Find($"{standing.ID}")!).Merge(new()
        {
            ["BattlePower"] = standing.Power, ["Count"] = standing.Count, ["Score"] = standing.Score, ["ZoneID"] = GateService.ServerID,
        }));

    bool Exists(FightWeek.Standing standing) => Guilds.Find($"{standing.ID}") is not null;

    JObject WithResults(JObject profile, FightWeek.Fighter fighter) => WithGuild(profile, fighter.Guild).Merge(new()
    {
        ["SignUpTime"] = fighter.SignUpTime, ["WinCount"] = fighter.WinCount, ["FailCount"] = fighter.FailCount, ["Score"] = fighter.Score,
    });

    // The guild that they have fought for, which need not be theirs any more.
    JObject WithGuild(JObject profile, int guildID) => profile.Merge(new()
    {
        ["ZoneID"] = GateService.ServerID, ["GuildID"] = $"{guildID}", ["GuildName"] = GuildNameOf(guildID),
    });

    string GuildNameOf(int guildID) => Guilds.Find($"{guildID}") is { } guild ? Guilds.NameOf(guild) : "已解散";

    sealed class Logbook(JObject json) : Record(json)
    {
        public JArray Log => List();
    }
}
