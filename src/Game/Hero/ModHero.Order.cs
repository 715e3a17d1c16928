namespace GameClient;

// The order in which lists show heroes.
public sealed partial class ModHero
{
    /// <summary>Sorts the player's heroes, the strongest first.</summary>
    public static List<HeroInfo> SortHeroInfo(List<HeroInfo> list)
    {
        list.Sort(Compare);
        return list;
    }

    /// <summary>Sorts heroes: those the player has, then those they are closest to; or first of all those they can unlock.</summary>
    public static List<HeroData> SortHeroData(List<HeroData> list, bool canUnlockFirst)
    {
        List<HeroInfo> owned = [];
        List<HeroData> free = [], others = [];
        foreach (var hero in list)
            if (hero.MyInfo is { } mine) owned.Add(mine);
            else if (canUnlockFirst && hero.CanBeUnlocked) free.Add(hero);
            else others.Add(hero);
        list.Clear();
        list.AddRange(free.OrderByDescending(static hero => hero.InitRank));
        list.AddRange(SortHeroInfo(owned).Select(static hero => hero.Data));
        list.AddRange(others.OrderByDescending(static hero => hero.UnlockProgress));
        return list;
    }

    /// <summary>Below 0 when the first comes before the second; never 0 for two different heroes.</summary>
    public static int CampareHeroInfo(HeroInfo lhs, HeroInfo rhs)
    {
        if (lhs == rhs) return 0;
        int order = CompareStrength(lhs, rhs);
        return order != 0 ? order : -1;
    }

    // Sorting needs one answer for both ways of asking.
    static int Compare(HeroInfo lhs, HeroInfo rhs)
    {
        int order = CompareStrength(lhs, rhs);
        return order != 0 ? order : lhs.Data.ID.CompareTo(rhs.Data.ID);
    }

    static int CompareStrength(HeroInfo lhs, HeroInfo rhs)
    {
        int order = rhs.Level.Level.CompareTo(lhs.Level.Level);
        if (order == 0) order = rhs.Rank.Rank.CompareTo(lhs.Rank.Rank);
        if (order == 0) order = rhs.Rating.Rating.CompareTo(lhs.Rating.Rating);
        if (order == 0) order = rhs.Level.Exp.CompareTo(lhs.Level.Exp);
        return order != 0 ? order : rhs.BattlePoint.CompareTo(lhs.BattlePoint);
    }
}
