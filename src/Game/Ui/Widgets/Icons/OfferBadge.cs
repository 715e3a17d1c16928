namespace GameUI;

/// <summary>The ribbon on the corner of an offer.</summary>
public sealed class OfferBadge : Component
{
    public Picture imgRecommend = null!;
    public Label txtRecommend = null!;
    public Color colorHot, colorRec, colorRare, colorVip;

    public void Hide() => Node.Active = false;

    public void Show(ActivityShopItemState state)
    {
        Node.Active = state != ActivityShopItemState.Normal;
        (txtRecommend.Text, imgRecommend.Color) = state switch
        {
            ActivityShopItemState.HotSale => ("热销", colorHot),
            ActivityShopItemState.Recommend => ("推荐", colorRec),
            _ => ("稀有", colorRare),
        };
    }

    /// <summary>Says from which VIP level it can be had; nothing for 0.</summary>
    public void ShowVip(int level)
    {
        Node.Active = level > 0;
        txtRecommend.Text = $"V{level}尊享";
        imgRecommend.Color = colorVip;
    }
}
