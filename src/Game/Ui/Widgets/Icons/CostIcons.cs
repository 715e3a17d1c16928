namespace GameUI;

/// <summary>An item that something costs: how many the player has, in red while they don't suffice, and how many it takes.</summary>
public abstract class CostIcon : Component
{
    public Label? TxtAmount { get; set; }
    public Picture ImgIcon { get; set; } = null!;

    /// <summary>The colors of the number: six digits.</summary>
    public string GreenColor { get; set; } = "3CE358";
    public string RedColor { get; set; } = "FF0000";

    [NotASetting] public ItemData? itemData { get; private set; }
    [NotASetting] public int consumeAmount { get; private set; }

    public virtual void SetData(ItemData? itemData, int consumeAmount)
    {
        if (itemData is null) return;
        this.itemData = itemData;
        this.consumeAmount = consumeAmount;
        ImgIcon.Show(itemData.Icon.Content);
        RefreshAmount();
    }

    public void RefreshAmount()
    {
        if (itemData is null) return;
        int owned = itemData.NowAmount;
        TxtAmount.Write($"<color=#{(owned < consumeAmount ? RedColor : GreenColor)}>{owned}</color>/{consumeAmount}");
    }
}

/// <summary>A click shows where to get more.</summary>
public sealed class CommonItemIconBuyClick : CostIcon, IClickable
{
    public void OnClick(Pointer pointer)
    {
        if (itemData is not null) GetPlaceDialog.Show(itemData, RefreshAmount);
    }
}

/// <summary>Describes the item while it is held down.</summary>
public sealed class CommonItemIconConsume : CostIcon
{
    public Picture? ImgFrame { get; set; }

    /// <summary>Where the tip stands.</summary>
    public Node? TipPos { get; set; }

    public override void SetData(ItemData? itemData, int consumeAmount)
    {
        base.SetData(itemData, consumeAmount);
        if (itemData is null) return;
        ImgFrame.Show(itemData.Icon.Frame);
        if (ImgIcon != null) ImgIcon.Cut = itemData.Icon.IsClip ? PictureCut.Corners : PictureCut.None;
    }

    protected override void OnCreate() =>
        Node.GetOrAdd<HeldTip>().Show = () => itemData is null ? null : ItemInfoTipDialog.Show(itemData, TipPos ?? Node);
}
