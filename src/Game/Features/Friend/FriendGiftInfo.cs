/*
 * Holds one gift from a friend and the ways to take it or throw it away. Get checks kind and cost,
 * then asks for an item or an artifact; both replies go through Settle, which updates the money,
 * marks the gift as taken and removes it from the friend's GiftDict.
 */
namespace GameClient;

/// <summary>
/// The numbers are those of "Type" in the JSON, so Artifact has to stay 2.
/// </summary>
public enum FriendGiftType { Item = 1, Artifact }
public enum FriendGiftGetStatus { AlreadyGot, NoGold, NoGem, NoCurrency, CanGet }

/// <summary>An item or an artifact that a friend has sent. Who takes it pays for it.</summary>
public sealed class FriendGiftInfo
{
    /// <summary>Reads {"Type", "Time", "Item"}.</summary>
    public FriendGiftInfo(FriendInfo friend, int id, JObject json)
    {
        Friend = friend;
        ID = id;
        Type = (FriendGiftType)json["Type"].AsInt();
        Time = json["Time"].AsLong();
        var item = json["Item"];
        // The cast above accepts any number, so an unknown kind gets as far as the last branch.
        // Such a gift is logged and keeps both ItemInfo and ArtifactInfo null.
        if (Type == FriendGiftType.Item) ItemInfo = new(item["ID"].AsInt(), item["Amount"].AsInt());
        else if (Type == FriendGiftType.Artifact) ArtifactInfo = new(item.AsObject(), 0);
        else Log.Error($"Not supported GiftType: {(int)Type}");
    }

    public FriendInfo Friend { get; }
    public int ID { get; }
    public FriendGiftType Type { get; }
    public long Time { get; }
    public ItemAmount? ItemInfo { get; }
    public ArtifactInfo? ArtifactInfo { get; }
    public bool IsGot { get; private set; }

    /// <summary>What it is as a reward; null for a kind that this game doesn't know.</summary>
    public ItemAmount? Item => ArtifactInfo?.Data.FindRewardData() is { } artifact ? new(artifact, 1) : ItemInfo;

    /// <summary>What taking it costs; null for nothing.</summary>
    public ItemAmount? Cost => Item is { Data.GiveCost: { } each } item ? new(each.Data, each.Amount * item.Amount) : null;

    public bool CanGet => GetStatus() == FriendGiftGetStatus.CanGet;

    public FriendGiftGetStatus GetStatus()
    {
        if (IsGot) return FriendGiftGetStatus.AlreadyGot;
        // The cost grows with the amount: 3 pieces at 20 gems each need 60. With 60 the gift can
        // be taken, with 59 the answer is NoGem.
        if (Cost is not { } cost || cost.Data.NowAmount >= cost.Amount) return FriendGiftGetStatus.CanGet;
        return cost.Data.ItemType switch
        {
            ItemType.Gem => FriendGiftGetStatus.NoGem,
            ItemType.Gold => FriendGiftGetStatus.NoGold,
            _ => FriendGiftGetStatus.NoCurrency,
        };
    }

    public void Get(Action<bool>? onDone)
    {
        // Item needs its own test: a gift of an unknown kind has no cost, so CanGet alone would
        // let it through.
        if (Item is null || !CanGet) onDone?.Invoke(false);
        else if (ArtifactInfo is { } artifact) GetArtifact(artifact, onDone);
        else GetItem(onDone);
    }

    /// <summary>Throws it away.</summary>
    public void DeleteGift(Action<bool>? onDone)
    {
        // The gift leaves the dictionary when the reply comes, not when the request is sent.
        if (Item is null) onDone?.Invoke(false);
        else Client.DataPack.Ask("Friend", "DeleteGift", [Friend.PlayerID, ID], onDone, _ => Friend.GiftDict.Remove(ID));
    }

    void GetItem(Action<bool>? onDone) => Client.DataPack.Ask("Friend", "GetItem", [Friend.PlayerID, ID], onDone, reply =>
    {
        Settle(reply[0]);
        Client.Bag.ApplyItemAmount(reply[1].AsArray(), null);
    });

    void GetArtifact(ArtifactInfo artifact, Action<bool>? onDone) =>
        Client.DataPack.Ask("Friend", "GetArtifact", [Friend.PlayerID, ID], onDone, reply =>
        {
            Settle(reply[0]);
            // The reply gives the artifact its index, which must be set before AddInfo takes it
            // in.
            artifact.Index = reply[1].AsInt();
            Client.Artifact.AddInfo(artifact);
        });

    void Settle(JToken moneyLeft)
    {
        // The reply carries the new balance of the currency, not the price. Anything but a number
        // leaves the balance as it is.
        if (moneyLeft.IsNumber) Cost?.Data.SetAmount(moneyLeft.AsInt());
        IsGot = true;
        Friend.GiftDict.Remove(ID);
    }
}
