namespace GameUI;

/// <summary>What has happened in the guild, day by day.</summary>
public sealed class GuildLogDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_GuildLog, ["UI/Dialog/Common/DialogBackGround", "UI/Dialog/Guild/GuildLogDialog"]);

    public Label txtTitle = null!;
    public LoopListContent content = null!;

    public static void Show(List<GuildLog> listLogs) => UI.Dialog.ShowUI<GuildLogDialog>(ThisInfo, dialog => dialog.SetListData(listLogs));

    /// <summary>Before each day's lines stand its time and an empty row: the date takes the room of two.</summary>
    public static List<object?> RowsOf(List<GuildLog> logs)
    {
        List<object?> rows = [];
        DateTime? day = null;
        foreach (var log in logs)
        {
            if (log.Time.ToDateTime().Date != day) rows.AddRange([log.Time, null]);
            day = log.Time.ToDateTime().Date;
            rows.Add(log);
        }
        return rows;
    }

    public void SetListData(List<GuildLog> listLogs)
    {
        txtTitle.Text = $"{GuildToasts.Guild}日志";
        content.setData(RowsOf(listLogs), false);
    }
}

public sealed class GuildLogItem : BaseLoopListItem
{
    public Node goTitle = null!, goTip = null!;
    public Label labDate = null!, labTime = null!, labLog = null!;
    public Color nameColor;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        (goTitle.Active, goTip.Active) = (data is long, data is GuildLog);
        if (data is long time) labDate.Text = $"{time.ToDateTime():M月d日}";
        if (data is not GuildLog log) return;
        (labTime.Text, labLog.Text) = ($"【{log.Time.ToDateTime():HH':'mm':'ss}】", log.GetDescription(UIData.Get16Color(nameColor)));
    }
}

public sealed class ShowGuildLogButton : GuildButton
{
    protected override void Press(GuildInfo guild) => guild.GetEventLog(static (state, logs) =>
    {
        if (GuildCallBackMsg.Passes(state)) GuildLogDialog.Show(logs!);
    });
}
