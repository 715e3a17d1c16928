namespace MergeBlock;

/// <summary>The player's coins with the way to more: the part CoinPanel. It counts on from where the last one stopped.</summary>
public sealed class TopPanel : Component
{
    /// <summary>Where coins fly to.</summary>
    public Node icon = null!;

    public RunningNumber coinNum = null!;

    /// <summary>Whether it waits for coins that are still flying when it appears.</summary>
    public bool isCoinAni;

    public void OnClickAddBtn() => ShopDialog.Show();

    protected override void OnEnable()
    {
        if (!Host.IsInited) return;
        coinNum.Show(ClientData.GameData.ShowCoin);
        if (!isCoinAni) CoinChanged(EventManager.CoinChanged, []);
        EventManager.CoinChanged.Register(CoinChanged);
    }

    protected override void OnDisable() => EventManager.CoinChanged.Remove(CoinChanged);

    void CoinChanged(ClientEvent evt, object?[] args) => coinNum.Show(ClientData.GameData.ShowCoin = ClientData.GameData.TotalCoin, true);
}
