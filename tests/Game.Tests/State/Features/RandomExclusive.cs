/*
 * Forges, breaks and intensifies the exclusive equipment of heroes while potions raise their
 * levels. Prepare gives heroes and reaches the level that the client's Exclusive module names.
 * Find supplies the stones and gold that the other actions spend, and Describe lists only heroes
 * who have a piece.
 */
namespace Game.Tests.State;

sealed class RandomExclusive : RandomFeature
{
    public override void Prepare()
    {
        GiveHeroes();
        Reach(Client.Exclusive.HeroLevel);
    }

    public override Action[] Requests => [Find, RaiseHero, RaiseHero, Forge, Forge, Break, Intensify, Intensify, FeedGold];

    public override IEnumerable<string> Describe() =>
        from hero in Client.Me.GetHeroEnumerator()
        let piece = hero.ExclusiveEquipInfo
        where piece is not null
        select $"exclusive {piece.Data.ID}: level {piece.Level.Level}, exp {piece.Level.Exp}, broken {piece.Time}, "
            + $"power {hero.BattlePoint}";

    void Find()
    {
        Give(Any(Stones)!.ID, Random.Next(200));
        Give(ItemType.Gold, 20_000);
        if (Client.Item.FindItemByType(ItemType.Grail) is { } grail) Give(grail.ID, 50);
    }

    /// <summary>
    /// A call that finds fewer than 1000 of the strongest potion only restocks it and raises
    /// nobody; a later call does the drinking.
    /// </summary>
    void RaiseHero()
    {
        var potion = Client.Item.GetItems(ItemType.ExpPotion).MaxBy(static item => item.ItemParam)!;
        if (potion.NowAmount < 1000) Give(potion.ID, 10_000);
        else potion.OnUse(1000, [Any(Client.Me.GetHeroEnumerator())!], null);
        Client.DataPack.AddAllWait();
    }

    void Forge() => Client.Exclusive.ForgingExclusive(Kind, null);

    void Break()
    {
        if (Any(Pieces) is { } piece) Client.Exclusive.EquipmentBreak(piece, null);
    }

    /// <summary>
    /// With no piece yet, a random kind is named instead. The two stones are drawn separately, so
    /// the same ID may stand in the list twice.
    /// </summary>
    void Intensify() =>
        Client.Exclusive.Intensify(Any(Pieces)?.Data.ID ?? Kind,
            [new JArray { Any(Stones)!.ID, AnyAmount() }, new JArray { Any(Stones)!.ID, 1 }], null);
    /// <summary>
    /// Gold is no stone, so the same request with gold as its material must be refused.
    /// </summary>
    void FeedGold() => Refused("Exclusive", "Intensify", Kind, new JArray { new JArray { Client.Me.Gold.Data.ID, 1 } });

    int Kind => Any(Client.Exclusive.ExclusiveEquipDatas.Keys);

    static IEnumerable<ItemData> Stones => [.. Client.Item.GetItems(ItemType.SoulStone), .. Client.Item.GetItems(ItemType.CommonStone)];
    /// <summary>
    /// OfType drops the nulls of heroes without a piece.
    /// </summary>
    static IEnumerable<ExclusiveEquipInfo> Pieces =>
        Client.Me.GetHeroEnumerator().Select(static hero => hero.ExclusiveEquipInfo).OfType<ExclusiveEquipInfo>();
}
