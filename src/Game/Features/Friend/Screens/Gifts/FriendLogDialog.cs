namespace GameUI;

/// <summary>The gifts given and received, day by day.</summary>
public sealed class FriendLogDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_FriendLog, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Friend/FriendLogDialog"]);

    List<FriendLog> logs = [];

    public Node NoLogs = null!;
    public Label txtTitle = null!;
    public LoopListContent content = null!;

    /// <param name="logs">The newest first.</param>
    public static void Show(List<FriendLog>? logs) => UI.Dialog.ShowUI<FriendLogDialog>(ThisInfo, dialog => dialog.logs = logs ?? []);

    /// <summary>The logs, with a time and a blank before the first of each day.</summary>
    public static List<object?> WithDays(List<FriendLog> logs) =>
    [
        .. logs.GroupBy(static log => log.Time.ToDateTime().Date)
            .SelectMany(static day => (object?[])[day.First().Time, null, .. day]),
    ];

    public override void SetData()
    {
        txtTitle.Text = $"{Client.Friend.GetFunc()!.DisplayName}日志";
        NoLogs.Active = logs.Count == 0;
        content.setData(WithDays(logs), false);
    }
}

/// <summary>A gift, or the heading of a day, which also takes the blank row below it.</summary>
public sealed class FriendLogItem : BaseLoopListItem
{
    public Label labTime = null!, labLog = null!, labDate = null!;
    public Node goTitle = null!, goTip = null!;
    public Picture imgGift = null!;
    public Color nameColor;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        (goTitle.Active, goTip.Active) = (data is long, data is FriendLog);
        if (data is long time) labDate.Text = $"{time.ToDateTime():M月d日}";
        if (data is not FriendLog log) return;
        labTime.Text = $"【{log.Time.ToDateTime():HH:mm:ss}】";
        labLog.Text = log.GetDescription(UIData.Get16Color(nameColor));
        imgGift.Show(log.Gift?.Icon.Content);
    }
}
