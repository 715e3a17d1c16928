using static GameClient.GuildCheck;
using static GameClient.ModGuild;

namespace GameClient;

/// <summary>A member of a guild, and what those of higher posts can do with them.</summary>
public sealed class GuildPlayer : PlayerInfo
{
    public GuildPlayer(JObject json, GuildInfo guild)
    {
        InitInfo(json);
        Guild = guild;
    }

    public GuildDuty Duty { get; set; }
    public long LoginTime { get; private set; }

    /// <summary>The experience that they have brought the guild.</summary>
    public int TotalDevote { get; private set; }
    public int TodayDevote { get; private set; }

    public long LoginTimeBefore => Client.System.NowTimeStamp - LoginTime;

    /// <summary>The next posts up and down. No step leads to that of the master's deputy.</summary>
    public GuildDuty HigherDuty => Duty switch
    {
        GuildDuty.Member => GuildDuty.Elder,
        GuildDuty.Elder or GuildDuty.TempMaster => GuildDuty.Master,
        _ => GuildDuty.None,
    };

    public GuildDuty LowerDuty => Duty switch
    {
        GuildDuty.Elder => GuildDuty.Member,
        GuildDuty.TempMaster or GuildDuty.Master => GuildDuty.Elder,
        _ => GuildDuty.None,
    };

    GuildOperationState AsFellow => CheckOperationState(ThisIsMe(this), NotGuildMember(this), NotMyGuild(Guild));

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        Duty = (GuildDuty)json["Duty"].AsInt();
        LoginTime = json["LoginTime"].AsLong();
        TotalDevote = json["TotalDevote"].OptInt(0);
        TodayDevote = json["TodayDevote"].OptInt(0);
    }

    public GuildOperationState CanSetHigherDuty() => CheckOperationState(AsFellow, NoHigherDuty(HigherDuty), Outranks(HigherDuty));
    public GuildOperationState CanSetLowerDuty() => CheckOperationState(AsFellow, NoLowerDuty(LowerDuty), Outranks(Duty));
    public GuildOperationState CanSetAsMaster() => CheckOperationState(CanKickout(), RequireHigherDuty(Guild, GuildDuty.Master));
    public GuildOperationState CanKickout() => CheckOperationState(AsFellow, Outranks(Duty));

    public void SetHigherDuty(Action<GuildOperationState>? onDone) => ChangeDuty(CanSetHigherDuty(), HigherDuty, onDone);
    public void SetLowerDuty(Action<GuildOperationState>? onDone) => ChangeDuty(CanSetLowerDuty(), LowerDuty, onDone);

    /// <summary>Leaves it to the realm to say whether the player may.</summary>
    public void ChangeDuty(GuildDuty duty, Action<GuildOperationState>? onDone) => ChangeDuty(GuildOperationState.OK, duty, onDone);

    /// <summary>Hands the guild over; the player stays as an elder.</summary>
    public void SetAsMaster(Action<GuildOperationState>? onDone) => Ask(CanSetAsMaster(), "ChangeMaster", [PlayerID], onDone, _ =>
    {
        Guild!.MyDuty = GuildDuty.Elder;
        Take(GuildDuty.Master);
    });

    public void Kickout(Action<GuildOperationState>? onDone) =>
        Ask(CanKickout(), "KickoutMember", [PlayerID], onDone, _ => Guild!.RemoveMember(PlayerID));

    GuildOperationState Outranks(GuildDuty duty) => RequireHigherDuty(Guild, duty + 1);

    void ChangeDuty(GuildOperationState state, GuildDuty duty, Action<GuildOperationState>? onDone) =>
        Ask(state, "ChangeDuty", [PlayerID, (int)duty], onDone, _ => Take(duty));

    // The guild may have read its members anew since a screen got this record.
    void Take(GuildDuty duty)
    {
        Duty = duty;
        Guild!.GetMember(PlayerID)?.Duty = duty;
    }
}
