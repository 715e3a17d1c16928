namespace Game.Tests.State;

/// <summary>What the random players of heroes share.</summary>
static class Growing
{
    static readonly ItemType[] kinds =
        [ItemType.Gold, ItemType.Gem, ItemType.SoulStuff, ItemType.TalentLock, ItemType.CommonStone, ItemType.SoulStone,
            ItemType.ExpPotion, ItemType.SkillPotion, ItemType.SpiritStone];

    public static IEnumerable<HeroInfo> Heroes => Client.Me.GetHeroEnumerator();

    /// <summary>What heroes are paid with.</summary>
    public static IEnumerable<string> Goods =>
        from kind in kinds from item in Client.Item.GetItems(kind) where item.NowAmount > 0 select $"item {item.ID}: {item.NowAmount}";

    /// <summary>Gives money and soul stones, and two more heroes.</summary>
    public static void Begin(Action<int, int> give)
    {
        give(Client.Item.Gold.ID, 3_000_000);
        give(Client.Item.Gem.ID, 20_000);
        foreach (var hero in Client.Hero.GetAllHeros(0, true).Take(3))
        {
            give(hero.SoulStone!.ID, 300);
            if (hero.MyInfo is null) Client.DataPack.AddCallBack(_ => hero.Unlock(null));
        }
    }
}
