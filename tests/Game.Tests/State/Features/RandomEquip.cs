/*
 * Finds, makes, wears, strengthens and breaks up equipment at random, with Describe listing each
 * piece and its wearer. Find and FindAlmostComplete supply materials and pieces, the latter just
 * short of the highest level. OneOf, Worn and AFew choose the pieces: they favour those ready for
 * a step but let some others through, and IsPlain keeps costly ones from being used up. Most
 * callbacks are null or empty, so refusals are tolerated, while the last three steps insist on
 * one.
 */
namespace Game.Tests.State;

sealed class RandomEquip : RandomFeature
{
    public override void Prepare()
    {
        GiveHeroes();
        Find();
    }

    public override Action[] Requests =>
    [
        Find, FindAlmostComplete, FindAlmostComplete, RaiseHero, Make, Make, Wear, Wear, Rob, TakeOff, Intensify, Intensify, Intensify,
        Break, Break, RaiseAll, Upgrade, Preview, BreakUp, WearWhatIsNotThere, FeedItself, NameNobody,
    ];

    public override IEnumerable<string> Describe() => Client.Equip.allEquipList.Select(piece =>
        $"equipment {piece.Data.ID}-{piece.Index} on {piece.Hero?.Data.ID}: quality {piece.Rating}, level {piece.EnhantLevel}, "
            + $"exp {piece.Level.Exp}");

    void Find()
    {
        foreach (var kind in new[] { ItemType.IntensifyMat, ItemType.RatingStone, ItemType.EquipMat, ItemType.BreakItem })
            foreach (var item in Client.Item.GetItems(kind)) Give(item.ID, Random.Next(1, 20));
        Give(ItemType.Gold, 20_000);
        if (Any(Client.Item.GetItems(ItemType.RewardEquip)) is { } reward) Give(reward.ID, Random.Next(1, 4));
    }

    void FindAlmostComplete()
    {
        var equip = Any(Client.Equip.GetDataList().Where(static equip => !equip.IsOnlyRating))!;
        var levels = Client.Equip.GetIntensifyData(equip.MinRating);
        // With 11 rows the highest level is 10, and the piece gets level 9 with the exp of row 9.
        // At least two rows are needed.
        int highest = levels.Count - 1, exp = levels[highest - 1].Exp;
        // The piece is added to the client's list only when the answer brings its index, so that
        // both sides know it by the same name. The request has the level before the exp, the
        // constructor the other way round.
        Client.DataPack.Ask("RandomPlay", "GiveEquip", [equip.ID, equip.MinRating, highest - 1, exp], Assert.True, reply =>
            Client.Equip.AddInfo(new(equip, equip.MinRating, exp, highest - 1) { Index = reply[0].AsInt() }));
    }

    void RaiseHero()
    {
        var potion = Client.Item.GetItems(ItemType.ExpPotion).MaxBy(static item => item.ItemParam)!;
        // With fewer than 5 of the strongest potion this step only restocks, and a later one feeds
        // a hero.
        if (potion.NowAmount < 5) Give(potion.ID, 50);
        else potion.OnUse(5, [Any(Client.Me.GetHeroEnumerator())!], null);
        Client.DataPack.AddAllWait();
    }

    void Make() => Any(Client.Equip.GetDataList())!.Fuse(Any([null, Client.Item.FindItemByType(ItemType.RatingStone)]), null);
    void Wear()
    {
        // Checks IsBind again because OneOf lets about one unready piece in ten through, and that
        // may be a worn one. An unworn piece of level 0 may pass.
        if (OneOf(static piece => !piece.IsBind && piece.EnhantLevel > 0) is { IsBind: false } piece)
            if (Any(Client.Me.GetHeroEnumerator().Where(hero => hero.CanDressedEquip(piece.Data) || Random.Next(20) == 0)) is { } hero)
                piece.Set(hero, null);
    }

    void Rob() => Any(Worn)?.Rob(Any(Client.Me.GetHeroEnumerator())!, null);
    void TakeOff() => Any(Worn)?.Unset(null);

    void Intensify()
    {
        if (Any(Client.Equip.allEquipList)?.GetIntensifier() is not { } intensifier) return;
        // Up to 59 rounds, in which one in five takes a material out again. Equipment is added
        // only if IsPlain agrees, while other materials are always eligible.
        for (int i = Random.Next(60); i > 0; i--)
            if (Random.Next(5) == 0) intensifier.RemoveMat(Any(intensifier.MatList));
            else intensifier.AddMat(
                Any(intensifier.MatList.Where(material => material is IntensifierMat || IsPlain(((IntensifierEquipMat)material).info))));
        intensifier.Intensify(null);
    }

    void Break() => OneOf(static piece => piece.GetBreakState() == BreakState.CanBreak)?.GetIntensifier().Break(null);
    /// <summary>
    /// Each piece joins the plan with a chance of one in four, so the plan can be empty.
    /// </summary>
    void RaiseAll() => new EquipPlan(Client.Equip.allEquipList.Where(_ => Random.Next(4) == 0)).Follow(static _ => { });
    void Upgrade() => OneOf(static piece => piece.UpgradeState() == UpgradeState.CanUpgrade)?.GetIntensifier().Upgrade(null);
    /// <summary>
    /// AFew is drawn separately here and in BreakUp, so the pieces previewed are not those broken
    /// up next.
    /// </summary>
    void Preview() => Client.Equip.GetDefuseRewards(AFew, static (_, _) => { });
    void BreakUp() => Client.Equip.Defuse(AFew, static (_, _) => { });

    void WearWhatIsNotThere() => Refused("Hero", "SetEquip", 8001, 100005, -1);
    void NameNobody() => Refused("Hero", Any(["UnsetEquip", "UnsetEquip"])!, 8001, Any([-1, 6, int.MaxValue]));

    /// <summary>
    /// Names a piece as its own material, first twice and then once; both must be refused.
    /// </summary>
    void FeedItself()
    {
        if (Any(Client.Equip.GetInfo()) is not { } piece) return;
        JArray name = [piece.Data.ID, piece.Index];
        Refused("Equip", "Intensify", piece.Data.ID, piece.Index, new JArray(), new JArray { name, name });
        Refused("Equip", "Intensify", piece.Data.ID, piece.Index, new JArray(), new JArray { name });
    }

    static IEnumerable<EquipInfo> Worn => Client.Equip.allEquipList.Where(static piece => piece.IsBind);
    List<EquipInfo> AFew => [.. Client.Equip.GetInfo().Where(IsPlain)];

    // Nobody gives up what has cost much.
    bool IsPlain(EquipInfo piece) => piece.EnhantLevel == 0 && Random.Next(9) == 0;

    // Mostly one for which it is time.
    EquipInfo? OneOf(Predicate<EquipInfo> isReady) => Any(Client.Equip.allEquipList.Where(piece => isReady(piece) || Random.Next(10) == 0));
}
