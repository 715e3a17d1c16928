namespace GameClient;

/// <summary>Which of the ways in the table "Guide" lead anywhere today for those who fight.</summary>
public static class WaysToGrow
{
    // By the screen of the row: whether somebody or something stays at home that could help at once, before anything has to grow.
    static readonly Dictionary<string, Func<TeamInfo?, bool>> idle = new()
    {
        ["AdventureLevelBoard"] = static team => HasGap(team) || LacksHealer(FightersOf(team)), // before a level one chooses who fights
        ["ArtifactBoard"] = static _ => Client.Me.Artifact is null && Client.Artifact.IsWaiting,
    };

    // By the feature of the row.
    static readonly Dictionary<string, Growth> ofHeroes = new()
    {
        ["Hero"] = new("Level", static hero => [hero.Level], static hero => !hero.Level.IsMaxLevel && Has(ItemType.ExpPotion)),
        ["Hero.UpgradeSkill"] = new("Level", static hero => hero.Skills.Select(static skill => skill.Level),
            static hero => hero.Skills.Exists(static skill => skill.CanUpgrade)),
        ["HeroRating"] = new("Rating", static hero => [hero.Rating],
            static hero => hero.Rating.CanUpgradeRating || hero.SpiritStones.Exists(static stone => stone.CanEquip)),
        ["Intensify"] = new("EquipStep", static hero => hero.Equips.Select(static piece => piece?.Data.Step ?? -1),
            static hero => WorthForging(hero) is not null),
        ["UpgradeEquip"] = new("Intensify", static hero => hero.Equips.Select(static piece => piece?.EnhantLevel ?? 0),
            static hero => hero.Equips.Any(static piece => piece is { CanGrow: true })),
        ["Hero.UpgradeMeridian"] = new("Rank", static hero => [hero.Rank], static hero => !hero.Rank.IsMaxRank && HasStones(hero)),
        ["Hero.UpgradeTalent"] = new("Talent", static hero => hero.Talents.Select(static talent => talent.Level),
            static hero => hero.Talents.Exists(static talent => talent.CanUpgrade)),
        ["Hero.Mantra"] = new("Mantra", static hero => hero.Mantras.Values.Select(static mantra => mantra.Level.Level),
            static hero => hero.Mantras.Values.Any(static mantra => !mantra.IsMaxLevel) && Has(ItemType.ExpPotion)),
        ["HeroBadge"] = new("Badge", static hero => [hero.SoulBadge?.Level ?? 0],
            static hero => hero.SoulBadge?.GetState() == SoulBadgeUpgradeState.CanUpgrade),
    };

    // By the screen of the row. One that isn't here is worth going at any time.
    static readonly Dictionary<string, Func<bool>> others = new()
    {
        ["AdventureLevelBoard"] = static () => false, // nobody is left to be taken along
        ["StaminaDialog"] = static () => !Client.Me.Stamina.IsReachMax,
        ["AltarBoard"] = static () => Client.Altar.GetAllAltars().Values.Any(static altar => altar.IsReady),
        ["RingTaskDialog"] = static () => !Client.RingTask.IsUsedUp,
        ["ImmortalTaskDialog"] = static () => Client.ImmortalTask.TaskInfoList.Exists(static task => task.StartTime == 0),
        ["PetInfoBoard"] = static () => Client.Me.FollowPet is null
            || !Client.Pet.GetPetList()[0].Level.IsMaxLevel && Has(ItemType.PetExpPotion), // the court begins with the first
        ["ArtifactBoard"] = static () => Client.Artifact.IsWaiting,
    };

    /// <summary>
    /// The ways whose features are open: first to whoever could have come along, next what raises those who fight, beginning with what
    /// lags most behind the level that has beaten them, then what else leads somewhere, and otherwise in any order.
    /// </summary>
    public static List<GuideData> Suggest(TeamInfo? team, MapData? level)
    {
        var heroes = FightersOf(team);
        int expected = level?.LevelData.Enemies.Max(static enemy => (int?)enemy.Level) ?? Client.Me.Level;
        var open = Client.Guide.GuideList.FindAll(static way => way.Func is not { Unlocked: false });
        var reasons = open.FindAll(way => WorthOf(way, team) > Worth.Something);
        return
        [
            .. reasons.OrderByDescending(way => WorthOf(way, team)).ThenByDescending(way => LagOf(way, heroes, expected)),
            .. open.Except(reasons).Shuffle().OrderByDescending(way => WorthOf(way, team)),
        ];
    }

