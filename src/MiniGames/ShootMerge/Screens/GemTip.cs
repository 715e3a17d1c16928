namespace ShootMerge;

/// <summary>Shows gems that the player has just got, and then lets the counters roll.</summary>
public sealed class GemTip : UIBehaviour
{
    const float Seconds = 2.2f;

    public Label number = null!;

    Action? onClosed;

    /// <summary>The gems are in the bag already.</summary>
    public static void Show(int amount, Action? onClosed = null) => Host.Tip.Overlay<GemTip>(["UI/AlphaBGBlock", "UI/GemTip"], tip =>
    {
        tip.onClosed = onClosed;
        tip.number.Text = $"+{amount}";
    });

    /// <summary>Puts them into the bag first.</summary>
    public static void Give(int amount, Action? onClosed = null)
    {
        ModMenu.Bag.AddGem(amount, false);
        Show(amount, onClosed);
    }

    public override void OnUIShow() => After(Seconds, OnBackKey);

    public override void OnBackKey()
    {
        Close();
        BagModule.EventOnRefreshGem.Trigger();
        EventManager.RewardChangeEnd.Trigger();
        onClosed?.Invoke();
    }
}
