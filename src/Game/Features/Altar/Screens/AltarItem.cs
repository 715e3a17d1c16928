/*
 * Fills the entry of one altar from an AltarInfo and starts single or tenfold calls from it.
 * SetData writes what belongs to the altar, while ShowFreeCall, run at once and then by a timer,
 * rewrites what depends on the free call: its note, the single price and the button's colour. Both
 * buttons go through Call, which leaves paying and drawing to AltarItemDialog.TryCall and opens
 * the result dialog from its callback. SetData has to come before the buttons or the item list are
 * used, as they take info to be set.
 */
namespace GameUI;

/// <summary>An altar on the board, with its prices and what it shows off.</summary>
public sealed class AltarItem : Component
{
    const int CallsToSureFind = 10;

    AltarInfo? info;

    public Label labTitle = null!, labFree = null!, labTenTip = null!, labCounter = null!;
    public CallPrice oncePrice = null!, tenPrice = null!;
    public AltarIconItem[] highlights = [];
    public CommonRedPoint redPoint = null!;
    public Picture sprPicture = null!, imgOnce = null!;

    public void SetData(AltarInfo altar)
    {
        info = altar;
        labTitle.Text = altar.Data.Name;
        labTenTip.Text = $"（{altar.Data.Call_10_Tip}）";
        labCounter.Text = $"单次开光{CallsToSureFind - altar.TotalCallCount_1}次后{altar.Data.Call_10_Tip}";
        tenPrice.SetData(altar.Data.Currency, altar.Data.Call_10);
        highlights.ShowEach(altar.extraItems, static (icon, item) => icon.SetData(item));
        redPoint.SetData(altar.NotifyMark);
        sprPicture.ShowWhenLoaded(altar.Texture);
        ShowFreeCall();
    }

    public void CallOnce() => Call(AltarCallType.Call1);
    public void CallTen() => Call(AltarCallType.Call10);

    public void ShowItemList() => AltarItemListDialog.Show(info!);

    protected override void OnCreate() => this.EachSecond(ShowFreeCall);

    void Call(AltarCallType type)
    {
        var altar = info!;
        if (!FeatureDoor.IsOpen(altar.GetFunc())) return;
        // False means neither free nor affordable, and only then is the currency offered. A
        // request that was sent but failed still counts as true, and its callback doesn't run, so
        // no dialog opens.
        if (!AltarItemDialog.TryCall(altar, type, results => AltarItemDialog.Show(altar, type, results)))
            GameUIInterface.OfferMore(altar.Data.Currency, $"您的{altar.Data.Currency.Name}数目不足无法开光\n是否前去购买？");
    }

    void ShowFreeCall()
    {
        // The timer starts in OnCreate and may tick before SetData has given an altar.
        if (info is null) return;
        labFree.Text = DescribeFreeCall(info);
        oncePrice.SetData(info.Data.Currency, info.Data.Call_1, info.CanFreeCall);
        imgOnce.Wear(ButtonColors.ForOffer(info.CanFreeCall, isSoldOut: false));
    }

    /// <summary>
    /// The first match wins, so a locked feature hides the rest. With a free call ready, a
    /// FreeLimit of 3 and 2 remaining give "2/3", while a limit of 0 gives no note. Without one, a
    /// FreeCDTime below 1 reads as used up, and a longer one is shown as a wait.
    /// </summary>
    static string DescribeFreeCall(AltarInfo altar) => altar switch
    {
        _ when altar.GetFunc() is { Unlocked: false } feature => $"（VIP{feature.TargetVIP}或{feature.TargetPlayerLevel}级开启）",
        { HasFreeChance: false } or { CanFreeCall: true, Data.FreeLimit: < 1 } => "",
        { CanFreeCall: true } => $"（今日免费次数：{altar.RemainFreeTimes}/{altar.Data.FreeLimit}）",
        { FreeCDTime: < 1 } => "（今日免费次数已用完）",
        _ => $"（{CommonUtil.GetDayOrTime(altar.FreeCDTime)}后免费）",
    };
}

/// <summary>What a call costs: its price, a lowered one, or nothing.</summary>
public sealed class CallPrice : Component
{
    public CostRow cost = null!;
    public Label labNote = null!;

    public void SetData(ItemData currency, AltarCall call, bool isFree = false) =>
        Show(currency, call.GetDiscountCost(), isFree, call.Discount > 0 ? $"{CommonUtil.GetChineseNum(call.Discount)}折" : "");

    public void SetData(ItemData currency, int price) => Show(currency, price, false, "");

    /// <summary>
    /// Being free outranks a discount: the cost row is hidden, though still filled, and the note
    /// says so. With neither, the note is empty and its label hidden.
    /// </summary>
    void Show(ItemData currency, int price, bool isFree, string discount)
    {
        cost.SetShown(!isFree);
        cost.SetData(currency, price);
        labNote.Text = isFree ? "免费" : discount;
        labNote.SetShown(labNote.Text != "");
    }
}
