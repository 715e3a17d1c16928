namespace GameClient;

// What the server tells by itself when others act.
public sealed partial class ModFriend
{
    (string Name, Action<JArray> Handler)[] Pushes =>
    [
        ("Friend.OnRequest", OnRequest), ("Friend.OnNewFriend", OnNewFriend), ("Friend.OnDelete", OnDelete),
        ("Friend.OnReceiveSta", OnReceiveSta), ("Friend.OnReceiveGift", OnReceiveGift), ("Friend.OnGiftGet", OnGiftGet),
        ("Friend.OnNewBlackList", args => SetBlackFriendList(args[0])), ("Friend.OnBlackListDelete", OnBlackListDelete),
    ];

    void OnRequest(JArray args)
    {
        var request = new FriendRequest(args[0].AsObject());
        RequestList.RemoveAll(old => old.Player.PlayerID == request.Player.PlayerID);
        RequestList.Add(request);
        CheckRequestNotify();
        Client.EventMgr.SendEvent(EventEnum.Friend_OnRequest, [request]);
    }

    void OnNewFriend(JArray args)
    {
        var friend = SetFriend(args[0].AsObject());
        SettleRequestOf(friend.PlayerID, FriendRequestState.Accepted); // both may have asked
        Client.EventMgr.SendEvent(EventEnum.Friend_OnNewFriend, [friend]);
    }

    void OnDelete(JArray args)
    {
        if (RemoveFriend(args[0].AsString()) is { } friend) Client.EventMgr.SendEvent(EventEnum.Friend_OnDelete, [friend]);
    }

    void OnReceiveSta(JArray args)
    {
        var news = ServerReply.Read<StaminaNews>(args);
        if (this[news.Friend] is not { } friend) return;
        int more = news.Waiting - friend.ReceivedSta;
        friend.ReceivedSta += more;
        Client.EventMgr.SendEvent(EventEnum.Friend_OnReceiveSta, [friend, more]);
    }

    void OnReceiveGift(JArray args)
    {
        var news = ServerReply.Read<GiftNews>(args);
        if (this[news.Friend] is { } friend)
            Client.EventMgr.SendEvent(EventEnum.Friend_OnReceiveGift, [friend, friend.AddGift(news.Number, news.Gift)]);
    }

    void OnGiftGet(JArray args)
    {
        if (this[args[0].AsString()] is { } friend) Client.EventMgr.SendEvent(EventEnum.Friend_OnGiftGet, [friend]);
    }

    void OnBlackListDelete(JArray args)
    {
        BlackFriendList.Remove(args[0].AsString());
        Client.EventMgr.SendEvent(EventEnum.Frine_OnRemoveBlackList, [args[0].AsString()]);
    }
}
