using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModFriend Friend => Find<ModFriend>();
}

/// <summary>The player's friends, those who ask to be, and those whom the player doesn't want to hear.</summary>
public sealed partial class ModFriend : ClientModule
{
    /// <summary>How much stamina has come from friends today. Realm counts it under the same name.</summary>
    public const string TakenKey = "Friend_GotSta";

    /// <summary>Lit while stamina can be taken (<see cref="FriendMark"/>) or a request waits (<see cref="RequestMark"/>).</summary>
    public NotifyMark NotifyMark { get; } = new();
    public NotifyMark FriendMark { get; } = new();
    public NotifyMark RequestMark { get; } = new();

    /// <summary>The requests that wait for an answer, as they came.</summary>
    public List<FriendRequest> RequestList { get; } = [];

    /// <summary>By the players' numbers. Somebody can be in both.</summary>
    public Dictionary<string, FriendInfo> FriendList { get; } = [];
    public Dictionary<string, FriendInfo> BlackFriendList { get; } = [];

    /// <summary>Whom the player has asked since the login.</summary>
    public HashSet<string> AskAddFriendList { get; } = [];

    /// <summary>What the search has found last since the login, by the text that was looked for.</summary>
    public Dictionary<string, List<PlayerInfo>> FindResult { get; } = [];

    [NotASetting]
    public int TakenToday
    {
        get => Client.System.DailyValue[TakenKey].OptInt(0);
        set => Client.System.DailyValue[TakenKey] = value;
    }

    /// <summary>Why no stamina can be taken from friends now, though some may wait; null while it can.</summary>
    public string? WhyNoSta =>
        LeftToday <= 0 ? "今日领取的好友体力已达上限" : Client.Me.Stamina.IsReachLimit ? StaminaDialog.AtLimit : null;

    public int SendStaAmount => Client.System.GetMiscValue<int>("Friend.SendSta");
    public int BlackListCount => BlackFriendList.Count;

    /// <summary>Why the player can't make another friend; null while there is room.</summary>
    public string? WhyNoMore => FriendList.Count < Client.Me.Level.Data.FriendLimit ? null : "您的好友数量已达上限";

    /// <summary>The friend with this number, or null.</summary>
    public FriendInfo? this[string playerID] => FriendList.GetValueOrDefault(playerID);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Friend");
    public bool IsInBlackList(string playerID) => BlackFriendList.ContainsKey(playerID);
    public bool IsInAskAddFriendList(PlayerInfo player) => AskAddFriendList.Contains(player.PlayerID);
    public JArray GetFriendIds() => JArray.From(FriendList.Keys, static id => id);

    /// <summary>First who has sent the most stamina, then who can be sent some; the highest first, and of equals who is online.</summary>
    public List<FriendInfo> GetFriendList() =>
    [
        .. FriendList.Values.OrderByDescending(static friend => friend.ReceivedSta).ThenByDescending(static friend => friend.CanSendSta)
            .ThenByDescending(static friend => friend.Level.Level).ThenByDescending(static friend => friend.isOnline),
    ];

    /// <summary>Whose stamina can be taken one after the other, until the day's share is used up or the player has no room.</summary>
    public List<FriendInfo> GetStaminaGivers()
    {
        var stamina = Client.Me.Stamina;
        int room = stamina.LimitValue < 1 ? LeftToday : Math.Min(LeftToday, stamina.LimitValue - stamina.NowValue);
        List<FriendInfo> givers = [];
        foreach (var friend in GetFriendList().Where(static friend => friend.CanGetSta))
        {
            if (room <= 0) break;
            room -= friend.ReceivedSta;
            givers.Add(friend);
        }
        return givers;
    }

    public List<FriendInfo> GetBlackFriendList() => [.. BlackFriendList.Values.OrderByDescending(static player => player.Level.Level)];

    /// <summary>Fetches the friends and the requests.</summary>
    public void InitMyFriends(bool isNotShowWating, Action<bool>? onDone) => Client.DataPack.AddPack(new()
    {
        M = "Friend", A = "GetMyFriends", NotShowWating = isNotShowWating, OnDone = onDone,
        CallBack = pack => { if (pack.Success) ReadFriends(pack.Msg[0].AsArray(), pack.Msg[1].AsArray()); },
    });

    public void InitMyBlackFriends(Action<bool>? onDone) => Client.DataPack.AskQuietly("Friend", "GetMyBlackFriends", null, onDone, reply =>
    {
        BlackFriendList.Clear();
        foreach (var profile in reply[0].AsArray()) SetBlackFriendList(profile);
    });

    /// <summary>Looks for players by their name or number; the list is null when that fails.</summary>
    public void FindFriend(string name, Action<bool, List<PlayerInfo>?> onDone) => Client.DataPack.AddPack(new()
    {
        M = "Friend", A = "Find", P = [name],
        CallBack = pack =>
        {
            var found = pack.Success ? pack.Msg[0].AsArray().ToList(static profile => PlayerInfo.From(profile.AsObject())) : null;
            if (found is not null && name.Length > 0) FindResult[name] = found;
            onDone(pack.Success, found);
        },
    });

