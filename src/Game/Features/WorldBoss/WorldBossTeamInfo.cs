namespace GameClient;

/// <summary>A team whose places form groups; nobody is ever sorted out of their group.</summary>
public sealed class WorldBossTeamInfo : TeamInfo
{
    public const int heroLimitPerGroup = 3;
    const int Places = 6;

    public WorldBossTeamInfo() { }

    /// <summary>The same heroes in the same places, without the pet.</summary>
    public WorldBossTeamInfo(TeamInfo other) : base(other) => HerosLimit = Places;

    /// <summary>Empty places count.</summary>
    public List<List<HeroInfo?>> HeroGroups => [.. Heros.Chunk(heroLimitPerGroup).Select(static group => group.ToList())];

    /// <summary>In the order of their <see cref="HeroInfo.Turn"/>.</summary>
    public override void SortHeros()
    {
        if (!AutoArrange) return;
        for (int i = 0; i < Heros.Count; i++)
            for (int j = i + 1; j < Heros.Count && j % heroLimitPerGroup != 0; j++)
                if (Heros[i] is { } first && Heros[j] is { } second && second.Turn.CompareTo(first.Turn) < 0) SwapHeroPos(i, j);
    }
}
