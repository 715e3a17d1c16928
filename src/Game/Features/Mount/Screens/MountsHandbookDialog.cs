/*
 * Lists all kinds of mounts with the number owned, and lets the player call a missing one. The
 * dialog refills the list from the mount module, and each MountsHandbookItem looks up for itself
 * whether its kind is owned. A press runs Seek, which offers the call for souls or shows the
 * sources; a successful call ends in GetMountBoard.
 */
namespace GameUI;

/// <summary>All kinds of mounts; those that the player lacks are dim.</summary>
public sealed class MountsHandbookDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MountsHandbook, [BackGroundNoClick, "UI/Dialog/Mounts/MountsHandbookDialog"]);

    public LoopListContent Content = null!;
    public Label txtCount = null!;

    public static void Show() => UI.Dialog.ShowUI<MountsHandbookDialog>(ThisInfo);

    public override void SetData()
    {
        var kinds = Client.Mount.MountDatas.Values.ToList();
        Content.Refill(kinds, popsUp: true);
        txtCount.Text = $"已结识 {Client.Mount.MountInfos.Count}/{kinds.Count} · 点击坐骑查看获取途径，灵魂攒够了就能召来";
    }

    public override void Renew() => SetData();
}

public sealed class MountsHandbookItem : ListItem<MountData>
{
    static readonly Color Lacking = new(0.5f, 0.5f, 0.5f, 1);

    public Label TxtName = null!, txtSouls = null!;
    public Node goSouls = null!;
    public Picture ImgIcon = null!, imgGround = null!, imgFrame = null!;

    public override void RefreshData()
    {
        var owned = Client.Mount.MountInfos.GetValueOrDefault(Info.ID);
        TxtName.Text = Label.Escape(owned?.Name ?? Info.Name);
        ImgIcon.Show(Info.Icon);
        MountCard.Paint(imgGround, imgFrame, Info);
        // Souls are shown only for a missing kind that has a price, as stock over price: 30 held
        // of 50 reads 30/50.
        goSouls.Active = owned is null && Info.CallPrice is not null;
        if (Info.CallPrice is { } price) txtSouls.Text = $"{price.Data.NowAmount}/{price.Amount}";
        ImgIcon.Color = imgGround.Color = imgFrame.Color = owned is null ? Lacking : Color.White;
    }

    /// <summary>Has one that the player lacks come for its souls, or tells where it is found.</summary>
    public void Seek()
    {
        // An owned kind, one without a price and one that can't be paid for yet all lead to the
        // sources instead.
        if (!Client.Mount.MountInfos.ContainsKey(Info.ID) && Info.CallPrice is { Payable: > 0 } price)
            NoticeTip.Show(NoticeTipData.Price($"用{price.Data.Name}x{price.Amount}召来{Info.Name}？", Call, "召来"));
        else GetPlaceDialog.Show(Info.RewardItem);
    }

    void Call() => Client.Mount.CallMount(Info.ID, isDone =>
    {
        // No item is passed, as the mount is new and wasn't turned into souls.
        if (isDone) GetMountBoard.Show(Info, null);
    });
}
