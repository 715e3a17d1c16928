namespace Realm.Modules;

/// <summary>
/// What all modes share: the game plays the battle, and here its result counts only after its start, and once.
/// <code>
/// My&lt;BattleActions&gt;().Begin(GameMode.Trial, id);                          // in "Start"
/// return My&lt;BattleActions&gt;().End(GameMode.Trial, id, isWon: true, notes => [...]); // in "GameWin"
/// </code>
/// </summary>
sealed class BattleActions : ModuleActions
{
    /// <summary>Opens a battle; one that was never ended is forgotten. Gives a place for what its end will have to know.</summary>
    internal JObject Begin(GameMode mode, int level)
    {
        Battle.Clear();
        Battle["Mode"] = (int)mode;
        Battle["Level"] = level;
        return Battle.OpenObject("Notes");
    }

    /// <summary>
    /// Has the result of the open battle settled. The same result once more changes nothing and gets the same reply: the game that
    /// offers it again has never had the first one.
    /// </summary>
    internal JArray End(GameMode mode, int level, bool isWon, Func<JObject, JArray> settle)
    {
        Check(Battle["Mode"].GetInt() == (int)mode && Battle["Level"].GetInt() == level, "战斗尚未开始");
        if (Battle["Reply"] is JArray told)
        {
            Check(Battle["IsWon"].AsBool() == isWon, "战斗已经结束");
            return told.Copy().AsArray();
        }
        var reply = settle(Battle.OpenObject("Notes"));
        Battle["IsWon"] = isWon;
        Battle["Reply"] = reply.Copy();
        return reply;
    }

    /// <summary>Gives what the game says has dropped in so many runs of a level, or refuses when the level can't give that much.</summary>
    /// <param name="amountRate">What multiplies each amount, as the VIP level may; a fraction is the chance of one more.</param>
    internal Goods[] GiveLoot(ILootLevel level, int gold, JArray items, int runs = 1, float amountRate = 1)
    {
        var goods = ReadGoods(items);
        Check(gold >= 0 && gold <= (long)MostGold(level) * runs, "战利品有误");
        CheckLoot(goods, [.. MostDrops(level, runs, amountRate)]);
        Bag.Give(ItemType.Gold, gold);
        Bag.Give(goods);
        return goods;
    }

    /// <summary>All that so many runs of a level can give, its gold included.</summary>
    internal Goods[] MostLoot(ILootLevel level, int runs, float amountRate) =>
        [.. MostDrops(level, runs, amountRate), new(Bag.First(ItemType.Gold), MostGold(level) * runs)];

    /// <summary>Refuses goods of which there is more than there can be.</summary>
    internal static void CheckLoot(Goods[] goods, Goods[] most)
    {
        foreach (var same in goods.GroupBy(static good => good.Item))
            Check(Amount(same) <= Amount(most.Where(good => good.Item == same.Key)), "战利品有误");

        static long Amount(IEnumerable<Goods> goods) => goods.Sum(static good => (long)good.Amount);
    }

    static IEnumerable<Goods> MostDrops(ILootLevel level, int runs, float amountRate) =>
        JArray.OptParse(level.DropItems).Select(drop =>
            new Goods(drop["ID"].AsInt(), (int)MathF.Ceiling(drop["Max"].AsInt() * amountRate) * runs));

    JObject Battle => Me["_Battle"];

    // What all of its enemies leave together, as MapInfo.GetKillGoldReward reckons it.
    int MostGold(ILootLevel level) => new LevelData(JObject.Parse(level.LevelData)!).Enemies.Sum(enemy =>
    {
        var hero = Tables.Find<Hero>(enemy.ID)!;
        float[] by = hero.GoldReward.Numbers<float>();
        float gold = MathF.Ceiling(by[0] * Math.Max(hero.InitRank, enemy.Rank) + by[1] * enemy.Rating + by[2] * enemy.Level);
        return (int)(enemy.IsBoss ? MathF.Ceiling(gold * Tables.Real("Game.BossGoldBonus")) : gold);
    });

    sealed record Hero(int ID, int InitRank, string GoldReward);
}

/// <summary>A level's row with the cells that say who waits there and what may drop.</summary>
interface ILootLevel
{
    string LevelData { get; }
    string DropItems { get; }
}
