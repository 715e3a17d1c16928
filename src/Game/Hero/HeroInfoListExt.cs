namespace GameClient;

public static class HeroInfoListExt
{
    /// <summary>Heroes by career; careers of one name count as one.</summary>
    public static OrderedDictionary<CareerData, List<HeroInfo>> SplitByCareer(this List<HeroInfo> heros)
    {
        var groups = new OrderedDictionary<CareerData, List<HeroInfo>>();
        var byName = new Dictionary<string, List<HeroInfo>>();
        foreach (var career in Client.Hero.GetAllCareers())
            if (byName.TryAdd(career.Name, [])) groups.Add(career, byName[career.Name]);
        foreach (var hero in heros)
            if (hero.Data.Career is { } career && byName.TryGetValue(career.Name, out var group)) group.Add(hero);
        return groups;
    }

    /// <summary>The same, but if nobody among the first so many heals, the first who does takes the last of their places.</summary>
    public static List<HeroInfo> WithHealer(this IEnumerable<HeroInfo> best, int places)
    {
        var heroes = best.ToList();
        int healer = heroes.FindIndex(static hero => hero.Data.Heals);
        if (healer < places) return heroes;
        heroes.Insert(places - 1, heroes[healer]);
        heroes.RemoveAt(healer + 1);
        return heroes;
    }
}