    /// <summary>Asks for players who might make good friends.</summary>
    public void FindRandom(Action<bool, List<PlayerInfo>?> onDone) => FindFriend("", onDone);

    public void RequestFriend(PlayerInfo player, Action<bool>? onDone)
    {
        if (player.IsMe || player.IsMyFriend) onDone?.Invoke(false);
        else Client.DataPack.Ask("Friend", "Request", [player.PlayerID], onDone, _ => AskAddFriendList.Add(player.PlayerID));
    }

    /// <summary>Ends a friendship; gifts that the other hasn't taken come back.</summary>
    public void DeleteFriend(PlayerInfo player, Action<bool>? onDone)
    {
        if (!player.IsMyFriend) onDone?.Invoke(false);
        else Client.DataPack.Ask("Friend", "Delete", [player.PlayerID], onDone, static reply =>
            Client.Bag.ApplyItemAmount(reply[0].AsArray(), null));
    }

    /// <summary>Also turns down their request, if one waits, and puts out the red dot of what they have written.</summary>
    public void AddBlackList(PlayerInfo player, Action<bool>? onDone)
    {
        if (player.IsMe) onDone?.Invoke(false);
        else Client.DataPack.Ask("Friend", "AddBlackList", [player.PlayerID], onDone, reply =>
        {
            SetBlackFriendList(reply[0]);
            SettleRequestOf(player.PlayerID, FriendRequestState.Refuced);
            Client.Chat.PrivateChat.Silence(player.PlayerID);
        });
    }

    public void DeleteBlackList(PlayerInfo player, Action<bool>? onDone)
    {
        if (player.IsMe) onDone?.Invoke(false);
        else Client.DataPack.Ask("Friend", "DeleteBlackList", [player.PlayerID], onDone, OnBlackListDelete);
    }

    /// <summary>Fetches the gifts given and received, the newest first; null when that fails.</summary>
    public void GetFriendLog(Action<bool, List<FriendLog>?> onDone) => Client.DataPack.AddPack(new()
    {
        M = "Friend", A = "GetLog",
        CallBack = pack => onDone(pack.Success, pack.Success && pack.Msg[0] is JArray logs
            ? [.. logs.Reverse().Select(static log => new FriendLog(log.AsObject())).Order()] : null),
    });

    public override void InitData(DbAccess db)
    {
        FriendMark.SetParentNotify(NotifyMark);
        RequestMark.SetParentNotify(NotifyMark);
        foreach (var (name, handler) in Pushes) Client.DataPack.RegisterRPC(name, handler);
    }

    public override void InitInfo(JObject json) => Hear(FollowLimits, EventEnum.Player_StaminaChange);
    public override void OnNewDay() => FollowLimits();

    public override void Sync()
    {
        InitMyFriends(true, null);
        InitMyBlackFriends(null);
    }

    // Not in ResetInfo: a new document of the same player says nothing about friends.
    public override void ResetData()
    {
        ForgetTown();
        ReadFriends([], []);
        BlackFriendList.Clear();
        AskAddFriendList.Clear();
        FindResult.Clear();
        foreach (var mark in new[] { FriendMark, RequestMark, NotifyMark }) mark.Reset();
        foreach (var (name, _) in Pushes) Client.DataPack.RemoveRPC(name);
    }

    /// <summary>Their request waits no longer. Pages that still show it see what has become of it.</summary>
    internal void SettleRequestOf(string playerID, FriendRequestState state)
    {
        foreach (var request in RequestList.FindAll(request => request.Player.PlayerID == playerID))
        {
            request.State = state;
            RequestList.Remove(request);
        }
        CheckRequestNotify();
    }

    int LeftToday => Client.System.GetMiscValue<int>("Friend.MostStaADay") - TakenToday;

    void FollowLimits()
    {
        foreach (var friend in FriendList.Values) friend.CheckNotify();
    }

    void ReadFriends(JArray friends, JArray requests)
    {
        // Those who stay keep their records, which open screens hold.
        string[] staying = friends.ToArray(static friend => friend["ID"].AsString());
        foreach (string gone in FriendList.Keys.Except(staying).ToArray()) RemoveFriend(gone);
        foreach (var friend in friends) SetFriend(friend.AsObject());
        RequestList.Clear();
        RequestList.AddRange(requests.Select(static request => new FriendRequest(request.AsObject())));
        CheckRequestNotify();
    }

    FriendInfo SetFriend(JObject json)
    {
        string id = json["ID"].AsString();
        if (FriendList.TryGetValue(id, out var friend)) friend.InitInfo(json);
        else FriendList[id] = friend = new(json);
        friend.NotifyMark.SetParentNotify(FriendMark);
        return friend;
    }

    FriendInfo? RemoveFriend(string playerID)
    {
        if (FriendList.Remove(playerID, out var friend)) friend.NotifyMark.Reset();
        AskAddFriendList.Remove(playerID); // they can be asked again
        return friend;
    }

    void SetBlackFriendList(JToken profile) => BlackFriendList[profile["ID"].AsString()] = new(profile.AsObject());

    void CheckRequestNotify() => RequestMark.ChangeNotify(RequestList.Count > 0);
}
