namespace GameClient;

/// <summary>Which of the ways in the table "Guide" lead anywhere today for those who fight.</summary>
public static class WaysToGrow
{
    // By the feature of the row. One that isn't here is worth going at any time.
    static readonly Dictionary<string, Func<HeroInfo, bool>> ofHeroes = new()
    {
        ["Hero"] = static hero => !hero.Level.IsMaxLevel,
        ["Hero.UpgradeSkill"] = static hero => hero.Skills.Exists(static skill => skill.CanUpgrade),
        ["HeroRating"] = static hero => hero.Rating.CanUpgradeRating || hero.SpiritStones.Exists(static stone => stone.CanEquip),
        ["Intensify"] = CanForge,
        ["UpgradeEquip"] = static hero => hero.Equips.Any(static piece => piece is { CanGrow: true }),
        ["Hero.UpgradeMeridian"] = static hero => !hero.Rank.IsMaxRank && HasStones(hero),
        ["Hero.UpgradeTalent"] = static hero => hero.Talents.Exists(static talent => talent.CanUpgrade),
        ["Hero.Mantra"] = static hero => hero.Mantras.Values.Any(static mantra => !mantra.IsMaxLevel) && Has(ItemType.ExpPotion),
        ["HeroBadge"] = static hero => hero.SoulBadge?.GetState() == SoulBadgeUpgradeState.CanUpgrade,
    };

    static readonly Dictionary<string, Func<bool>> others = new()
    {
        ["Altar"] = static () => Client.Altar.GetAllAltars().Values.Any(static altar => altar.CanFreeCall || altar.CanCall_1),
        ["RingTask"] = static () => !Client.RingTask.IsUsedUp,
        ["ImmortalTask"] = static () => Client.ImmortalTask.TaskInfoList.Exists(static task => task.StartTime == 0),
        ["Pet"] = static () => Client.Me.FollowPet is not { } pet || !pet.Level.IsMaxLevel && Has(ItemType.PetExpPotion),
        ["Artifact"] = static () => Client.Artifact.IsWaiting,
    };

    /// <summary>The ways whose features are open, those that lead somewhere first, and otherwise in any order.</summary>
    public static List<GuideData> Suggest(TeamInfo? team)
    {
        var heroes = team?.Heros.Where(static hero => hero is { IsPet: false }).Select(static hero => hero!).ToList() ?? [];
        return [.. Client.Guide.GuideList.Where(static way => way.Func is not { Unlocked: false }).Shuffle()
            .OrderByDescending(way => LeadsSomewhere(way.FuncName, heroes))];
    }

    static bool LeadsSomewhere(string feature, List<HeroInfo> heroes) =>
        ofHeroes.TryGetValue(feature, out var canGrow) ? heroes.Exists(hero => canGrow(hero))
            : !others.TryGetValue(feature, out var isOpen) || isOpen();

    static bool Has(ItemType kind) => Client.Item.GetItems(kind).Exists(static item => item.NowAmount > 0);

    static bool CanForge(HeroInfo hero) => Client.Equip.GetDataList().Exists(kind =>
        kind.CanBeSynthesis && hero.CanDressedEquip(kind) && kind.HeroLevel > (hero.Equips[kind.EqIndex]?.Data.HeroLevel ?? -1));

    static bool HasStones(HeroInfo hero) => hero.Data.SoulStone is { NowAmount: > 0 } || Client.Me.CommonSoulStone.Amount > 0;
}
