namespace MergeBlock;

/// <summary>The piggy bank, which is broken for money.</summary>
public sealed class PiggyBankDialog : PiggyBankPage
{
    static ModGameData Owned => ClientData.GameData;

    protected override (int, int, int) Bank => (Owned.PiggyBankNum, Owned.specialValues["BasisBankNum"], Owned.specialValues["MaxBankNum"]);

    protected override IAPProduct? Product => ClientData.Purchase.GetProduct(ProductEnum.PiggyBank);

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/PiggyBankDialog");

    protected override void OnAnswer(int paidOut)
    {
        if (paidOut <= 0) return;
        Stats.Piggy_Bank_Buy_Finish.Trigger();
        CoinsFlyPanel.Show(paidOut);
    }
}

/// <summary>Shows coins drop into the piggy bank, one after another; those that didn't fit fly on. A click or Escape ends it.</summary>
public sealed class PiggyCoin : UIBehaviour
{
    const int CoinWorth = 5;
    const float Apart = 0.2f, FlySeconds = 0.8f, LastLook = 0.8f, Bend = 150;

    /// <summary>The coins are the children of the first; the slot is the pig's.</summary>
    public Node content = null!, slot = null!, end = null!, piggy = null!, full = null!;

    public Label bank = null!;

    int banked, curCoin, endCoin, coinNum;

    /// <summary>So many are in the bank already.</summary>
    public static void Show(int banked) => Host.Menu.Overlay<PiggyCoin>(["UI/BlackBG", "UI/PiggyCoin"], page => page.banked = banked);

    public override void OnUIShow()
    {
        endCoin = ClientData.GameData.PiggyBankNum;
        coinNum = content.Children.Count;
        curCoin = Math.Max(endCoin - banked, 0); // it may have been broken since
        ShowBank();
        foreach (var (i, coin) in content.Children.Index())
            coin.FlyTo(slot.WorldPosition, FlySeconds, Bend).Delay(i * Apart).Then(() => Land(coin));
    }

    void Land(Node coin)
    {
        Sound.Play(MusicEnum.Coin);
        piggy.Bounce(1.06f);
        if (curCoin < endCoin)
        {
            curCoin = Math.Min(curCoin + CoinWorth, endCoin);
            ShowBank();
            Hide(coin);
        }
        else coin.FlyTo(end.WorldPosition, FlySeconds, Bend).Then(() => Hide(coin));
    }

    void Hide(Node coin)
    {
        coin.Active = false;
        if (--coinNum == 0) After(LastLook, CloseByItself);
    }

    void ShowBank()
    {
        bank.Text = $"{curCoin}";
        full.Active = ClientData.GameData.BankIsFull(curCoin);
    }
}