    /// <summary>
    /// The first of a team whom a way raises today, or else its leader; nobody who was only lent. Without a team it is the campaign's.
    /// </summary>
    public static HeroInfo? WhoGrowsBy(GuideData way, TeamInfo? team = null)
    {
        var heroes = FightersOf(team ?? Client.Campaign.Team).FindAll(IsOwn);
        return heroes.Find(hero => CanGrowBy(way, hero)) ?? heroes.FirstOrDefault() ?? Client.Me.GetMyHeros().FirstOrDefault();
    }

    /// <summary>The piece with which the smithy helps the campaign's team now; null if there is none.</summary>
    public static EquipData? WhatToForge() =>
        FightersOf(Client.Campaign.Team).Select(WorthForging).FirstOrDefault(static piece => piece is not null);

    static bool CanGrowBy(GuideData way, HeroInfo hero) =>
        IsOwn(hero) && ofHeroes.TryGetValue(way.FuncName, out var growth) && growth.CanGrow(hero);

    static bool IsOwn(HeroInfo hero) => Client.Me.GetMyHero(hero.Data.ID) is not null;

    static List<HeroInfo> FightersOf(TeamInfo? team) => [.. team?.Heros.OfType<HeroInfo>().Where(static hero => !hero.IsPet) ?? []];

    static Worth WorthOf(GuideData way, TeamInfo? team)
    {
        if (idle.TryGetValue(way.GotoViewName, out var isIdle) && isIdle(team)) return Worth.Company;
        if (ofHeroes.ContainsKey(way.FuncName))
            return FightersOf(team).Exists(hero => CanGrowBy(way, hero)) ? Worth.Growth : Worth.Nothing;
        return others.TryGetValue(way.GotoViewName, out var isOpen) && !isOpen() ? Worth.Nothing : Worth.Something;
    }

    /// <summary>In levels of a steady player, for all together whom the way raises.</summary>
    static double LagOf(GuideData way, List<HeroInfo> heroes, int level) => heroes.FindAll(hero => CanGrowBy(way, hero))
        .Sum(hero => ofHeroes[way.FuncName].LagOf(hero, level));

    // Whoever has fallen in the conquest can't come along, and in glory heroes fight without a pet.
    static bool HasGap(TeamInfo? team) => team is not null && Client.Game.Mode switch
    {
        GameMode.Conquest => false,
        GameMode.Glory => LacksHero(team, Client.Glory.PlayHeroCount),
        _ => LacksHero(team, Client.Game.OpenTeamPlaces) || LacksPet(team),
    };

    static List<HeroInfo> Admitted => Client.Game.MapInfo is TrialInfo trial ? trial.GetAvailableHeros() : Client.Me.GetMyHeros();

    static bool LacksHero(TeamInfo team, int places) => FightersOf(team).Count < places
        && Admitted.Exists(hero => !hero.IsWorking && !team.IsInTeam(hero.Data.ID));

    static bool LacksPet(TeamInfo team) =>
        team.PetInfo is null && Client.Pet.GetPetList(static pet => pet.Status != PetStatus.Wild).Count > 0;

    // Two alone, as on the first evening, do without.
    static bool LacksHealer(List<HeroInfo> heroes) => heroes.Count > 2 && !heroes.Exists(static hero => hero.Data.Heals)
        && Admitted.Exists(static hero => hero.Data.Heals);

    static bool Has(ItemType kind) => Client.Item.GetItems(kind).Exists(static item => item.NowAmount > 0);

    /// <summary>What the player can make now and the hero would rather wear, an empty place first.</summary>
    static EquipData? WorthForging(HeroInfo hero) =>
        Client.Equip.GetDataList().FindAll(kind => kind.CanBeSynthesis && hero.GainByMaking(kind) > 0).MaxBy(hero.GainByMaking);

    static bool HasStones(HeroInfo hero) => hero.Data.SoulStone is { NowAmount: > 0 } || Client.Me.CommonSoulStone.Amount > 0;

    /// <summary>What a way brings those who fight, the least first.</summary>
    enum Worth { Nothing, Something, Growth, Company }

    /// <param name="Kind">As <see cref="GrowthPace"/> names it.</param>
    /// <param name="Reached">How far a hero is, for each part of them that grows by itself.</param>
    sealed record Growth(string Kind, Func<HeroInfo, IEnumerable<int>> Reached, Func<HeroInfo, bool> CanGrow)
    {
        public double LagOf(HeroInfo hero, int level) =>
            Reached(hero).Select(reached => Client.Guide.Pace.Behind(Kind, level, reached)).DefaultIfEmpty().Average();
    }
}
