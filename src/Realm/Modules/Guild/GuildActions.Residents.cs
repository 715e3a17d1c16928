namespace Realm.Modules;

// What residents do in guilds. Nothing runs for them: it is made up for when somebody looks at the guild.
sealed partial class GuildActions
{
    const double PrayingShare = 0.8, GemShare = 0.2;

    int KnockInterval => Tables.Number("Guild.KnockInterval");

    /// <summary>Where a resident is the master, the player's request is granted after a short while.</summary>
    internal void CatchUp()
    {
        long due = Now - Tables.Number("Guild.ResidentAnswerTime");
        var guild = Guilds.AskedBy(Me.ID).FirstOrDefault(asked =>
            IsResident(asked.Master.ID) && Guilds.RequestsTo(asked)[Me.ID].AsLong() <= due && Live(asked).FreePlaces > 0);
        if (guild is not null) Of<GuildActions>(guild.Master.ID).AcceptJoin(Me.Profile.ID);
    }

    /// <summary>Lets every resident of the guild look in on each day that has passed, and others ask to join.</summary>
    internal Guild Live(Guild guild)
    {
        long since = Math.Max(guild.LivedUntil, Now - GameCalendar.MostDaysMadeUp * GameCalendar.Day);
        guild.LivedUntil = Now; // first of all: what they do may ask for the guild again
        var visits = from member in guild.Members
                     where IsResident(member.ID)
                     from time in VisitsOf(member.ID, since)
                     orderby time
                     select (member, time);
        foreach (var (member, time) in visits) LookIn(guild, member, time);
        long days = Now / GameCalendar.Day - since / GameCalendar.Day;
        if (days > 0) MakeWay(guild, days);
        if (!IsResident(guild.Master.ID)) AttractResidents(guild);
        return guild;
    }

    /// <summary>A resident's daily visit. Features of the guild add here what it does for them.</summary>
    void LookIn(Guild guild, Guild.Member member, long time)
    {
        var resident = Residents.Find(member.ID)!;
        if (member.Duty == GuildDuty.Master) My<GuildBossActions>().LookIn(guild, time);
        My<GuildActivityActions>().LookIn(guild, resident, time);
        My<GuildCampaignActions>().LookIn(guild, resident, time);
        double mood = resident.Luck("Prayer", (int)(time / GameCalendar.Day));
        if (mood >= PrayingShare) return;
        My<GuildActivityActions>().Count(guild, mood < GemShare ? GuildTaskType.GemPray : GuildTaskType.GoldPray, time);
        var rewards = guild.LevelRow.RewardsOfPrayer(mood < GemShare ? 1 : 0);
        Contribute(guild, member, rewards.Single(goods => goods.Item == Bag.First(ItemType.RewardGuildExp)).Amount, time);
    }

    // Whom the guild's players have left far behind goes home sooner or later, and somebody who keeps up with them comes.
    void MakeWay(Guild guild, long days)
    {
        int best = guild.Members.Where(member => !IsResident(member.ID)).Select(member => Request.LookAt(member.ID).Profile.Level)
            .DefaultIfEmpty().Max();
        int least = best - Tables.Number("Guild.LevelsBehind");
        double staying = Math.Pow(1 - Tables.Number("Guild.FarewellPercent") / 100.0, days);
        foreach (var member in guild.Members.Where(static member => member.Duty != GuildDuty.Master))
        {
            if (Residents.Find(member.ID) is not { } resident || resident.Level >= least) continue;
            if (resident.Luck("Farewell", (int)(Now / GameCalendar.Day)) < staying) continue;
            if (Guilds.Unattached().Where(other => other.Level >= least).MinBy(static other => other.Luck("Guild")) is not { } heir) return;
            Guilds.Release(guild, member.ID);
            guild.Note(GuildLogType.MemberLeave, Now, resident.Nickname);
            Tell(guild, "Guild.OnMemberLeave", [$"{member.ID}", resident.Nickname]);
            var newcomer = Guilds.Admit(guild, heir.ID, Now);
            newcomer.Duty = member.Duty;
            guild.Note(GuildLogType.MemberEnter, Now, heir.Nickname);
            Tell(guild, "Guild.OnMemberEnter", [Show(newcomer)]);
        }
    }

    IEnumerable<long> VisitsOf(int residentID, long since)
    {
        for (long time = LastSeen(residentID); time > since; time -= GameCalendar.Day) yield return time;
    }

    // They come one at a time, from among those near the master's level, and leave some places to real players.
    void AttractResidents(Guild guild)
    {
        int most = Tables.Number("Guild.MostKnocks");
        guild.NextKnock = Math.Max(guild.NextKnock, Now - (most - 1) * KnockInterval);
        for (; guild.NextKnock <= Now; guild.NextKnock += KnockInterval)
        {
            var waiting = Guilds.RequestsTo(guild);
            bool hasRoom = waiting.Count < most && guild.FreePlaces - waiting.Count > Tables.Number("Guild.PlacesForPlayers");
            if (!hasRoom || guild.JoinPolicy == GuildJoinPolicy.RefuceAll) continue;
            int level = Request.LookAt(guild.Master.ID).Profile.Level;
            var asker = Guilds.Unattached().Where(resident => resident.Level >= guild.RequireLevel && waiting[resident.ID].IsNone)
                .MinBy(resident => Math.Abs(resident.Level - level) + Random.Next(30));
            if (asker is not null) Knock(guild, asker.ID, Math.Max(guild.NextKnock, guild.Master.JoinTime));
        }
    }

    void Greet(Guild guild, int newcomerID)
    {
        if (IsResident(newcomerID) || Tables.Find<GuildRows.ResidentGuild>(guild.ID) is not { } row) return;
        if (IsResident(guild.Master.ID)) Of<GuildChatActions>(guild.Master.ID).Say(row.Welcome);
    }
}
