namespace ShootMerge;

/// <summary>Shows what the sign-in, the wheel or a task has put into the bag. It may offer to multiply that for a video.</summary>
public sealed class RewardTip : GemPopup
{
    const float ButtonsAfter = 0.5f, LookSeconds = 1;

    static readonly VideoOffer Offer = new("Task", "MainPage", "Triple_Diamonds", "TaskDialog");

    /// <summary>Its children are <see cref="PrizeItem"/>s, one for each kind of reward.</summary>
    public Node itemRewards = null!;

    public Node bottom = null!;
    public Label adTimes = null!;

    Dictionary<ItemType, int> rewards = [];
    int times;

    int Gems => rewards.GetValueOrDefault(ItemType.Gem);

    /// <summary>With times above 1 it waits to be claimed, plainly or multiplied; else it claims by itself.</summary>
    public static void Show(Dictionary<ItemType, int> rewards, int times, Action? onClosed) =>
        Host.Menu.Overlay<RewardTip>(["UI/BlackBG", "UI/RewardTip"],
            tip =>
            {
                tip.rewards = rewards;
                tip.times = times;
                tip.onClosed = onClosed;
            });

    public void OnClickClaim()
    {
        bottom.Active = false;
        if (Gems > 0) ObtainGemAni();
        else CloseReward();
    }

    public void OnClickAD() => Offer.Watch(GetAdReward);

    public override void OnUIShow()
    {
        adTimes.Text = "CLAIM_X".ToLocalized(times);
        counter.Awaited = Gems;
        counter.Node.Active = Gems > 0;
        RefreshUI(() =>
        {
            if (times > 1) bottom.Active = true;
            else After(Gems > 0 ? 0 : LookSeconds, OnClickClaim);
        });
    }

    void GetAdReward()
    {
        bottom.Active = false;
        foreach (var (type, amount) in rewards) ModMenu.Bag.Add(type, amount * (times - 1));
        rewards = rewards.ToDictionary(static reward => reward.Key, reward => reward.Value * times);
        RefreshUI(OnClickClaim);
    }

    void RefreshUI(Action onShown)
    {
        foreach (var (i, row) in itemRewards.Children.Index()) row.Active = i < rewards.Count;
        foreach (var (i, (type, amount)) in rewards.Index())
            itemRewards.Children[i].Get<PrizeItem>()!.Show(new(ModMenu.Item.FindItem(type).Icon, amount));
        if (Gems > 0) ShowGems(Gems, onShown);
        else After(ButtonsAfter, onShown);
    }
}
