/*
 * Keeps the equipment of the five fighters, and of a weak reserve, up to date. Act first dresses
 * the five and renews their pieces place by place, then dresses everybody, outfits the reserve if
 * needed, and at last strengthens what the five wear. Renew makes a new piece and moves the old
 * one's levels into it, after CanHandOver has reckoned that this pays. The private Intensify does
 * the work on one piece, for Renew as well as for the public method.
 */
namespace Game.Tests.Steady;

/// <summary>
/// Makes and wears the best equipment that the five fighters can, leaves the next best to all others, and feeds the five's with the rest.
/// </summary>
sealed class SteadyGear : SteadyHabit
{
    public override void Act()
    {
        foreach (var hero in SteadyHeroes.Five)
        {
            // DressUp reports how many pieces changed; none counts as a failed request.
            AtOnce(() => Ask((Action<bool> onDone) => hero.DressUp((_, changed) => onDone(changed > 0))));
            for (int place = 0; place < hero.Equips.Length && IsOpen("Intensify"); place++) Renew(hero, place);
        }
        AtOnce(static () => Ask(static (Action<bool> onDone) => Wardrobe.DressAll((_, pieces) => onDone(pieces > 0))));
        if (Player.My<SteadyHeroes>().IsReserveWeak) OutfitReserve();
        Intensify();
    }

    /// <summary>Puts all that serves for it into what is worn, the weakest first. True when something gained by it.</summary>
    public bool Intensify()
    {
        if (!IsOpen("UpgradeEquip")) return false;
        bool isDone = false;
        var worn = SteadyHeroes.Five.SelectMany(static hero => hero.Equips).OfType<EquipInfo>().ToList();
        AtOnce(() => isDone = new EquipPlan(worn) is { Levels: > 0 } plan && Ask(plan.Follow));
        // The order is fixed before any level changes, and |= calls Intensify for each piece even
        // after an earlier success.
        foreach (var piece in worn.OrderBy(static piece => piece.EnhantLevel).ToList())
            isDone |= Intensify(piece);
        if (isDone) Client.EventMgr.SendEvent(EventEnum.Task_EquipIntensify, []); // as the screen does
        return isDone;
    }

    // A second team gets the materials that the five have left, and the first levels of its pieces, which cost least and bring as much.
    void OutfitReserve()
    {
        List<HeroInfo> reserve = [.. SteadyHeroes.Reserve];
        foreach (var hero in reserve)
            for (int place = 0; place < hero.Equips.Length && IsOpen("Intensify"); place++)
                if (SteadyHeroes.Five.TrueForAll(first => LandOf(first, place) > LandOf(hero, place))) Renew(hero, place);
        if (!IsOpen("UpgradeEquip")) return;
        var worn = SteadyHeroes.Five.Concat(reserve).SelectMany(static hero => hero.Equips).OfType<EquipInfo>();
        if (new EquipPlan(worn) is { Levels: > 0 } plan) AtOnce(() => Ask(plan.Follow));
    }

    /// <summary>
    /// An empty place counts as 0, so OutfitReserve renews nothing in a place that one of the five
    /// has empty.
    /// </summary>
    static int LandOf(HeroInfo hero, int place) => hero.Equips[place]?.Data.HeroLevel ?? 0;

    // Only for a better land's piece, and when nobody gets weaker by it.
    static void Renew(HeroInfo hero, int place)
    {
        var worn = hero.Equips[place];
        var best = Client.Equip.GetDataList().Where(kind => kind.EqIndex == place && hero.CanDressedEquip(kind))
            .MaxBy(static kind => kind.HeroLevel);
        EquipInfo? made = null;
        // An empty place counts as -1 here, so any kind is better than none. If the best kind
        // can't be made, no lesser one is tried.
        if (best is not { CanBeSynthesis: true } || best.HeroLevel <= (worn?.Data.HeroLevel ?? -1)) return;
        if (worn is { EnhantLevel: > 0 } && !CanHandOver(worn, best)) return;
        if (!Ask(onDone => best.Fuse(BestPattern(best), (isDone, piece) => onDone((made = piece) is not null && isDone)))) return;
        if (!Ask(onDone => made!.Set(hero, onDone)) || worn is not { EnhantLevel: > 0 }) return;
        // The new piece is already worn by now, and the old one, taken off, must be in its list of
        // materials, or First throws.
        var feeding = made!.GetIntensifier();
        feeding.AddMat(feeding.MatList.OfType<IntensifierEquipMat>().First(old => old.info == worn));
        Ask(feeding.Intensify);
        Intensify(made!);
    }

