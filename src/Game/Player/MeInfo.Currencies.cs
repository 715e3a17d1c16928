namespace GameClient;

// The player's currencies. They are looked up in the bag each time, since a stack that is used up leaves it.
public sealed partial class MeInfo
{
    public BagItemInfo Gold => Held(ItemType.Gold);
    public BagItemInfo Gem => Held(ItemType.Gem);
    public BagItemInfo Jade => Held(ItemType.Jade);
    public BagItemInfo ArenaCoin => Held(ItemType.ArenaCoin);
    public BagItemInfo GloryCoin => Held(ItemType.GloryCoin);
    public BagItemInfo ConquestCoin => Held(ItemType.ConquestCoin);
    public BagItemInfo GuildCoin => Held(ItemType.GuildCoin);
    public BagItemInfo CommonSoulStone => Held(ItemType.CommonStone);
    public BagItemInfo CommonSoulStuff => Held(ItemType.SoulStuff);
    public BagItemInfo TalentLock => Held(ItemType.TalentLock);
    public BagItemInfo MineCoin => Held(ItemType.MineCoin);
    public BagItemInfo Score => Held(ItemType.Score);

    /// <summary>The tickets for running through a level at once; null when there are none.</summary>
    public BagItemInfo? SweepTicket => Client.Item.FindItemByType(ItemType.SweepTicket)?.MyInfo;

    static BagItemInfo Held(ItemType type) =>
        Client.Bag.AcquireItemInfo(
            (Client.Item.FindItemByType(type) ?? throw new InvalidDataException($"The game data have no item of type {type}")).ID)!;
}
