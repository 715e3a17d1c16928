using static GameClient.GuildCheck;

namespace GameClient;

// The requests that belong to no guild in particular, and the way that all of them go. Lists are null when they fail.
public sealed partial class ModGuild
{
    /// <summary>The first of the <see cref="GuildCheck"/>s that fails, or OK.</summary>
    public static GuildOperationState CheckOperationState(params GuildOperationState[] checkList) =>
        Array.Find(checkList, static state => state != GuildOperationState.OK);

    public GuildOperationState GetCreateGuildState() =>
        CheckOperationState(AlreadyInGuild(), RequireLevel(CreateGuildRequireLevel), NoGem(CreateGuildGemCost));

    public void CreateGuild(string name, int iconID, string notice, Action<GuildOperationState>? onDone) =>
        Ask(GetCreateGuildState(), "CreateGuild", [name, iconID, notice], onDone, reply =>
        {
            Client.Me.Gem.SetAmount(reply[0].AsInt());
            Enter(new() { ID = reply[1].AsString(), Name = name, IconID = iconID, Notice = notice });
            ModDataPack.Unasked(SendGuildInvite); // whoever has just spoken has to wait a little
        });

    public void SendGuildInvite() => Client.Chat.PublicChat.SendMsg(
        $"{UIData.StrColorLightGreen}{Client.Me.GetNickName()}{UIData.StrColorEnd}诚挚邀请各位强者加入我们的帮会"
        + $"{UIData.StrColorLightRed}{Client.Me.Guild!.Name}{UIData.StrColorEnd}，我们要成为最强帮会！", null, ChatMsgType.GuildInvite);

    public void FindGuildList(Action<GuildOperationState, List<GuildInfo>?> onDone) =>
        Fetch(AlreadyInGuild(), "FindGuildList", null, onDone, ReadGuilds);

    public void FindGuild(string guildID, Action<GuildOperationState, List<GuildInfo>?> onDone) =>
        Fetch(AlreadyInGuild(), "FindGuild", [guildID], onDone, ReadGuilds);

    /// <summary>Afterwards the player's guild is as the realm knows it, which may be none.</summary>
    public void GetMyGuildInfo(Action<GuildOperationState>? onDone) =>
        Ask(GuildOperationState.OK, "GetMyGuildInfo", null, onDone, ReadOwnGuild);

    /// <summary>The same in the background: a lost line is no reason to ask the player anything.</summary>
    internal void Refresh() => Client.DataPack.AskQuietly("Guild", "GetMyGuildInfo", null, null, ReadOwnGuild);

    public void GetLeaderBoard(Action<bool, List<GuildInfo>?> onDone) => Fetch(GuildOperationState.OK, "GetLeaderBoard", null,
        (state, guilds) => onDone(state == GuildOperationState.OK, guilds), static reply =>
        {
            if (reply is [_, JInt place, ..]) Client.Me.Guild?.Ranking = place.AsInt();
            return ReadGuilds(reply);
        });

    /// <summary>Residents only answer a request to join when the realm is asked something; that comes as "Guild.OnAccept".</summary>
    internal void AwaitAnswer() => Client.Timer.AddTimer(Client.System.NowTimeStamp + Setting("ResidentAnswerTime") + 1,
        static () => Client.DataPack.AskQuietly("Guild", "IsNewRequest", null, null));

    /// <summary>Sends a request unless the state speaks against it.</summary>
    internal static void Ask(GuildOperationState state, string action, JArray? parameters, Action<GuildOperationState>? onDone,
        Action<JArray> onSuccess)
    {
        if (state == GuildOperationState.OK) Client.DataPack.Ask("Guild", action, parameters, AsState(onDone), onSuccess);
        else onDone?.Invoke(state);
    }

    /// <summary>The same for a request that brings a list.</summary>
    internal static void Fetch<T>(GuildOperationState state, string action, JArray? parameters,
        Action<GuildOperationState, List<T>?>? onDone, Func<JArray, List<T>> read)
    {
        List<T>? list = null;
        Ask(state, action, parameters, result => onDone?.Invoke(result, list), reply => list = read(reply));
    }

    internal static Action<bool> AsState(Action<GuildOperationState>? onDone) =>
        isDone => onDone?.Invoke(isDone ? GuildOperationState.OK : GuildOperationState.NetError);

    static List<GuildInfo> ReadGuilds(JArray reply) => reply[0].AsArray().ToList(static json => new GuildInfo(json.AsObject()));

    void ReadOwnGuild(JArray reply)
    {
        if (reply[0] is not JObject json)
        {
            SetGuild(null);
            return;
        }
        if (Client.Me.Guild is { } known && known.ID == json["ID"].AsString()) known.Init(json);
        else SetGuild(new(json));
        NewRequestMark.ChangeNotify(reply is [_, var isWaiting, ..] && isWaiting.OptBool(false));
        Client.EventMgr.SendEvent(EventEnum.Guild_OnInitInfo, []);
        CheckAcrossGuildFight(null);
    }
}
