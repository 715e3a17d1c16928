/*
 * Binds the realm's push names to handlers; InitData registers the table under "Guild." and
 * ResetData removes the same names. Nearly all handlers pass through InGuild, which supplies the
 * player's guild. A handler changes the guild or the red dot first and sends its event afterwards,
 * so listeners already find the new state.
 */
namespace GameClient;

// What the realm tells of the doings of others. Each push goes on as the event of its name.
public sealed partial class ModGuild
{
    (string Name, Action<JArray> Handle)[] Pushes =>
    [
        ("OnRequest", InGuild(OnRequest)), ("OnAccept", OnAccept), ("OnRefuse", OnRefuse),
        ("OnMemberAccept", InGuild(OnMemberAccept)), ("OnMemberEnter", InGuild(OnMemberEnter)), ("OnMemberLeave", InGuild(OnMemberLeave)),
        ("OnKickout", InGuild(OnKickout)), ("OnMemberKickout", InGuild(OnMemberKickout)), ("OnMasterChange", InGuild(OnMasterChange)),
        ("OnDutyChange", InGuild(OnDutyChange)), ("OnApplyMaster", InGuild(OnApplyMaster)),
    ];

    /// <summary>
    /// The guild is looked up when a push arrives, not when the table is built. Without a guild the
    /// push is dropped, and no event follows. OnAccept and OnRefuse go without this wrapper, as
    /// their news is for somebody who may have no guild.
    /// </summary>
    static Action<JArray> InGuild(Action<GuildInfo, JArray> handle) => args =>
    {
        if (Client.Me.Guild is { } guild) handle(guild, args);
    };

    // [who asks]
    void OnRequest(GuildInfo guild, JArray args)
    {
        // For posts below Elder this puts the mark out instead of lighting it, while the event
        // goes out whatever the post.
        NewRequestMark.ChangeNotify(guild.MyDuty >= GuildDuty.Elder);
        Client.EventMgr.Send(new GuildRequested(args[0].AsString()));
    }

    void OnAccept(JArray args)
    {
        // An acceptance that comes when the player already has a guild must not replace it, so it
        // ends here without an event.
        if (Client.Me.Guild is not null) return;
        var news = ServerReply.Read<GuildAnswerNews>(args);
        // Only number and name are known at this point. Enter asks the realm for the rest, so
        // listeners to GuildJoined can't count on more.
        Enter(new() { ID = news.Guild.AsString(), Name = news.Name });
        Client.EventMgr.Send(new GuildJoined(news.Guild.AsString(), news.Name, news.By));
    }

    static void OnRefuse(JArray args)
    {
        // Changes no guild here; GuildListPage hears the event and lets the player ask that guild
        // again.
        var news = ServerReply.Read<GuildAnswerNews>(args);
        Client.EventMgr.Send(new GuildRefused(news.Guild.AsInt(), news.Name, news.By));
    }

    // [member, who has accepted]; the event has the member's number.
    static void OnMemberAccept(GuildInfo guild, JArray args) =>
        Client.EventMgr.Send(new MemberAccepted(Welcome(guild, args[0]), args[1].AsString()));

    static void OnMemberEnter(GuildInfo guild, JArray args) =>
        Client.EventMgr.Send(new MemberEntered(Welcome(guild, args[0])));

    // [number, name]
    static void OnMemberLeave(GuildInfo guild, JArray args)
    {
        guild.RemoveMember(args[0].AsString());
        Client.EventMgr.Send(new MemberLeft(args[0].AsString(), args[1].AsString()));
    }

    static void OnMemberKickout(GuildInfo guild, JArray args)
    {
        var news = ServerReply.Read<KickoutNews>(args);
        guild.RemoveMember(news.Member);
        Client.EventMgr.Send(new MemberSentAway(news.Member, news.Name, news.By));
    }

    // [who has sent the player away]; the event has the guild's number and name before that.
    void OnKickout(GuildInfo guild, JArray args)
    {
        SetGuild(null);
        // The parameter still holds the old guild although Client.Me.Guild is null by now.
        Client.EventMgr.Send(new GuildLost(guild.ID, guild.Name, args[0].AsString()));
    }

    void OnMasterChange(GuildInfo guild, JArray args)
    {
        var news = ServerReply.Read<MasterNews>(args);
        // Here Member rises to Master and Other becomes Elder; in OnApplyMaster the two roles are
        // the other way round.
        Appoint(guild, news.Member, GuildDuty.Master);
        Appoint(guild, news.Other, GuildDuty.Elder);
        Client.EventMgr.Send(new GuildHandedOver(news.Member, news.Name, news.Other, news.OtherName));
    }

    void OnApplyMaster(GuildInfo guild, JArray args)
    {
        var news = ServerReply.Read<MasterNews>(args);
        Appoint(guild, news.Member, GuildDuty.Elder);
        Appoint(guild, news.Other, GuildDuty.Master);
        Client.EventMgr.Send(new GuildTakenOver(news.Member, news.Name, news.Other, news.OtherName));
    }

    void OnDutyChange(GuildInfo guild, JArray args)
    {
        var news = ServerReply.Read<DutyNews>(args);
        Appoint(guild, news.Member, news.Duty);
        Client.EventMgr.Send(new DutyChanged(news.Member, news.Name, news.Former, news.Duty, news.By));
    }

    /// <summary>
    /// Adds the member and returns the number for the event; being evaluated as an argument, it is
    /// done before the event is sent.
    /// </summary>
    static string Welcome(GuildInfo guild, JToken json)
    {
        var member = new GuildPlayer(json.AsObject(), guild);
        guild.AddMember(member);
        return member.PlayerID;
    }

    void Appoint(GuildInfo guild, string playerID, GuildDuty duty)
    {
        // Somebody who isn't in the member list is passed over, yet the caller's event still goes
        // out.
        if (guild.GetMember(playerID) is not { } member) return;
        member.Duty = duty;
        if (member.IsMe) Refresh(); // with the post, the name plate and the red dot for requests change
    }
}
