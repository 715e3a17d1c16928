namespace GameClient;

/// <summary>
/// How far some pieces can grow, the lowest first, with the sands, hammers and gold that there are. Their quality stays, no other pieces
/// are used up, and some gold is left for all else.
/// </summary>
public sealed class EquipPlan
{
    const int GoldShare = 2; // half of it

    readonly Dictionary<ItemData, int> used = [];
    readonly List<Growing> pieces;

    public EquipPlan(IEnumerable<EquipInfo> pieces)
    {
        this.pieces = [.. pieces.Where(static piece => piece is { IsPlain: false, IntensifyState: EquipIntensifyState.OK })
            .Select(static piece => new Growing(piece))];
        var growing = this.pieces.ToList();
        while (growing.MinBy(static one => one.Level) is { } lowest)
            if (!TryRaise(lowest) || lowest.IsDone) growing.Remove(lowest);
    }

    /// <summary>How many they gain together.</summary>
    public int Levels => pieces.Sum(static one => one.Gain);

    /// <summary>What it takes.</summary>
    public IEnumerable<ItemAmount> Costs => used.Where(static cost => cost.Value > 0).OrderBy(static cost => cost.Key.ID)
        .Select(static cost => new ItemAmount(cost.Key, cost.Value));

    /// <summary>What was lacking first.</summary>
    public ItemData? Shortage { get; private set; }

    /// <summary>Has each piece grow as planned. One that is refused stays as it is.</summary>
    public void Follow(Action<bool> onDone)
    {
        foreach (var one in pieces.FindAll(static one => one.Gain > 0)) one.Piece.GetIntensifier().Raise(one.Sands, one.Gain, null);
        Client.DataPack.AddCallBack(onDone);
    }

    bool TryRaise(Growing one)
    {
        if (ChooseSands(one) is not { } sands) return Lacks(Client.Item.FindItemByType(ItemType.IntensifyMat)!);
        int gain = sands.Sum(static sand => sand.ItemParam);
        var costs = sands.CountBy(static sand => sand).ToDictionary();
        costs[Client.Item.Gold] = EquipIntensifier.PriceOf(gain);
        costs[one.Piece.BreakStones!.Data] = Math.Max(1, one.Piece.Level.GetRankByLevel(one.Level));
        if (costs.Keys.FirstOrDefault(item => Left(item) < costs[item]) is { } lacking) return Lacks(lacking);
        foreach (var (item, amount) in costs) used[item] = used.GetValueOrDefault(item) + amount;
        foreach (var sand in sands) one.Sands[sand] = one.Sands.GetValueOrDefault(sand) + 1;
        one.Gain++;
        one.Exp += gain;
        return true;
    }

    /// <summary>The sands that fill the next level and as little more as possible; null when there are too few.</summary>
    List<ItemData>? ChooseSands(Growing one)
    {
        var chosen = new List<ItemData>();
        var sands = Client.Item.GetItems(ItemType.IntensifyMat).OrderBy(static sand => sand.ItemParam).ToList();
        var left = sands.ToDictionary(static sand => sand, Left);
        int missing = one.Piece.Level.GetExpByLevel(one.Level) - one.Exp;
        while (missing > 0)
        {
            var held = sands.FindAll(sand => left[sand] > 0);
            if ((held.FindLast(sand => sand.ItemParam <= missing) ?? held.FirstOrDefault()) is not { } next) return null;
            chosen.Add(next);
            left[next]--;
            missing -= next.ItemParam;
        }
        return chosen;
    }

    int Left(ItemData item) =>
        (item == Client.Item.Gold ? item.NowAmount / GoldShare : item.NowAmount) - used.GetValueOrDefault(item);

    bool Lacks(ItemData item)
    {
        Shortage ??= item;
        return false;
    }

    /// <summary>A piece with the levels that it gains so far, and the sands that it is fed for them.</summary>
    sealed class Growing(EquipInfo piece)
    {
        readonly int oldLevel = piece.EnhantLevel;

        public EquipInfo Piece => piece;
        public Dictionary<ItemData, int> Sands { get; } = [];
        public int Gain, Exp = piece.Level.Exp;
        public int Level => oldLevel + Gain;
        public bool IsDone => Level >= piece.Level.MaxLevel;
    }
}
