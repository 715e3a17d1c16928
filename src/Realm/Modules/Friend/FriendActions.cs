namespace Realm.Modules;

/// <summary>Friendships, the requests that lead to them, and black lists. A friendship stands in both players' documents.</summary>
sealed partial class FriendActions : ModuleActions
{
    /// <summary>By the players' numbers: what each friend has sent; when a request came; when somebody was put on the black list.</summary>
    JObject Friends => Me["_Friends"];
    JObject Requests => Me["_FriendRequests"];
    JObject BlackList => Me["_BlackList"];

    string MyID => Me.Profile.ID;
    int Limit => Tables.Reached<FriendRows.Player>(Me.Profile.Level).FriendLimit;

    /// <summary>Gives the friends, and the requests as they came.</summary>
    public JArray GetMyFriends() =>
    [
        new JArray(Friends.Select(friend => ShownFriend(friend.Name!))),
        new JArray(Requests.OrderBy(static asker => asker.AsLong()).Select(asker => ShownRequest(asker.Name!))),
    ];

    public JArray GetMyBlackFriends() => [new JArray(BlackList.Select(blocked => ProfileOf(blocked.Name!)))];

    /// <summary>Asks somebody to be friends. Residents agree at once, and so does who has asked for it too.</summary>
    [Feature("Friend")]
    public new void Request(string playerID)
    {
        var other = Other<FriendActions>(playerID);
        Check(Friends[playerID].IsNone, "对方已在好友列表中");
        Check(Friends.Count < Limit, "您的好友数量已达上限");
        CheckHeardBy(other);
        if (IsResident(other.Me.ID) || Requests[playerID].IsValid) Befriend(other);
        else other.BeAsked(MyID);
    }

    [Feature("Friend")]
    public void Accept(string playerID)
    {
        var other = Other<FriendActions>(playerID);
        Check(Requests[playerID].IsValid, "该申请已失效");
        CheckHeardBy(other);
        Befriend(other);
    }

    public void Refuse(string playerID) => Requests.Remove(playerID);

    /// <summary>Ends a friendship. No gift is lost by it: those that the other hasn't taken come back, as item rows.</summary>
    public JArray Delete(string playerID)
    {
        var other = Friend(playerID);
        Check(BondWith(playerID).Gift.Count == 0, "请先领取或删除该好友赠送的礼物");
        var returned = new JArray(other.BondWith(MyID).Gift.Select(gift => Unwrap(new(gift.AsObject()))));
        Forget(playerID);
        other.Forget(MyID);
        return [returned];
    }

    /// <summary>Gives their profile. A friend stays one, but nothing passes between the two.</summary>
    public JArray AddBlackList(string playerID)
    {
        Other<FriendActions>(playerID);
        Check(Blocks(playerID) || BlackList.Count < Limit, "黑名单已满");
        BlackList[playerID] = Now;
        Requests.Remove(playerID);
        return [ProfileOf(playerID)];
    }

    public JArray DeleteBlackList(string playerID)
    {
        BlackList.Remove(playerID);
        return [playerID];
    }

    internal bool Blocks(string playerID) => BlackList[playerID].IsValid;

    void CheckHeardBy(FriendActions other)
    {
        Check(!Blocks(other.MyID), "对方已在您的黑名单中");
        Check(!other.Blocks(MyID), "您已被对方加入黑名单");
    }

    void BeAsked(string askerID)
    {
        Check(Requests[askerID].IsNone, "对方已在申请列表之中");
        Check(Requests.Count < Tables.Number("Friend.MostRequests"), "对方的申请列表已满");
        Requests[askerID] = Now;
        Push("Friend.OnRequest", [ShownRequest(askerID)]);
    }

    void Befriend(FriendActions other)
    {
        Check(Friends.Count < Limit, "您的好友数量已达上限");
        Check(other.Friends.Count < other.Limit, "对方的好友数量已达上限");
        Residents.Notice(other.Me.ID, Now);
        Welcome(other.MyID);
        other.Welcome(MyID);
    }

    void Welcome(string playerID)
    {
        Requests.Remove(playerID);
        Friends[playerID] = new Bond(new()) { ReceivedSta = 0 }.Json;
        Push("Friend.OnNewFriend", [ShownFriend(playerID)]);
    }

    /// <summary>Ends the player's friendships on the others' side.</summary>
    internal void Vanish()
    {
        foreach (var friend in Friends) Of<FriendActions>(int.Parse(friend.Name!)).Forget(MyID);
    }

    void Forget(string playerID)
    {
        Friends.Remove(playerID);
        Push("Friend.OnDelete", [playerID]);
    }

    /// <summary>A friend's side; refuses for anybody else.</summary>
    FriendActions Friend(string playerID)
    {
        BondWith(playerID);
        return Other<FriendActions>(playerID);
    }

    Bond BondWith(string playerID) => Friends[playerID] is JObject json ? new(json) : throw Refusal.Because("对方不是您的好友");

    JObject ShownFriend(string playerID)
    {
        var shown = PresenceOf(int.Parse(playerID));
        var bond = BondWith(playerID);
        shown["ReceivedSta"] = bond.ReceivedSta;
        shown["Gift"] = bond.Gift.Copy();
        return shown;
    }

    JObject ShownRequest(string playerID)
    {
        var shown = ProfileOf(playerID);
        shown["Time"] = Requests[playerID].AsLong();
        return shown;
    }

    /// <summary>What a friend has sent and the player hasn't taken.</summary>
    sealed class Bond(JObject json) : Record(json)
    {
        public int ReceivedSta { get => Get(0); set => Set(value); }
        public JObject Gift => Group();
    }
}

/// <summary>What the rules of friends need of other features' tables.</summary>
static class FriendRows
{
    public sealed record Player(int Level, int FriendLimit);
    public sealed record Item(int ID, bool CanGive, int? GiveCostID, int? GiveCostAmount);
}
