namespace GameUI;

/// <summary>
/// Goods in a list of which some are to be used: a click takes one more, the minus one less, and both repeat while they are held.
/// It only shows the choice; that is kept by its data, since entries are used again while the list scrolls.
/// </summary>
public abstract class AmountChoiceItem : BaseLoopListItem
{
    public CommonItemIcon itemIcon = null!;
    public Label amount = null!, worth = null!;
    public Button addButton = null!, cutButton = null!;

    public void AddButton()
    {
        if (Add()) RefreshData();
        else addButton.StopRepeating();
    }

    public void CutButton()
    {
        Remove();
        RefreshData();
    }

    /// <summary>Takes one more, or tells the player why not.</summary>
    protected abstract bool Add();

    protected abstract void Remove();

    protected void Show(ItemData item, int chosen, int held, int worthOfOne)
    {
        itemIcon.SetItemIconData(item);
        ShowAmounts(chosen, held, worthOfOne);
    }

    protected void ShowAmounts(int chosen, int held, int worthOfOne)
    {
        amount.Text = chosen > 0 ? $"{UIData.StrColorLightGreen}{chosen}{UIData.StrColorEnd}/{held}" : $"{held}";
        worth.Text = $"+{worthOfOne}";
        cutButton.SetShown(chosen > 0);
    }
}
