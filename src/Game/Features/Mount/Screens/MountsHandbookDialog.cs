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
        Content.setData(Client.Mount.MountDatas.Values.ToList());
        txtCount.Text = $"已结识 {Client.Mount.MountInfos.Count}/{Client.Mount.MountDatas.Count} · 点击坐骑查看获取途径";
    }
}

public sealed class MountsHandbookItem : ListItem<MountData>
{
    static readonly Color Lacking = new(0.5f, 0.5f, 0.5f, 1);

    public Label TxtName = null!;
    public Picture ImgIcon = null!, imgGround = null!, imgFrame = null!;

    public override void RefreshData()
    {
        var owned = Client.Mount.MountInfos.GetValueOrDefault(Info.ID);
        TxtName.Text = Label.Escape(owned?.Name ?? Info.Name);
        ImgIcon.Show(Info.Icon);
        MountCard.Paint(imgGround, imgFrame, Info);
        ImgIcon.Color = imgGround.Color = imgFrame.Color = owned is null ? Lacking : Color.White;
    }

    public void ShowSources() => GetPlaceDialog.Show(Info.RewardItem);
}
