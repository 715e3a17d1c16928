namespace Realm.Modules;

// Gifts. One leaves the giver and waits on the friend's side in the same request, so it is always in exactly one place.
sealed partial class FriendActions
{
    const int LongestLog = 50;

    JArray GiftLog => Me.List("_GiftLog");

    /// <summary>Gives how many the player has left.</summary>
    public JArray GiveItem(string playerID, int item, int amount)
    {
        Check(Tables.Find<Item>(item) is { InBag: true } && Tables.Find<FriendRows.Item>(item)!.CanGive, "该物品无法赠送");
        Check(amount > 0, "数量有误");
        var left = Bag.Take(item, amount)[1];
        Give(playerID, new(FriendGiftType.Item, new() { ["ID"] = item, ["Amount"] = amount }, Now));
        return [left];
    }

    public void GiveArtifact(string playerID, int artifactID, int index)
    {
        var gift = new Gift(FriendGiftType.Artifact, My<ArtifactActions>().Release(artifactID, index), Now);
        Check(Tables.Find<FriendRows.Item>(GoodsOf(gift).Item)!.CanGive, "该神器无法赠送");
        Give(playerID, gift);
    }

    /// <summary>Gives the money left, null for a gift that costs nothing, and item rows.</summary>
    public JArray GetItem(string playerID, int giftID)
    {
        var (moneyLeft, row) = Take(playerID, giftID, FriendGiftType.Item);
        return [moneyLeft, new JArray { row }];
    }

    /// <summary>Gives the money left and the artifact's index.</summary>
    public JArray GetArtifact(string playerID, int giftID)
    {
        var (moneyLeft, row) = Take(playerID, giftID, FriendGiftType.Artifact);
        return [moneyLeft, row[2][0]["Index"].AsInt()];
    }

    public void DeleteGift(string playerID, int giftID) => Withdraw(playerID, giftID);

    /// <summary>Gives the latest gifts given and received, the oldest first.</summary>
    public JArray GetLog() => [GiftLog.Copy()];

    void Give(string playerID, Gift gift)
    {
        var friend = Friend(playerID);
        CheckHeardBy(friend);
        Note(gift, friend, isGiver: true);
        Residents.Notice(friend.Me.ID, Now);
        if (IsResident(friend.Me.ID)) Push("Friend.OnGiftGet", [playerID]);
        else friend.Receive(gift, this);
    }

    void Receive(Gift gift, FriendActions giver)
    {
        var waiting = BondWith(giver.MyID).Gift;
        Check(waiting.Count < Tables.Number("Friend.MostGifts"), "对方还有太多礼物没有领取");
        var numbers = Me["_GiftNumber"]; // none is used twice, or a late request could take another gift than it meant
        int id = numbers["Last"].OptInt(0) + 1;
        numbers["Last"] = id;
        waiting[id] = gift.Json;
        Note(gift, giver, isGiver: false);
        Push("Friend.OnReceiveGift", new GiftNews(giver.MyID, id, gift.Json.Copy().AsObject()));
    }

    (int? MoneyLeft, JArray Row) Take(string playerID, int giftID, FriendGiftType type)
    {
        var gift = Withdraw(playerID, giftID);
        if (gift.Type != type) throw Refusal.WrongRequest($"The gift is no {type}");
        var (item, amount) = GoodsOf(gift);
        int? moneyLeft = Tables.Find<FriendRows.Item>(item) is { GiveCostID: { } money, GiveCostAmount: { } each }
            ? Bag.Take(money, each, amount)[1].AsInt() : null;
        Friend(playerID).Push("Friend.OnGiftGet", [MyID]);
        return (moneyLeft, Unwrap(gift));
    }

    Gift Withdraw(string playerID, int giftID)
    {
        var waiting = BondWith(playerID).Gift;
        var gift = waiting[giftID] is JObject json ? new Gift(json) : throw Refusal.Because("该礼物已不存在");
        waiting.Remove($"{giftID}");
        return gift;
    }

    /// <summary>Makes a gift the player's own and gives its item row; refuses when there is no room for all of it.</summary>
    JArray Unwrap(Gift gift)
    {
        var (item, amount) = GoodsOf(gift);
        if (gift.Type == FriendGiftType.Artifact) return [item, 1, new JArray { My<ArtifactActions>().Adopt(gift.Item) }];
        Check((long)Bag.AmountOf(item) + amount <= Tables.Find<Item>(item)!.MaxAmount, "背包中的该物品已达上限");
        return Bag.Give(item, amount);
    }

    void Note(Gift gift, FriendActions other, bool isGiver)
    {
        var (item, amount) = GoodsOf(gift);
        string name = other.Me.Profile.Name;
        GiftLog.Add(new JObject { ["Self"] = isGiver, ["Time"] = Now, ["Player"] = name, ["Count"] = amount, ["Type"] = item });
        GiftLog.KeepLatest(LongestLog);
    }

    /// <summary>A gift as an item; for an artifact, the item that stands for its kind.</summary>
    Goods GoodsOf(Gift gift)
    {
        int id = gift.Item["ID"].AsInt();
        return gift.Type == FriendGiftType.Item ? new(id, gift.Item["Amount"].AsInt())
            : new(Tables.All<Item>().First(item => item.ItemType == ItemType.RewardArtifact && item.ItemParam == id).ID, 1);
    }

    sealed class Gift(JObject json) : Record(json)
    {
        public Gift(FriendGiftType type, JObject item, long time) : this(new() { ["Type"] = (int)type, ["Time"] = time, ["Item"] = item })
        {
        }

        public FriendGiftType Type => (FriendGiftType)Get(0);

        /// <summary>{"ID", "Amount"}, or the artifact.</summary>
        public JObject Item => Group();
    }
}
