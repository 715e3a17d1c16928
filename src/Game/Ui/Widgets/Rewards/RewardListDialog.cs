namespace GameUI;

/// <summary>What the dialogs that list rewards share: a row of icons for a few, a list for more.</summary>
public abstract class RewardListDialog : DialogUI
{
    const int Few = 5, MostInARow = 6;

    Action? fill;
    bool wasHidden;

    /// <summary>The list with all around it, and the row of icons.</summary>
    public Node goLooplist { get; set; } = null!;
    public Node goSimpleItems { get; set; } = null!;

    public LoopListContent scrollContent { get; set; } = null!;
    public Label labTitle { get; set; } = null!;

    /// <summary>The line below the title.</summary>
    public Label labTip { get; set; } = null!;

    public override void HideUI()
    {
        scrollContent.ClearData();
        wasHidden = true;
        base.HideUI();
    }

    public override void Renew()
    {
        if (wasHidden) fill?.Invoke(); // a menu was over it, such as that of a new hero among the rewards
        wasHidden = false;
    }

    private protected void ShowList<T>(string title, string contentTip, List<T>? list) where T : ItemAmount
    {
        if (list is null)
        {
            Log.Error("************* Reward List is null ! ************");
            return;
        }
        labTitle.Write(title);
        labTip.Write(contentTip);
        bool isRow = list.Count <= Few;
        goSimpleItems.Active = isRow;
        goLooplist.Active = !isRow;
        fill = isRow ? () => ShowRow(list) : () => scrollContent.ShowCentered(list, MostInARow, isIenum: true);
        fill();
        wasHidden = false;
    }

    void ShowRow<T>(List<T> list) where T : ItemAmount
    {
        for (int i = 0; i < goSimpleItems.Children.Count; i++)
        {
            var slot = goSimpleItems.Children[i];
            slot.Active = i < list.Count;
            if (i < list.Count) slot.Get<RewardListItem>()?.OnSetItemData(i, list[i]);
        }
    }
}

/// <summary>A reward with its amount; it is described while it is held down.</summary>
public sealed class RewardListItem : ListItem<ItemAmount>
{
    public CommonItemIcon item { get; set; } = null!;

    /// <summary>Where the tip stands.</summary>
    public Node? tipPos { get; set; }

    public override void RefreshData() => item.SetItemIconData(Info?.Data,
        Info is BossRewardItem growing && WorldBossBoard.ShowWorldBossInfo is { } boss ? growing.GetAmount(boss) : Info?.Amount);

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.GetOrAdd<HeldTip>().Show = () => Info is null ? null : ItemInfoTipDialog.Show(Info.Data, tipPos ?? Node);
    }
}
