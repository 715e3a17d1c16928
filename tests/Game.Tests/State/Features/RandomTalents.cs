namespace Game.Tests.State;

sealed class RandomTalents : RandomFeature
{
    public override void Prepare()
    {
        Growing.Begin(Give);
        Give(ItemType.SoulStuff, 3000);
    }

    public override Action[] Requests =>
        [Upgrade, Upgrade, Upgrade, Upgrade, Draw, GiveBack, Exchange, BuyLocks, TurnStones, Find, AskWrongly];

    public override IEnumerable<string> Describe() => Growing.Heroes.Select(hero =>
        $"hero {hero.Data.ID}: talents "
            + $"{string.Join(',', hero.Talents.Select(talent => $"{talent.Data.ID} of {talent.Rating} at {talent.Level}"))}, "
            + $"power {hero.CalcBattlePoint()}")
        .Concat(Growing.Goods);

    HeroInfo Hero => Any(Growing.Heroes)!;

    void Upgrade() => Any(Hero.Talents)!.Upgrade(null);
    void Draw() => Hero.ResetTalent([.. Enumerable.Range(0, 3).Where(_ => Random.Next(3) == 0)], null);
    void GiveBack() => Hero.ResetTalent(null);

    void Exchange()
    {
        var hero = Hero;
        Play.Settle(); // the request names places in the list that the player has before them
        hero.GetDiscardedTalents(null);
        Play.Settle();
        if (Any(hero.DiscardedTalents!) is { } talent) hero.ExchangeTalents(talent.Index, Random.Next(3), null);
    }

    void BuyLocks() => Hero.BuyTalentLock(Random.Next(1, 5), null);

    void TurnStones()
    {
        var stones = Client.Item.GetItems(ItemType.SoulStone).Where(stone => stone.NowAmount > 0);
        Hero.GetSophia([.. stones.Take(Random.Next(4)).Select(stone => new ItemAmount(stone, Random.Next(1, stone.NowAmount + 2)))], null);
    }

    void Find() => Give(Any(Client.Item.GetItems(ItemType.SoulStone))!.ID, Random.Next(30));

    void AskWrongly() => Any<Action>(
    [
        () => Refused("Hero", "UpgradeTalent", Hero.Data.ID, 3),
        () => Refused("Hero", "ResetTalent", Hero.Data.ID, new JArray { 0, 0 }),
        () => Refused("Hero", "ResetTalent", Hero.Data.ID, new JArray { 5 }),
        () => Refused("Hero", "ResetTalent", Hero.Data.ID, new JArray { 0, 1, 2 }),
        () => Refused("Hero", "ExchangeTalent", Hero.Data.ID, 5, 0),
        () => Refused("Hero", "BuyLock", 0),
        () => Refused("Hero", "BuyLock", int.MaxValue),
        () => Refused("Hero", "GetSophia", new JArray { new JArray { Client.Item.Gold.ID, 1 } }),
        () => Refused("Hero", "GetSophia", new JArray { new JArray { 48001, int.MaxValue } }),
    ])!();
}
