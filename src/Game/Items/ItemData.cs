namespace GameClient;

/// <summary>An item as the game data describe it, with how many the player has.</summary>
public partial class ItemData
{
    public int ID { get; set; }
    public string Name { get; set; } = "";
    public ItemIcon Icon { get; set; } = new();
    public ItemType ItemType { get; set; }
    public int ItemParam { get; set; }

    /// <summary>Whether it is kept in the bag.</summary>
    public bool InBag { get; set; }

    public int SellingPrice { get; set; }
    public int NowAmount { get; set; }
    public int EquipID => ID / 10;

    public virtual string GetDescription() => throw new NotImplementedException();
}

/// <summary>The picture of an item.</summary>
public sealed class ItemIcon : CommonIcon
{
    public SpriteData? Mark { get; set; }

    /// <summary>Whether two corners are cut off.</summary>
    public bool IsClip { get; set; }
}
