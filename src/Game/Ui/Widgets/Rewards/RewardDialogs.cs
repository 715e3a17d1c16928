namespace GameUI;

/// <summary>What the dialogs that list rewards share: a row of icons for a few, a list for more.</summary>
public abstract class RewardListDialog : DialogUI
{
    const int MostInARow = 5;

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

    public override void ResumeUI()
    {
        base.ResumeUI();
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
        bool isRow = list.Count <= MostInARow;
        goSimpleItems.Active = isRow;
        goLooplist.Active = !isRow;
        fill = isRow ? () => ShowRow(list) : () => scrollContent.setData(list);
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

/// <summary>Shows what the player has received.</summary>
public sealed class GetItemDialog : RewardListDialog
{
    /// <summary>Lines for below the title: the usual one, and that of tasks.</summary>
    public static readonly string[] strContentTips = ["恭喜你获得以下物品", "恭喜你完成任务并获得以下奖励"];

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetItem,
        ["UI/Dialog/Common/DialogBackGroundNoClick", "UI/Dialog/Common/GetItemDialog"]) { IsOnCloseClear = true };

    readonly Queue<(string Title, string Tip, List<RewardItemInfo> Rewards)> waiting = [];

    public static GetItemDialog? instance { get => field.OrNull(); private set; }

    /// <summary>Shows rewards; those that come while others are shown wait for their turn.</summary>
    public static void Show(string title, List<RewardItemInfo> rewards, string? contentTip = null)
    {
        string tip = contentTip ?? strContentTips[0];
        if (instance is { IsWorking: true, listReward: not null } open) open.waiting.Enqueue((title, tip, rewards));
        else UI.Dialog.ShowUI<GetItemDialog>(ThisInfo, dialog => dialog.SetListData(title, tip, rewards));
    }

    [NotASetting] public List<RewardItemInfo>? listReward { get; private set; }

    public void SetListData(string title, string contentTip, List<RewardItemInfo> list)
    {
        ShowList(title, contentTip, list);
        if (list is null) return;
        listReward = list;
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        Node.After(0.05f, () => { foreach (var reward in list) reward.OnUIGet(); });
    }

    /// <summary>Goes on to the next rewards or closes; for its button.</summary>
    public void GetItemDialogButtonOK()
    {
        if (waiting.TryDequeue(out var next)) SetListData(next.Title, next.Tip, next.Rewards);
        else CloseScreen();
    }

    protected override void OnCreate() => instance = this;
    protected override void OnDestroy() { if (instance == this) instance = null; }
}

/// <summary>Shows what the player would receive.</summary>
public sealed class GetItemPreviewDialog : RewardListDialog
{
    public static readonly string[] strContentTips = ["你将获得以下物品", "完成任务后你将获得以下奖励"];

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GetItemPreview,
        ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Common/GetItemPreviewDialog"]) { IsOnCloseClear = true };

    public static void Show(string title, List<ItemAmount> rewards, string? contentTip = null)
    {
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        UI.Dialog.ShowUI<GetItemPreviewDialog>(ThisInfo, dialog => dialog.SetListData(title, contentTip ?? strContentTips[0], rewards));
    }

    public void SetListData(string title, string contentTip, List<ItemAmount> list) => ShowList(title, contentTip, list);
    public void GetItemDialogButtonOK() => CloseScreen();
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
