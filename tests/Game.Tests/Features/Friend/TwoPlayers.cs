namespace Game.Tests.Features;

/// <summary>The player's game, and a second real account on its realm.</summary>
public abstract class TwoPlayers : IDisposable
{
    readonly SignedInStage stage;

    protected TwoPlayers()
    {
        stage = new(clock: Clock);
        Bajie = new("Bajie", "八戒");
    }

    /// <summary>It stands still until a test sets it.</summary>
    private protected TestClock Clock { get; } = new() { Time = new(2024, 1, 3, 12, 0, 0) };
    private protected OtherPlayer Bajie { get; }

    protected static string MyID => Client.Me.PlayerID;
    protected PlayerInfo BajiesProfile => new() { PlayerID = Bajie.ID };

    public void Dispose()
    {
        Bajie.Dispose();
        stage.Dispose();
    }

    private protected void LetPass(float seconds) => stage.Run(seconds);

    /// <summary>Fetches everything anew, as after a lost line.</summary>
    protected static void SyncAgain()
    {
        Client.System.SyncAll();
        Company.Settle();
    }
}
