/*
 * Tests how rewards reach the client: heroes, equipment and the contents of boxes. ApplyItemAmount
 * updates what the player owns and also rewrites the list of rewards to be shown, turning further
 * copies of a hero into soul stones. Answers for the box come from ItemWorld, which also keeps the
 * rewards shown.
 */
namespace Game.Tests.Items;

public sealed class RewardTests : IDisposable
{
    readonly ItemWorld world = new();

    public void Dispose() => world.Dispose();

    // The player has hero 8 or not, gets so many copies and is shown entries of so many; what becomes of the entries?
    [Theory]
    [InlineData(false, 1, new[] { 1 }, "20x1")]
    [InlineData(true, 3, new[] { 1, 1, 1 }, "401x7 401x7 401x7")]
    [InlineData(false, 2, new[] { 2 }, "20x2")]
    [InlineData(false, 2, new[] { 1, 1 }, "20x1 401x7")]
    [InlineData(false, 2, new int[0], "")]
    public void FurtherCopiesOfAHeroAreShownAsSoulStones(bool isOwned, int copies, int[] shown, string expected)
    {
        if (isOwned) Client.Me.AddHero(8);
        List<RewardItemInfo> rewards = [.. shown.Select(amount => new RewardItemInfo(20, amount))];
        // Item 20 stands for hero 8, whose soul stone is 401. The 21 is the new total of stones,
        // not an addition, and is the same in each case; a shown copy turns into 7 stones. The
        // unknown item 555 is passed over.
        Client.Bag.ApplyItemAmount([new JArray { 20, copies, 21 }, new JArray { 555, 1 }, new JArray { 1, 4 }], rewards);
        Assert.Equal(expected, string.Join(" ", rewards.Select(reward => $"{reward.Data.ID}x{reward.Amount}")));
        Assert.Equal((true, 21, 4), (Client.Me.GetMyHero(8) is not null, ItemWorld.Item(401).NowAmount, ItemWorld.Item(1).NowAmount));

        var presented = new List<string>();
        Client.EventMgr.OnGetNewHero = (hero, turned) => presented.Add($"{hero.ID} {turned?.Data.ID}".Trim());
        foreach (var reward in rewards) reward.OnUIGet();
        // A converted entry still presents the hero, together with the stones. Empty entries are
        // removed because splitting an empty text gives one.
        Assert.Equal(expected.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(entry => entry.StartsWith("401") ? "8 401" : "8"),
            presented);
    }

    [Fact]
    public void RewardedEquipmentTakesTheLowestFreeIndexes()
    {
        foreach (int index in new[] { 1, 2, 4 }) Client.Equip.AddInfo(new(Client.Equip[1000]!, 1, 0, 0) { Index = index });
        // Item 21 stands for equipment 1000, and the 2 is the number of new pieces. They fill
        // index 3 and then 5.
        Client.Bag.ApplyItemAmount([new JArray { 21, 0, 2 }], null);
        Assert.Equal([1, 2, 3, 4, 5], Client.Equip.GetInfo(1000).Select(piece => piece.Index));
        var other = new EquipInfo(Client.Equip[1000]!, 1, 0, 0) { Index = 3 };
        Client.Equip.AddInfo(other);
        Assert.Equal((6, 6), (other.Index, Client.Equip.GetCount(1000))); // nobody is pushed out
    }

    [Fact]
    public void ABoxShowsWhatWasInItAndGoesEmpty()
    {
        ItemWorld.Hold((313, 3));
        world.Answers.Enqueue("[[[1, 5], [2, 1]], [[1, 5], [2, 1]], 1]");
        ItemWorld.Item(313).MyInfo!.Use(2, [], null);
        Assert.Equal(["Bag.UseRewardBox [313,2]"], world.Asked);
        Assert.Equal([5, 1], world.Shown!.Select(reward => reward.Amount));
        Assert.Equal((5, 1), (ItemWorld.Item(1).NowAmount, ItemWorld.Item(313).NowAmount));
    }
}
