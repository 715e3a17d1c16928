using Game.Tests.Ui;
using GameClient;

namespace Game.Tests.Features;

/// <summary>The player's game, and a second real account on its realm.</summary>
public abstract class TwoPlayers : IDisposable
{
    protected SignedInStage Stage { get; } = new();
    private protected OtherPlayer Bajie { get; } = new("Bajie", "八戒");

    protected static string MyID => Client.Me.PlayerID;
    protected PlayerInfo BajiesProfile => new() { PlayerID = Bajie.ID };

    public void Dispose()
    {
        Bajie.Dispose();
        Stage.Dispose();
    }

    /// <summary>Fetches everything anew, as after a lost line.</summary>
    protected static void SyncAgain()
    {
        Client.System.SyncAll();
        Company.Settle();
    }
}
