namespace GameClient;

/// <summary>So many of an item, as in costs and rewards.</summary>
public partial class ItemAmount
{
    public ItemAmount() { }
    public ItemAmount(ItemAmount other) : this(other.Data, other.Amount) { }
    public ItemAmount(int itemID, int amount) : this(Client.Item[itemID]!, amount) { }
    public ItemAmount(ItemData data, int amount)
    {
        Data = data;
        Amount = amount;
    }

    /// <summary>The item; null when the game data don't know its number.</summary>
    public ItemData Data { get; set; } = null!;
    public int Amount { get; set; }

    /// <summary>How many times the player could pay it.</summary>
    public int Payable => Amount < 1 ? int.MaxValue : Data.NowAmount / Amount;

    /// <summary>Reads what the server names; an item that the game doesn't know is a fault here, not later on a screen.</summary>
    public static ItemAmount Known(JToken itemID, JToken amount) =>
        new(Client.Item[itemID.AsInt()] ?? throw new KeyNotFoundException($"There is no item {itemID}"), amount.AsInt());

    /// <summary>Reads [[item, amount], ...].</summary>
    public static List<ItemAmount> ReadList(JToken list) =>
        list.AsArray().ToList(static pair => new ItemAmount(pair[0].AsInt(), pair[1].AsInt()));

    /// <summary>How icons show it.</summary>
    public virtual ItemIcon GetIcon() => new(Data.Icon) { Amount = Amount };
}

/// <summary>An item that the player receives.</summary>
public partial class RewardItemInfo : ItemAmount
{
    public RewardItemInfo() { }
    public RewardItemInfo(int itemID, int amount) : base(itemID, amount) { }
    public RewardItemInfo(ItemData data, int amount) : base(data, amount) { }
    public RewardItemInfo(ItemAmount other) : base(other) { }

    /// <summary>Reads the item's number and its amount.</summary>
    public RewardItemInfo(JArray item) : base(item[0].AsInt(), item[1].AsInt()) { }

    /// <summary>What it was before it turned into something else, as heroes do that the player has already; null otherwise.</summary>
    public ItemAmount? OriginItem { get; set; }

    /// <summary>How many of it the player has.</summary>
    public int NowAmount => Data.NowAmount;

    /// <summary>Writes rewards as requests carry them: [[number, amount], ...].</summary>
    public static JArray EncodeListParam(List<RewardItemInfo> list) =>
        new(list.Select(static reward => new JArray { reward.Data.ID, reward.Amount }));

    /// <summary>Adds up what is of one kind; what has turned into something else stands by itself.</summary>
    public static List<RewardItemInfo> Sum(IEnumerable<RewardItemInfo> rewards) =>
        [.. rewards.GroupBy(static reward => (reward.Data, reward.OriginItem)).Select(static kind =>
            new RewardItemInfo(kind.Key.Data, kind.Sum(static reward => reward.Amount)) { OriginItem = kind.Key.OriginItem })];

    /// <summary>Presents it if it is something special, such as a new hero.</summary>
    public void OnUIGet() => (OriginItem ?? this).Data.OnUIGet(this);
}
