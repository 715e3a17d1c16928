/*
 * Presents the task of the first recharge, which Client.Activity.FirstPayTask holds. The entry and
 * the popup both lead to Show, which opens the dialog if there is such a task and otherwise only
 * shows a tip. SetData fills the window from the task and leaves claiming to the
 * AnnouncementTaskItem in it.
 */
namespace GameUI;

/// <summary>What the first recharge brings, with the hero among it.</summary>
public sealed class FirstRechargeDialog : DialogUI
{
    const int MostInARow = 5;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_FirstRecharge,
        [BackGround, "UI/Dialog/Activity/FirstRechargeDialog"]) { IsOnCloseClear = true };

    public LoopListContent scrollContent = null!;
    public AnnouncementTaskItem task = null!;
    public Label txtTopTip = null!, txtBottomTip = null!, txtHero = null!;
    public CharacterRotate figure = null!;

    public static void Show()
    {
        if (Client.Activity.FirstPayTask is null) TextTip.Show(Client.IAP.GetFirstRechargeFunc()?.Description ?? "");
        else UI.Dialog.ShowUI<FirstRechargeDialog>(ThisInfo);
    }

    public override void SetData()
    {
        // Renew can come when the task is gone; the window then keeps what it showed.
        if (Client.Activity.FirstPayTask is not { } offer) return;
        offer.Activity.Read();
        txtTopTip.Text = $"充值{PriceText.Of(offer.Goal)}及以上送";
        // Without a month card on offer the line stays empty.
        txtBottomTip.Text = Client.IAP.GetOrderByType(OrderType.MonthCard) is not { Data: var card } ? ""
            : $"推荐<color=#00FF00>首充{PriceText.Of(card)}月卡</color>，领取<color=#FBFF00FF>30天免费元宝</color>福利！";
        task.OnSetItemData(0, offer);
        scrollContent.ShowCentered(offer.Data.RewardList, MostInARow);
        // Only the first hero among the rewards gets the figure and the name; without one both are
        // hidden.
        var hero = offer.Data.RewardList.Find(static reward => reward.Data.ItemType == ItemType.RewardHero);
        figure.Node.Active = txtHero.Node.Active = hero is not null;
        if (hero is null) return;
        txtHero.Text = hero.Data.Name;
        figure.ShowSingleHero(Client.Hero[hero.Data.ItemParam]!);
    }

    public override void Renew() => SetData();
}

public sealed class FirstRechargeName : GlowingEntry
{
    /// <summary>
    /// A missing task doesn't match the pattern either, so the entry is hidden then too.
    /// </summary>
    public override bool IsShow => Client.Activity.FirstPayTask is { State: not (TaskState.Locked or TaskState.Rewarded) };

    public override SystemFunc? GetSystemFunc() => Client.IAP.GetFirstRechargeFunc();
    protected override NotifyMark? Notify => Client.IAP.FirstRechargeNotifyMark;
    public override void Show() => FirstRechargeDialog.Show();
}

/// <summary>Once to show the offer, and again when its reward waits.</summary>
public sealed class FirstRechargePopup : MainPopup
{
    public override PopupTurn Turn => PopupTurn.FirstRecharge;
    public override UIType Dialog => UIType.Dialog_FirstRecharge;
    /// <summary>
    /// Unlike the entry, this doesn't rule out a locked task, but it needs the activity's notify
    /// mark.
    /// </summary>
    public override bool IsDue => Client.Activity.FirstPayTask is { State: not TaskState.Rewarded, Activity.NotifyMark.IsNotify: true };
    public override void Show() => FirstRechargeDialog.Show();
}
