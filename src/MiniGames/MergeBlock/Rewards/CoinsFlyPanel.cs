namespace MergeBlock;

/// <summary>Coins that the player has just got fly to the counter, which counts them as they arrive.</summary>
public class CoinsFlyPanel : UIBehaviour
{
    public Swarm coins = null!;

    /// <summary>Stands in where the pages below have no counter.</summary>
    public TopPanel ownCounter = null!;

    public Node shield = null!;

    int amount;
    bool hasFanfare = true;
    Action? onEnd;
    TopPanel? counter;

    /// <summary>The coins are the player's already.</summary>
    /// <param name="hasFanfare">Not where the page that they come from has just sounded it.</param>
    public static void Show(int amount, Action? onEnd = null, bool hasFanfare = true) =>
        Host.Tip.Overlay<CoinsFlyPanel>(["UI/CoinsFlyPanel"], flight =>
        {
            flight.amount = amount;
            flight.onEnd = onEnd;
            flight.hasFanfare = hasFanfare;
        });

    /// <summary>Gives them first.</summary>
    public static void Give(int amount, Action? onEnd = null)
    {
        ClientData.GameData.AddCoin(amount);
        Show(amount, onEnd);
    }

    public override void OnUIShow()
    {
        ClientData.GameData.ShowCoin = Math.Max(ClientData.GameData.TotalCoin - amount, 0); // some may be spent already
        FindCounter();
        Begin();
    }

    public override void OnBackKey()
    {
        EventManager.CoinChanged.Trigger(true);
        Close();
        TellEnd();
    }

    // The board goes on meanwhile, so it has to be in reach.
    protected override void OnFrame() => shield.Active = Host.Menu.Top?.Page is not PlayBoard;

    protected virtual void Begin()
    {
        if (hasFanfare) Sound.Play(MusicEnum.GetReward);
        coins.Spread(coins.Size, Fly);
    }

    /// <summary>The uppermost that is to be seen. It waits for the coins with what it had before them.</summary>
    TopPanel FindCounter()
    {
        List<TopPanel> counters = [];
        Host.Menu.Node.GetAllBelow(counters, false);
        ownCounter.Node.Active = counters.Count == 0;
        counter = counters.LastOrDefault(ownCounter);
        counter.coinNum.Show(ClientData.GameData.ShowCoin);
        return counter;
    }

    // The page from which they come may have closed while they spread.
    void Fly() => coins.FlyTo((counter != null ? counter : FindCounter()).icon, FlyToEndPos, End);

    void FlyToEndPos(int index)
    {
        if (index == 0) EventManager.CoinChanged.Trigger(true);
        if (counter != null) counter.icon.Bounce();
    }

    void End()
    {
        CloseByItself();
        TellEnd();
    }

    void TellEnd()
    {
        EventManager.GetRewardEnd.Trigger();
        onEnd?.Invoke();
    }

    private protected void Carry(int coinNum) => amount = coinNum;
}

/// <summary>A flight of coins that begins with a single one, which comes from the place where they were won.</summary>
public sealed class CoinsFly : CoinsFlyPanel
{
    const float LeadSeconds = 0.5f;

    public Node coinItem = null!;

    /// <summary>The coins are the player's already.</summary>
    public static void Show(int coinNum, Vector3 starPos) => Host.Tip.Overlay<CoinsFly>(["UI/CoinsPanel"], flight =>
    {
        flight.Carry(coinNum);
        flight.coinItem.WorldPosition = starPos;
    });

    protected override void Begin() => coinItem.FlyTo(coins.Node.WorldPosition, LeadSeconds).Then(() =>
    {
        coinItem.Active = false;
        base.Begin();
    });
}
