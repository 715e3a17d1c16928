/*
 * Keeps what the client knows of one friend and sends the requests for stamina and gifts between
 * the two. InitInfo fills it from JSON, and the replies then change single values. Setting
 * ReceivedSta renews the mark through CheckNotify, which also depends on Client.Friend.WhyNoSta.
 */
namespace GameClient;

/// <summary>A friend with what they have sent, or somebody on the black list.</summary>
public sealed class FriendInfo : PlayerInfo
{
    public FriendInfo(JObject json) => InitInfo(json);

    /// <summary>Lit while stamina waits.</summary>
    public NotifyMark NotifyMark { get; } = new();

    /// <summary>When they last came; 0 when that isn't known.</summary>
    public long LoginTime { get; private set; }

    /// <summary>The stamina that they have sent and the player hasn't taken.</summary>
    public int ReceivedSta
    {
        get;
        set
        {
            field = value;
            CheckNotify();
        }
    }

    /// <summary>Their gifts that wait, by their numbers.</summary>
    public Dictionary<int, FriendGiftInfo> GiftDict { get; } = [];

    /// <summary>
    /// Kept among the day's values under the player's ID and not in this object, so a FriendInfo
    /// built anew still knows it. A missing entry counts as not sent.
    /// </summary>
    public bool TodaySendSta
    {
        get => Client.System.DailyValue["Friend"].OptObject()[$"SendSta_{PlayerID}"].OptBool(false);
        set => Client.System.DailyValue.OpenObject("Friend")[$"SendSta_{PlayerID}"] = value;
    }

    public bool IsBlackFriend => IsInBlackList;
    /// <summary>
    /// For the caller to ask; SendSta sends its request without looking at it.
    /// </summary>
    public bool CanSendSta => !TodaySendSta && !IsBlackFriend;
    public bool HasGift => GiftDict.Count > 0;

    /// <summary>The newest first.</summary>
    public List<FriendGiftInfo> GetGiftList() =>
        [.. GiftDict.Values.OrderByDescending(static gift => gift.Time).ThenByDescending(static gift => gift.ID)];

    /// <summary>Whether what they have sent can be taken today.</summary>
    public bool CanGetSta => ReceivedSta > 0 && Client.Friend.WhyNoSta is null;

    /// <summary>
    /// The setter of ReceivedSta calls this. When WhyNoSta changes by itself, it has to be called
    /// from outside, or the mark keeps its old state.
    /// </summary>
    public void CheckNotify() => NotifyMark.ChangeNotify(CanGetSta);

    public void SendSta(Action<bool>? onDone) => Client.DataPack.Ask("Friend", "SendSta", [PlayerID], onDone, _ =>
    {
        TodaySendSta = true;
        Client.EventMgr.SendEvent(EventEnum.Friend_OnSendStamina, []);
    });

    public void GetSta(Action<bool>? onDone) => Client.DataPack.Ask("Friend", "GetSta", [PlayerID], onDone, (FriendStaminaReply reply) =>
    {
        // ReceivedSta comes last, because its setter works out the mark and should find the new
        // TakenToday.
        Client.Friend.TakenToday = reply.TakenToday;
        Client.Me.Stamina.SetValue(reply.Stamina, reply.RestoreStart);
        ReceivedSta = reply.Waiting;
    });

    public void GiveItem(ItemData item, int amount, Action<bool>? onDone)
    {
        // Refused without a request if the item can't be given or too few are there, such as 6
        // wanted out of 5.
        if (!item.CanGive || item.NowAmount < amount) onDone?.Invoke(false);
        else Client.DataPack.Ask("Friend", "GiveItem", [PlayerID, item.ID, amount], onDone, reply =>
        {
            // The reply says how many are left, so the amount is set and not reduced.
            item.SetAmount(reply[0].AsInt());
            Client.EventMgr.Send(new GiftSent(this, item.ID, amount));
        });
    }

    public void GiveArtifact(ArtifactInfo artifact, Action<bool>? onDone)
    {
        // An artifact without reward data is refused like one that can't be given.
        if (artifact.Data.FindRewardData() is not { CanGive: true }) onDone?.Invoke(false);
        else Client.DataPack.Ask("Friend", "GiveArtifact", [PlayerID, artifact.Data.ID, artifact.Index], onDone, _ =>
        {
            artifact.Remove();
            Client.EventMgr.Send(new GiftSent(this, artifact.Data.ID, 1));
        });
    }

    /// <summary>Ends the friendship.</summary>
    public void Delete(Action<bool>? onDone) => Client.Friend.DeleteFriend(this, onDone);

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        LoginTime = json["LoginTime"].OptLong(0);
        ReceivedSta = json["ReceivedSta"].OptInt(0);
        isOnline = json["Online"].OptBool(false);
        // Without "Gift" the known gifts stay. An empty object clears them, since the dictionary
        // is rebuilt from what came.
        if (json["Gift"] is not JObject gifts) return;
        GiftDict.Clear();
        foreach (var gift in gifts) AddGift(int.Parse(gift.Name!), gift.AsObject());
    }

    /// <summary>
    /// A gift with a known number replaces the earlier one.
    /// </summary>
    internal FriendGiftInfo AddGift(int id, JObject json) => GiftDict[id] = new(this, id, json);
}
