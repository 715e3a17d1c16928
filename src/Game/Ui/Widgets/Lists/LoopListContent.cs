using System.Collections;

namespace GameUI;

public enum ListDirection { Horizontal, Vertical }

/// <summary>
/// A list of any length that makes do with a few entries and moves them along while it scrolls.
/// It sits on the content of a scroll view: <c>list.setData(heroes)</c>.
/// </summary>
[Needs(typeof(UiRect))]
public sealed partial class LoopListContent : Component
{
    static readonly IList nothing = Array.Empty<object>();
    IList dataList = nothing;
    UIEffectDialog? effectDialog;
    readonly Action<Node, int> fillRow;
    Action? onDone;
    bool isFilling, isBone, isCentered;
    float untilNext;
    int index;

    public LoopListContent() => fillRow = FillRow;

    public ListDirection listDirection { get; set; } = ListDirection.Vertical;

    /// <summary>The room of an entry. 0 across the scrolling shares out what the view has.</summary>
    public float cellHeight { get; set; } = 100;
    public float cellWidth { get; set; } = 100;

    /// <summary>How many entries lie side by side.</summary>
    public int rowCount { get; set; } = 1;

    /// <summary>How many lines are kept ready beyond each end of what is seen.</summary>
    public int DumpItemN { get; set; } = 1;

    /// <summary>What its entries are.</summary>
    public ListItemName item { get; set; }

    /// <summary>Whether the entries appear one after the other.</summary>
    public bool IsIEnumerator { get; set; } = true;

    /// <summary>The seconds between two entries that appear, and by how much several columns can shorten it.</summary>
    public float eachTime { get; set; } = 0.02f;
    public float maxSpeedCount { get; set; } = 4;

    /// <summary>Where the first line stands; below 0 leaves room above a standing list.</summary>
    public float offset { get; set; }

    /// <summary>What is seen below the entries of a standing list while they leave room for it.</summary>
    public Node? below { get; set; }

    /// <summary>How much of it is seen along the scrolling: the length of the view that it is in.</summary>
    [NotASetting]
    public float PanelLength
    {
        get => View!.Node.Rect!.Size[IsVertical ? 1 : 0];
        set
        {
            var view = View!.Node.Rect!;
            view.Size = IsVertical ? view.Size with { Y = value } : view.Size with { X = value };
        }
    }

    /// <summary>Whether all entries stand and can be reached.</summary>
    public bool IsReady => isBone;

    /// <summary>Shows a list, which stays the caller's; calls back when all entries stand.</summary>
    public void setData(IList list, Action? onDone = null)
    {
        ClearData();
        if (list.Count == 0 || !Init()) return;
        dataList = list;
        if (below != null) below.Active = Start(LinesOf(list, rowCount)) + below.Rect!.Size.Y / 2 < PanelLength;
        this.onDone = onDone;
        isFilling = true;
        isBone = false;
        if (Node.IsActive) Fill(0);
    }

    public void setData(IList list, bool isIenum, Action? onDone = null)
    {
        IsIEnumerator = isIenum;
        setData(list, onDone);
    }

    /// <summary>Shows a list in a view no wider than its entries, so that a few stand in the middle, in rows of like length.</summary>
    public void ShowCentered(IList list, int mostInARow, bool isIenum = false)
    {
        var view = View!.Node.Rect!;
        int lines = Math.Max(LinesOf(list, mostInARow), 1);
        rowCount = Math.Max(LinesOf(list, lines), 1);
        view.Size = view.Size with { X = rowCount * cellWidth };
        isCentered = true;
        setData(list, isIenum);
    }

    /// <summary>Empties it.</summary>
    public void ClearData()
    {
        KeepPlace();
        if (below != null) below.Active = false;
        kept = null;
        sought = -1;
        dataList = nothing;
        onDone = null;
        isFilling = false;
        isBone = false;
        RemoveSplitLines();
        if (rows == null) return;
        rows.Show(0, fillRow);
        foreach (var row in rows.Rows) row.Active = false; // they pop up again with the next data
    }

