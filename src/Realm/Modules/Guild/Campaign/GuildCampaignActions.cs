namespace Realm.Modules;

/// <summary>The guild's campaign: a chapter whose bosses keep their wounds, its chests, and the residents' part in it.</summary>
[Feature("Campaign.Guild")]
sealed partial class GuildCampaignActions : ModuleActions
{
    public GuildProgressReply GetProgress()
    {
        var raid = Raid;
        var chests = JArray.From(Enumerable.Range(1, raid.Levels.Length), step => (int)StateOfChest(raid, step));
        return new(raid.ChapterID, raid.Level?.ID ?? -1, raid.ShowLife(), chests, raid.Level is null);
    }

    /// <summary>Begins the next run.</summary>
    public GuildProgressReply ResetCampaign()
    {
        var guild = My<GuildActions>().OwnAs(GuildDuty.Elder);
        Check(Raid.Level is null, "当前帮会副本完成后才可以重置！");
        MoveOn(guild, Raid);
        return GetProgress();
    }

    /// <summary>Chests count from 1. Gives item rows.</summary>
    public JArray GetTeamReward(int step)
    {
        var raid = Raid;
        Check(step >= 1 && step <= raid.Levels.Length, "没有这个宝箱");
        Check(StateOfChest(raid, step) != TaskState.Rewarded, "您已领取过该奖励");
        Check(StateOfChest(raid, step) == TaskState.Completed, "任务尚未完成");
        raid.NoteOpened(Me.ID, step);
        Bag.Give(Tables.Find<GuildCampaignReward>(raid.ChapterID, step)!.Reward);
        return [Bag.Rows];
    }

    /// <summary>Gives the player's place or 0, and the members who have dealt damage in this run, with their teams.</summary>
    public JArray GetTeamLeaderBoard()
    {
        var guild = My<GuildActions>().Own;
        var damage = Raid.Damage;
        int[] members = [.. guild.Members.Select(static member => member.ID).Where(id => damage[id].OptLong(0) > 0)
            .OrderByDescending(id => damage[id].AsLong())];
        return [Array.IndexOf(members, Me.ID) + 1, JArray.From(members.Index(), entry =>
        {
            var shown = Of<TeamActions>(entry.Item).Show();
            shown["Ranking"] = entry.Index + 1;
            shown["Damage"] = damage[entry.Item].AsLong();
            return shown;
        })];
    }

    /// <summary>A resident may fight once on a visit. An officer begins the next run when the last is long over.</summary>
    internal void LookIn(Guild guild, Resident resident, long time)
    {
        var raid = RaidOf(guild);
        bool isLongOver = raid.Level is null && time - raid.Beaten[^1].AsLong() >= Setting("ResidentResetHours") * 3600;
        if (isLongOver && guild[resident.ID]!.IsOfficer) MoveOn(guild, raid);
        int day = (int)(time / GameCalendar.Day);
        if (raid.Level is null || raid.IsHeld(time) || !resident.HasOpened("Campaign.Guild")) return;
        if (resident.Luck("RaidComes", day) * 100 >= Setting("ResidentPercent")) return;
        double damage = resident.TeamPower * Setting("ResidentDamageByPower") * (0.7 + 0.6 * resident.Luck("RaidForm", day));
        raid.Hold(resident.ID, CampaignPrepareState.InPlay, time);
        Credit(raid, resident.ID, damage);
        Wound(guild, raid, static _ => 1, damage, time);
    }

    /// <summary>Lets others have the level of a player who is about to leave, and sends them the chests that they have earned.</summary>
    internal void Withdraw(Guild guild, int playerID)
    {
        var raid = RaidOf(guild);
        raid.Release(playerID);
        MailUnopenedChests(raid, guild[playerID]!, "你离开了帮会");
    }

    GuildRaid Raid => RaidOf(My<GuildActions>().Own);

    double Setting(string key) => Tables.Real($"Campaign.Guild.{key}");

    GuildRaid RaidOf(Guild guild)
    {
        var raid = new GuildRaid(guild.Section("Campaign"), Tables);
        if (raid.ChapterID == 0) raid.Begin(ChaptersFor(guild)[^1]);
        return raid;
    }

    // A guild that hasn't grown enough for the next chapter plays the same one again.
    void MoveOn(Guild guild, GuildRaid raid)
    {
        foreach (var member in guild.Members.Where(member => Residents.Find(member.ID) is null && WasHereFor(raid, member)))
            MailUnopenedChests(raid, member, "帮会副本已经重置");
        raid.Begin(ChaptersFor(guild).FirstOrDefault(chapter => chapter > raid.ChapterID, raid.ChapterID));
    }

    // Whoever has left the game doesn't get mail for ever, but the run that began while they were here is theirs, whenever somebody looks.
    bool WasHereFor(GuildRaid raid, Guild.Member member)
    {
        long seen = LastSeen(member.ID);
        return raid.Beaten[0].AsLong() <= seen || Now - seen < GameCalendar.MostDaysMadeUp * GameCalendar.Day;
    }

    void MailUnopenedChests(GuildRaid raid, Guild.Member member, string reason)
    {
        int[] earned = [.. Enumerable.Range(1, raid.Levels.Length).Where(step => StateOfChest(raid, step, member) == TaskState.Completed)];
        if (earned.Length == 0) return;
        Of<MailActions>(member.ID).Send("帮会副本宝箱", $"{reason}。你还有{earned.Length}只宝箱没来得及开，里面的东西都在这儿了。",
            earned.SelectMany(step => Tables.Find<GuildCampaignReward>(raid.ChapterID, step)!.Reward));
        foreach (int step in earned) raid.NoteOpened(member.ID, step);
    }

    /// <summary>The first chapter, and those whose bosses are no higher than the members on average.</summary>
    int[] ChaptersFor(Guild guild)
    {
        double level = guild.Members.Average(member => Residents.Find(member.ID)?.Level ?? Request.LookAt(member.ID).Profile.Level);
        var chapters = Tables.All<CampaignRows.Chapter>().Where(static chapter => chapter.ChapterType == CampaignType.Guild);
        return [.. chapters.Select(static chapter => chapter.ID).TakeWhile((id, place) =>
            place == 0 || Tables.All<GuildRaid.Campaign>().Last(row => row.ChapterID == id).Level <= level)];
    }

    TaskState StateOfChest(GuildRaid raid, int step) => StateOfChest(raid, step, My<GuildActions>().Own[Me.ID]!);

    // Only those who belonged to the guild when a level fell have a share in it, so nobody goes from guild to guild for chests.
    static TaskState StateOfChest(GuildRaid raid, int step, Guild.Member member) =>
        raid.HasOpened(member.ID, step) ? TaskState.Rewarded
        : step > raid.Beaten.Count ? TaskState.Doing
        : member.JoinTime <= raid.Beaten[step - 1].AsLong() ? TaskState.Completed : TaskState.Locked;

    static void Credit(GuildRaid raid, int memberID, double damage) =>
        raid.Damage[memberID] = raid.Damage[memberID].OptLong(0) + (long)damage;

    static void Wound(Guild guild, GuildRaid raid, Func<int, double> shareOf, double mostDamage, long time)
    {
        if (raid.Wound(shareOf, mostDamage, time) && raid.Level is null) guild.Note(GuildLogType.KillBoss, time);
    }

    sealed record GuildCampaignReward(int ChapterID, int Step, Goods[] Reward);
}
