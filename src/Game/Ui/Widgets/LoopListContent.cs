using System.Numerics;

namespace GameUI;

public enum ListDirection { Horizontal, Vertical }

/// <summary>
/// A list of any length that makes do with a few entries and moves them along while it scrolls.
/// It sits on the content of a scroll view: <c>list.setData(heroes, null)</c>.
/// </summary>
public sealed class LoopListContent : Component
{
    public ListDirection listDirection { get; set; } = ListDirection.Vertical;
    public float cellHeight { get; set; } = 100;
    public float cellWidth { get; set; } = 100;

    /// <summary>How many entries lie side by side.</summary>
    public int rowCount { get; set; } = 1;

    /// <summary>What its entries are.</summary>
    public ListItemName item { get; set; }

    /// <summary>Whether the entries appear one after the other.</summary>
    public bool IsIEnumerator { get; set; } = true;

    public float offset { get; set; }
    [NotASetting] public SplitLine[] splitLines { get; set; } = [];

    /// <summary>Shows a list, which stays the caller's; calls back when all entries stand.</summary>
    public void setData(System.Collections.IList list, Action? onDone = null) => throw new NotImplementedException();

    public void setData(System.Collections.IList list, bool isIenum, Action? onDone = null) => throw new NotImplementedException();
    public void ClearData() => throw new NotImplementedException();

    /// <summary>Has the entries show their data anew.</summary>
    public void RefreshItemData() => throw new NotImplementedException();

    public BaseLoopListItem[] GetItemList() => throw new NotImplementedException();
    public int GetDataLength() => throw new NotImplementedException();
    public BaseLoopListItem? GetItem(int index) => throw new NotImplementedException();

    /// <summary>How far it is scrolled.</summary>
    [NotASetting] public float BarValue { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Scrolls to an entry.</summary>
    [NotASetting] public int Index { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    public bool IsReady => throw new NotImplementedException();
}

/// <summary>Something between two lines of a list.</summary>
public sealed class SplitLine
{
    public Vector3 pos;
    public string obj = "", data = "";
    public float height, width;
    public bool isShow = true;
}
