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
        // First of all, since what they do may ask for the guild again. A clock that is put right by a little brings no visit twice.
        guild.LivedUntil = Math.Max(guild.LivedUntil, Now);
        var visits = from member in guild.Members
                     where IsResident(member.ID)
                     from time in VisitsOf(member.ID, since)
                     orderby time
                     select (member, time);
        foreach (var (member, time) in visits) LookIn(guild, member, time);
        if (!IsResident(guild.Master.ID)) AttractResidents(guild);
        if (!IsResident(Me.ID) && guild[Me.ID] is not null) TakeAlong(guild);
        return guild;
    }

    // Whoever shares a guild with a player keeps up with them, some a little behind.
    void TakeAlong(Guild guild)
    {
        int spread = Tables.Number("Guild.LevelsBehind");
        foreach (var resident in guild.Members.Select(member => Residents.Find(member.ID)).OfType<Resident>())
            Residents.TakeAlong(resident, Me.Profile.Level - (int)(spread * resident.Luck("Behind")));
    }

    /// <summary>A resident's daily visit. Features of the guild add here what it does for them.</summary>
    void LookIn(Guild guild, Guild.Member member, long time)
    {
        var resident = Residents.Find(member.ID)!;
        if (member.IsOfficer) My<GuildBossActions>().LookIn(guild, time);
        My<GuildActivityActions>().LookIn(guild, resident, time);
        My<GuildCampaignActions>().LookIn(guild, resident, time);
        double mood = resident.Luck("Prayer", (int)(time / GameCalendar.Day));
        if (mood >= PrayingShare) return;
        My<GuildActivityActions>().Count(guild, mood < GemShare ? GuildTaskType.GemPray : GuildTaskType.GoldPray, time);
        var rewards = guild.LevelRow.RewardsOfPrayer(mood < GemShare ? 1 : 0);
        Contribute(guild, member, rewards.Single(goods => goods.Item == Bag.First(ItemType.RewardGuildExp)).Amount, time);
    }

    IEnumerable<long> VisitsOf(int residentID, long since)
    {
        for (long time = LastSeen(residentID); time > since; time -= GameCalendar.Day) yield return time;
    }

    // They come one at a time, from among those near the master's level, and leave some places to real players. Whoever has been turned
    // away lets all others go first, or those nearest in level would stand there again and again.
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
            int[] turnedAway = [.. guild.TurnedAway.Select(static id => id.AsInt())];
            var asker = Guilds.Unattached().Where(resident => resident.Level >= guild.RequireLevel && waiting[resident.ID].IsNone)
                .MinBy(resident => (Array.IndexOf(turnedAway, resident.ID), Math.Abs(resident.Level - level) + Random.Next(30)));
            if (asker is not null) Knock(guild, asker.ID, Math.Max(guild.NextKnock, guild.Master.JoinTime));
        }
    }

    void Greet(Guild guild, int newcomerID)
    {
        if (IsResident(newcomerID) || Tables.Find<GuildRows.ResidentGuild>(guild.ID) is not { } row) return;
        if (IsResident(guild.Master.ID)) Of<GuildChatActions>(guild.Master.ID).Say(row.Welcome);
    }
}
