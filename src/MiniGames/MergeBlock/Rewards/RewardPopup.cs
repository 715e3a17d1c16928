namespace MergeBlock;

/// <summary>
/// Brings a reward from where it was won into the light. Whoever opens it has given the reward; a video gives it once more.
/// It ends with <see cref="EventManager.GetRewardEnd"/>, for coins after their flight.
/// </summary>
public abstract class RewardPopup : UIBehaviour
{
    const float Bend = 70;

    /// <summary>What flies, where it comes to rest, what appears then, and the two buttons.</summary>
    public Node item = null!, end = null!, content = null!, button = null!;

    public Picture reward = null!;
    public Label title = null!, amount = null!;

    /// <summary>How long it flies, and how long it is looked at when nobody has to take it.</summary>
    public float flySeconds = 0.4f, staySeconds = 0.6f;

    ItemAmount won = null!;
    bool isClick;

    protected virtual (StatEvent? Click, StatEvent? Finish) VideoStats => (null, null);

    public void OnGetClick() => GetReward(false);

    public void OnDoubleClick() => Video.Show(VideoStats.Click, VideoStats.Finish, () => GetReward(true));

    public override void OnBackKey() => GetReward(false);

    public override void OnUIShow()
    {
        Sound.Play(MusicEnum.GetReward);
        item.ScaleTo(1, flySeconds).Ease(Easing.Linear);
        item.FlyTo(end.WorldPosition, flySeconds, Bend).Then(Arrive);
    }

    protected void SetData(ItemAmount what, string icon, Vector3 startPos, float startScale, bool waits)
    {
        won = what;
        isClick = waits;
        reward.Path = icon;
        title.Text = what.Data.Name;
        amount.Text = what.Amount > 1 ? $"x{what.Amount}" : "";
        item.WorldPosition = startPos;
        item.Scale = new(startScale, startScale, 1);
    }

    protected virtual void Arrive()
    {
        Sound.Play(MusicEnum.Reward);
        item.Bounce();
        content.Active = true;
        button.Active = isClick;
        if (!isClick) After(staySeconds, OnGetClick);
    }

    void GetReward(bool isDouble)
    {
        Close();
        if (isDouble) ClientData.GameData.AcquireReward(won);
        // This page's own fanfare has just sounded, unless a video came in between.
        if (won.Data.Type == ItemType.Coin) CoinsFlyPanel.Show(won.Amount * (isDouble ? 2 : 1), hasFanfare: isDouble);
        else
        {
            if (isDouble) CommonTip.Show($"{won.Data.Name} x{won.Amount * 2}");
            EventManager.GetRewardEnd.Trigger();
        }
    }
}
