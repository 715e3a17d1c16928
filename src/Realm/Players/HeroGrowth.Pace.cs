using Realm.Modules;

namespace Realm.Players;

// How far the heroes of a steady player are, by the table "Pace".
sealed partial class HeroGrowth
{
    const int FirstEquip = 100001, LevelOfCalm = 60;

    /// <summary>
    /// The advanced level from which on steady players have all that heroes can learn, too. Residents who had it sooner would bar the first
    /// places of the arenas.
    /// </summary>
    public const int CompleteFrom = 41;

    /// <summary>One of the team of a steady player, at a level; advanced levels go into its equipment.</summary>
    public static HeroGrowth AtPace(int id, int level, GameTables tables, int advancedLevel = 0)
    {
        var hero = tables.Find<Hero>(id)!;
        var pace = tables.Find<ResidentRows.Pace>(level - LevelsAheadOfGrowth(level))!;
        bool isComplete = advancedLevel >= CompleteFrom;
        return new(tables, id, level, Math.Max(pace.Rank, hero.InitRank), pace.Rating, Dress(hero, pace, advancedLevel, tables))
        {
            SkillLevel = isComplete ? level : Math.Max(1, level * 9 / 10), TalentLevel = pace.Talent, HasMantrasAndBadge = isComplete,
        };
    }

    // The levels of the first days come faster than all else that makes heroes strong.
    static int LevelsAheadOfGrowth(int level) => Math.Max(0, Math.Min(level, LevelOfCalm - level) * 2 / 5);

    // The numbers of equipment tell its step, its make and its place: see "Equipment" in curves.lua.
    static Gear[] Dress(Hero hero, ResidentRows.Pace pace, int advancedLevel, GameTables tables)
    {
        int first = FirstEquip + 100 * pace.EquipStep;
        if ((tables.Find<EquipRows.Equip>(first)!.Career & hero.CareerID) == 0) first += 10;
        int rating = pace.EquipRating + (advancedLevel >= CompleteFrom ? 1 : 0);
        int intensified = Math.Min(5 * rating, pace.Intensify + advancedLevel / 3);
        return [.. Enumerable.Range(first, Math.Min(pace.Level, HeroInfo.EquipCount))
            .Select(piece => new Gear(piece, rating, intensified))];
    }
}
