using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModChat Chat => Find<ModChat>();
}

/// <summary>The channels in which players talk. They are made anew for each login.</summary>
public sealed partial class ModChat : ClientModule
{
    readonly List<ChatChannel> channels = [];

    [NotASetting] public NotifyMark NotifyMark { get; private set; } = new();
    [NotASetting] public PublicChat PublicChat { get; private set; } = null!;
    [NotASetting] public PrivateChat PrivateChat { get; private set; } = null!;
    [NotASetting] public GuildChat GuildChat { get; private set; } = null!;
    [NotASetting] public WorldBossChat WorldBossChat { get; private set; } = null!;
    [NotASetting] public CrossServerChat CrossServerChat { get; private set; } = null!;
    [NotASetting] public SystemBroadcast Broadcast { get; private set; } = null!;

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Chat");

    /// <summary>The channel whose messages come with this event, or null.</summary>
    public ChatChannel? FindChannel(EventEnum msgEvent) => channels.Find(channel => channel.MsgEvent == msgEvent);

    /// <summary>Fetches what has been said everywhere; the black list has to be there first.</summary>
    public void GetHistoryMessage()
    {
        FetchTalk();
        Broadcast.GetMsg(Announce(EventEnum.BroadCast_OnMsg));
    }

    public override void InitData(DbAccess db)
    {
        NotifyMark.SetParentNotify(Client.System.NotifyMarkRoot);
        channels.Add(PublicChat = new());
        channels.Add(GuildChat = new());
        PrivateChat = new();
        Broadcast = new();
        channels.Add(WorldBossChat = new());
        channels.Add(CrossServerChat = new());
    }

    // What they have said meanwhile can be read now.
    public override void InitInfo(JObject json) => Hear(FetchTalk, EventEnum.Frine_OnRemoveBlackList);

    public override void Sync() => GetHistoryMessage();

    // The realm names only announcements of the day to come.
    public override void OnNewDay() => Broadcast.GetMsg(null);

    public override void ResetData()
    {
        channels.Clear();
        GuildChat = null!;
        WorldBossChat = null!;
        NotifyMark = new();
        PublicChat = null!;
        PrivateChat = null!;
        CrossServerChat = null!;
        Broadcast = null!;
    }

    void FetchTalk()
    {
        foreach (var channel in channels) channel.GetMsg(Announce(channel.MsgEvent));
        PrivateChat.GetMsg(Announce(EventEnum.Chat_OnPrivateMsg));
    }

    static Action<bool> Announce(EventEnum msgEvent) => isFetched =>
    {
        if (isFetched) Client.EventMgr.SendEvent(msgEvent, []);
    };
}
