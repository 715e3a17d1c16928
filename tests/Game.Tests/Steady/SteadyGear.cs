using GameClient;

namespace Game.Tests.Steady;

/// <summary>Makes and wears the best equipment that the five fighters can, and feeds it with what they have outgrown.</summary>
sealed class SteadyGear : SteadyHabit
{
    const int ForgingAndFeeding = 3; // the gold for both, in prices of the new piece
    const int CaughtUp = 12; // the level at which a new piece is about as good as the one before

    public override void Act()
    {
        foreach (var hero in SteadyHeroes.Five)
            for (int place = 0; place < hero.Equips.Length; place++)
            {
                Wear(hero, place);
                if (!IsOpen("Intensify") || !Make(hero, place)) continue;
                Wear(hero, place);
                if (IsOpen("UpgradeEquip") && hero.Equips[place] is { } made) Intensify(made);
            }
        Intensify();
    }

    /// <summary>Puts all that serves for it into what is worn, the weakest pieces first. True when one gained by it.</summary>
    public bool Intensify()
    {
        bool isDone = false;
        if (IsOpen("UpgradeEquip"))
            foreach (var piece in SteadyHeroes.Five.SelectMany(static hero => hero.Equips).OfType<EquipInfo>().OrderBy(static piece =>
                piece.EnhantLevel).ToList())
                isDone |= Intensify(piece);
        if (isDone) Client.EventMgr.SendEvent(EventEnum.Task_EquipIntensify, []); // as the screen does
        return isDone;
    }

    static void Wear(HeroInfo hero, int place)
    {
        if (hero.GetRecommondEquip(place) is { } better) Ask(onDone => better.Set(hero, onDone));
    }

    // Only for a better land's piece: the same again isn't worth its gold.
    static bool Make(HeroInfo hero, int place) =>
        hero.GetRecomEquipTypes(place).FirstOrDefault(kind => kind.HeroLevel > (hero.Equips[place]?.Data.HeroLevel ?? -1)
            && kind.GetCareerID().Contains(hero.Data.Career!.ID) && CanReplace(hero.Equips[place], kind) && kind.CanBeSynthesis) is { } kind
        && Ask(onDone => kind.Fuse(BestPattern(kind), onDone));

    // The new piece is weaker until the old one has been fed to it and the hammers are there: one after the other, then.
    static bool CanReplace(EquipInfo? worn, EquipData kind) => worn is null || worn.EnhantLevel < CaughtUp
        || kind.GoldCost * ForgingAndFeeding <= Client.Me.Gold.Amount
            && SteadyHeroes.Five.SelectMany(static hero => hero.Equips).All(static piece => piece?.EnhantLevel >= CaughtUp);

    // A pattern makes a piece of its own quality.
    static ItemData? BestPattern(EquipData kind) => Client.Item.GetItems(ItemType.RatingStone).Where(pattern =>
        pattern.ItemParam > kind.MinRating && pattern.ItemParam <= kind.MaxRating && pattern.NowAmount >= kind.RatingStoneCount)
        .MaxBy(static pattern => pattern.ItemParam);

    static bool Intensify(EquipInfo piece)
    {
        for (int steps = 0; ; steps++)
        {
            if (piece.GetBreakState() == BreakState.CanBreak && Ask(piece.GetIntensifier().Break)) continue;
            if (piece.UpgradeState() == UpgradeState.CanUpgrade && Ask(piece.GetIntensifier().Upgrade)) continue;
            if (piece.Level.Level > piece.EnhantLevel && HammerFor(piece) is { } hammer && Ask(hammer.QuickFuse)) continue;
            var intensifier = piece.GetIntensifier();
            foreach (var material in intensifier.MatList.Where(IsSpare))
                while (intensifier.AddMat(material) == EquipIntensifyState.OK && intensifier.TotalGold < Client.Me.Gold.Amount / 2) { }
            if (!Ask(intensifier.Intensify)) return steps > 0;
        }
    }

    static ItemData? HammerFor(EquipInfo piece) =>
        Client.Item.GetItems(ItemType.BreakItem).Find(hammer =>
            hammer.Rating == piece.Rating && hammer.GetQuickFuseState() == ItemFuseState.CanBeFused);

    static bool IsSpare(IIntensifierMat material) => material is not IntensifierEquipMat { info: var piece }
        || piece.EnhantLevel == 0 && SteadyHeroes.Five.TrueForAll(hero => hero.Equips[piece.Data.EqIndex] is { } worn
            && worn.Data.HeroLevel >= piece.Data.HeroLevel);
}
