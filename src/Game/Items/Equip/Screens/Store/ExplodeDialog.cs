/*
 * Shows a piece with the goods that melting it would return, then melts it and shows what really
 * came back. Show sets the piece with no goods, and Foretell fills them in when the reply arrives.
 * A click on the button leads through the checks to Melt, whose reply clears the piece, plays the
 * fire and ends in SetData with no piece and the rewards. A null mEquipInfo therefore means that
 * nothing is left to melt.
 */
namespace GameUI;

/// <summary>Tells what would be left of a piece, and melts it down.</summary>
public sealed class ExplodeDialog : DialogUI
{
    const float MeltingSeconds = 2.5f;

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_ExplodeDialog, [BackGroundNoClick, "UI/Dialog/Equip/ExplodeDialog"]);

    EquipInfo? mEquipInfo;

    public EquipmentIcon Icon = null!;
    public CommonItemIcon[] Goods = [];
    public Label labName = null!;
    public Button Explode = null!;
    public Node CloseBtn = null!, goHint = null!;

    /// <summary>The fire that flares up, and the piece's way down into it.</summary>
    public Node ExplodeSuccess = null!;
    public Motion sinking = null!;

    public static void Show(EquipInfo info) => UI.Dialog.ShowUI<ExplodeDialog>(ThisInfo, dialog => dialog.SetData(info, []));

    public override void SetData()
    {
        // A worn piece gets no forecast, so its goods stay empty and the hint stays visible.
        if (mEquipInfo is { IsBind: false }) Foretell(mEquipInfo);
    }

    public void OnExplodeOnClick()
    {
        if (!FeatureDoor.IsOpen(Client.Equip.GetDefuseFunc())) return;
        if (mEquipInfo is null) TextTip.Show("请选择需分解的装备");
        else if (mEquipInfo.IsBind) NoticeTip.Show(new("英雄已经穿戴该装备", 1, "确认", null));
        else if (mEquipInfo.IsRare) NoticeTip.Show(NoticeTipData.Loss("是否分解该高品质装备", Melt));
        else if (mEquipInfo.EnhantLevel > 0) NoticeTip.Show(NoticeTipData.Loss("装备已经强化,是否继续？", Melt));
        else Melt();
    }

    void Foretell(EquipInfo piece) => Client.Equip.GetDefuseRewards([piece], (isDone, rewards) =>
    {
        // A late forecast is dropped once the piece has been melted or replaced, or it would
        // overwrite the goods really returned.
        if (!isDone || IsDestroyed || mEquipInfo != piece) return;
        labName.Text = $"分解{piece.Data.Name}可得";
        ShowGoods(rewards!);
    });

    void Melt() => Client.Equip.Defuse([mEquipInfo!], (isDone, rewards) =>
    {
        if (!isDone || IsDestroyed) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_EquipStore_Breakdown);
        // Cleared before ShowMelting, which greys the button by this field. The button stays grey
        // after the fire, while the close button returns when SetData ends the melting.
        mEquipInfo = null;
        ShowMelting(true);
        sinking.Restart();
        After(MeltingSeconds, () => SetData(null, rewards!));
    });

    void SetData(EquipInfo? piece, List<RewardItemInfo> returned)
    {
        mEquipInfo = piece;
        Icon.SetInfo(piece);
        Icon.SetShown(piece is not null);
        labName.Text = piece?.Data.Name ?? "分解所得";
        ShowGoods(returned);
        ShowMelting(false);
    }

    void ShowGoods(List<RewardItemInfo> returned)
    {
        goHint.Active = returned.Count == 0;
        Goods.ShowEach(returned, static (slot, goods) => slot.SetItemIconData(goods.Data, goods.Amount));
    }

    void ShowMelting(bool isMelting)
    {
        ExplodeSuccess.Active = isMelting;
        Explode.SetGrey(mEquipInfo is null);
        CloseBtn.Active = !isMelting;
    }
}
