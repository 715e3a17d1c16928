/*
 * Shows the gifts on sale and lets the player buy one. SetData takes a snapshot of the pages from
 * ModTimeLimitedGift; ShowPage then fills the tabs and the arrows and hands over to ChooseGift,
 * which fills in the chosen gift. WriteState writes what changes with time or a purchase, and runs
 * after each choice, every second and after a payment. The page and gift chosen last are kept in
 * currentPage and currentSelectInfo, on which the arrows, the timer and the buy button rely.
 */
namespace GameUI;

/// <summary>The gifts on sale: a page for each level, a tab for each price. Its pages stay as they were when it opened.</summary>
public sealed class TimeLimitedGiftDialog : DialogUI
{
    const string Expired = "已过期";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_TimeLimitedGiftDialog,
        [BackGroundNoClick, "UI/Dialog/TimeLimitedGift/TimeLimitedGiftDialog"]);

    public CommonItemIcon[] Items = [];
    public Label TxtLevel = null!, TxtPercent = null!, TxtValue = null!, TxtBuy = null!, timeLabel = null!;
    public Picture ImgCurrency = null!, imgButton = null!;
    public Node LeftArrow = null!, RightArrow = null!;
    public TabBar tabs = null!;
    public TimeLimitToggle[] rightButtons = [];

    List<List<TimeLimitedGiftInfo>> giftInfoList = [];
    TimeLimitedGiftInfo? currentSelectInfo;
    int currentPage;

    public static void Show()
    {
        if (Client.TimeLimitedGift.HasGift) UI.Dialog.ShowUI<TimeLimitedGiftDialog>(ThisInfo);
        else TextTip.Show("礼包已过期");
    }

    public override void SetData()
    {
        giftInfoList = Client.TimeLimitedGift.GetAllGifts();
        // Show has already checked HasGift, but the last gift may have run out since, which leaves
        // no page to show.
        if (giftInfoList.Count > 0) ShowPage(0);
        else UI.Dialog.AfterChange(CloseScreen);
    }

    public void OnClickLeftButton() => ShowPage(Math.Max(currentPage - 1, 0));
    public void OnClickRightButton() => ShowPage(Math.Min(currentPage + 1, giftInfoList.Count - 1));

    public void ChooseGift(int tab)
    {
        // The tab's number is also the gift's place on the page, cheapest first. The choice is
        // stored before anything is written, as WriteState reads it from the field.
        var gift = (currentSelectInfo = giftInfoList[currentPage][tabs.Current = tab]).Data;
        Items.ShowEach(gift.Content, static (icon, goods) => icon.SetItemIconData(goods.Data, goods.Amount));
        TxtLevel.Text = $"{gift.UnlockLevel}级贺礼";
        TxtPercent.Text = $"{gift.Discount}%";
        TxtValue.Text = $"{gift.Worth}";
        ImgCurrency.Show(Client.Item[gift.WorthType]!.Icon.Content);
        WriteState();
    }

    public void OnClickBuy()
    {
        // Checked anew at the click, because a gift stays on its page after it has expired or been
        // bought.
        if (currentSelectInfo is not { CanBuy: true } gift || !PayStateMsg.ShowState(gift.Data.OrderInfo.GetPayState())) return;
        gift.Pay(PayStateMsg.Ending(Client.TimeLimitedGift.Road, () =>
        {
            TaskGetRewardDialog.Show([.. Client.TimeLimitedGift.LastRewards]);
            // The payment may end after the dialog was closed: the rewards are shown even then,
            // but the labels are left alone.
            if (!IsDestroyed) WriteState();
        }, "支付失败"));
    }

    protected override void OnStart() => this.EachSecond(WriteState);

    void ShowPage(int page)
    {
        currentPage = page;
        rightButtons.ShowEach(giftInfoList[page], static (tab, gift) => tab.SetData(gift));
        LeftArrow.Active = page > 0;
        RightArrow.Active = page < giftInfoList.Count - 1;
        ChooseGift(0);
    }

    void WriteState()
    {
        if (currentSelectInfo is not { } gift) return;
        long left = gift.EndStamp - Client.System.NowTimeStamp;
        // With 3725 seconds left this gives 1 hour (3725 / 3600), 2 minutes (62 % 60) and 5
        // seconds.
        timeLabel.Text = left > 0 ? $"{left / 3600}小时{left / 60 % 60}分{left % 60}秒" : Expired;
        // Bought is asked first, so a gift that was paid for doesn't turn into an expired one when
        // its time runs out.
        TxtBuy.Text = gift.Bought ? "已购买" : gift.IsOverTime ? Expired : PriceText.Of(gift.Data.Price);
        imgButton.Wear(ButtonColors.ForOffer(isFree: false, isSoldOut: !gift.CanBuy));
    }
}

/// <summary>The tab of a gift.</summary>
public sealed class TimeLimitToggle : Component
{
    public Label TxtPrice1 = null!, TxtPrice2 = null!;

    public void SetData(TimeLimitedGiftInfo info) => TxtPrice1.Text = TxtPrice2.Text = $"直充{PriceText.Of(info.Data.Price)}";
}

/// <summary>On the main screen while a gift is on sale; it counts down to the first that ends.</summary>
public sealed class TimeLimitedGiftButton : CountdownEntry
{
    protected override long EndTime => Client.TimeLimitedGift.MinEndStamp;
    protected override (string Name, ImagePath Icon) Look => ("限时礼包", "icons/feature/timed-gift");

    public override void Show() => TimeLimitedGiftDialog.Show();
}
