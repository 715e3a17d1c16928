namespace GameClient;

/// <summary>A choice of soul stones to raise an exclusive piece with, and what would come of it. The bag isn't touched.</summary>
public sealed class ExclusiveIntensifier(ExclusiveEquipInfo piece)
{
    readonly OrderedDictionary<ItemData, int> amounts = [];

    /// <summary>The stones in the bag, the hero's own first.</summary>
    public List<BagItemInfo> Stones =>
    [
        .. Client.Bag.GetItems(ItemClass.SoulStone).Union(Client.Bag.GetItems(ItemType.CommonStone))
            .OrderByDescending(stack => ExpOf(stack.Data)),
    ];

    public bool IsEmpty => amounts.Count == 0;

    /// <summary>The experience and the level that the piece would have.</summary>
    public int Exp => piece.Level.Exp + amounts.Sum(chosen => ExpOf(chosen.Key) * chosen.Value);

    public int Level
    {
        get
        {
            int level = piece.Level.Level, exp = Exp;
            while (level < piece.Level.MaxLevel && exp >= piece.Level.GetExpByLevel(level)) level++;
            return level;
        }
    }

    public bool isMax => Level >= piece.Level.MaxLevel;

    /// <summary>How far into that level it would be, and how long the level is.</summary>
    public (int Gained, int Needed) Way =>
        (Exp - piece.Level.GetExpByLevel(Level - 1), piece.Level.GetExpByLevel(Level) - piece.Level.GetExpByLevel(Level - 1));

    public int ExpOf(ItemData stone) => stone.ItemType switch
    {
        ItemType.SoulStone => stone.ItemParam == piece.Data.HeroID ? Client.Exclusive.ConsumeMine : Client.Exclusive.ConsumeNotMine,
        ItemType.CommonStone => Client.Exclusive.ConsumeUniversal,
        _ => 0,
    };

    /// <summary>What the levels that it would gain take of a kind of item.</summary>
    public int CostIn(ItemType kind) => Enumerable.Range(piece.Level.Level, Level - piece.Level.Level)
        .SelectMany(static level => Client.Exclusive.ExclusiveLevelDatas[level].Consume)
        .Where(cost => cost.Data.ItemType == kind).Sum(static cost => cost.Amount);

    public int ChosenOf(ItemData stone) => amounts.GetValueOrDefault(stone);

    /// <summary>Chooses more or fewer; false when there aren't so many.</summary>
    public bool Change(ItemData stone, int by)
    {
        int wanted = ChosenOf(stone) + by;
        if (wanted < 0 || wanted > stone.NowAmount) return false;
        if (wanted == 0) amounts.Remove(stone);
        else amounts[stone] = wanted;
        return true;
    }

    public void Intensify(Action<bool>? onDone) =>
        Client.Exclusive.Intensify(piece.Data.ID,
            JArray.From(amounts, static chosen => new JArray { chosen.Key.ID, chosen.Value }), onDone);
}
