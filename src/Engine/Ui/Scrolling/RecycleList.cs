using System.Numerics;

namespace Engine;

/// <summary>
/// Shows any number of entries with only as many row nodes as are seen. It sits on the content of a <see cref="ScrollView"/>;
/// rows that scroll out at one end come in again at the other, filled with other entries.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class RecycleList : Component, IBeforeDrawing
{
    readonly List<Node> rows = [];
    readonly List<int> entries = []; // what each row shows
    LineLengths lines;
    Action<Node, int>? fill;
    int count, used; // rows beyond those in use wait switched off
    Vector2 laidOut;

    /// <summary>The row that all others are copied from; it isn't shown itself.</summary>
    public Node? Row { get; set { if (field != value) { field = value; DropRows(); } } }

    /// <summary>How many entries stand side by side.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>Whether a last line with fewer entries stands in the middle.</summary>
    public bool CentersLastLine { get; set; }

    /// <summary>The length of a line along the scrolling; 0 for the row's own.</summary>
    public float LineLength { get; set; }

    /// <summary>The space between two lines.</summary>
    public float Gap { get; set; }

    /// <summary>How many lines are kept ready beyond each end of what is seen.</summary>
    public int Spare { get; set; } = 1;

    /// <summary>Gives the length of a line where they differ; the rows take it on.</summary>
    [NotASetting] public Func<int, float>? Measure { get; set; }

    /// <summary>
    /// Gives more room before a line, for what stands between lines; that before the line after the last one ends the list.
    /// </summary>
    [NotASetting] public Func<int, float>? Space { get; set; }

    /// <summary>Keeps the rows of entries from this number on switched off, for lists that appear row by row.</summary>
    [NotASetting] public int Revealed { get; set { if (value < field) Forget(); field = value; } } = int.MaxValue;

    /// <summary>How many rows it needs at once.</summary>
    public int RowsInUse => used;

    /// <summary>How many entries it shows.</summary>
    public int Count => count;

    /// <summary>The rows it has made; those that are switched off wait to be used.</summary>
    public IReadOnlyList<Node> Rows => rows;

    /// <summary>The scroll view around it.</summary>
    public ScrollView? View => Node.Parent?.GetAbove<ScrollView>();

    /// <summary>Shows this many entries; the callback fills a row with the entry of a number.</summary>
    public void Show(int entryCount, Action<Node, int> fillRow)
    {
        count = entryCount;
        fill = fillRow;
        Forget();
        laidOut = default;
        if (Node.IsActive) Update();
    }

    /// <summary>The row that shows an entry now, or null.</summary>
    public Node? RowOf(int entry)
    {
        int row = entry < 0 ? -1 : entries.IndexOf(entry); // rows out of use hold -1
        return row >= 0 ? rows[row] : null;
    }

    /// <summary>Scrolls until an entry's line is the first one seen, as far as there is enough behind it.</summary>
    public void ScrollTo(int entry, bool smoothly = false)
    {
        Update();
        if (View is not { } view || count == 0) return;
        var offset = view.Offset;
        offset[Axis] = lines.Start(Math.Clamp(entry, 0, count - 1) / Columns);
        view.ScrollTo(offset, smoothly);
        if (!smoothly) Update();
    }

    protected internal override void OnCreate() { if (Row != null) Row.Active = false; }
    protected internal override void OnEnable() => World.Get<UiSystem>().Add(this);
    protected internal override void OnDisable() => World.Get<UiSystem>().Remove(this);

    void IBeforeDrawing.BeforeDrawing() => Update();

    int Axis => View is { Horizontal: true, Vertical: false } ? 0 : 1;

    void Update()
    {
        if (fill is null || Row is not { IsDestroyed: false, Rect: { } model } || View is not { } view) return;
        float window = view.Node.Rect!.Size[Axis];
        var size = new Vector2(Node.Rect!.Size[1 - Axis], window);
        if (size != laidOut) LayOut(model, window);
        laidOut = size;
        if (count == 0) return;

        int first = Columns * Math.Clamp(lines.At(view.Offset[Axis]) - Spare, 0, Math.Max(lines.Count - used / Columns, 0));
        for (int entry = first; entry < first + used; entry++)
        {
            int row = entry % used;
            bool isSeen = entry < count && entry < Revealed;
            while (isSeen && rows.Count <= row) AddRow();
            if (row >= rows.Count || entries[row] == entry) continue;
            entries[row] = isSeen ? entry : -1;
            rows[row].Active = isSeen;
            if (!isSeen) continue;
            Place(rows[row].Rect!, entry);
            fill(rows[row], entry);
        }
    }

    /// <summary>Measures the lines and sees to it that there are enough rows.</summary>
    void LayOut(UiRect model, float window)
    {
        int axis = Axis, lineCount = (count + Columns - 1) / Columns;
        lines = new(lineCount, MathF.Max(LineLength > 0 ? LineLength : model.Size[axis], 1), Gap, Measure, Space);
        var size = Node.Rect!.Size;
        size[axis] = lines.Total;
        Node.Rect.Size = size;
        used = Math.Min(lines.MostWithin(window) + 2 * Spare, lineCount) * Columns;
        for (int i = used; i < rows.Count; i++) rows[i].Active = false;
        Forget();
    }

    void AddRow()
    {
        rows.Add(Row!.Copy(Node, false));
        entries.Add(-1);
    }

    /// <summary>Has all rows filled again.</summary>
    void Forget()
    {
        for (int i = 0; i < entries.Count; i++) entries[i] = -1;
    }

    void DropRows()
    {
        foreach (var row in rows) row.Destroy();
        rows.Clear();
        entries.Clear();
        laidOut = default;
    }

    /// <summary>Puts a row into its cell as its anchors would place it in a parent of that size.</summary>
    void Place(UiRect rect, int entry)
    {
        int axis = Axis, across = 1 - axis, line = entry / Columns;
        float cell = Node.Rect!.Size[across] / Columns;
        var model = Row!.Rect!;
        bool stretched = model.AnchorMin[across] != model.AnchorMax[across];
        float width = stretched ? cell + model.SizeDelta[across] : model.Size[across];
        var size = rect.Size;
        size[across] = width;
        rect.AnchorMin = rect.AnchorMax = new(0, 1);
        rect.Size = size;
        rect.Place(axis, lines.Start(line), Measure is null ? rect.Size[axis] : Measure(line));
        float missing = CentersLastLine ? Math.Max((line + 1) * Columns - count, 0) : 0;
        rect.Place(across, (entry % Columns + missing / 2) * cell + (cell - width) / 2, width);
    }
}
