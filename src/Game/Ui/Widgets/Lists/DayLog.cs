namespace GameUI;

/// <summary>A line in a feature's log.</summary>
public interface IDayLog
{
    long Time { get; }

    /// <param name="color">Six hexadecimal figures, for the names and numbers in it.</param>
    string GetDescription(string color);
}

/// <summary>A feature's log, day by day.</summary>
public abstract class DayLogDialog : DialogUI
{
    List<object?> rows = [];

    public Node NoLogs = null!;
    public Label txtTitle = null!;
    public LoopListContent content = null!;

    protected abstract SystemFunc Feature { get; }

    /// <summary>The logs, with a time and a blank before the first of each day.</summary>
    public static List<object?> WithDays(IEnumerable<IDayLog> logs) =>
    [
        .. logs.GroupBy(static log => log.Time.ToDateTime().Date)
            .SelectMany(static day => (object?[])[day.First().Time, null, .. day]),
    ];

    public void SetListData(IEnumerable<IDayLog>? logs) => rows = WithDays(logs ?? []);

    public override void SetData()
    {
        txtTitle.Text = $"{Feature.DisplayName}日志";
        NoLogs.Active = rows.Count == 0;
        content.setData(rows, false);
    }
}

/// <summary>A line, or the heading of a day, which also takes the blank row below it.</summary>
public class DayLogItem : BaseLoopListItem
{
    public Label labTime = null!, labLog = null!, labDate = null!;
    public Node goTitle = null!, goTip = null!;
    public Color nameColor;

    public override void OnSetItemData(int index, object data)
    {
        base.OnSetItemData(index, data);
        (goTitle.Active, goTip.Active) = (data is long, data is IDayLog);
        if (data is long time) labDate.Text = $"{time.ToDateTime():M月d日}";
        if (data is not IDayLog log) return;
        labTime.Text = $"【{log.Time.ToDateTime():HH:mm:ss}】";
        labLog.Text = log.GetDescription(UIData.Get16Color(nameColor));
    }
}
