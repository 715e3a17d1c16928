/*
 * Shows how many of a fragment its product takes and what the fusion costs, and starts the fusion.
 * Show admits only items that pass IsFor; SetData then derives the whole display from the fragment
 * and its product, and Renew does so again. FragFuseButton starts the fusion, and Answer closes
 * the dialog on success or leaves it open on failure.
 */
namespace GameUI;

/// <summary>Fuses fragments, such as the pages of a pattern, into the item that they make.</summary>
public sealed class FragFuseDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_FragFuse, [BackGround, "UI/Dialog/Package/FragFuseDialog"]);

    ItemData data = null!;

    public Label labTitle = null!;
    public BranchItem fragments = null!;
    public CommonItemIcon result = null!;
    public CostRow labCost = null!;
    public Node labNoticeText = null!;
    public Button fuse = null!;

    /// <summary>
    /// With several parents only the first is offered; IsFor has made sure that there is one.
    /// </summary>
    ItemData Product => data.ParentList[0];

    public static bool IsFor(ItemData data) => data is { ItemType: ItemType.EquipMat, ParentList.Count: > 0 };

    public static void Show(ItemData data)
    {
        if (IsFor(data))
            UI.Dialog.ShowUI<FragFuseDialog>(ThisInfo, dialog => dialog.data = data);
        else Log.Error($"物品类型：{data.ItemType}，可合成物品数：{data.ParentList.Count}");
    }

    public override void SetData()
    {
        // SubItems and SubItemAmount run in parallel: if the fragment is at index 1 and the
        // amounts are 1 and 20, it takes 20.
        int needed = Product.SubItemAmount[Product.SubItems.IndexOf(data)];
        labTitle.Text = $"合成{Product.Name}";
        fragments.SetData(data, needed);
        result.SetItemIconData(Product);
        labCost.SetData(Client.Item.Gold, Product.FusionGoldCost);
        labNoticeText.Active = data.NowAmount < needed;
        fuse.SetGrey(Product.GetFuseState() != ItemFuseState.CanBeFused);
    }

    public override void Renew() => SetData();

    public void FragFuseButton()
    {
        // The state is read anew at the press, since gold or fragments may have changed since
        // SetData.
        switch (Product.GetFuseState())
        {
            case ItemFuseState.NeedSubItem: TextTip.Show("碎片不足，无法合成"); break;
            case ItemFuseState.NoGold: TextTip.Show("金币不足，无法合成"); break;
            default: Product.Fuse(Answer); break;
        }
    }

    void Answer(bool isDone)
    {
        if (!isDone)
        {
            TextTip.ShowFailed("合成失败");
            return;
        }
        TextTip.Show("合成成功");
        CloseScreen();
    }
}
