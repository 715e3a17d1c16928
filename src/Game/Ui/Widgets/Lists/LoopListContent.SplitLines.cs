namespace GameUI;

/// <summary>What stands between the lines of a list.</summary>
public sealed partial class LoopListContent
{
    readonly List<Node> splitNodes = [];

    /// <summary>Layouts name them by their captions: <c>splitLines="时下热评 最新评价"</c>.</summary>
    public SplitLine[] splitLines { get; set => field = Array.ConvertAll(value, static line => line.Own()); } = [];

    /// <summary>Has a split line stand before a line of entries, below the split lines before it.</summary>
    public void PlaceSplitLine(int split, int line)
    {
        float place = line * Cell + splitLines.Take(split).Where(static before => before.isShow).Sum(LengthOf);
        splitLines[split].pos = IsVertical ? new(0, -place, 0) : new(place, 0, 0);
    }

    float Cell => IsVertical ? cellHeight : cellWidth;

    /// <summary>Where a line begins, counted from the beginning of the list.</summary>
    float Start(int line)
    {
        float start = line * Cell + (IsVertical ? -offset : offset);
        foreach (var split in splitLines) if (split.isShow && PlaceOf(split) <= start) start += LengthOf(split);
        return start;
    }

    float SpaceBefore(int line) => line == 0 ? Start(0) : Start(line) - Start(line - 1) - Cell;

    float PlaceOf(SplitLine split) => IsVertical ? -split.pos.Y : split.pos.X;
    float LengthOf(SplitLine split) => IsVertical ? split.height : split.width;

    void MakeSplitLines()
    {
        for (int i = 0; i < splitLines.Length; i++)
        {
            var split = splitLines[i];
            if (!split.isShow || UI.LoadMenuAsSceneObject(Node, split.obj) is not { } node) continue;
            if (node.Rect is { } rect)
            {
                rect.AnchorMin = rect.AnchorMax = rect.Pivot = IsVertical ? new(0.5f, 1) : new(0, 0.5f);
                rect.AnchoredPosition = new(split.pos.X, split.pos.Y);
                if (IsVertical && split.width == 0) rect.Size = rect.Size with { X = Node.Rect!.Size.X };
            }
            if (split.data.Length > 0) node.Get<BaseLoopListItem>()?.OnSetItemData(i, split.data);
            splitNodes.Add(node);
        }
    }

    void RemoveSplitLines()
    {
        foreach (var node in splitNodes) node.Destroy();
        splitNodes.Clear();
    }
}
