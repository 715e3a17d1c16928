namespace Realm.Players;

/// <summary>
/// The one way to give a player something and to take a price. It refuses what the player can't pay, keeps to what an item
/// allows, and gathers the item rows by which the game hears of it all.
/// </summary>
sealed class Bag(Request request, Player player)
{
    readonly OrderedDictionary<int, JArray> rows = [];

    /// <summary>Everything that this request has changed: a row for each item, as replies carry them.</summary>
    public JArray Rows => new(rows.Values);

    /// <summary>
    /// Exchanges what is gone from the game data, keeps to limits that were higher before, and puts all stacks below 0, since the game
    /// counts those that come after a login from 0 on.
    /// </summary>
    public void BeginSession()
    {
        foreach (var old in player["Bag"].Select(static json => new Stack(json.AsObject())).ToList())
            if (request.Realm.Tables.FindNumber($"Item.Successor_{old.ID}") is { } successor)
            {
                Give(successor, old.Amount);
                player["Bag"].Remove($"{old.ID}");
            }
        long next = LastIndex + 1;
        foreach (var json in player["Bag"])
        {
            var stack = new Stack(json.AsObject());
            stack.Index -= next;
            if (request.Realm.Tables.Find<Item>(stack.ID) is { } item) stack.Amount = Math.Min(stack.Amount, item.MaxAmount);
        }
    }

    public int AmountOf(int item) => Find(item)?.Amount ?? 0;
    public int AmountOf(ItemType kind) => AmountOf(First(kind));

    /// <summary>Whether so many more could be given without any being lost to the item's limit.</summary>
    public bool HasRoomFor(int item, long amount) => request.Realm.Tables.Find<Item>(item) is { } data
        && (!data.IsTicket && Receivers.Find(data.ItemType) is not null || AmountOf(item) + amount <= data.MaxAmount);

    /// <summary>The same of several, among which an item may come more than once.</summary>
    public bool HasRoomFor(IEnumerable<Goods> goods, int times = 1) => goods.GroupBy(static some => some.Item)
        .All(same => HasRoomFor(same.Key, same.Sum(static some => (long)some.Amount) * times));

    /// <summary>Gives something and gives its row. Heroes, equipment, experience and the like come to where they belong.</summary>
    public JArray Give(int item, int amount, int times = 1)
    {
        amount = Product(amount, times);
        var data = request.Realm.Tables.Find<Item>(item) ?? throw Refusal.WrongRequest($"There is no item {item}");
        if (!data.IsTicket && Receivers.Find(data.ItemType) is { } receive)
            return Add(receive(request, player, data, amount), data.ItemType);
        return Set(item, (int)Math.Min((long)AmountOf(item) + amount, data.MaxAmount));
    }

    public JArray Give(ItemType kind, int amount, int times = 1) => Give(First(kind), amount, times);

    public void Give(IEnumerable<Goods> goods, int times = 1)
    {
        foreach (var (item, amount) in goods) Give(item, amount, times);
    }

    /// <summary>Takes a price and gives its row, or refuses when the player has less.</summary>
    public JArray Take(int item, int amount, int times = 1)
    {
        amount = Product(amount, times);
        int held = AmountOf(item);
        var kind = request.Realm.Tables.Find<Item>(item)?.ItemType;
        if (held < amount) throw Refusal.Because(kind switch
        {
            ItemType.Gold => "金币不足",
            ItemType.Gem => "元宝不足",
            _ => "物品不足",
        });
        if (kind == ItemType.Gem) player.Deeds.Add("UseGem", amount);
        return Set(item, held - amount);
    }

    public JArray Take(ItemType kind, int amount, int times = 1) => Take(First(kind), amount, times);

    public void Take(IEnumerable<Goods> price, int times = 1)
    {
        foreach (var (item, amount) in price) Take(item, amount, times);
    }

    JArray Set(int item, int amount)
    {
        if (amount == 0) player["Bag"].Remove($"{item}");
        else (Find(item) ?? Open(item)).Amount = amount;
        return Add([item, amount], ItemType.None);
    }

    /// <summary>Puts a row among the others, or together with an earlier one of the same item.</summary>
    /// <remarks>The latest comes last: a hero's row tells of its soul stones too, and the game believes what it reads last.</remarks>
    JArray Add(JArray row, ItemType kind)
    {
        int item = row[0].AsInt();
        if (rows.Remove(item, out var earlier))
            switch (kind)
            {
                case ItemType.RewardHero or ItemType.RewardMount: row[1] = earlier[1].AsInt() + row[1].AsInt(); break;
                case ItemType.RewardEquip: row[2] = earlier[2].AsInt() + row[2].AsInt(); break;
                case ItemType.RewardArtifact or ItemType.RewardAmulet:
                    row[2] = new JArray(earlier[2].AsArray().Concat(row[2].AsArray()));
                    break;
            }
        return rows[item] = row;
    }

    /// <summary>The item that stands for a kind.</summary>
    public int First(ItemType kind) => request.Realm.Tables.All<Item>().FirstOrDefault(item => item.ItemType == kind)?.ID
        ?? throw new InvalidDataException($"The game data have no item of type {kind}");

    // Amounts often come from the game as they are.
    static int Product(int amount, int times) => amount < 0 || times < 0
        ? throw Refusal.WrongRequest($"{amount} times {times} is no amount") : (int)Math.Min((long)amount * times, int.MaxValue);

    Stack? Find(int item) => player["Bag"][item] is JObject json ? new(json) : null;

    long LastIndex => player["Bag"].Select(static json => new Stack(json.AsObject()).Index).DefaultIfEmpty(-1).Max();

    Stack Open(int item)
    {
        var stack = new Stack(new()) { ID = item, Index = LastIndex + 1 };
        player["Bag"][item] = stack.Json;
        return stack;
    }

    sealed class Stack(JObject json) : Record(json)
    {
        public int ID { get => Get(0); set => Set(value); }
        public int Amount { get => Get(0); set => Set(value); }

        /// <summary>Stacks are shown in the order in which they came, the latest first.</summary>
        public long Index { get => Get(0L); set => Set(value); }
    }
}

/// <summary>So many of an item, as in prices and rewards.</summary>
readonly record struct Goods(int Item, int Amount)
{
    /// <summary>As replies list rewards: [[item, amount], ...].</summary>
    public static JArray Write(IEnumerable<Goods> goods) => new(goods.Select(static some => new JArray { some.Item, some.Amount }));

    /// <summary>Each item once, with all that there is of it.</summary>
    public static IEnumerable<Goods> Sum(IEnumerable<Goods> goods) =>
        goods.GroupBy(static some => some.Item, static (item, same) => new Goods(item, same.Sum(static some => some.Amount)));
}

/// <summary>What the rules need of the table "Item".</summary>
sealed record Item(int ID, ItemType ItemType, int MaxAmount, int? ItemParam, int Rating, bool CanSell, int SellingPrice, int? ConsumeID,
    int? ConsumeAmount, bool InBag)
{
    /// <summary>A month card that waits in the bag; others begin as soon as they are given.</summary>
    public bool IsTicket => ItemType == ItemType.RewardMonthCard && InBag;
}
