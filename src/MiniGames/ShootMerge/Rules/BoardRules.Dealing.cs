namespace ShootMerge;

// Where the waiting blocks come from.
public sealed partial class BoardRules
{
    const int SoonestGem = 16, LatestGem = 25, GemUnit = 10, FewestGemUnits = 5, MostGemUnits = 20;

    static readonly (int Number, int Column)[] tutorial = [(1, 2), (1, 2), (2, 0), (2, 1)];

    readonly Random random;

    /// <summary>How many shots of the tutorial are done.</summary>
    public int TutorialStep { get; private set; }

    /// <summary>The only column that takes a shot, as long as the tutorial lasts.</summary>
    public int? TutorialColumn => TutorialStep < tutorial.Length ? tutorial[TutorialStep].Column : null;

    /// <summary>Off while the last gems are still on their way to the piggy bank.</summary>
    public bool DealsGems { get; set; } = true;

    void DealNext()
    {
        if (TutorialColumn is not null) TutorialStep++;
        int gems = GetGemCount();
        Map.SpawnItem = new(TutorialColumn is null ? MinNumber + random.Next(Dealt) : tutorial[TutorialStep].Number) { GemCount = gems };
    }

    int GetGemCount()
    {
        if (!DealsGems || Map.GemItem is not null) return 0;
        if (Map.ShootTar <= 0)
        {
            Map.ShootTar = random.Next(SoonestGem, LatestGem + 1);
            Map.ShootCount = 0;
        }
        if (++Map.ShootCount < Map.ShootTar) return 0;
        Map.ShootTar = 0;
        Map.ShootCount = 0;
        return GemUnit * random.Next(FewestGemUnits, MostGemUnits + 1);
    }
}
