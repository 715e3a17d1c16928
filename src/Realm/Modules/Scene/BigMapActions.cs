namespace Realm.Modules;

/// <summary>Quick journeys.</summary>
sealed partial class BigMapActions : ModuleActions
{
    /// <summary>Pays a journey with what a pair of quick shoes costs. Gives the player's gems.</summary>
    public JArray UseGem()
    {
        var shoes = Array.Find(Tables.All<Item>(), item => item.ItemType == ItemType.QuickShoe);
        Check(shoes?.ConsumeAmount > 0, "无法使用元宝传送");
        return [Bag.Take(ItemType.Gem, shoes.ConsumeAmount.Value)[1]];
    }
}
