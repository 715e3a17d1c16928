using static Realm.Modules.ResidentRows;

namespace Realm.Modules;

// Which heroes it has, and how far they are.
sealed partial class Resident
{
    const int FirstGuardCareer = 4, LevelsForAHero = 8;

    /// <summary>Its team comes first; the others get nothing but potions. From level 50 on there are enough for three teams.</summary>
    public HeroGrowth[] Heroes => field ??= [.. DrawHeroes().Select(Grow)];

    public IEnumerable<HeroGrowth> Team => Heroes.Take(TeamSize);
    public int TeamPower => Team.Sum(static hero => hero.Power);

    /// <summary>Of all its heroes together.</summary>
    public int Power => Heroes.Sum(static hero => hero.Power);

    /// <summary>
    /// The hero as whom it walks the city: one of its own that goes with its name. Friends know it by that face, so the one it has stays.
    /// </summary>
    public int ChooseAvatar(int present)
    {
        bool isFemale = tables.Find<Hero>(Role)!.IsFemale;
        int[] alike = [.. Heroes.Select(static hero => hero.ID).Where(id => tables.Find<Hero>(id)!.IsFemale == isFemale)];
        if (present == Role || alike.Contains(present)) return present;
        return alike.Length > 0 ? Pick(alike, "Avatar") : Role;
    }

    int TeamSize => Math.Min(2 + Level / 3, Level >= tables.Number("Game.LastTeamPosUnlockLevel") ? 5 : 4);

    // Team after team: one who protects, two who attack, a healer and anybody. Who has been drawn stays, whatever the level.
    IEnumerable<Hero> DrawHeroes()
    {
        var left = tables.All<Hero>().Where(static hero => hero.SoulStoneID is not null).ToList();
        int count = Math.Min(left.Count, Math.Max(TeamSize, Math.Min(3 + Level / 4, 9 + Level / LevelsForAHero)));
        for (int place = 0; place < count; place++)
        {
            var fitting = left.FindAll(hero => Fits(hero, place));
            var drawn = Pick(fitting.Count > 0 ? fitting : left, "Hero", place);
            left.Remove(drawn);
            yield return drawn;
        }
    }

    bool Fits(Hero hero, int place)
    {
        if (hero.InitRank > 1 + row.Level / 10 + place / 2) return false; // rare heroes take their time
        bool isGuard = hero.CareerID >= FirstGuardCareer, isHealer = hero.Build == "healer";
        return (place % 5) switch { 0 => isGuard, 1 or 2 => !isGuard && !isHealer, 3 => isHealer, _ => true };
    }

    HeroGrowth Grow(Hero hero, int place)
    {
        int lag = (int)(Luck("Lag", place) * Level / 12);
        if (place >= TeamSize)
            return new(tables, hero.ID, Math.Max(1, Level * 3 / 4 - lag), hero.InitRank, 1, []) { SkillLevel = 1, TalentLevel = 1 };
        return HeroGrowth.AtPace(hero.ID, Math.Clamp(Level - lag + AdvancedLevel / 4, 1, Level), tables, AdvancedLevel);
    }
}
