namespace GameUI;

/// <summary>The gifts given and received, day by day.</summary>
public sealed class FriendLogDialog : DayLogDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_FriendLog, [BackGround, "UI/Dialog/Friend/FriendLogDialog"]);

    protected override SystemFunc Feature => Client.Friend.GetFunc()!;

    /// <param name="logs">The newest first.</param>
    public static void Show(List<FriendLog>? logs) => UI.Dialog.ShowUI<FriendLogDialog>(ThisInfo, dialog => dialog.SetListData(logs));
}

/// <summary>A line of that log, with the gift's picture.</summary>
public sealed class FriendLogItem : DayLogItem
{
    public Picture imgGift = null!;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        if (data is FriendLog log) imgGift.Show(log.Gift?.Icon.Content);
    }
}
