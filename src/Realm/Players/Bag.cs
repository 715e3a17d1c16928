namespace Realm.Players;

/// <summary>What a player holds. Each change gives the item's row, [number, new amount], which replies carry to the game.</summary>
sealed class Bag(Player player)
{
    // These items have the numbers of their kinds.
    public const int Gold = (int)ItemType.Gold, Gem = (int)ItemType.Gem, CashTicket = (int)ItemType.CashTicket;

    public int AmountOf(int item) => Find(item)?.Amount ?? 0;

    public JArray Give(int item, int amount)
    {
        RefuseNegative(amount);
        return Set(item, (int)Math.Min((long)AmountOf(item) + amount, int.MaxValue));
    }

    /// <summary>Takes a price, or refuses when the player has less.</summary>
    public JArray Take(int item, int amount)
    {
        RefuseNegative(amount);
        int held = AmountOf(item);
        Refusal.Unless(held >= amount, item switch { Gold => "金币不足", Gem => "元宝不足", _ => "物品不足" });
        return Set(item, held - amount);
    }

    JArray Set(int item, int amount)
    {
        var stack = Find(item) ?? Add(item);
        stack.Amount = amount;
        return [item, amount];
    }

    // Amounts often come from the game as they are.
    static void RefuseNegative(int amount)
    {
        if (amount < 0) throw Refusal.WrongRequest($"{amount} is no amount");
    }

    Stack? Find(int item) => player["Bag"][item] is JObject json ? new(json) : null;

    Stack Add(int item)
    {
        var stacks = player["Bag"];
        long last = stacks.Select(json => new Stack(json.AsObject()).Index).DefaultIfEmpty(-1).Max();
        var stack = new Stack(new()) { ID = item, Amount = 0, Index = last + 1 };
        stacks[item] = stack.Json;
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
