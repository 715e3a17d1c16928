namespace GameClient;

// The order in which lists show heroes.
public sealed partial class ModHero
{
    /// <summary>Sorts the player's heroes, the strongest first.</summary>
    public static List<HeroInfo> SortHeroInfo(List<HeroInfo> list) => throw new NotImplementedException();

    /// <summary>Sorts heroes: those the player has, then those they are closest to; or first of all those they can unlock.</summary>
    public static List<HeroData> SortHeroData(List<HeroData> list, bool canUnlockFirst) => throw new NotImplementedException();

    /// <summary>Below 0 when the first comes before the second; never 0 for two different heroes.</summary>
    public static int CampareHeroInfo(HeroInfo lhs, HeroInfo rhs) => throw new NotImplementedException();
}
