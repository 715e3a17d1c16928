namespace GameClient;

public sealed partial class Client
{
    public static ModLeaderboard Leaderboard => Find<ModLeaderboard>();
}

/// <summary>The boards of the best players.</summary>
public sealed partial class ModLeaderboard : ClientModule
{
    /// <summary>Lit while a title waits on the board of stars.</summary>
    public NotifyMark CampaignNotify { get; private set; } = new();

    public override void ResetInfo() => CampaignNotify = new();
}
