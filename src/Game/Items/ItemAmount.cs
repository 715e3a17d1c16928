namespace GameClient;

/// <summary>So many of an item, as in costs and rewards.</summary>
public partial class ItemAmount
{
    public ItemData Data { get; set; } = new();
    public int Amount { get; set; }

    /// <summary>How icons show it.</summary>
    public virtual CommonIcon GetIcon() => throw new NotImplementedException();
}

/// <summary>An item that the player receives.</summary>
public partial class RewardItemInfo : ItemAmount
{
    public RewardItemInfo() { }

    /// <summary>Reads the item's number and its amount.</summary>
    public RewardItemInfo(JArray item) => throw new NotImplementedException();

    /// <summary>Presents it if it is something special, such as a new hero.</summary>
    public void OnUIGet() => throw new NotImplementedException();
}
