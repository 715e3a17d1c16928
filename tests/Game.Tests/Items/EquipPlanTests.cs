/*
 * Checks the plan that raises several pieces of equipment at once from the materials held. The
 * plan is worked out when it is made, with its levels, its costs and the first thing lacking, and
 * Follow then sends one request for each piece. A refusal for one piece leaves the others as they
 * were granted.
 */
namespace Game.Tests.Items;

// A piece of quality 2 has one level, for 500 points and a hammer (603). Sands (303, 304) give 100 and 37 points, each for 100 gold.
public sealed class EquipPlanTests : IDisposable
{
    const int Sand = 303, Dust = 304, Hammer = 603, Gold = 100;

    readonly ItemWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>
    /// In the second case 4 * 100 + 2 * 37 gives 474 points, short of the 500, so sand is what is
    /// lacking. In the last, ten sands are just enough for two pieces.
    /// </summary>
    [Theory]
    [InlineData(4, 9, 9, 200_000, 1, null)] // 4 * 100 + 3 * 37
    [InlineData(4, 2, 9, 200_000, 0, Sand)]
    [InlineData(9, 0, 0, 200_000, 0, Hammer)]
    [InlineData(9, 0, 9, 99_999, 0, Gold)] // half of it stays
    [InlineData(10, 0, 9, 200_000, 2, null)]
    public void PiecesGrowAsFarAsEverythingSuffices(int sands, int dusts, int hammers, int gold, int levels, int? lacking)
    {
        ItemWorld.Hold((Sand, sands), (Dust, dusts), (Hammer, hammers), (Gold, gold));
        // The second piece can grow only where two levels are expected. Otherwise its quality of 1
        // leaves it out, and the first piece is judged alone.
        var plan = new EquipPlan([ItemWorld.Own(1000, rating: 2), ItemWorld.Own(1000, rating: levels < 2 ? 1 : 2)]);
        Assert.Equal((levels, lacking), (plan.Levels, plan.Shortage?.ID));
    }

    [Fact]
    public void EachPieceGrowsAtOnceAndOneThatIsRefusedStaysAsItIs()
    {
        ItemWorld.Hold((Sand, 4), (Dust, 9), (Hammer, 9), (Gold, 300_000));
        var (fed, full) = (ItemWorld.Own(1000, rating: 2), ItemWorld.Own(1000, rating: 2, exp: 500));
        var plan = new EquipPlan([fed, full]);
        // The second piece already has its 500 points, so it needs no sand, just a hammer. The
        // first takes 4 sands and 3 of dust, 511 points in all.
        Assert.Equal([(Gold, 51_100), (Sand, 4), (Dust, 3), (Hammer, 2)], plan.Costs.Select(static cost => (cost.Data.ID, cost.Amount)));
        // Just one answer is queued, so the first piece is granted and the second refused. It
        // brings the level, the points, the gold left and the sand left.
        world.Answers.Enqueue("[1, 500, 248900, [[303, 0]]]");
        plan.Follow(static _ => { });
        Assert.Equal(["Equip.RaiseEquip [1000,1,[[303,4],[304,3]],1]", "Equip.RaiseEquip [1000,2,[],1]"], world.Asked);
        Assert.Equal((1, 500, 0), (fed.EnhantLevel, fed.Level.Exp, full.EnhantLevel));
        Assert.Equal((248_900, 0), (Client.Me.Gold.Amount, ItemWorld.Item(Sand).NowAmount));
    }
}
