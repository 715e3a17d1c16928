/*
 * Makes room between the lines of a list for captions and the like. Start and SpaceBefore reckon
 * with splitLines alone, whether or not nodes stand; MakeSplitLines builds the nodes, and
 * splitNodes keeps them until RemoveSplitLines destroys them.
 */
namespace GameUI;

/// <summary>What stands between the lines of a list.</summary>
public sealed partial class LoopListContent
{
    readonly List<Node> splitNodes = [];

    [NotASetting] public SplitLine[] splitLines { get; set; } = [];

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
                // Anchored to the leading edge, so pos counts from there.
                rect.AnchorMin = rect.AnchorMax = rect.Pivot = IsVertical ? new(0.5f, 1) : new(0, 0.5f);
                rect.AnchoredPosition = new(split.pos.X, split.pos.Y);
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
