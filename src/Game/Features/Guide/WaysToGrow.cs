namespace GameClient;

/// <summary>Which of the ways in the table "Guide" lead anywhere today for those who fight.</summary>
public static class WaysToGrow
{
    // One for each row of the table "Guide", by its feature and its screen.
    static readonly Dictionary<(string Feature, string Screen), Way> ways = new()
    {
        [("Hero", nameof(HeroListBoard))] = new Growth("Level",
            static hero => [hero.Level],
            static hero => !hero.Level.IsMaxLevel && Has(ItemType.ExpPotion)),
        [("Campaign", nameof(AdventureWorldBoard))] = new Errand(static () => true),
        [("Campaign", nameof(StaminaDialog))] = new Errand(static () => !Client.Me.Stamina.IsReachMax),
        [("Altar", nameof(AltarBoard))] = new Errand(static () => Client.Altar.GetAllAltars().Values.Any(static altar => altar.IsReady)),
        [("Campaign", nameof(AdventureLevelBoard))] = new Errand(static () => false, // before a level one chooses who fights
            LacksSomebody),
        [("Hero.UpgradeSkill", nameof(CharacterBoard))] = new Growth("Level",
            static hero => hero.Skills.Select(static skill => skill.Level),
            static hero => hero.Skills.Exists(static skill => skill.CanUpgrade)),
        [("HeroRating", nameof(CharacterBoard))] = new Growth("Rating",
            static hero => [hero.Rating],
            static hero => hero.Rating.CanUpgradeRating || hero.SpiritStones.Exists(static stone => stone.CanEquip)),
        [("Intensify", nameof(EquipBoard))] = new Growth("EquipStep",
            static hero => hero.Equips.Select(static piece => piece?.Data.Step ?? -1),
            static hero => WorthForging(hero) is not null),
        [("Task.DailyTask", nameof(DailyTaskDialog))] = new Errand(static () => true),
        [("UpgradeEquip", nameof(EnchantBoard))] = new Growth("Intensify",
            static hero => hero.Equips.Select(static piece => piece?.EnhantLevel ?? 0),
            static hero => hero.Equips.Any(static piece => piece is { CanGrow: true })),
        [("Hero.UpgradeMeridian", nameof(CharacterBoard))] = new Growth("Rank",
            static hero => [hero.Rank],
            static hero => !hero.Rank.IsMaxRank && HasStones(hero)),
        [("RingTask", nameof(RingTaskDialog))] = new Errand(static () => !Client.RingTask.IsUsedUp),
        [("ImmortalTask", nameof(ImmortalTaskDialog))] = new Errand(static () =>
            Client.ImmortalTask.TaskInfoList.Exists(static task => task.StartTime == 0)),
        [("Hero.UpgradeTalent", nameof(CharacterBoard))] = new Growth("Talent",
            static hero => hero.Talents.Select(static talent => talent.Level),
            static hero => hero.Talents.Exists(static talent => talent.CanUpgrade)),
        [("Pet", nameof(PetInfoBoard))] = new Errand(static () => Client.Me.FollowPet is null
            || !Client.Pet.GetPetList()[0].Level.IsMaxLevel && Has(ItemType.PetExpPotion)), // the court begins with the first
        [("Artifact", nameof(ArtifactBoard))] = new Errand(static () => Client.Artifact.IsWaiting,
            static _ => Client.Me.Artifact is null && Client.Artifact.IsWaiting),
        [("Hero.Mantra", nameof(CharacterBoard))] = new Growth("Mantra",
            static hero => hero.Mantras.Values.Select(static mantra => mantra.Level.Level),
            static hero => hero.Mantras.Values.SelectMany(static mantra => mantra.Buffs.Values).Any(CanLearn)),
        [("HeroBadge", nameof(CharacterBoard))] = new Growth("Badge",
            static hero => [hero.SoulBadge?.Level ?? 0],
            static hero => hero.SoulBadge?.GetState() == SoulBadgeUpgradeState.CanUpgrade),
    };

