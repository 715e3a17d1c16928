/*
 * Builds a row for each theme when the page is shown and hands it the theme's data; from then on
 * the row asks the bag how its theme stands. A purchase redraws just the row that made it. Putting
 * a theme to use goes through the bag, which raises ThemePageChange, and every enabled row then
 * sets its buttons anew.
 */
namespace ShootMerge;

/// <summary>The themes of the blocks, to buy with gems and to choose from.</summary>
public sealed class PackageDialog : UIBehaviour
{
    public Node list = null!;
    public Template preItem = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/PackageStoreDialog");

    public override void OnUIShow()
    {
        foreach (var theme in ModMenu.Item.GetItems(ItemType.Theme)) preItem.Build(list).Get<ItemPackageTime>()!.UpdateCell(theme);
    }
}

/// <summary>A theme, with a few of its blocks.</summary>
public sealed class ItemPackageTime : Component
{
    public Label title = null!, des = null!, price = null!;
    public Node btnBuy = null!, btnUse = null!, used = null!;

    /// <summary>The blocks that show the theme, and their numbers.</summary>
    public List<BlockItem> samples = [];
    public int[] numbers = [];

    int themeId;

    public void UpdateCell(ItemData theme)
    {
        themeId = theme.ID;
        title.Text = theme.Name;
        des.Text = theme.Des;
        price.Write(theme.Price);
        // Zip stops at the shorter of the two lists, so a block without a number of its own is not
        // initialised here.
        foreach (var (block, number) in samples.Zip(numbers)) block.Init(number, themeId);
        SetState();
    }

    public void OnClickBuy()
    {
        switch (ModMenu.Bag.BuyThemeById(themeId))
        {
            case ErrorType.Success:
                // Buying leaves the theme in use as it was and raises no ThemePageChange, so this
                // row has to redraw itself.
                SetState();
                Stats.Unlock_Skin.Trigger(("id", themeId));
                AudioManager.Play("ui/reward");
                break;
            case ErrorType.GemNotEnough:
                ShopDialog.Show();
                break;
        }
    }

    public void OnClickUsed()
    {
        // No SetState is needed here: UseTheme raises ThemePageChange before it returns, which
        // updates both this row and the one used until now.
        if (ModMenu.Bag.UseTheme(themeId)) Stats.Change_Skin.Trigger(("id", themeId));
    }

    protected override void OnEnable() => EventManager.ThemePageChange.Register(ThemePageChange);

    protected override void OnDisable() => EventManager.ThemePageChange.Remove(ThemePageChange);

    void ThemePageChange(ClientEvent evt, object?[] args) => SetState();

    void SetState()
    {
        // One node at most is active; an Unknown theme shows none of the three.
        var state = ModMenu.Bag.GetThemeState(themeId);
        btnBuy.Active = state == ThemeState.NoHave;
        btnUse.Active = state == ThemeState.Common;
        used.Active = state == ThemeState.Used;
    }
}
