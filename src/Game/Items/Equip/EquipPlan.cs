namespace GameClient;

/// <summary>
/// How far some pieces can grow, the lowest first, with the sands, hammers and gold that there are; and all the steps that this takes.
/// Their quality stays, no other pieces are used up, and some gold is left for all else.
/// </summary>
public sealed class EquipPlan
{
    const int GoldShare = 2; // half of it

    readonly Dictionary<ItemData, int> used = [];
    readonly Queue<Step> steps = [];

    public EquipPlan(IEnumerable<EquipInfo> pieces)
    {
        var growing = pieces.Where(static piece => piece is { IsPlain: false, IntensifyState: EquipIntensifyState.OK })
            .Select(static piece => new Growing(piece)).ToList();
        while (growing.MinBy(static one => one.Level) is { } lowest)
            if (!TryRaise(lowest) || lowest.IsDone) growing.Remove(lowest);
    }

    public int Levels => steps.Count;

    /// <summary>What all steps take together.</summary>
    public IEnumerable<ItemAmount> Costs => used.Where(static cost => cost.Value > 0).OrderBy(static cost => cost.Key.ID)
        .Select(static cost => new ItemAmount(cost.Key, cost.Value));

    /// <summary>What was lacking first.</summary>
    public ItemData? Shortage { get; private set; }

    /// <summary>Takes the steps one after the other, and ends early where one is refused.</summary>
    public void Follow(Action<bool> onDone)
    {
        if (!steps.TryDequeue(out var step))
        {
            onDone(true);
            return;
        }
        var intensifier = step.Piece.GetIntensifier();
        var goods = intensifier.MatList.OfType<IntensifierMat>().ToList();
        bool isThere = step.Sands.TrueForAll(sand =>
            intensifier.AddMat(goods.Find(held => held.Data == sand)) == EquipIntensifyState.OK);
        if (!isThere) onDone(false); // used for something else meanwhile
        else if (step.Sands.Count == 0) Break(true);
        else intensifier.Intensify(Break);

        void Break(bool isFed)
        {
            if (isFed) intensifier.Break(Continue);
            else onDone(false);
        }

        void Continue(bool isBroken)
        {
            if (isBroken) Follow(onDone);
            else onDone(false);
        }
    }

    bool TryRaise(Growing one)
    {
        if (ChooseSands(one) is not { } sands) return Lacks(Client.Item.FindItemByType(ItemType.IntensifyMat)!);
        int gain = sands.Sum(static sand => sand.ItemParam);
        var costs = sands.CountBy(static sand => sand).ToDictionary();
        costs[Client.Item.Gold] = gain * Client.System.GetMiscValue<int>("Equip.GoldForExp");
        costs[one.Piece.BreakStones!.Data] = Math.Max(1, one.Piece.Level.GetRankByLevel(one.Level));
        if (costs.Keys.FirstOrDefault(item => Left(item) < costs[item]) is { } lacking) return Lacks(lacking);
        foreach (var (item, amount) in costs) used[item] = used.GetValueOrDefault(item) + amount;
        steps.Enqueue(new(one.Piece, sands));
        one.Level++;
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

    /// <summary>A level of a piece, with the sands that are still lacking for it.</summary>
    sealed record Step(EquipInfo Piece, List<ItemData> Sands);

    /// <summary>A piece as it is after the steps so far.</summary>
    sealed class Growing(EquipInfo piece)
    {
        public EquipInfo Piece => piece;
        public int Level = piece.EnhantLevel, Exp = piece.Level.Exp;
        public bool IsDone => Level >= piece.Level.MaxLevel;
    }
}
