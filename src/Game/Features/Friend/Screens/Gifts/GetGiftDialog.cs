/*
 * Lists the gifts of one friend that wait, and lets the player take or delete them. Show puts the
 * friend into the remembered Memory before the dialog opens, and SetData reads it back from there.
 * Each row works on its own Info; when its request succeeds, it has the dialog above it refill the
 * list and set the empty sign anew. Friend events do the same from outside, or close the dialog
 * once the friendship is over.
 */
namespace GameUI;

/// <summary>The gifts of one friend that wait.</summary>
public sealed class GetGiftDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetGift, [BackGround, "UI/Dialog/Friend/GetGiftDialog"]);

    public LoopListContent scrollContent = null!;
    public Node goEmpty = null!;
    public CharacterRotate figure = null!;
    public Label labSaying = null!;

    static FriendInfo Friend { get => UI.Dialog.Remember<Memory>().Friend; set => UI.Dialog.Remember<Memory>().Friend = value; }

    public static void Show(FriendInfo friend)
    {
        // Comes before ShowUI, because SetData and UpdateGiftLogInfo take the friend from the
        // memory and not from a parameter.
        Friend = friend;
        UI.Dialog.ShowUI<GetGiftDialog>(ThisInfo);
    }

    public override void SetData()
    {
        if (Friend.Figure is { } hero) figure.ShowSingleHero(hero);
        labSaying.Text = $"{UIData.ColorText(Label.Escape(Friend.GetNickName()), "7A2518")}：\n一点心意，脚钱得你来付。";
        UpdateGiftLogInfo();
    }

    public override void Renew() => scrollContent.RefreshItemData();

    public void UpdateGiftLogInfo()
    {
        goEmpty.Active = !Friend.HasGift;
        scrollContent.Refill(Friend.GetGiftList());
    }

    protected override void OnCreate() => this.Hear(Follow, EventEnum.Friend_OnReceiveGift, EventEnum.Friend_OnDelete);

    // When a friendship ends, gifts that wait go back.
    void Follow()
    {
        if (Friend.IsMyFriend) UpdateGiftLogInfo();
        else CloseScreen();
    }

    sealed class Memory
    {
        public FriendInfo Friend = null!;
    }
}

/// <summary>A gift with what it costs to take it.</summary>
public sealed class GetGiftItem : ListItem<FriendGiftInfo>
{
    public GiftFace face = null!;
    public Label txtName = null!, txtCost = null!;
    public Picture imgCostIcon = null!;

    public override void RefreshData()
    {
        face.Show(Info.ItemInfo?.Data, Info.ItemInfo?.Amount, Info.ArtifactInfo);
        txtName.Text = Info.Item?.Data.Name ?? "";
        imgCostIcon.Node.Parent!.Active = Info.Cost is not null;
        // Without a cost, the icon and the price keep what they last showed; only the switched
        // parent node tells the difference.
        if (Info.Cost is not { } cost) return;
        imgCostIcon.Show(cost.Data.Icon.Content);
        string price = $"{cost.Amount:#,0}";
        // Red only while too little is held: at a price of 1,200, holding 1,199 shows red and
        // holding 1,200 shows plain.
        txtCost.Text = cost.Data.NowAmount < cost.Amount ? UIData.StrColorRed + price + UIData.StrColorEnd : price;
    }

    public void GetGift()
    {
        // Held in a local, so that the reply names this gift even if the row has been given
        // another by then.
        var gift = Info;
        switch (gift.GetStatus())
        {
            case FriendGiftGetStatus.AlreadyGot: TextTip.Show("已经领取过了"); break;
            case FriendGiftGetStatus.NoGold: GameUIInterface.ShowNoGoldTip(); break;
            case FriendGiftGetStatus.NoGem: GameUIInterface.ShowNoGemTip(); break;
            case FriendGiftGetStatus.NoCurrency: TextTip.Show("领取所需货币不足"); break;
            default: gift.Get(ThenUpdate(() => GetItemDialog.Show("获得礼物", [new RewardItemInfo(gift.Item!)]))); break;
        }
    }

    public void DeleteGift()
    {
        var gift = Info;
        var onDone = ThenUpdate(null);
        NoticeTip.Show(NoticeTipData.Loss("该礼物将消失，是否确定？", () => gift.DeleteGift(onDone)));
    }

    /// <summary>
    /// Looks up the dialog at once, while the row is still below it, since the reply may come when
    /// the row has gone. A failed request changes nothing. After a success the list is refilled
    /// only if the dialog still exists, but next runs either way.
    /// </summary>
    Action<bool> ThenUpdate(Action? next)
    {
        var dialog = Node.GetAbove<GetGiftDialog>()!;
        return isDone =>
        {
            if (!isDone) return;
            if (!dialog.IsDestroyed) dialog.UpdateGiftLogInfo();
            next?.Invoke();
        };
    }
}

/// <summary>An item, an artifact or nothing, in one place.</summary>
public sealed class GiftFace : Component
{
    public CommonItemIcon itemIcon = null!;
    public CommonArtifactIcon artifactIcon = null!;

    public void Show(ItemData? item, int? amount, ArtifactInfo? artifact)
    {
        // Both icons are switched on each call, so a reused face drops what it showed before; with
        // neither an item nor an artifact, both are hidden.
        itemIcon.SetShown(item is not null);
        if (item is not null) itemIcon.SetItemIconData(item, amount);
        artifactIcon.SetShown(artifact is not null);
        artifactIcon.SetData(artifact);
    }
}
