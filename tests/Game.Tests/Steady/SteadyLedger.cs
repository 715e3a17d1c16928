using Game.Tests.Tables;

namespace Game.Tests.Steady;

/// <summary>What a steady player earns and spends, by the habit that brings or takes it, in the goods of the table "DailyIncome".</summary>
sealed class SteadyLedger
{
    /// <summary>The goods that are reckoned, each with how much of it one item is worth.</summary>
    public static readonly (string Name, int Income, Func<ItemData, double> Worth)[] Goods =
    [
        ("gold", 10100, static item => item.ItemType == ItemType.Gold ? 1 : 0),
        ("gems", 10200, static item => item.ItemType == ItemType.Gem ? 1 : 0),
        ("souls", 40200, static item => item.ItemType is ItemType.SoulStone or ItemType.CommonStone ? 1 : 0),
        ("spirit", 50101, static item => item.ItemType == ItemType.SpiritStone ? Math.Pow(3, item.Rating - 1) : 0),
        ("dust", 31200, static item => item.ItemType == ItemType.SoulStuff ? 1 : 0),
        ("material", 60101, static item => item.ItemType == ItemType.EquipMat ? 1 : 0),
        ("refining", 30300, static item => item.ItemType == ItemType.IntensifyMat ? item.ItemParam / 5.0 : 0),
        ("hammers", 60201, static item => item.ItemType == ItemType.BreakItem ? 1 : 0),
        ("badge", 32000, static item => item.ItemType == ItemType.SoulBadge ? 1 : 0),
        ("potions", 0, static item => item.ItemType == ItemType.ExpPotion ? item.ItemParam : 0),
    ];

    readonly Stack<string> sources = [];
    readonly Dictionary<int, int> held = [];
    readonly HashSet<int> used = [];
    readonly Dictionary<(int Item, string Source), (int Earned, int Spent)> flows = [];
    int exp, stamina, presses;

    /// <summary>What came and went in all days, by its source and name; "exp" is the player's experience, "presses" are requests.</summary>
    public Dictionary<(string Source, string Good), (double Earned, double Spent)> Entries { get; } = [];

    /// <summary>Who has taken anything on this day.</summary>
    public HashSet<string> Spenders { get; } = [];

    /// <summary>What "DailyIncome" says that should have come, from the days and the levels that have passed.</summary>
    public Dictionary<string, double> Planned { get; } = [];

    /// <summary>What has been owned, and what of it has only ever piled up.</summary>
    public IEnumerable<ItemData> Held => held.Keys.Select(static id => Client.Item[id]!);
    public IEnumerable<ItemData> NeverUsed => Held.Where(item => !used.Contains(item.ID));

    /// <summary>Adds a day to the plan, with the levels that it brought.</summary>
    public void Plan(int levelBefore, int level)
    {
        foreach (var (name, item, _) in Goods.Where(static good => good.Income > 0))
        {
            double once = Enumerable.Range(levelBefore, level - levelBefore).Sum(passed => Income(passed, "Once"));
            Planned[name] = Planned.GetValueOrDefault(name) + Income(level, "ADay") + once;

            double Income(int at, string column) => ShippedTables.All.Number("DailyIncome", column, ("Level", at), ("ItemID", item));
        }
    }

    /// <summary>
    /// What lies in the bag for longer than so many days, at the rate at which it was spent in the last ones, and who brings most of it.
    /// </summary>
    public IEnumerable<string> Idle(int days, int most) =>
        from item in Held
        let sources = flows.Where(flow => flow.Key.Item == item.ID).ToList()
        let spent = sources.Sum(static flow => flow.Value.Spent) / (double)days
        where item.NowAmount >= most && item.NowAmount > most * spent
        where item.ItemType != ItemType.Gem || item.NowAmount > SteadyAltar.Savings
        orderby item.NowAmount descending
        select $"{item.NowAmount} {item.Name} (spent {spent:0.#} a day, earned by " + string.Join(", ", sources
            .OrderByDescending(static flow => flow.Value.Earned).Take(3).Where(static flow => flow.Value.Earned > 0)
            .Select(flow => $"{flow.Key.Source} {flow.Value.Earned / (double)days:0.#}")) + ")";

    public void Clear()
    {
        flows.Clear();
        Entries.Clear();
        Planned.Clear();
    }

    /// <summary>Does something, and books what it changes.</summary>
    public void Book(string source, Action act)
    {
        Settle();
        sources.Push(source);
        act();
        Settle();
        sources.Pop();
    }

    void Settle()
    {
        string source = sources.Count > 0 ? sources.Peek() : "time";
        Add(source, "exp", Client.Me.Level.Exp - exp);
        Add(source, "stamina", Client.Me.Stamina.NowValue - stamina);
        Add(source, "presses", SteadyHabit.Presses - presses);
        (exp, stamina, presses) = (Client.Me.Level.Exp, Client.Me.Stamina.NowValue, SteadyHabit.Presses);
        foreach (var item in Client.Item)
        {
            int change = item.NowAmount - held.GetValueOrDefault(item.ID);
            if (change == 0) continue;
            held[item.ID] = item.NowAmount;
            var (earned, spent) = flows.GetValueOrDefault((item.ID, source));
            flows[(item.ID, source)] = (earned + Math.Max(0, change), spent + Math.Max(0, -change));
            if (change < 0)
            {
                used.Add(item.ID);
                Spenders.Add(source);
            }
            foreach (var (name, _, worth) in Goods) Add(source, name, change * worth(item));
        }
    }

    void Add(string source, string good, double change)
    {
        var (earned, spent) = Entries.GetValueOrDefault((source, good));
        if (change != 0) Entries[(source, good)] = (earned + Math.Max(0, change), spent + Math.Max(0, -change));
    }
}
