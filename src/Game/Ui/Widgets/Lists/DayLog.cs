namespace GameUI;

/// <summary>A line in a feature's log. Colors are six hexadecimal figures, for the names and numbers in it.</summary>
public abstract class DayLog(JObject json)
{
    protected JObject Json { get; } = json;

    public long Time => Json["Time"].OptLong(0);

    public static string AddColor(string? value, string color) => string.IsNullOrEmpty(value) ? "" : $"<color=#{color}>{value}</color>";

    public abstract string GetDescription(string color);

    /// <summary>A player's name that stands under a key.</summary>
    protected string NameOf(string key, string color) => AddColor(Label.Escape(Json[key].OptString()), color);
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
    public static List<object?> WithDays(IEnumerable<DayLog> logs) =>
    [
        .. logs.GroupBy(static log => log.Time.ToDateTime().Date)
            .SelectMany(static day => (object?[])[day.First().Time, null, .. day]),
    ];

    public void SetListData(IEnumerable<DayLog>? logs) => rows = WithDays(logs ?? []);

    public override void SetData()
    {
        txtTitle.Text = $"{Feature.DisplayName}日志";
        NoLogs.Active = rows.Count == 0;
        content.Refill(rows);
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
        goTitle.Active = data is long;
        goTip.Active = data is DayLog;
        if (data is long time) labDate.Text = $"{time.ToDateTime():M月d日}";
        if (data is not DayLog log) return;
        labTime.Text = $"【{log.Time.ToDateTime():HH:mm:ss}】";
        labLog.Text = log.GetDescription(UIData.Get16Color(nameColor));
    }
}
