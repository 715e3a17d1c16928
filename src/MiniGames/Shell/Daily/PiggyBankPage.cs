namespace Shell;

/// <summary>
/// The page on which a piggy bank is bought. Its product's goods are an item on whose <see cref="Host.Grant"/> the game empties the bank.
/// </summary>
public abstract class PiggyBankPage : UIBehaviour
{
    const float OpenedAfter = 0.3f;

    public Label amount = null!, baseAmount = null!, maxAmount = null!, price = null!, lacking = null!;
    public Picture fill = null!;
    public Node piggy = null!, locked = null!, unlock = null!;

    /// <summary>Stands on the bar where the bank can be bought.</summary>
    public UiRect baseMark = null!;

    bool isBuying;

    /// <summary>What it holds, from when on it can be bought, and the most that it takes.</summary>
    protected abstract (int Content, int Basis, int Most) Bank { get; }

    /// <summary>Null until the products have arrived.</summary>
    protected abstract IAPProduct? Product { get; }

    bool CanBuy => Bank.Content >= Bank.Basis && Product is not null;

    public void OnClickBuy()
    {
        if (!CanBuy || isBuying) return;
        int content = Bank.Content;
        isBuying = true;
        OnOrder();
        Product!.Consumable(_ =>
        {
            isBuying = false;
            OnAnswer(content - Bank.Content);
            if (!IsDestroyed) SetData();
        });
    }

    public override void OnUIShow()
    {
        Host.IAP.ProductsChanged += SetData;
        SetData();
        After(OpenedAfter, Squash);
    }

    public override void OnUIClose() => Host.IAP.ProductsChanged -= SetData;

    protected virtual void OnOrder() { }

    /// <summary>Tells what has come out of the bank, which is the player's by now; 0 when it wasn't bought.</summary>
    protected abstract void OnAnswer(int paidOut);

    protected virtual void SetData()
    {
        var (content, basis, most) = Bank;
        amount.Write(content);
        baseAmount.Write(basis);
        maxAmount.Write(most);
        fill.Filled = Share(content);
        baseMark.AnchorMin = baseMark.AnchorMax = new(Share(basis), 0.5f);
        unlock.Active = CanBuy;
        locked.Active = !CanBuy;
        price.Text = Product?.LocalPrice ?? "";
        lacking.Text = content < basis ? "PiggyLacks".ToLocalized(basis - content) : "PiggyNotSold".ToLocalized();

        float Share(int part) => most > 0 ? (float)part / most : 0;
    }

    void Squash()
    {
        AudioManager.Play("ui/piggy");
        piggy.ScaleTo(new Vector3(1.05f, 0.85f, 1), 0.1f).Loop(4).BackAndForth();
    }
}
