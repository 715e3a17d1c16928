/*
 * Lets the player pick a bag stack or an artifact, set an amount and send it to a friend. ShowPage
 * fills the list for a tab and passes on to Choose, which holds the selection in Chosen and brings
 * the face, the amount range, the button and the list's marks in line with it. Rows call Choose on
 * the dialog and read Chosen back to mark themselves. A successful gift clears the selection and
 * loads the page again.
 */
using System.Collections;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Chooses some of an item, or an artifact, and gives it to a friend.</summary>
public sealed class SendGiftDialog : DialogUI
{
    const int ArtifactTab = 1;
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SendGift, [BackGround, "UI/Dialog/Friend/SendGiftDialog"]);

    FriendInfo friendInfo = null!;

    public TabBar Selects = null!;
    public LoopListContent scrollItems = null!;
    public GiftFace face = null!;
    public AmountChooser amount = null!;
    public Label txtNickname = null!, txtName = null!, txtCost = null!;
    public Button btnSend = null!;

    /// <summary>Stand there while nothing is chosen, and while there is nothing to choose.</summary>
    public Node goEmpty = null!, goNothing = null!;

    /// <summary>A stack of the bag, an artifact, or null.</summary>
    [NotASetting] public object? Chosen { get; private set; }

    /// <summary>
    /// Chosen is a stack, an artifact or null; an artifact is looked up as reward data, so that
    /// name and cost can be read the same way for both kinds.
    /// </summary>
    ItemData? ChosenItem => (Chosen as BagItemInfo)?.Data ?? (Chosen as ArtifactInfo)?.Data.FindRewardData();
    string FriendName => Label.Escape(friendInfo.GetNickName());

    public static void Show(FriendInfo friend) => UI.Dialog.ShowUI<SendGiftDialog>(ThisInfo, dialog => dialog.friendInfo = friend);

    public override void SetData()
    {
        txtNickname.Text = $"赠送给好友：{FriendName}";
        ShowPage(Selects.Current);
    }

    public void ShowPage(int tab)
    {
        IList gifts = tab == ArtifactTab
            ? Client.Artifact.GetInfoSortByLevel(0).FindAll(static artifact => !artifact.IsMain)
            : Client.Bag.GetCanGiveItems().FindAll(static stack => stack.Amount > 0);
        // Compared before Current is overwritten. Reloading the same tab, as SetData and a sent
        // gift do, therefore doesn't clear the list first.
        if (tab != Selects.Current) scrollItems.ClearData();
        Selects.Current = tab;
        goNothing.Active = gifts.Count == 0;
        scrollItems.Refill(gifts, Chosen);
        // A choice outlives a reload only if the new list still holds it; changing tabs thus drops
        // it, as the two lists hold different types.
        Choose(gifts.Contains(Chosen) ? Chosen : null);
    }

    public void Choose(object? gift)
    {
        // Compares references, and must come before Chosen is overwritten. Choosing the same
        // object again keeps the amount that the player has set.
        bool isAnother = gift != Chosen;
        Chosen = gift;
        face.Show((gift as BagItemInfo)?.Data, null, gift as ArtifactInfo);
        goEmpty.Active = gift is null;
        txtName.Text = ChosenItem?.Name ?? "";
        int most = gift is BagItemInfo stack ? stack.Amount : gift is null ? 0 : 1;
        // A stack of 5 gives the range 1 to 5, an artifact 1 to 1, and no choice 0 to 0.
        amount.SetRange(Math.Min(1, most), most);
        if (isAnother) amount.Restart();
        btnSend.SetGrey(gift is null);
        scrollItems.RefreshItemData();
    }

    /// <summary>
    /// The cast stands before the multiplication, so that 50,000 each times 50,000 gives
    /// 2,500,000,000, which is beyond the range of an int. Without a choice or a cost the text is
    /// empty.
    /// </summary>
    public void ShowCost(int count) =>
        txtCost.Text = ChosenItem?.GiveCost is { } each ? $"对方领取需付{(long)each.Amount * count:#,0}{each.Data.Name}" : "";

    public void SendButton()
    {
        if (Chosen is BagItemInfo stack)
            friendInfo.GiveItem(stack.Data, amount.Amount, ThenTell("物品", UIData.StrColorGreen + stack.Data.Name));
        else if (Chosen is ArtifactInfo artifact)
            friendInfo.GiveArtifact(artifact, ThenTell("神器", UIData.StrColorDkPurple + artifact.Data.Name));
        else TextTip.Show("当前无可赠送的物品");
    }

    /// <summary>
    /// The event may concern another friend, so the friendship itself is tested before closing.
    /// </summary>
    protected override void OnCreate() => this.Hear(() => { if (!friendInfo.IsMyFriend) CloseScreen(); }, EventEnum.Friend_OnDelete);

    /// <summary>
    /// The caller's coloredName opens a colour that is closed here, after the name. The message
    /// appears even if the dialog has been closed meanwhile; only the rest needs it alive.
    /// </summary>
    Action<bool> ThenTell(string kind, string coloredName) => isGiven =>
    {
        if (!isGiven) return;
        TextTip.Show($"向好友 {UIData.StrColorLightBlue}{FriendName}{UIData.StrColorEnd} 赠送{kind} {coloredName}{UIData.StrColorEnd} 成功");
        if (IsDestroyed) return;
        // Dropped before the reload, or ShowPage would keep a stack that still has some left.
        // Choosing that stack again then counts as another choice and restarts the amount.
        Choose(null);
        ShowPage(Selects.Current);
    };
}

/// <summary>A stack or an artifact that can be chosen.</summary>
public sealed class SendGiftItem : BaseLoopListItem
{
    object gift = null!;

    public GiftFace face = null!;
    public Node goChosen = null!;

    SendGiftDialog Dialog => Node.GetAbove<SendGiftDialog>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        gift = data;
        RefreshData();
    }

    public override void RefreshData()
    {
        var stack = gift as BagItemInfo;
        face.Show(stack?.Data, stack?.Amount, gift as ArtifactInfo);
        // Right only once the dialog has set Chosen, which is why its Choose refreshes the list
        // last.
        goChosen.Active = Dialog.Chosen == gift;
    }

    /// <summary>With keys, a press goes on to how many, below which they are given. One press too many gives no more of them.</summary>
    public void Choose()
    {
        Dialog.Choose(gift);
        FocusManager.Ins.FocusDelayed(Dialog.amount.less.Get<FocusItem>()); // though it is grey
    }
}
