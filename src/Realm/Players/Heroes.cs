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

    /// <summary>Gives the player a hero as all begin.</summary>
    public OwnedHero Add(int id)
    {
        int rank = Math.Max(1, tables.Find<Hero>(id)!.InitRank);
        var hero = new OwnedHero(new()) { ID = id, Rank = rank, Rating = 1, Level = 1, Exp = 0 };
        AddPlaces(hero);
        player["Hero"][id] = hero.Json;
        return hero;
    }

    /// <summary>Gives the player's heroes what the game data have added to them since they came.</summary>
    public void AddNewPlaces()
    {
        foreach (var hero in Known) AddPlaces(hero);
    }

    /// <summary>Gives a new player the hero that will stand for them.</summary>
    public void AddFirst(int id)
    {
        Add(id);
        player.Profile.Role = id;
        player.Profile.AvatarID = id;
    }

    /// <summary>
    /// The experience that a hero can still take; 0 or less for none. Any drop lifts who has filled a level to the next, also to the last,
    /// which holds none itself.
    /// </summary>
    public int RoomFor(OwnedHero hero) => Math.Max(CompleteAt[HighestLevel - 1] - ExpOf(hero), hero.Level < HighestLevel ? 1 : 0);

    /// <summary>Gives a hero experience, as far as the player's level lets it grow.</summary>
    public void AddExp(OwnedHero hero, long exp)
    {
        var reached = Levels.Rise((hero.Level, ExpOf(hero)), exp, CompleteAt, Math.Max(HighestLevel, hero.Level));
        if (reached.Level > hero.Level) player.Deeds.Add("UpgradeHero", reached.Level - hero.Level);
        (hero.Level, hero.Exp) = reached;
    }

    /// <summary>Those who have filled their levels begin the next ones, as far as the player's new level lets them.</summary>
    public void GoOn()
    {
        foreach (var hero in Known) AddExp(hero, 0);
    }

    int[] CompleteAt => field ??= Array.ConvertAll(tables.All<HeroRows.HeroLevel>(), static level => level.Exp);
    int HighestLevel => Math.Min(CompleteAt.Length, Math.Max(10, player.Profile.Level)); // as PlayerInfo.MaxHeroLevel

    // Levels may have become dearer since the hero reached its own.
    int ExpOf(OwnedHero hero) => Math.Max(hero.Exp, CompleteAt.ElementAtOrDefault(hero.Level - 2));

    // One for each skill, talent, history and spirit stone.
    void AddPlaces(OwnedHero hero)
    {
        var data = tables.Find<Hero>(hero.ID)!;
        while (hero.Skill.Count < data.SkillCount) hero.Skill.Add(1);
        foreach (int? talent in data.Talent_ID.Skip(hero.Talent.Count))
            hero.Talent.Add(new JObject
            {
                ["TalentID"] = talent ?? 0, ["Rating"] = 1, ["Level"] = Math.Min(1, tables.Reached<HeroRank>(hero.Rank).TalentMaxLevel),
            });
        Fill(hero.History, data.History_ID);
        Fill(hero.Spirit, tables.All<HeroRatingSuit>()
            .FirstOrDefault(step => step.ID == data.RatingsID && step.Rating == hero.Rating)?.SpiritStone_ID);

        static void Fill(JArray places, int?[]? columns)
        {
            int count = columns?.Count(static column => column is not null) ?? 0;
            while (places.Count < count) places.Add(false);
        }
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
