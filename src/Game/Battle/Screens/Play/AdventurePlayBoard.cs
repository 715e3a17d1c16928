using Game;

namespace GameUI;

/// <summary>The board of the campaign and of every mode that has none of its own: it counts gold and drops.</summary>
public sealed class AdventurePlayBoard : LevelPlayBoard
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_AdventurePlay, ["UI/Dialog/Adventure/AdventurePlayBoard"]) { SortIndex = 0 };

    public Label CoinCountLabel = null!, PackageCountLabel = null!;

    /// <summary>What the opening battle has no use for.</summary>
    public Node[] notInOpening = [];

    /// <summary>What counts gold and drops.</summary>
    public Node[] counters = [];

    // In all other levels the clock is against the party.
    protected override string? LevelName => GameModeTaskDefense.Ins is not null ? "时限一到就算赢"
        : Client.Game is { Mode: GameMode.Campaign or GameMode.Trial, MapData: { } level } ? level.MapName : null;

    static GameReward Reward => Client.Game.GameInfo.Reward;

    public static void Show() => UI.Dialog.ShowUI<AdventurePlayBoard>(ThisInfo);

    public override void SetData()
    {
        var unused = Client.Game.Mode switch
        {
            GameMode.Tutorial => [.. notInOpening, .. counters],
            GameMode.TaskCampaign => counters, // the story pays for its battles afterwards
            _ => Array.Empty<Node>(),
        };
        foreach (var part in unused) part.Active = false;
    }

    public override void GetCoin(int count)
    {
        CoinCountLabel.Write(Reward.GoldReward);
        CoinIcon.ins?.Collect();
    }

    public override void GetPackage()
    {
        PackageCountLabel.Write(Reward.DroppedCount);
        PackageIcon.ins?.Collect();
    }
}
