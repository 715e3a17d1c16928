using Realm.Modules;

namespace Realm.Players;

/// <summary>How far a hero has come, in the few numbers that decide its power.</summary>
sealed partial class HeroGrowth(GameTables tables, int id, int level, int rank, int rating, HeroGrowth.Gear[] gear)
{
    // Talents and meridians add about this share with each level and rank; what they add exactly only the game reckons.
    const float ByTalentLevel = 0.02f, ByRank = 0.02f, ByIntensifying = 0.05f;

    int? power;

    public int ID => id;
    public int Level => level;
    public int Rank => rank;
    public int Rating => rating;

    /// <summary>Of its first skill; the later ones are 20 and 40 levels behind, as they have to be.</summary>
    public int SkillLevel { get; init; }
    public int TalentLevel { get; init; }

    /// <summary>Whether it has all mantras and its soul badge. They don't count in its power.</summary>
    public bool HasMantrasAndBadge { get; init; }

    /// <summary>Near to what <see cref="HeroInfo.CalcBattlePoint"/> gives.</summary>
    public int Power => power ??= Reckon();

    /// <summary>Without talents and equipment, as enemies have it.</summary>
    public float Life => tables.Find<Hero>(id)!.LifeAt(Levels);

    public static HeroGrowth Of(OwnedHero hero, GameTables tables) => new(tables, hero.ID, hero.Level, hero.Rank, hero.Rating,
        [.. hero.Equip.OfType<JObject>().Select(static json => new Piece(json)).Select(static piece =>
            new Gear(piece.ID, piece.Rating, piece.Level))])
    {
        SkillLevel = hero.Skill[0].OptInt(1), TalentLevel = hero.Talent.First?["Level"].OptInt(0) ?? 0,
    };

    public void WriteTo(OwnedHero hero)
    {
        hero.Level = level;
        hero.Exp = tables.Find<HeroRows.HeroLevel>(level - 1)?.Exp ?? 0;
        hero.Rank = rank;
        hero.Rating = rating;
        for (int place = 0; place < hero.Skill.Count; place++) hero.Skill[place] = LevelOfSkill(place);
        foreach (var talent in hero.Talent) talent["Level"] = TalentLevel;
        foreach (var (place, worn) in gear.Index())
            hero.Equip[place] = new Piece(new())
            {
                ID = worn.ID, Rating = worn.Rating, Level = worn.Level,
                Exp = tables.Find<EquipRows.Intensify>(worn.Rating, worn.Level - 1)?.Exp ?? 0,
            }.Json;
        if (HasMantrasAndBadge) WriteMantrasAndBadge(hero);
    }

    /// <summary>Gives it all mantras and its soul badge, as far as they go.</summary>
    public void WriteMantrasAndBadge(OwnedHero hero)
    {
        hero.SoulBadge = tables.All<HeroRows.SoulBadgeLevel>()[^1].Level;
        var levels = tables.All<HeroRows.MantraLevel>();
        int last = levels[^1].Level;
        foreach (var mantra in tables.All<HeroRows.Mantra>())
        {
            var skills = new JObject();
            foreach (int skill in mantra.Buffs?.Numbers<int>() ?? []) skills[skill] = last;
            hero.Mantra[mantra.ID] = new JObject { ["Level"] = last, ["Exp"] = levels[^2].MantraExp, ["Buff"] = skills };
        }
    }

    int LevelOfSkill(int place) => Math.Max(1, SkillLevel - place switch { < 2 => 0, 2 => 20, _ => 40 });

    /// <summary>How many times the growth of a level it has had.</summary>
    float Levels => (level - 1) * (1 + tables.Find<Hero>(id)!.ByRank * (rank - 1)) + tables.Reached<HeroRating>(rating).Life;

    int Reckon()
    {
        if (tables.Find<Hero>(id) is not { } data) return 0; // the tables have lost it
        float own = (data.WorthAt(0) + data.WorthAt(1) * Levels) * (1 + ByTalentLevel * TalentLevel + ByRank * (rank - 1));
        float worn = gear.Sum(piece => (tables.Find<EquipAttr>(piece.ID, piece.Rating)?.Worth ?? 0) * (1 + ByIntensifying * piece.Level));
        return (int)(own + worn) + BattlePower.Rating * rating + BattlePower.SkillLevel * Enumerable.Range(0, 4).Sum(LevelOfSkill)
            + BattlePower.TalentLevel * HeroInfo.TalentCount * TalentLevel;
    }

    public readonly record struct Gear(int ID, int Rating, int Level);

    sealed record Hero(int ID, int CareerID, int InitRank, string Life, string PArmor, string MArmor, string PAttack, string MAttack)
    {
        readonly float[][] curves = Array.ConvertAll([Life, PArmor, MArmor, PAttack, MAttack], static curve => curve.Numbers<float>());

        public float ByRank => curves[0][2];
        public float LifeAt(float levels) => curves[0][0] + curves[0][1] * levels;

        /// <summary>Of what it has at level 1 (part 0), and of what a level adds (part 1).</summary>
        public float WorthAt(int part) =>
            BattlePower.Of(curves[0][part] + curves[1][part] + curves[2][part], curves[3][part] + curves[4][part]);
    }

    sealed record HeroRating(int Rating, float Life);

    sealed record EquipAttr(int ID, int Rating, int GearScore, float? Life, float? PArmor, float? MArmor, float? PAttack, float? MAttack)
    {
        public float Worth => BattlePower.Of((Life ?? 0) + (PArmor ?? 0) + (MArmor ?? 0), (PAttack ?? 0) + (MAttack ?? 0))
            + BattlePower.GearScore * GearScore;
    }
}
