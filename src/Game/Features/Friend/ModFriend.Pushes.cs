/*
 * Keeps the friend, request and black lists in step with what the server reports, mostly sending
 * an event afterwards so that open pages can follow. InitData registers each pair of Pushes and
 * ResetData removes them by name. OnBlackListDelete also serves as the reply handler of
 * DeleteBlackList, so both paths end alike.
 */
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
        // A player who asks again replaces their older request and moves to the end, so one answer
        // settles them.
        RequestList.RemoveAll(old => old.Player.PlayerID == request.Player.PlayerID);
        RequestList.Add(request);
        CheckRequestNotify();
        Client.EventMgr.Send(new FriendRequested(request));
    }

    void OnNewFriend(JArray args)
    {
        var friend = SetFriend(args[0].AsObject());
        SettleRequestOf(friend.PlayerID, FriendRequestState.Accepted); // both may have asked
        Client.EventMgr.Send(new FriendMade(friend));
    }

    void OnDelete(JArray args)
    {
        if (RemoveFriend(args[0].AsString()) is { } friend) Client.EventMgr.Send(new FriendLost(friend));
    }

    void OnReceiveSta(JArray args)
    {
        var news = ServerReply.Read<StaminaNews>(args);
        if (this[news.Friend] is not { } friend) return;
        // Waiting is a total, not an increase: with 10 held and 25 reported, more is 15 and
        // ReceivedSta becomes 25. The same report again gives 0.
        int more = news.Waiting - friend.ReceivedSta;
        friend.ReceivedSta += more;
        Client.EventMgr.Send(new StaminaReceived(friend, more));
    }

    void OnReceiveGift(JArray args)
    {
        var news = ServerReply.Read<GiftNews>(args);
        if (this[news.Friend] is { } friend)
            Client.EventMgr.Send(new GiftReceived(friend, friend.AddGift(news.Number, news.Gift)));
    }

    void OnGiftGet(JArray args)
    {
        if (this[args[0].AsString()] is { } friend) Client.EventMgr.Send(new GiftTaken(friend));
    }

    void OnBlackListDelete(JArray args)
    {
        BlackFriendList.Remove(args[0].AsString());
        Client.EventMgr.Send(new BlacklistLeft(args[0].AsString()));
    }
}
