using Realm.Modules;

namespace Realm.Players;

/// <summary>The heroes that a player has, as the game reads them at its login.</summary>
sealed class Heroes(Player player, GameTables tables)
{
    /// <summary>Those with whom players can begin.</summary>
    public static readonly int[] Leads = [8001, 8002];

    public int Count => player["Hero"].Count;

    /// <summary>All but those whom the tables have lost.</summary>
    public IEnumerable<OwnedHero> Known => player["Hero"].Select(static json => new OwnedHero(json.AsObject()))
        .Where(hero => tables.Find<Hero>(hero.ID) is not null);

    /// <summary>The player's hero of this number, or null.</summary>
    public OwnedHero? this[int id] => player["Hero"][id] is JObject json ? new(json) : null;

    /// <summary>The same, or a refusal: games send whatever number they like.</summary>
    public OwnedHero Find(int id) => this[id] ?? throw Refusal.Because("您还没有该英雄");

    /// <summary>Gives the player a hero as all begin; with a place for each skill, talent, history and spirit stone.</summary>
    public OwnedHero Add(int id)
    {
        var data = tables.Find<Hero>(id)!;
        int rank = Math.Max(1, data.InitRank), talentLevel = Math.Min(1, tables.Find<HeroRank>(rank)!.TalentMaxLevel);
        var hero = new OwnedHero(new()) { ID = id, Rank = rank, Rating = 1, Level = 1, Exp = 0 };
        for (int i = 0; i < data.SkillCount; i++) hero.Skill.Add(1);
        foreach (int? talent in data.Talent_ID)
            hero.Talent.Add(new JObject { ["TalentID"] = talent ?? 0, ["Rating"] = 1, ["Level"] = talentLevel });
        AddPlaces(hero.History, data.History_ID);
        AddPlaces(hero.Spirit,
            tables.All<HeroRatingSuit>().FirstOrDefault(step => step.ID == data.RatingsID && step.Rating == 1)?.SpiritStone_ID);
        player["Hero"][id] = hero.Json;
        return hero;
    }

    /// <summary>Gives a new player the hero that will stand for them.</summary>
    public void AddFirst(int id)
    {
        Add(id);
        (player.Profile.Role, player.Profile.AvatarID) = (id, id);
    }

    /// <summary>The experience that a hero can still take; 0 or less for none.</summary>
    public int RoomFor(OwnedHero hero) => CompleteAt[HighestLevel - 1] - ExpOf(hero);

    /// <summary>Gives a hero experience, as far as the player's level lets it grow.</summary>
    public void AddExp(OwnedHero hero, long exp)
    {
        var reached = Levels.Reach(ExpOf(hero) + exp, CompleteAt, Math.Max(HighestLevel, hero.Level));
        if (reached.Level > hero.Level) player.Deeds.Add("UpgradeHero", reached.Level - hero.Level);
        (hero.Level, hero.Exp) = reached;
    }

    int[] CompleteAt => field ??= Array.ConvertAll(tables.All<HeroRows.HeroLevel>(), static level => level.Exp);
    int HighestLevel => Math.Min(CompleteAt.Length, Math.Max(10, player.Profile.Level)); // as PlayerInfo.MaxHeroLevel

    // Levels may have become dearer since the hero reached its own.
    int ExpOf(OwnedHero hero) => hero.Level > 1 ? Math.Max(hero.Exp, CompleteAt[hero.Level - 2]) : hero.Exp;

    static void AddPlaces(JArray list, int?[]? columns)
    {
        foreach (int? column in columns ?? []) if (column is not null) list.Add(false);
    }

    sealed record Hero(int ID, int InitRank, int? RatingsID, int?[] Skill_ID, int?[] Talent_ID, int?[] History_ID)
    {
        // The first three places are always there; those behind them end at the first gap.
        public int SkillCount => 3 + Skill_ID.Skip(3).TakeWhile(skill => skill is not null).Count();
    }

    sealed record HeroRank(int Rank, int TalentMaxLevel);

    sealed record HeroRatingSuit(int ID, int Rating, int?[] SpiritStone_ID);
}

/// <summary>A hero with all that it has grown.</summary>
sealed class OwnedHero(JObject json) : Record(json)
{
    public int ID { get => Get(0); set => Set(value); }
    public int Rank { get => Get(1); set => Set(value); }
    public int Rating { get => Get(1); set => Set(value); }
    public int Level { get => Get(1); set => Set(value); }

    /// <summary>All experience since level 1.</summary>
    public int Exp { get => Get(0); set => Set(value); }

    public int MainSkill { get => Get(0); set => Set(value); }
    public int SoulBadge { get => Get(0); set => Set(value); }

    /// <summary>The levels of its skills by place.</summary>
    public JArray Skill => List();

    /// <summary>{"TalentID", "Rating", "Level"} by place.</summary>
    public JArray Talent => List();

    /// <summary>Whether each place for a spirit stone is filled, and whether each history is active.</summary>
    public JArray Spirit => List();
    public JArray History => List();

    /// <summary>What it wears by place, as <see cref="Piece"/> describes it, or null.</summary>
    public JArray Equip => List(HeroInfo.EquipCount);

    /// <summary>{"Level", "StoneCount"}.</summary>
    public JObject Meridian => Group();

    /// <summary>{"Level", "Exp", "Buff"} by the mantras' numbers.</summary>
    public JObject Mantra => Group();

    /// <summary>Its exclusive equipment: {"ID", ...}, empty without one.</summary>
    public JObject Exclusive => Group();
}
