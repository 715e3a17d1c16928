namespace GameClient;

/// <summary>What an enemy carries, a kill brings or a whole battle has brought.</summary>
public sealed class GameReward
{
    public GameReward() { }
    public GameReward(GameReward other) => Add(other);

    public int GoldReward { get; set; }
    public int PlayerExp { get; set; }

    /// <summary>The experience for each hero.</summary>
    public int HeroExp { get; set; }

    /// <summary>What dropped three times stands here three times.</summary>
    public List<ItemData> DroppedItems { get; } = [];

    public int DroppedCount => DroppedItems.Count;

    public void Reset()
    {
        GoldReward = 0;
        PlayerExp = 0;
        HeroExp = 0;
        DroppedItems.Clear();
    }

    public void Add(GameReward other)
    {
        GoldReward += other.GoldReward;
        PlayerExp += other.PlayerExp;
        HeroExp += other.HeroExp;
        DroppedItems.AddRange(other.DroppedItems);
    }

    /// <summary>Each item once with its amount, in the order in which they first dropped.</summary>
    public List<RewardItemInfo> GetDroppedItemsList() =>
        [.. DroppedItems.GroupBy(static item => item.ID).Select(static same => new RewardItemInfo(same.First(), same.Count()))];
}
