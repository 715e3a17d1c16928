/*
 * Strengthens the mantras, their buffs and the soul badges of the heroes in Growing.Heroes.
 * Prepare first reaches the level at which soul badges open, because Describe and UpgradeBadge
 * take every hero to have one. Find adds potions, badge materials and soul stones, both at the
 * start and between the upgrades that use them up.
 */
namespace Game.Tests.State;

/// <summary>Mantras with their skills, and soul badges.</summary>
sealed class RandomMantras : RandomFeature
{
    public override void Prepare()
    {
        Reach(Client.SoulBadge.GetFunc()!.TargetPlayerLevel);
        Growing.Begin(Give);
        Give(ItemType.CommonStone, 300);
        Find();
    }

    public override Action[] Requests => [Intensify, Intensify, UpgradeBuff, UpgradeBuff, UpgradeBadge, UpgradeBadge, Find, AskWrongly];

    public override IEnumerable<string> Describe() => Growing.Heroes.Select(hero =>
        $"""
        hero {hero.Data.ID}: badge {hero.SoulBadge!.Level}, power {hero.CalcBattlePoint()},
        mantras {string.Join("; ", hero.Mantras.Values.Select(mantra =>
            $"{mantra.Level} with {mantra.Level.Exp}, {string.Join(',', mantra.Buffs.Values.Select(buff => buff.BuffInfo.Level))}"))}
        """).Concat(Growing.Goods);

    HeroInfo Hero => Any(Growing.Heroes)!;

    /// <summary>
    /// Fills one mantra's intensifier by random clicks and sends it. With no clicks or no potions
    /// it is sent empty, so no success is asserted.
    /// </summary>
    void Intensify()
    {
        var choice = Any(Hero.Mantras.Values)!.GetIntensifier();
        // Each potion is capped at the amount held. ToArray is needed: a lazy query would make new
        // objects at each reading, and the clicks on earlier ones would be lost.
        var potions = Potions.Where(item => item.NowAmount > 0).Select(item =>
            new MantraIntensifierMat(choice, new(item, item.NowAmount))).ToArray();
        for (int i = Random.Next(60); i > 0; i--) Any(potions)?.Add();
        // Takes back one piece of a potion drawn anew, which may be one that was never added.
        Any(potions)?.Remove();
        choice.Intensify(null);
    }

    void UpgradeBuff() => Any(Any(Hero.Mantras.Values)!.Buffs.Values)!.Upgrade(Random.Next(2) == 0, null);
    void UpgradeBadge() => Hero.SoulBadge!.Upgrade(null);

    /// <summary>
    /// Amounts may be 0, so a search can bring nothing of a kind.
    /// </summary>
    void Find()
    {
        foreach (var potion in Potions) Give(potion.ID, Random.Next(20));
        foreach (var material in Client.SoulBadge.Materials[5].Materials) Give(material.Data.ID, Random.Next(30));
        Give(Any(Client.Item.GetItems(ItemType.SoulStone))!.ID, Random.Next(30));
    }

    /// <summary>
    /// Tries an unknown hero and mantra, a buff that does not belong, and materials that are empty,
    /// negative or no potion at all.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Hero", "UpgradeSoulBadge", 9001),
        () => Refused("Hero", "UpgradeMantraBuff", Hero.Data.ID, 1, 800101),
        () => Refused("Hero", "UpgradeMantraBuff", Hero.Data.ID, 99, Client.Mantra.MantraDatas[1].Buffs[0].ID),
        () => Refused("Hero", "MantraIntensify", Hero.Data.ID, 99, new JArray { new JArray { 30400, 1 } }),
        () => Refused("Hero", "MantraIntensify", Hero.Data.ID, 1, new JArray()),
        () => Refused("Hero", "MantraIntensify", Hero.Data.ID, 1, new JArray { new JArray { 30400, -5 } }),
        () => Refused("Hero", "MantraIntensify", Hero.Data.ID, 1, new JArray { new JArray { Client.Item.Gold.ID, 1 } }),
    ])!();

    static List<ItemData> Potions => Client.Item.GetItems(ItemType.ExpPotion);
}
