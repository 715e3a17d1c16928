/*
 * Draws the levels of the pass and lets the player take their rewards. A row hands each of its two
 * GodOrderTrack parts the rewards, the state and the action to run, and the track fills its icons
 * and signs. Take runs that action, which asks GetRewardByLevel, and OnTaken refreshes the dialog
 * and shows what came. GodOrderPullGift merely displays the highest level.
 */
namespace GameUI;

/// <summary>A level, with its free reward above the paid one.</summary>
public sealed class GodOrderCommonRewardListItem : ListItem<GodOrderRewardItem>
{
    public Label txtLevel = null!;
    public Picture imgLevel = null!;
    public GodOrderTrack common = null!, advance = null!;

    protected override string KnownAs => $"Level{Info.Level}";

    public override void RefreshData()
    {
        txtLevel.Text = $"{Info.Level}级";
        imgLevel.SetGrey(Info.Level > Client.GodOrder.Level);
        // The free track is open to everyone, hence true; the paid one opens with the purchase.
        common.SetData(Info.CommonReward, Info.CommonRewardState, true, GetCommonReward);
        advance.SetData(Info.AdvanceReward, Info.AdvanceRewardState, Client.GodOrder.IsBought, GetAdvanceReward);
    }

    public void GetCommonReward()
    {
        // NOPAY selects the free track here and says nothing of what the player bought.
        if (Info.CanTakeCommon) Client.GodOrder.GetRewardByLevel(Info.Level, GodOrderPayState.NOPAY, OnTaken);
    }

    public void GetAdvanceReward()
    {
        // Past this check PayState is one of the two packages, and GetRewardByLevel maps both to
        // the paid track.
        if (!Client.GodOrder.IsBought) TextTip.Show("请购买礼包开启奖励！");
        else if (Info.CanTakeAdvance) Client.GodOrder.GetRewardByLevel(Info.Level, Client.GodOrder.PayState, OnTaken);
    }

    static void OnTaken(bool isDone, List<RewardItemInfo> rewards)
    {
        if (!isDone) return;
        // The dialog may be gone when the answer comes; the rewards are still shown.
        GodOrderDialog.instance?.RefreshRewardInfo();
        GetItemDialog.Show("封神令", rewards);
    }
}

/// <summary>What a level gives on one track.</summary>
public sealed class GodOrderTrack : Component
{
    public List<GodOrderItem> items = [];
    public Node goLock = null!, goReady = null!, goTaken = null!;

    /// <summary>
    /// Null until SetData has run, so Take must not come before it.
    /// </summary>
    Action take = null!;

    public void SetData(List<ItemAmount> rewards, GodOrderRewardState state, bool isOpen, Action take)
    {
        this.take = take;
        items.ShowEach(rewards, (item, reward) => item.SetData(reward, state));
        // The lock wins over readiness: an unbought track in state REWARDING shows the lock and
        // not the ready sign.
        goLock.Active = !isOpen || state == GodOrderRewardState.WILLREWARD;
        // A level that gives nothing on this track is never marked as ready.
        goReady.Active = isOpen && state == GodOrderRewardState.REWARDING && rewards.Count > 0;
        goTaken.Active = state == GodOrderRewardState.HASREWARD;
    }

    public void Take() => take();
}

/// <summary>One reward of a level. It is described while it is held down; a quick press takes it.</summary>
public sealed class GodOrderItem : Component
{
    public CommonItemIcon icon = null!;

    [NotASetting] public GodOrderRewardState State { get; private set; } = GodOrderRewardState.NONE;

    public void SetData(ItemAmount reward, GodOrderRewardState state)
    {
        State = state;
        icon.SetItemIconData(reward.Data, reward.Amount);
        icon.SetGrey(state == GodOrderRewardState.HASREWARD);
    }

    /// <summary>
    /// The icon's data is read when the tip is asked for, so a reused item describes its latest
    /// reward. In TV mode no tip is given.
    /// </summary>
    protected override void OnCreate() => Node.GetOrAdd<HeldTip>().Show = () =>
        Client.Config.IsTVMode ? null : ItemInfoTipDialog.Show(icon.data!, Node);
}

/// <summary>The rewards of the highest level, on a panel that folds out.</summary>
public sealed class GodOrderPullGift : Component
{
    public List<RewardListItem> commonRewardList = [], advamceRewardList = [];
    public Label txtLevel = null!;

    public void SetData(int level, List<ItemAmount> commonList, List<ItemAmount> advanceList)
    {
        txtLevel.Text = $"{level}级";
        commonRewardList.ShowEach(commonList, static (slot, reward) => slot.OnSetItemData(0, reward));
        advamceRewardList.ShowEach(advanceList, static (slot, reward) => slot.OnSetItemData(0, reward));
    }
}
