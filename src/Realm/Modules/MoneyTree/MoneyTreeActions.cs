/*
 * Gives a player gold in two ways: coins that gather under the tree with time, and shakes, which
 * are free or cost gems. Shakes need a prayer on the same day, since prayers draw the luck by
 * which a shake's gold may be multiplied. Prayers and shakes also feed the tree experience, and
 * its level picks the row for the gathering coins. The tree has its own section in the player's
 * document; counts, luck and logs are kept in the day's section.
 */
namespace Realm.Modules;

/// <summary>The money tree. A shake's log is [time, gold, how many times over].</summary>
[Feature("MoneyTree")]
sealed class MoneyTreeActions : ModuleActions
{
    public MoneyTreeReply GetMoneyTreeInfo() => new(MyTree.Level, MyTree.Exp, MyTree.LastGetCoinTime, Today.Logs.Copy().AsArray());

    /// <summary>No prayer makes the luck worse.</summary>
    public PrayerReply Pray()
    {
        Check(Today.PrayCount < Limits.MoneyTreeCount_Pray, "今日祈福次数已用完");
        Today.PrayCount++;
        // Luck is ranked by row ID: with 3 already reached, a draw of 2 leaves it at 3.
        Today.LuckLevel = Math.Max(Today.LuckLevel, Draw(Tables.All<LuckLevel>(), static luck => luck.Weight).ID);
        Grow(Tables.Number("MoneyTree.PrayExp"));
        return new(MyTree.Exp, Today.LuckLevel, Today.PrayCount, MyTree.Level);
    }

    public CoinsReply GetCoin()
    {
        var row = Tables.Reached<MoneyTreeLevel>(MyTree.Level);
        int coins = MoneyTreeLevelData.Fallen(Now - MyTree.LastGetCoinTime, row.DropCoin, row.MaxRemainCoin);
        // Refusing before the time is reset lets the wait go on; otherwise an early visit would
        // restart it for nothing.
        Check(coins > 0, "树下还没有金币");
        MyTree.LastGetCoinTime = Now;
        Earn(coins);
        return new(Bag.AmountOf(ItemType.Gold), Today.AccumulatedGold, Now);
    }

    public ShakeReply Shake_Free(int count)
    {
        CheckShakes(count, Limits.MoneyTreeCount_Free - Today.FreeCount);
        // Free shakes are all rated by the paid count so far and don't raise it.
        var logs = Shake(Enumerable.Repeat(Today.PayCount, count));
        return Tell(logs, Today.FreeCount += count);
    }

    public ShakeReply Shake_Pay(int count)
    {
        CheckShakes(count, Limits.MoneyTreeCount_Pay - Today.PayCount);
        Bag.Take(ItemType.Gem, Trade.Price(Today.PayCount, count));
        // With 3 paid before and a count of 2, the shakes are rated at 3 and 4. PayCount rises
        // only afterwards, as price and gold both start from the old count.
        var logs = Shake(Enumerable.Range(Today.PayCount, count));
        return Tell(logs, Today.PayCount += count) with { Gem = Bag.AmountOf(ItemType.Gem) };
    }

    Day Today => new(Me.Today.OpenObject("MoneyTree"));
    VIP Limits => Tables.Reached<VIP>(Me.Profile.VipLevel);
    GoldTrade Trade => GoldTrade.Read("MoneyTree", "Gem", Tables.Number);

    // It is planted at the first visit.
    Tree MyTree
    {
        get
        {
            var tree = new Tree(Me["_MoneyTree"]);
            // Zero means not planted yet; left so, the whole clock value would count as waiting
            // time.
            if (tree.LastGetCoinTime == 0) tree.LastGetCoinTime = Now;
            return tree;
        }
    }

    void CheckShakes(int count, int left)
    {
        // A negative count would pass the limit below and lower the day's counter.
        Check(count > 0, "数量有误");
        Check(Today.PrayCount > 0, "先祈福才能摇钱");
        Check(count <= left, "今日次数已用完");
    }

    /// <param name="paidBefore">For each shake, how many have been paid for before it.</param>
    JArray Shake(IEnumerable<int> paidBefore)
    {
        var luck = Tables.Find<LuckLevel>(Today.LuckLevel)!;
        JArray logs = [];
        foreach (int done in paidBefore)
        {
            int gold = Trade.Gold(Me.Profile.Level, done);
            // The roll is 0 to 99, so a CritChance of 30 wins on 0 to 29. The upper bound is
            // exclusive, hence the + 1: a MostCrit of 5 gives 2 to 5.
            int rate = Random.Next(100) < luck.CritChance ? Random.Next(2, luck.MostCrit + 1) : 1;
            Earn(gold * rate);
            logs.Add(new JArray { Now, gold, rate });
            Today.Logs.Add(new JArray { Now, gold, rate });
        }
        Grow(logs.Count * Tables.Number("MoneyTree.ShakeExp"));
        Me.Deeds.Add("UseAlchemy", logs.Count);
        return logs;
    }

    ShakeReply Tell(JArray logs, int shakes) =>
        new(logs, Bag.AmountOf(ItemType.Gold), Today.AccumulatedGold, shakes, MyTree.Level, MyTree.Exp);

    void Earn(int gold)
    {
        Bag.Give(ItemType.Gold, gold);
        Today.AccumulatedGold += gold;
    }

    // It grows no higher than players can.
    void Grow(int exp)
    {
        var tree = MyTree;
        int[] levels = Array.ConvertAll(Tables.All<MoneyTreeLevel>(), static level => level.LuckPoint);
        // With 60 rows, world level 40 and player level 45 the limit is 45; a player at 70 gets
        // 60, the last row.
        int highest = Math.Min(levels.Length, Math.Max(My<WorldLevelActions>().Level, Me.Profile.Level));
        (tree.Level, tree.Exp) = Levels.Rise((tree.Level, tree.Exp), exp, levels, highest);
    }

    sealed class Tree(JObject json) : Record(json)
    {
        public int Level { get => Get(1); set => Set(value); }
        public int Exp { get => Get(0); set => Set(value); }
        public long LastGetCoinTime { get => Get(0L); set => Set(value); }
    }

    sealed class Day(JObject json) : Record(json)
    {
        public int LuckLevel { get => Get(1); set => Set(value); }
        public int PrayCount { get => Get(0); set => Set(value); }
        public int FreeCount { get => Get(0); set => Set(value); }
        public int PayCount { get => Get(0); set => Set(value); }
        public int AccumulatedGold { get => Get(0); set => Set(value); }
        public JArray Logs => List();
    }

    sealed record VIP(int VipLevel, int MoneyTreeCount_Free, int MoneyTreeCount_Pay, int MoneyTreeCount_Pray);
    sealed record LuckLevel(int ID, int Weight, int CritChance, int MostCrit);
    sealed record MoneyTreeLevel(int Level, int LuckPoint, int DropCoin, int MaxRemainCoin);
}
