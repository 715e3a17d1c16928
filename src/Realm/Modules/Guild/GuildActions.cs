namespace Realm.Modules;

/// <summary>The player's guild, and the way to it for other rules: <c>My&lt;GuildActions&gt;().Own</c>.</summary>
sealed partial class GuildActions : ModuleActions
{
    const int LongestBoard = 50, PodiumPlaces = 3;

    /// <summary>The player's guild, in which the residents have done what was due; refuses those who have none.</summary>
    internal Guild Own => OwnOrNone ?? throw Refusal.Because("您还没有加入帮会");
    internal Guild? OwnOrNone => Guilds.Of(Me.ID) is { } guild ? Live(guild) : null;

    /// <summary>All guilds, the most renowned first.</summary>
    internal Guild[] Ranked => [.. Guilds.All.Select(Live).OrderByDescending(static guild => guild.Prestige)];

    internal Guilds Guilds => new(Request);

    string MyName => NameOf(Me.ID);

    /// <summary>Gives the guild with its members, or null; and whether requests wait for the player's answer.</summary>
    public JArray GetMyGuildInfo()
    {
        CatchUp();
        if (OwnOrNone is not { } guild) return [null, false];
        var shown = Show(guild);
        foreach (var member in guild.Members) shown.OpenObject("Members")[member.ID] = Show(member);
        return [shown, AreRequestsWaiting(guild)];
    }

    /// <summary>Gives the guilds, and the place of the player's own or null.</summary>
    public JArray GetLeaderBoard()
    {
        var ranked = Ranked;
        int place = Array.FindIndex(ranked, guild => guild[Me.ID] is not null) + 1;
        return [ShowRanked(ranked, static _ => true), place > 0 ? place : (JToken?)null];
    }

    /// <summary>Gives the log, the newest first.</summary>
    public JArray GetEventLog() => [new JArray(Own.Log.Reverse().Select(static entry => entry.Copy()))];

    /// <summary>The player's guild, if they hold this post in it or a higher one.</summary>
    internal Guild OwnAs(GuildDuty lowest)
    {
        var guild = Own;
        Check(guild[Me.ID]!.Duty >= lowest, "此操作需要更高权限");
        return guild;
    }

    /// <summary>Tells those members who play right now, or some of them.</summary>
    internal void Tell(Guild guild, string name, JArray parameters, Func<Guild.Member, bool>? hears = null)
    {
        foreach (var member in guild.Members)
            if (IsOnline(member.ID) && hears?.Invoke(member) != false) Request.Pushes.Add((member.ID, name, parameters));
    }

    /// <summary>A guild without its members, as <see cref="GuildInfo.Init"/> reads it.</summary>
    internal JObject Show(Guild guild) => new()
    {
        ["ID"] = $"{guild.ID}", ["Name"] = Guilds.NameOf(guild), ["Notice"] = guild.Notice, ["IconID"] = guild.IconID,
        ["Level"] = guild.Level, ["Exp"] = guild.Growth.Exp, ["Prestige"] = guild.Renown,
        ["ActivityLevel"] = guild.Activity.Level, ["ActivityExp"] = guild.Activity.Exp,
        ["JoinPolicy"] = (int)guild.JoinPolicy, ["RequireLevel"] = guild.RequireLevel, ["CurrentMembers"] = guild.Size,
        ["Apply"] = Guilds.RequestsTo(guild)[Me.ID].IsValid,
    };

    JObject Show(Guild.Member member)
    {
        var shown = PresenceOf(member.ID);
        shown["Duty"] = (int)member.Duty;
        shown["TotalDevote"] = member.TotalDevote;
        shown["TodayDevote"] = Now < member.DayEnd ? member.DayDevote : 0;
        return shown;
    }

    JArray ShowRanked(Guild[] ranked, Func<Guild, bool> isShown) =>
        JArray.From(ranked.Index().Where(entry => isShown(entry.Item)).Take(LongestBoard), entry =>
        {
            var shown = Show(entry.Item);
            shown["Ranking"] = entry.Index + 1;
            if (entry.Index < PodiumPlaces) shown["MasterAvatarID"] = Request.LookAt(entry.Item.Master.ID).Profile.AvatarID;
            return shown;
        });

    // Who has asked hears of it in the reply.
    void TellOthers(Guild guild, string name, JArray parameters) => Tell(guild, name, parameters, member => member.ID != Me.ID);
}
