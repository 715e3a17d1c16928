namespace GameClient;

// What the realm tells of the doings of others. Each push goes on as the event of its name, with the same arguments unless said otherwise.
public sealed partial class ModGuild
{
    (string Name, Action<JArray> Handle)[] Pushes =>
    [
        ("OnRequest", InGuild(OnRequest)), ("OnAccept", OnAccept), ("OnRefuse", OnRefuse),
        ("OnMemberAccept", InGuild(OnMemberAccept)), ("OnMemberEnter", InGuild(OnMemberEnter)), ("OnMemberLeave", InGuild(OnMemberLeave)),
        ("OnKickout", InGuild(OnKickout)), ("OnMemberKickout", InGuild(OnMemberKickout)), ("OnMasterChange", InGuild(OnMasterChange)),
        ("OnDutyChange", InGuild(OnDutyChange)), ("OnApplyMaster", InGuild(OnApplyMaster)),
    ];

    static Action<JArray> InGuild(Action<GuildInfo, JArray> handle) => args =>
    {
        if (Client.Me.Guild is { } guild) handle(guild, args);
    };

    static void PassOn(EventEnum news, JArray texts) => Client.EventMgr.SendEvent(news, [.. texts.Select(static text => text.AsString())]);

    // [who asks]
    void OnRequest(GuildInfo guild, JArray args)
    {
        NewRequestMark.ChangeNotify(guild.MyDuty >= GuildDuty.Elder);
        PassOn(EventEnum.Guild_OnRequest, args);
    }

    // [the guild's number, its name, who has accepted]
    void OnAccept(JArray args)
    {
        if (Client.Me.Guild is not null) return;
        Enter(new() { ID = args[0].AsString(), Name = args[1].AsString() });
        PassOn(EventEnum.Guild_OnAccept, args);
    }

    // [the guild's number, its name, who has refused]
    static void OnRefuse(JArray args) =>
        Client.EventMgr.SendEvent(EventEnum.Guild_OnRefuse, [args[0].AsInt(), args[1].AsString(), args[2].AsString()]);

    // [member, who has accepted]; the event has the member's number.
    static void OnMemberAccept(GuildInfo guild, JArray args) =>
        Client.EventMgr.SendEvent(EventEnum.Guild_OnMemberAccept, [Welcome(guild, args[0]), args[1].AsString()]);

    static void OnMemberEnter(GuildInfo guild, JArray args) =>
        Client.EventMgr.SendEvent(EventEnum.Guild_OnMemberEnter, [Welcome(guild, args[0])]);

    // [number, name]
    static void OnMemberLeave(GuildInfo guild, JArray args)
    {
        guild.RemoveMember(args[0].AsString());
        PassOn(EventEnum.Guild_OnMemberLeave, args);
    }

    // [number, name, who has sent them away]
    static void OnMemberKickout(GuildInfo guild, JArray args)
    {
        guild.RemoveMember(args[0].AsString());
        PassOn(EventEnum.Guild_OnMemberKickout, args);
    }

    // [who has sent the player away]; the event has the guild's number and name before that.
    void OnKickout(GuildInfo guild, JArray args)
    {
        SetGuild(null);
        Client.EventMgr.SendEvent(EventEnum.Guild_OnKickout, [guild.ID, guild.Name, args[0].AsString()]);
    }

    // [the new master's number and name, the old one's]
    void OnMasterChange(GuildInfo guild, JArray args)
    {
        Appoint(guild, args[0], GuildDuty.Master);
        Appoint(guild, args[2], GuildDuty.Elder);
        PassOn(EventEnum.Guild_OnMasterChange, args);
    }

    // [the absent master's number and name, those of who has taken their place]
    void OnApplyMaster(GuildInfo guild, JArray args)
    {
        Appoint(guild, args[0], GuildDuty.Elder);
        Appoint(guild, args[2], GuildDuty.Master);
        PassOn(EventEnum.Guild_OnApplyMaster, args);
    }

    // [number, name, old post, new post, who has changed it]
    void OnDutyChange(GuildInfo guild, JArray args)
    {
        GuildDuty former = (GuildDuty)args[2].AsInt(), duty = (GuildDuty)args[3].AsInt();
        Appoint(guild, args[0], duty);
        Client.EventMgr.SendEvent(EventEnum.Guild_OnDutyChange, [args[0].AsString(), args[1].AsString(), former, duty, args[4].AsString()]);
    }

    static string Welcome(GuildInfo guild, JToken json)
    {
        var member = new GuildPlayer(json.AsObject(), guild);
        guild.AddMember(member);
        return member.PlayerID;
    }

    void Appoint(GuildInfo guild, JToken playerID, GuildDuty duty)
    {
        if (guild.GetMember(playerID.AsString()) is not { } member) return;
        member.Duty = duty;
        if (member.IsMe) Refresh(); // with the post, the name plate and the red dot for requests change
    }
}
