namespace GameUI;

/// <summary>An ingredient of a recipe: how many the player has and how many it takes; while too few, a button that leads to more.</summary>
public sealed class BranchItem : Component
{
    public CommonItemIcon itemIcon = null!;
    public Label labNowAcount = null!;
    public Node goMore = null!;

    public void SetData(ItemData item, int needed)
    {
        itemIcon.SetItemIconData(item);
        labNowAcount.Text = GoodsText.HeldOf(item.NowAmount, needed);
        goMore.Active = item.NowAmount < needed;
    }

    public void ShowSources() => GetPlaceDialog.Show(itemIcon.data!);
}