    // Whether the points of the old piece, sands, hammers and gold make the new one better at once.
    static bool CanHandOver(EquipInfo worn, EquipData kind)
    {
        // The old piece's experience and the sands give the points, and the gold left after making
        // the piece limits how many can be paid for: 500 points with gold for 300 start the trial
        // piece at 300.
        int points = new IntensifierEquipMat(worn.GetIntensifier(), worn).AddExp()
            + Client.Item.GetItems(ItemType.IntensifyMat).Sum(static sand => sand.NowAmount * sand.ItemParam);
        int paid = (Client.Me.Gold.Amount - kind.GoldCost!.Value) / Client.System.GetMiscValue<int>("Equip.GoldForExp");
        var hammers = Client.Item.GetItems(ItemType.BreakItem).ToDictionary(static item => item.Rating, static item => item.NowAmount);
        var made = new EquipInfo(kind, BestPattern(kind)?.ItemParam ?? kind.MinRating, Math.Min(points, paid), 0);
        // Works on a trial piece and a local count of hammers, so nothing is spent. It goes up a
        // level at a time, and at the top level of its quality a quality higher, until it scores
        // as much as the old piece. Running out of hammers, experience or qualities first means
        // no.
        while (made.TotalGearScore < worn.TotalGearScore)
        {
            bool isFull = made.EnhantLevel == made.Level.MaxLevel;
            if (isFull ? made.Rating == kind.MaxRating : made.EnhantLevel >= made.Level) return false;
            int price = isFull ? made.ratingData()!.RankUpdate : made.Level.GetRankByLevel(made.EnhantLevel);
            if ((hammers[made.Rating + (isFull ? 1 : 0)] -= price) < 0) return false;
            if (!isFull) made.EnhantLevel++;
            else made.Level.ChangRating(++made.Rating);
        }
        return true;
    }

    // A pattern makes a piece of its own quality.
    static ItemData? BestPattern(EquipData kind) => Client.Item.GetItems(ItemType.RatingStone).Where(pattern =>
        pattern.ItemParam > kind.MinRating && pattern.ItemParam <= kind.MaxRating && pattern.NowAmount >= kind.RatingStoneCount)
        .MaxBy(static pattern => pattern.ItemParam);

    /// <summary>
    /// Each success starts the round again, because it changes the states that the checks read:
    /// break, upgrade, fuse hammers, and feed when nothing else works. The first failed feeding
    /// ends it, and the result is true if any step before it succeeded.
    /// </summary>
    static bool Intensify(EquipInfo piece)
    {
        for (int steps = 0; ; steps++)
        {
            if (piece.GetBreakState() == BreakState.CanBreak && Ask(piece.GetIntensifier().Break)) continue;
            if (piece.UpgradeState() == UpgradeState.CanUpgrade && Ask(piece.GetIntensifier().Upgrade)) continue;
            if (piece.Level.Level > piece.EnhantLevel && HammerFor(piece.Rating) is { } hammer && Ask(hammer.QuickFuse)) continue;
            if (piece.UpgradeState() == UpgradeState.NotItem && piece.EnhantLevel == piece.Level.MaxLevel
                && piece.Rating < piece.Data.MaxRating && HammerFor(piece.Rating + 1) is { } better && Ask(better.QuickFuse)) continue;
            var intensifier = piece.GetIntensifier();
            // The gold is checked after a material is added, so the last one may carry the cost
            // past half the purse.
            foreach (var material in intensifier.MatList.OfType<IntensifierEquipMat>().Where(static old => IsSpare(old.info)))
                while (intensifier.AddMat(material) == EquipIntensifyState.OK && intensifier.TotalGold < Client.Me.Gold.Amount / 2) { }
            if (!Ask(intensifier.Intensify)) return steps > 0;
        }
    }

    static ItemData? HammerFor(int rating) => Client.Item.GetItems(ItemType.BreakItem).Find(hammer =>
        hammer.Rating == rating && hammer.GetQuickFuseState() == ItemFuseState.CanBeFused);

    /// <summary>
    /// Each of the five must wear a piece of at least the same land in that place; an enhanced
    /// piece must also not outscore any of theirs. One empty place keeps it from being fed.
    /// </summary>
    static bool IsSpare(EquipInfo piece) => SteadyHeroes.Five.TrueForAll(hero => hero.Equips[piece.Data.EqIndex] is { } worn
        && worn.Data.HeroLevel >= piece.Data.HeroLevel && (piece.EnhantLevel == 0 || worn.TotalGearScore >= piece.TotalGearScore));
}