    /// <summary>Has the entries show their data anew.</summary>
    public void RefreshItemData()
    {
        foreach (var entry in GetItemList()) entry.RefreshData();
    }

    /// <summary>The entries in use, in the order of their data.</summary>
    public BaseLoopListItem[] GetItemList()
    {
        var found = new List<BaseLoopListItem>();
        if (rows != null) foreach (var row in rows.Rows) if (row.Active && row.Get<BaseLoopListItem>() is { } entry) found.Add(entry);
        found.Sort(static (a, b) => a.itemIndex.CompareTo(b.itemIndex));
        return [.. found];
    }

    public int GetDataLength() => dataList.Count;

    /// <summary>The entry that shows a piece of the data now, or null.</summary>
    public BaseLoopListItem? GetItem(int index) => rows?.RowOf(index)?.Get<BaseLoopListItem>();

    /// <summary>How far it is scrolled; write it back to return there.</summary>
    [NotASetting]
    public float BarValue
    {
        get => dataList.Count == 0 || View is not { } view ? 0 : view.Offset[IsVertical ? 1 : 0];
        set { if (View is { } view) view.Offset = IsVertical ? new(0, value) : new(value, 0); }
    }

    /// <summary>The first entry that isn't scrolled away.</summary>
    public BaseLoopListItem? BarValueItem
    {
        get
        {
            var area = View?.Node.Rect;
            foreach (var entry in GetItemList())
            {
                var place = area!.BoundsOf(entry.Node.Rect!);
                if (IsVertical ? place.Max.Y <= area.Bounds.Max.Y + 0.5f : place.Min.X >= area.Bounds.Min.X - 0.5f) return entry;
            }
            return null;
        }
    }

    /// <summary>Scrolls to an entry.</summary>
    [NotASetting]
    public int Index
    {
        get => index;
        set
        {
            if (!isBone) return;
            index = Math.Clamp(value, 0, dataList.Count - 1);
            rows!.ScrollTo(index);
        }
    }

    static int LinesOf(IList list, int columns) => (list.Count + columns - 1) / columns;

    bool IsVertical => listDirection == ListDirection.Vertical;
    ScrollView? View => Node.Parent?.GetAbove<ScrollView>();

    protected override void OnEnable()
    {
        if (isFilling) Fill(0);
    }

    protected override void OnFrame()
    {
        if (isFilling) Fill(Time.RealDelta); // also over a fight that stands still
    }

    protected override void OnDisable() => KeepPlace();

    protected override void OnDestroy()
    {
        if (effectDialog != null) effectDialog.beforClose -= ClearData;
    }

    /// <summary>Lets entries appear, all at once or as many as are due.</summary>
    void Fill(float seconds)
    {
        if (effectDialog is { IsDestroyed: false, IsPlaying: true }) return;
        if (splitNodes.Count == 0) MakeSplitLines();
        if (rows!.Count == 0)
        {
            rows.Revealed = IsIEnumerator ? 1 : int.MaxValue;
            rows.Show(dataList.Count, fillRow);
            untilNext = 0;
        }
        if (beginning is not null || sought >= 0 && PlaceOfSought() > 0) rows.Revealed = int.MaxValue;
        float each = eachTime / Math.Min(rowCount, maxSpeedCount);
        for (untilNext -= seconds; untilNext <= 0 && rows.Revealed < rows.RowsInUse; untilNext += each) rows.Revealed++;
        if (rows.Revealed < rows.RowsInUse) return;
        if (rows.Revealed != int.MaxValue)
        {
            rows.Revealed = int.MaxValue;
            return; // the last ones stand in the next frame
        }
        isFilling = false;
        isBone = true;
        foreach (var entry in GetItemList()) entry.OnStopedList();
        Begin();
        var done = onDone;
        onDone = null;
        done?.Invoke();
        ShowSought();
    }

    void FillRow(Node row, int entry) => row.Get<BaseLoopListItem>()?.OnSetItemData(entry, dataList[entry]!);
}
