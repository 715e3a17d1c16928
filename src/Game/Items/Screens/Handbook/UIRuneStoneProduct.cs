/*
 * Shows the last item of a chain with its ingredients and fusion price, or with the levels that
 * drop it if it has no recipe. Show sets what both cases share and then branches; the presses are
 * handled in EquipmentDialog.
 */
namespace GameUI;

/// <summary>The recipe panel of the <see cref="EquipmentDialog"/>: the chain that was followed, and how to come by its last item.</summary>
public sealed class UIRuneStoneProduct : Component
{
    public LoopListContent topItems = null!;
    public CommonItemIcon itemIcon = null!;
    public BranchItem[] branchItem = [];
    public Node goTrail = null!, goNeedItems = null!;
    public DropPlaces getPlace = null!;
    public Label labName = null!, labCostText = null!, labButtonText = null!;
    public UIEffect_Equip equipEffect = null!;
    public Button make = null!;

    /// <summary>The line that joins the ingredients, and how far apart they stand.</summary>
    public UiRect sprLine = null!;
    public float spacing = 130;

    public void Show(List<ItemData> chain)
    {
        // The chain must hold at least one item.
        var item = chain[^1];
        bool hasRecipe = item.SubItems.Count > 0;
        goTrail.Active = chain.Count > 1;
        // The list gets a copy, because EquipmentDialog adds to its chain in place.
        topItems.setData(chain.ToList(), false, () => topItems.Index = chain.Count - 1);
        labName.Text = item.Name;
        goNeedItems.Active = hasRecipe;
        getPlace.SetShown(!hasRecipe);
        // Without a recipe the button leads back, so it isn't greyed.
        make.SetGrey(hasRecipe && item.GetQuickFuseState() != ItemFuseState.CanBeFused);
        if (hasRecipe) ShowRecipe(item);
        else
        {
            getPlace.Show(item);
            labButtonText.Text = "返回";
        }
    }

    /// <summary>
    /// While ingredients are missing, the price is that of the single fusion; in the other states,
    /// lack of gold included, it is QuickFuseGold.
    /// </summary>
    void ShowRecipe(ItemData item)
    {
        itemIcon.SetItemIconData(item);
        branchItem.ShowEach([.. item.SubItems.Zip(item.SubItemAmount)], static (slot, part) => slot.SetData(part.First, part.Second));
        // The line spans the gaps between ingredients: three at a spacing of 130 give 260, one
        // gives 0.
        sprLine.Size = sprLine.Size with { X = (item.SubItems.Count - 1) * spacing };
        (labButtonText.Text, labCostText.Text) = item.GetQuickFuseState() == ItemFuseState.NeedSubItem
            ? ("合成", $"合成花费：{Price(item.FusionGoldCost)}")
            : ("一键合成", $"一键合成花费：{Price(item.QuickFuseGold)}");
    }

    static string Price(int gold) => gold > 0 ? $"{gold}" : "免费";
}
