using State = GameClient.GuildOperationState;

namespace GameClient;

/// <summary>How something that was asked of a guild has ended: well, with a failed request, or with why none was sent.</summary>
public enum GuildOperationState
{
    OK, NetError, RequireLevel, NoGem, NotInGuild, AlreadyInGuild, NeedGuildInfo, NotMyGuild, RequireHigherDuty, DutyTooHigh,
    AlreadyGotReward, AlreadyRequestJoin, NotGuildMember, ThisIsMe, RequestIsDealt, NoHigherDuty, NoLowerDuty, HasOtherMember,
    NeedPrestige, AlreadyMaster, MasterIsActive,
}

/// <summary>
/// What can speak against an operation, for <see cref="ModGuild.CheckOperationState"/>: each gives the state of its name, or OK.
/// </summary>
public static class GuildCheck
{
    public static State RequireLevel(int level) => If(Client.Me.Level < level, State.RequireLevel);
    public static State NoGem(int amount) => If(Client.Me.Gem.Amount < amount, State.NoGem);
    public static State NotInGuild() => If(Client.Me.Guild is null, State.NotInGuild);
    public static State AlreadyInGuild() => If(Client.Me.Guild is not null, State.AlreadyInGuild);

    public static State NotMyGuild(GuildInfo? guild) => If(guild is not { IsMyGuild: true }, State.NotMyGuild);
    public static State RequireHigherDuty(GuildInfo? guild, GuildDuty duty) => If(guild?.MyDuty < duty, State.RequireHigherDuty);
    public static State DutyTooHigh(GuildInfo guild, GuildDuty duty) => If(guild.MyDuty > duty, State.DutyTooHigh);
    public static State AlreadyGotReward(GuildInfo guild) => If(guild.TodayGetGuildReward, State.AlreadyGotReward);
    public static State AlreadyRequestJoin(GuildInfo guild) => If(guild.AlreadyRequestJoin, State.AlreadyRequestJoin);
    public static State HasOtherMember(GuildInfo guild) => If(guild.CurrentMembers > 1, State.HasOtherMember);
    public static State NeedPrestige(GuildInfo guild, int amount) => If(guild.Prestige < amount, State.NeedPrestige);

    /// <summary>As long as the master has been here in the last days, nobody can take their place.</summary>
    public static State MasterIsActive(GuildInfo? guild)
    {
        var master = guild?.Members.Values.FirstOrDefault(static member => member.Duty == GuildDuty.Master);
        return If(master?.LoginTimeBefore < Client.Guild.NotOnline * ModSystem.OneDayTimeSeconds, State.MasterIsActive);
    }

    public static State ThisIsMe(GuildPlayer member) => If(member.IsMe, State.ThisIsMe);
    public static State NotGuildMember(GuildPlayer member) => If(member.Guild is null || member.Duty <= 0, State.NotGuildMember);
    public static State RequestIsDealt(GuildRequestJoin request) => If(request.IsDealt, State.RequestIsDealt);
    public static State NoHigherDuty(GuildDuty next) => If(next == GuildDuty.None, State.NoHigherDuty);
    public static State NoLowerDuty(GuildDuty next) => If(next == GuildDuty.None, State.NoLowerDuty);

    static State If(bool fails, State state) => fails ? state : State.OK;
}
