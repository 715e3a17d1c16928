/*
 * Buys tickets and cards for the experience tower, fights its bosses, runs through unlocked floors
 * and sweeps those with a record. Climb and Run report a result only from inside the callback of
 * the request that let them in. Run and Sweep also work out the expected outcome themselves and
 * compare it with the answer.
 */
using Game.Tests.Features;

namespace Game.Tests.State;

sealed class RandomExpTower : RandomFeature
{
    static readonly ItemType[] goods = [ItemType.ExpTowerTicket, ItemType.DoubleExpCard, ItemType.ExpTowerSweepTicket];

    public override void Prepare() => Give(ItemType.Gem, 30_000);

    public override Action[] Requests => [Buy, Climb, Run, Run, Sweep, AskWrongly];

    /// <summary>
    /// Union joins the floors' rewards with the goods and lists an item only once, even if several
    /// floors give it.
    /// </summary>
    public override IEnumerable<string> Describe() =>
    [
        $"tower at {Tower.CurrentTower}, {Tower.GainedExp} today",
        $"after the tower: experience {Client.Me.Level.Exp} and {Client.Me.Level.advancedExp}, stamina {Client.Me.Stamina.NowValue}",
        .. Tower.TowerLastExp.Select(static record => $"floor {record.Key}: {record.Value}"),
        .. Tower.TowerLevels.Values.SelectMany(static floor => floor.GetReward()).Union(goods.Select(Item))
            .Select(static item => $"tower's item {item.ID}: {item.NowAmount}"),
    ];

    static ModExpTower Tower => Client.ExpTower;
    static ItemData Item(ItemType kind) => Client.Item.FindItemByType(kind)!;

    /// <summary>
    /// Amounts run from 0 to 3, so an order may contain lines for nothing.
    /// </summary>
    void Buy() => Tower.BuyItems([.. goods.Select(kind => new ItemAmount(Item(kind), Random.Next(4)))], null);

    /// <summary>
    /// Only the floor right after the current one is fought, and above the top there is none. About
    /// one fight in three that is let in is won; the others are left without a result.
    /// </summary>
    void Climb()
    {
        if (Tower.TowerLevels.GetValueOrDefault(Tower.CurrentTower + 1) is not { } floor) return;
        Tower.FightBoss(floor, isLetIn => { if (isLetIn && Random.Next(3) == 0) Tower.BossWin(floor, Assert.True); });
    }

    void Run()
    {
        if (Any(Tower.TowerLevels.Values.Where(static floor => floor.Unlock)) is not { } floor) return;
        bool useCard = Random.Next(3) == 0;
        Tower.EnterTower(floor, useCard, isLetIn =>
        {
            if (!isLetIn) return;
            var run = new ExpTowerInfo(floor, useCard);
            TowerShortcuts.Kill(run, Random.Next(200));
            // Read before GameWin, so that the day's gain can be checked against what the run
            // itself had counted.
            int shown = run.CurrentGetExp;
            run.GameWin(isDone => Assert.Equal((true, shown), (isDone, Tower.GainedExp)));
        });
    }

    void Sweep()
    {
        if (Any(Tower.TowerLevels.Values.Where(static floor => Tower.RecordGreaterZero(floor.Data.Level))) is not { } floor) return;
        // Every good must be in stock, except that the double card matters only when it is used.
        // With one of each ticket and no card, a plain sweep must succeed and one with a card must
        // fail.
        bool useCard = Random.Next(3) == 0,
            canPay = goods.All(kind => Item(kind).NowAmount > 0 || kind == ItemType.DoubleExpCard && !useCard);
        Tower.Sweep(floor, useCard, (isDone, _) => Assert.Equal(canPay, isDone));
    }

    /// <summary>
    /// Tries a floor beyond the next one, floors 0 and 99, a negative amount and an amount as large
    /// as an int can hold.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("ExpTower", "FightBoss", Tower.CurrentTower + 2),
        () => Refused("ExpTower", "EnterExpTower", 0, false),
        () => Refused("ExpTower", "GetExpTowerReward", 99, 1, new JArray(), false),
        () => Refused("Bag", "BuyItems", new JArray { new JArray { 90500, 1 }, new JArray { 90600, -1 } }),
        () => Refused("Bag", "BuyItems", new JArray { new JArray { 90500, int.MaxValue } }),
    ])!();
}
