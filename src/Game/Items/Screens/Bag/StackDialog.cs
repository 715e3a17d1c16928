namespace GameUI;

/// <summary>Does something with a chosen number of one item from the bag. Its layout is the part StackWindow.</summary>
public abstract class StackDialog : DialogUI
{
    public CommonItemIcon itemIcon = null!;
    public Label labNowAmount = null!, labIntro = null!;
    public AmountChooser chooser = null!;

    protected ItemData Item { get; private set; } = null!;

    protected void SetData(ItemData data, int maxCount)
    {
        Item = data;
        itemIcon.SetItemIconData(data);
        labNowAmount.Text = GoodsText.Owned(data.NowAmount);
        labIntro.Text = data.GetDescription();
        chooser.SetRange(Math.Min(1, maxCount), maxCount);
    }
}
