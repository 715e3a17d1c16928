namespace Realm.Modules;

// Heroes that are won.
sealed partial class HeroActions
{
    /// <summary>Gives the player a hero that they don't have, and soul stones for all further ones.</summary>
    [Receives(ItemType.RewardHero)]
    internal JArray Receive(Item item, int amount)
    {
        var hero = Tables.Find<Hero>(item.ItemParam!.Value)!;
        var rank = Tables.Find<HeroRank>(hero.InitRank)!;
        int copies = amount;
        if (copies > 0 && Heroes[hero.ID] is null)
        {
            Heroes.Add(hero.ID);
            Bag.Give(ItemType.CommonStone, rank.SoulStoneReward);
            copies--;
        }
        return [item.ID, amount, Bag.Give(hero.SoulStoneID!.Value, rank.SoulStoneConvert, copies)[1]];
    }
}
