/*
 * Gives the news of the friend list typed records, each tied by Tells to a member of EventEnum.
 * FriendInfo sends GiftSent through Client.EventMgr once a gift's request has been answered.
 */
namespace GameClient;

[Tells(EventEnum.Friend_OnRequest)]
public sealed record FriendRequested(FriendRequest Request) : Happening;

[Tells(EventEnum.Friend_OnNewFriend)]
public sealed record FriendMade(FriendInfo Friend) : Happening;

[Tells(EventEnum.Friend_OnDelete)]
public sealed record FriendLost(FriendInfo Friend) : Happening;

[Tells(EventEnum.Friend_OnReceiveSta)]
public sealed record StaminaReceived(FriendInfo Friend, int Amount) : Happening;

[Tells(EventEnum.Friend_OnReceiveGift)]
public sealed record GiftReceived(FriendInfo Friend, FriendGiftInfo Gift) : Happening;

/// <summary>The friend has taken what the player gave.</summary>
[Tells(EventEnum.Friend_OnGiftGet)]
public sealed record GiftTaken(FriendInfo Friend) : Happening;

/// <summary>
/// For an artifact, Item holds the ID of its data and Amount is 1.
/// </summary>
[Tells(EventEnum.Friend_SendGift)]
public sealed record GiftSent(FriendInfo Friend, int Item, int Amount) : Happening;

[Tells(EventEnum.Frine_OnRemoveBlackList)]
public sealed record BlacklistLeft(string Player) : Happening;
