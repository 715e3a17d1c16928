namespace GameClient;

/// <summary>What a sweep has brought, run by run.</summary>
public sealed class SweepResult
{
    /// <summary>The player's level before it.</summary>
    public ExpState MeOldExp { get; init; } = Client.Me.Level.DumpState();

    public List<GameReward> Rewards { get; } = [];

    /// <summary>What all runs together bring besides their drops.</summary>
    public List<RewardItemInfo> Extra { get; init; } = [];

    public GameReward GetTotalReward()
    {
        var total = new GameReward();
        foreach (var run in Rewards) total.Add(run);
        return total;
    }
}
