/*
 * Raises the heroes of Growing.Heroes in rank, rating, history and level. Prepare supplies potions
 * and stones, and each action draws its hero anew, so progress spreads over all of them. Meridian
 * stones are first simulated in the client and sent by a separate call, which Finish makes for
 * every hero so that none stay merely simulated.
 */
namespace Game.Tests.State;

/// <summary>Ranks, ratings, histories and levels of heroes.</summary>
sealed class RandomGrowth : RandomFeature
{
    public override void Prepare()
    {
        Growing.Begin(Give);
        foreach (var potion in Client.Item.GetItems(ItemType.ExpPotion)) Give(potion.ID, 200);
        foreach (var stone in Client.Item.GetItems(ItemType.SpiritStone)) Give(stone.ID, 100);
        Give(ItemType.CommonStone, 100);
    }

    public override Action[] Requests =>
        [PutStones, PutStones, UpgradeRank, FillSpirit, UpgradeRating, ActivateHistory, Drink, Drink, StopDrinking, Find, AskWrongly];

    public override void Finish()
    {
        foreach (var hero in Growing.Heroes) hero.Meridian!.PutStone(null);
    }

    /// <summary>
    /// Describes the heroes line by line and then the goods. A history slot that is null shows as
    /// an empty place between commas, so positions are kept.
    /// </summary>
    public override IEnumerable<string> Describe() => Growing.Heroes.Select(hero =>
        $"""
        hero {hero.Data.ID}: rank {hero.Rank}, rating {hero.Rating}, level {hero.Level} with {hero.Level.Exp},
        meridians {hero.Meridian!.MeridianLevel} and {hero.Meridian.StoneInNextLevel},
        stones {string.Join(',', hero.SpiritStones.Select(stone => stone.Equiped))},
        histories {string.Join(',', hero.Historys.Select(history => history?.Equiped))}, power {hero.CalcBattlePoint()}
        """).Concat(Growing.Goods);

    HeroInfo Hero => Any(Growing.Heroes)!;

    /// <summary>
    /// Simulates 0 to 11 stones and sends them only half the time, so several calls may build up
    /// before one PutStone.
    /// </summary>
    void PutStones()
    {
        var meridian = Hero.Meridian!;
        for (int i = Random.Next(12); i > 0; i--) meridian.SimulatePutStone(null);
        if (Random.Next(2) == 0) meridian.PutStone(null);
    }

    /// <summary>
    /// The result is ignored, because the hero drawn may lack what the upgrade needs.
    /// </summary>
    void UpgradeRank() => Hero.Rank.UpgradeRank((_, _, _) => { });
    void FillSpirit() => Hero.Rating.AllEquip();
    void UpgradeRating() => Hero.Rating.UpgradeRating((_, _, _) => { });
    /// <summary>
    /// Null slots and active histories are skipped; when nothing is left, no request is made.
    /// </summary>
    void ActivateHistory() => Any(Hero.Historys.OfType<HistoryInfo>().Where(history => !history.Equiped))?.ActiveHistory(null);
    /// <summary>
    /// Drinks 1 to 4 potions. StopDrinking is an action of its own, so several drinks by different
    /// heroes may come before it.
    /// </summary>
    void Drink() => Any(Client.Item.GetItems(ItemType.ExpPotion))!.MyInfo?.Use(Random.Next(1, 5), [Hero], null);
    void StopDrinking() => Client.DataPack.AddAllWait();
    void Find() => Give(Any(Client.Item.GetItems(ItemType.SoulStone))!.ID, Random.Next(30));

    /// <summary>
    /// Mixes an unknown hero, negative and huge numbers, a slot that does not exist, and gold in
    /// place of a potion.
    /// </summary>
    void AskWrongly() => Any<Action>(
    [
        () => Refused("Hero", "UpgradeRank", 9001, 0),
        () => Refused("Hero", "UpgradeRank", Hero.Data.ID, -1),
        () => Refused("Hero", "PutStone", Hero.Data.ID, int.MaxValue),
        () => Refused("Hero", "AddSpiritStone", Hero.Data.ID, 6),
        () => Refused("Hero", "ActiveHistory", Hero.Data.ID, -1),
        () => Refused("Bag", "UseExpPotion", Client.Item.FindItemByType(ItemType.Gold)!.ID, Hero.Data.ID, 1),
        () => Refused("Bag", "UseExpPotion", Client.Item.FindItemByType(ItemType.ExpPotion)!.ID, Hero.Data.ID, -3),
    ])!();
}
