/*
 * Lets the player swap a talent in use for one given up earlier. DiscardedTalentDialog fills two
 * pickers from an ITalentOwner; a tapped row writes its place into its picker and has the dialog
 * grey or ungrey the exchange button. With a pick on both sides, ExchangeTalentNoticeDialog opens,
 * shows the price, compares it with what the player holds and hands the exchange to the owner.
 * Talents pass between these steps only as places in the owner's two lists.
 */
namespace GameUI;

/// <summary>
/// Somebody whose talents can be exchanged for those given up earlier. Talents are named by their places in the two lists.
/// </summary>
public interface ITalentOwner
{
    List<TalentLook> InUse { get; }
    List<TalentLook> Discarded { get; }

    /// <summary>Below 0 some comes back.</summary>
    ItemAmount CostOf(int discardedIndex, int nowIndex);

    void Exchange(int discardedIndex, int nowIndex, Action<bool> onDone);
}

sealed class HeroTalents(HeroInfo hero) : ITalentOwner
{
    /// <summary>
    /// Converted anew on each read and in the hero's own order, so a row's place is also the index
    /// that the hero's methods take.
    /// </summary>
    public List<TalentLook> InUse => hero.Talents.ConvertAll(TalentLook.Of);
    /// <summary>
    /// A null list on the hero becomes an empty one, for which the picker shows goNothing.
    /// </summary>
    public List<TalentLook> Discarded => hero.DiscardedTalents?.ConvertAll(TalentLook.Of) ?? [];

    public ItemAmount CostOf(int discardedIndex, int nowIndex) =>
        new(Client.Me.CommonSoulStuff.Data, hero.GetExchangeNeedPowdr(discardedIndex, nowIndex));

    public void Exchange(int discardedIndex, int nowIndex, Action<bool> onDone) => hero.ExchangeTalents(discardedIndex, nowIndex, onDone);
}

/// <summary>The talents in use beside those given up; the player picks one of each to exchange them.</summary>
public sealed class DiscardedTalentDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_DiscardedTalent, [BackGround, "UI/Dialog/Character/DiscardedTalentDialog"]) { IsOnCloseClear = true };

    ITalentOwner owner = null!;

    public TalentPicker contentUsing = null!, contentDiscarded = null!;
    public Button exchange = null!;

    public static void Show(HeroInfo info) => Show(new HeroTalents(info));

    public static void Show(ITalentOwner owner) => UI.Dialog.ShowUI<DiscardedTalentDialog>(ThisInfo, dialog =>
    {
        dialog.owner = owner;
        dialog.ShowLists();
    });

    /// <summary>
    /// Refilling drops both picks, since an old place may name another talent by then.
    /// </summary>
    public override void Renew() => ShowLists();

    public void BtnExchange()
    {
        // The pattern { } only rules out null, so the first row, place 0, counts as picked like
        // the others.
        if ((contentDiscarded.Picked, contentUsing.Picked) is ({ } discarded, { } now))
            ExchangeTalentNoticeDialog.Show(owner, discarded, now);
        else TextTip.Show("请选择正确的组合置换");
    }

    /// <summary>One is to be picked on each side.</summary>
    public void ShowWhetherItCanBe() => exchange.SetGrey(contentUsing.Picked is null || contentDiscarded.Picked is null);

    void ShowLists()
    {
        contentUsing.Show(owner.InUse);
        contentDiscarded.Show(owner.Discarded);
        ShowWhetherItCanBe();
    }
}

/// <summary>A list of talents of which one can be picked.</summary>
public sealed class TalentPicker : Component
{
    public LoopListContent list = null!;
    public Node goNothing = null!;

    /// <summary>
    /// The place of the picked row, or null. Assigning it refreshes the list, as rows work out
    /// their mark by comparing it with their own index.
    /// </summary>
    [NotASetting] public int? Picked { get; set { field = value; list.RefreshItemData(); } }

    /// <summary>None is picked then; it stays where it was scrolled to.</summary>
    public void Show(List<TalentLook> talents)
    {
        Picked = null;
        goNothing.Active = talents.Count == 0;
        list.Refill(talents);
    }
}

public sealed class DiscardedTalentListItem : BaseLoopListItem
{
    public TalentIcon talentItem = null!;
    public Label labLevel = null!, labEffect = null!;
    public Node goPicked = null!;

    TalentPicker Picker => Node.GetAbove<TalentPicker>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        var talent = (TalentLook)data;
        talentItem.Show(talent);
        labLevel.Text = talent.Level;
        labEffect.Text = talent.Effect;
        RefreshData();
    }

    public override void RefreshData() => goPicked.Active = Picker.Picked == itemIndex;

    public void ToggleOn()
    {
        World.Get<UiSystem>().ForgetPress(); // the second press of two would undo the first
        // One value holds the pick: pressing row 3 while 2 is picked moves it there, and pressing
        // 3 again sets null.
        Picker.Picked = Picker.Picked == itemIndex ? null : itemIndex;
        Node.GetAbove<DiscardedTalentDialog>()!.ShowWhetherItCanBe();
    }
}

/// <summary>Asks whether two talents are to be exchanged, and at what price.</summary>
public sealed class ExchangeTalentNoticeDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_ExchangeTalentNotice, [BackGround, "UI/Dialog/Character/ExchangeTalentNoticeDialog"]) { IsOnCloseClear = true };

    ITalentOwner owner = null!;
    int discardedIndex, nowIndex;

    public TalentIcon discardedIcon = null!, usingIcon = null!;
    public Picture imgCost = null!;
    public Label txtCost = null!, txtCostDescribe = null!;

    public static void Show(HeroInfo info, int discardedIndex, int nowIndex) => Show(new HeroTalents(info), discardedIndex, nowIndex);

    public static void Show(ITalentOwner owner, int discardedIndex, int nowIndex) =>
        UI.Dialog.ShowUI<ExchangeTalentNoticeDialog>(ThisInfo, dialog =>
        {
            dialog.owner = owner;
            dialog.discardedIndex = discardedIndex;
            dialog.nowIndex = nowIndex;
            dialog.SetShowInfo();
        });

    public void ExchageButton()
    {
        // The cost is asked for again at the press, so the check doesn't rest on the figure shown
        // when the dialog opened.
        var cost = owner.CostOf(discardedIndex, nowIndex);
        // A negative cost means a return and needs nothing in hand: with 0 held and a cost of -30,
        // 0 >= -30 lets the exchange go ahead.
        if (cost.Data.NowAmount >= cost.Amount) owner.Exchange(discardedIndex, nowIndex, Answer);
        else if (cost.Data.ItemType == ItemType.Gem) GameUIInterface.ShowNoGemTip();
        else TextTip.Show("魂晶不足");
    }

    void SetShowInfo()
    {
        var cost = owner.CostOf(discardedIndex, nowIndex);
        discardedIcon.Show(owner.Discarded[discardedIndex]);
        usingIcon.Show(owner.InUse[nowIndex]);
        imgCost.Show(cost.Data.Icon.Content);
        // The sign picks the word and Abs then drops it: -30 reads as 30 given back, 30 as 30
        // spent.
        txtCostDescribe.Text = cost.Amount < 1 ? "返还" : "消耗";
        txtCost.Write(Math.Abs(cost.Amount));
    }

    /// <summary>
    /// Gets the outcome of the exchange; after a failure the dialog stays open with the same
    /// choice.
    /// </summary>
    void Answer(bool isDone)
    {
        if (!isDone) return;
        TextTip.Show("置换成功");
        CloseScreen();
    }
}
