namespace GameUI;

/// <summary>Lets the player choose the stone that decides the quality of a piece that is about to be made.</summary>
public abstract class RatingStoneDialog : DialogUI
{
    EquipData equip = null!;
    Action<ItemData> take = null!;

    public LoopListContent ScrollContent = null!;

    public override void SetData() => ScrollContent.setData(Client.Item.GetItems(ItemType.RatingStone), false);

    /// <summary>Null when the stone suits the piece.</summary>
    public string? WhyNot(ItemData stone) =>
        stone.ItemParam > equip.MaxRating ? "当前天工超出装备的最高品质"
        : stone.ItemParam < equip.MinRating ? "当前天工低于装备的最低品质"
        : equip.IsOnlyRating ? "当前装备无需使用天工"
        : stone.ItemParam == equip.MinRating ? "当前装备最低也是这一品质"
        : null;

    public void Choose(ItemData stone)
    {
        if (WhyNot(stone) is { } reason) TextTip.Show(reason);
        else
        {
            take(stone);
            CloseScreen();
        }
    }

    private protected static void Show(BaseUIInfo info, EquipData equip, Action<ItemData> take) =>
        UI.Dialog.ShowUI<RatingStoneDialog>(info, dialog =>
        {
            dialog.equip = equip;
            dialog.take = take;
        });
}

/// <summary>The stones in a row.</summary>
public sealed class ChooseRatingStoneTwoDialog : RatingStoneDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_RatingStoneTwo, [BackGround, "UI/Dialog/Equip/ChooseRatingStoneTwoDialog"]);

    public static void Show(EquipData equip, Action<ItemData> take) => Show(ThisInfo, equip, take);
}

/// <summary>The stones in a list that scrolls, for more kinds than a row holds. Nothing opens it.</summary>
public sealed class ChooseRatingStoneDialog : RatingStoneDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_RatingStone, [BackGround, "UI/Dialog/Equip/ChooseRatingStoneDialog"]);

    public static void Show(EquipData equip, Action<ItemData> take) => Show(ThisInfo, equip, take);
}

/// <summary>A stone with how many the player has; grey when it doesn't suit.</summary>
public sealed class RatingStoneItem : ListItem<ItemData>
{
    public CommonItemIcon icon = null!;
    public Label labAmount = null!;

    RatingStoneDialog Dialog => Node.GetAbove<RatingStoneDialog>()!;

    public override void RefreshData()
    {
        icon.SetItemIconData(Info);
        labAmount.Write(Info.NowAmount);
        icon.SetGrey(Dialog.WhyNot(Info) is not null);
    }

    public void Choose() => Dialog.Choose(icon.data!);
}
