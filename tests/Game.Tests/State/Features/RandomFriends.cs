/*
 * Plays friendship, gifts, blocking and chat between the player and six residents. Prepare fetches
 * the residents' profiles into people, from which Anybody draws, so it must come before the
 * requests. The player's side goes through the client's Friend and Chat modules, while Company.Let
 * makes a resident act on the player. Since partners are drawn from all residents, many requests
 * meet somebody who is not a friend, and their results are then not asserted.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

/// <summary>Friends, gifts and chat, with residents in the parts of the others.</summary>
sealed class RandomFriends : RandomFeature
{
    const int SoulStone = 48001, Artifact = 21101;
    /// <summary>
    /// Includes a text with a space, an empty one, one with a markup tag and one of 61 characters.
    /// </summary>
    static readonly string[] texts = ["你好", "在 吗", "", "<size=90>喂", "官方客服", new('长', 61)];

    /// <summary>
    /// Empty until the answer in Prepare arrives; Anybody relies on it having entries.
    /// </summary>
    PlayerInfo[] people = [];

    public override void Prepare()
    {
        Give(ItemType.Gold, 500_000);
        Give(CrossServerChat.HornID, 5);
        Client.DataPack.Ask("Company", "Some", [6], Assert.True, reply =>
            people = reply[0].AsArray().ToArray(static profile => PlayerInfo.From(profile.AsObject())));
    }

    public override ClientModule[] Synced => [Client.Friend, Client.Chat];

    public override Action[] Requests =>
    [
        Search, Ask, BeAsked, Answer, Part, Block, Unblock, Unblock, SendStamina, TakeStamina, GiveItem, GiveArtifact, BeGiven, TakeGift,
        ReadLog, Say, Shout, Whisper, BeWhisperedTo, ReadOrClose, Wait, AskWrongly,
    ];

    // What the realm has told since the last request comes before its answer.
    public override void Finish() => Client.System.SyncTime();

    /// <summary>
    /// Talks without messages and talks with blocked players are left out, so merely opening a
    /// session changes nothing here.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        .. Friends.Select(friend => $"friend {friend.PlayerID}: {friend.ReceivedSta} stamina, sent {friend.TodaySendSta}, gifts "
            + string.Join(",", friend.GetGiftList().Select(gift => $"{gift.ID}-{gift.Item!.Data.ID}x{gift.Item.Amount}"))),
        .. Client.Friend.RequestList.Select(request => $"request of {request.Player.PlayerID} at {request.Time}"),
        .. Client.Friend.BlackFriendList.Keys.Select(id => $"blocked {id}"),
        .. Talks.Where(talk => talk.MsgList.Count > 0 && !talk.Player.IsInBlackList).Select(talk =>
            $"talk with {talk.Player.PlayerID}, unread {talk.HasNewMsg}: {string.Join(",", talk.MsgList.Select(msg => msg.Msg))}"),
        .. Client.Artifact.GetInfoSortByLevel(0).Select(artifact => $"holds artifact {artifact.Data.ID}.{artifact.Index}"),
        $"friends' dot {Client.Friend.NotifyMark.IsNotify}, messages to other servers {Client.Me.CrossServerAvailableTime}",
        $"stones {Client.Item[SoulStone]!.NowAmount}, gold {Client.Me.Gold.Amount}, stamina {Client.Me.Stamina.NowValue}",
    ];

    static IEnumerable<FriendInfo> Friends => Client.Friend.FriendList.Values;
    static IEnumerable<PrivateChatSession> Talks => Client.Chat.PrivateChat.SessionList.Values;
    PlayerInfo Anybody => Any(people)!;
    string AnyText => Any(texts)!;
    /// <summary>
    /// True about once in four times, drawn anew at each reading.
    /// </summary>
    bool Sometimes => Random.Next(4) == 0;

    void Search() => Client.Friend.FindFriend(AnyText, static (_, _) => { });
    void Ask() => Client.Friend.RequestFriend(Anybody, null);
    void BeAsked() => Company.Let(Anybody, "Knock");
    void Part() => Client.Friend.DeleteFriend(Anybody, null);
    /// <summary>
    /// Success is expected even when the person drawn was not blocked.
    /// </summary>
    void Unblock() => Client.Friend.DeleteBlackList(Anybody, Assert.True);
    void SendStamina() => Any(Friends)?.SendSta(null);
    void TakeStamina() => Any(Friends)?.GetSta(null);
    void GiveItem() => Any(Friends)?.GiveItem(Client.Item[SoulStone]!, AnyAmount(), null);
    /// <summary>
    /// One present in four is an artifact; the others are 1 to 8 soul stones.
    /// </summary>
    void BeGiven() => Company.Let(Anybody, "Present", Sometimes ? [Artifact, 1] : [SoulStone, Random.Next(1, 9)]);
    /// <summary>
    /// The log may be empty but must not hold more than 50 entries.
    /// </summary>
    void ReadLog() => Client.Friend.GetFriendLog(static (_, logs) => Assert.InRange(logs!.Count, 0, 50));
    void Say() => Client.Chat.PublicChat.SendMsg(AnyText, null);
    void Shout() => Client.Chat.CrossServerChat.SendMsg(AnyText, null);
    void Whisper() => Client.Chat.PrivateChat.StartSession(Anybody).SendMsg(AnyText, null);
    void BeWhisperedTo() => Company.Let(Anybody, "Whisper", AnyText);
    /// <summary>
    /// Moves the clock by less than two and a half hours at a time.
    /// </summary>
    void Wait() => Play.Clock.Time = Play.Clock.Time.AddSeconds(Random.Next(9000));

    /// <summary>
    /// Blocks only one time in four, while Unblock stands twice among the requests, so that blocked
    /// residents do not pile up.
    /// </summary>
    void Block()
    {
        if (Sometimes) Client.Friend.AddBlackList(Anybody, Assert.True);
    }

    /// <summary>
    /// Refuses one request in four and accepts the others; with none waiting, nothing is sent.
    /// </summary>
    void Answer()
    {
        var request = Any(Client.Friend.RequestList);
        if (Sometimes) request?.Refuse(Assert.True); else request?.Accept(Assert.True);
    }

    void GiveArtifact()
    {
        if (Any(Client.Artifact.GetInfoSortByLevel(0)) is { } artifact) Any(Friends)?.GiveArtifact(artifact, null);
    }

    /// <summary>
    /// Gifts of all friends are pooled before drawing. Deleting must succeed, but the result of
    /// taking is not checked.
    /// </summary>
    void TakeGift()
    {
        var gift = Any(Friends.SelectMany(friend => friend.GetGiftList()));
        if (Sometimes) gift?.DeleteGift(Assert.True); else gift?.Get(null);
    }

    void ReadOrClose()
    {
        if (Sometimes) Any(Talks)?.CloseSession(Assert.True); else Any(Talks)?.ReadSession(Assert.True);
    }

    /// <summary>
    /// Covers befriending oneself, a gift ID of -1, an item sent straight by its number, an unknown
    /// recipient and a wrong last argument for public chat.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Friend", "Request", Client.Me.PlayerID),
        () => Refused("Friend", "GetItem", Anybody.PlayerID, -1),
        () => Refused("Friend", "GiveItem", Anybody.PlayerID, 10200, 1),
        () => Refused("PrivateChat", "Send", "nobody", "喂"),
        () => Refused("PublicChat", "Send", "喂", 7),
    ])!();
}
