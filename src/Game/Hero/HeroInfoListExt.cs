namespace GameClient;

public static class HeroInfoListExt
{
    /// <summary>Heroes by career; careers of one name count as one.</summary>
    public static OrderedDictionary<CareerData, List<HeroInfo>> SplitByCareer(this List<HeroInfo> heros) => throw new NotImplementedException();
}
