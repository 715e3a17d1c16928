namespace ShootMerge;

/// <summary>A pop-up whose gems, which are in the bag already, fly to its own counter. All counters roll when one lands.</summary>
public abstract class GemPopup : UIBehaviour
{
    const int Few = 3, ManyFrom = 80;
    const float LastLook = 0.5f;

    public Swarm itemAllGem = null!;
    public TopPanel counter = null!;

    protected Action? onClosed;

    /// <summary>Ends it at once.</summary>
    public override void OnBackKey()
    {
        Close();
        BagModule.EventOnRefreshGem.Trigger();
        onClosed?.Invoke();
    }

    protected void ShowGems(int amount, Action onShown) => itemAllGem.Spread(amount < ManyFrom ? Few : itemAllGem.Size, onShown);

    protected void ObtainGemAni() => itemAllGem.FlyTo(counter.icon, index =>
    {
        counter.icon.Bounce();
        if (index == 0) BagModule.EventOnRefreshGem.Trigger();
    }, CloseReward);

    protected void CloseReward() => After(LastLook, EndByItself);

    protected virtual void EndByItself() => OnBackKey();
}

/// <summary>Shows gems that the player has just got.</summary>
public sealed class GemTip : GemPopup
{
    const float FlyAfter = 0.2f;

    public Label number = null!;

    int amount;

    /// <summary>The gems are in the bag already.</summary>
    public static void Show(int amount, Action? onClosed = null) =>
        Host.Tip.Overlay<GemTip>(["UI/BlackBG", "UI/GemTip"], tip =>
        {
            tip.amount = amount;
            tip.onClosed = onClosed;
        });

    /// <summary>Puts them into the bag first.</summary>
    public static void Give(int amount, Action? onClosed = null)
    {
        ModMenu.Bag.AddGem(amount, false);
        Show(amount, onClosed);
    }

    public override void OnUIShow()
    {
        number.Text = $"+{amount}";
        counter.Awaited = amount;
        ShowGems(amount, () => After(FlyAfter, ObtainGemAni));
    }

    protected override void EndByItself()
    {
        base.EndByItself();
        Host.MissEscape(); // below it may lie the first page, which leaves the game
    }
}