    /// <summary>
    /// The ways whose features are open: first to whoever could have come along, next what raises those who fight, beginning with what
    /// lags most behind the level that has beaten them, then what else leads somewhere, and otherwise in any order.
    /// </summary>
    public static List<GuideData> Suggest(TeamInfo? team, MapData? level)
    {
        int expected = level?.LevelData.Enemies.Max(static enemy => (int?)enemy.Level) ?? Client.Me.Level;
        var open = Client.Guide.GuideList.FindAll(static way => way.Func is not { Unlocked: false });
        var reasons = open.FindAll(way => way.Rule.WorthFor(team) > Worth.Something);
        return
        [
            .. reasons.OrderByDescending(way => way.Rule.WorthFor(team)).ThenByDescending(way => way.Rule.LagOf(team, expected)),
            .. open.Except(reasons).Shuffle().OrderByDescending(way => way.Rule.WorthFor(team)),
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

    /// <summary>What tells when a row of the table leads anywhere. Without it the row can't be read.</summary>
    internal static Way Find(string feature, string screen) => ways.TryGetValue((feature, screen), out var way) ? way
        : throw new InvalidDataException($"WaysToGrow.cs doesn't say when {screen} helps by {feature}");

    static bool CanGrowBy(GuideData way, HeroInfo hero) => way.Rule is Growth growth && growth.Helps(hero);

    static bool IsOwn(HeroInfo hero) => Client.Me.GetMyHero(hero.Data.ID) is not null;

    static List<HeroInfo> FightersOf(TeamInfo? team) => [.. team?.Heros.OfType<HeroInfo>().Where(static hero => !hero.IsPet) ?? []];

    // Whoever has fallen in the conquest can't come along, a guild's team is settled for the day, and in glory no pet fights.
    static bool LacksSomebody(TeamInfo? team) => team is not null && Client.Game.Mode switch
    {
        GameMode.Conquest or GameMode.GuildAcross => false,
        GameMode.Glory => LacksHero(team, Client.Glory.PlayHeroCount) || LacksHealer(team),
        _ => LacksHero(team, Client.Game.OpenTeamPlaces) || LacksPet(team) || LacksHealer(team),
    };

    /// <summary>Those who could have come along.</summary>
    static List<HeroInfo> Admitted => (Client.Game.MapInfo is TrialInfo trial ? trial.GetAvailableHeros() : Client.Me.GetMyHeros())
        .FindAll(static hero => !hero.IsWorking);

    static bool LacksHero(TeamInfo team, int places) => FightersOf(team).Count < places
        && Admitted.Exists(hero => !team.IsInTeam(hero.Data.ID));

    static bool LacksPet(TeamInfo team) =>
        team.PetInfo is null && Client.Pet.GetPetList(static pet => pet.Status != PetStatus.Wild).Count > 0;

    // Two alone, as on the first evening, do without.
    static bool LacksHealer(TeamInfo team) => FightersOf(team) is { Count: > 2 } heroes
        && !heroes.Exists(static hero => hero.Data.Heals) && Admitted.Exists(static hero => hero.Data.Heals);

    // Only a mantra's skills add anything, and none before its second level. It takes soul stones, and a mantra that is as far.
    static bool CanLearn(MantraBuffInfo skill)
    {
        int level = Math.Max(1, skill.BuffInfo.Level), stones = skill.Mantra.Hero.NowSoulStone + Client.Me.CommonSoulStone.Amount;
        return !skill.IsMaxLevel && stones >= Client.Mantra.GetLevelData(level)!.BuffLevel
            && (skill.Mantra.Level > level || Has(ItemType.ExpPotion));
    }

    static bool Has(ItemType kind) => Client.Item.GetItems(kind).Exists(static item => item.NowAmount > 0);

    /// <summary>What the player can make now and the hero would rather wear, an empty place first.</summary>
    static EquipData? WorthForging(HeroInfo hero) =>
        Client.Equip.GetDataList().FindAll(kind => kind.CanBeSynthesis && hero.GainByMaking(kind) > 0).MaxBy(hero.GainByMaking);

    static bool HasStones(HeroInfo hero) => hero.Data.SoulStone is { NowAmount: > 0 } || Client.Me.CommonSoulStone.Amount > 0;

    /// <summary>What a way brings those who fight, the least first.</summary>
    internal enum Worth { Nothing, Something, Growth, Company }

    internal abstract record Way
    {
        /// <summary>What it brings a team today.</summary>
        public abstract Worth WorthFor(TeamInfo? team);

        /// <summary>How far those whom it raises are behind others at a level, in levels of a steady player.</summary>
        public virtual double LagOf(TeamInfo? team, int level) => 0;
    }

    /// <param name="IsOpen">Whether there is anything to do.</param>
    /// <param name="HasIdle">Whether somebody or something stays at home that could help at once, before anything has to grow.</param>
    sealed record Errand(Func<bool> IsOpen, Func<TeamInfo?, bool>? HasIdle = null) : Way
    {
        public override Worth WorthFor(TeamInfo? team) =>
            HasIdle?.Invoke(team) == true ? Worth.Company : IsOpen() ? Worth.Something : Worth.Nothing;
    }

    /// <param name="Kind">As <see cref="GrowthPace"/> names it.</param>
    /// <param name="Reached">How far a hero is, for each part of them that grows by itself.</param>
    sealed record Growth(string Kind, Func<HeroInfo, IEnumerable<int>> Reached, Func<HeroInfo, bool> CanGrow) : Way
    {
        public bool Helps(HeroInfo hero) => IsOwn(hero) && CanGrow(hero);
        public override Worth WorthFor(TeamInfo? team) => FightersOf(team).Exists(Helps) ? Worth.Growth : Worth.Nothing;
        public override double LagOf(TeamInfo? team, int level) => FightersOf(team).Where(Helps).Sum(hero => LagOf(hero, level));

        double LagOf(HeroInfo hero, int level) =>
            Reached(hero).Select(reached => Client.Guide.Pace.Behind(Kind, level, reached)).DefaultIfEmpty().Average();
    }
}
