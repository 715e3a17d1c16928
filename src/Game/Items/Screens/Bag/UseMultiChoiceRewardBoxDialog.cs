namespace GameUI;

/// <summary>Lets the player take one thing out of a box.</summary>
public sealed class UseMultiChoiceRewardBoxDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_UseMultiChoiceRewardBox,
        [BackGround, "UI/Dialog/Package/UseMultiChoiceRewardBoxDialog"]) { IsOnCloseClear = true };

    ItemData box = null!;

    public Label labTitle = null!;
    public LoopListContent scrollContent = null!;

    /// <summary>How many choices fit into a line; fewer stand in its middle.</summary>
    public int mostInARow = 5;

    /// <summary>The place of the marked choice.</summary>
    [NotASetting] public int Index { get; private set; }

    public static void Show(ItemData box) => UI.Dialog.ShowUI<UseMultiChoiceRewardBoxDialog>(ThisInfo, dialog => dialog.SetListData(box));

    public void SetSelected(int index)
    {
        Index = index;
        scrollContent.RefreshItemData();
    }

    public void GetItemDialogButtonOK()
    {
        CloseScreen();
        box.MyInfo?.Use(1, [Index], PackageBoard.Refresh);
    }

    void SetListData(ItemData box)
    {
        var choices = Client.Item.MultiChoiceRewardBoxes[box.ID];
        this.box = box;
        labTitle.Text = box.Name;
        Index = 0;
        scrollContent.ShowCentered(choices, mostInARow);
    }
}

/// <summary>One of the things in such a box; it is described while it is held down.</summary>
public sealed class MultiChoiceRewardBoxListItem : BaseLoopListItem
{
    public CommonItemIcon item = null!;
    public HeldTip tip = null!;
    public Node ObjSelected = null!;

    UseMultiChoiceRewardBoxDialog Dialog => Node.GetAbove<UseMultiChoiceRewardBoxDialog>()!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        var choice = (ItemAmount)data;
        item.SetItemIconData(choice.Data, choice.Amount);
        tip.Show = () => ItemInfoTipDialog.Show(choice.Data, Node);
        RefreshData();
    }

    public override void RefreshData() => ObjSelected.Active = itemIndex == Dialog.Index;
    public void Choose() => Dialog.SetSelected(itemIndex);
}
