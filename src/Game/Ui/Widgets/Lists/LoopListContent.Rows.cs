/*
 * Prepares the row that a list copies and the space it scrolls in. Init checks the settings, gets
 * the RecycleList once, has MakeRow build a new model when the kind of entry has changed, and then
 * lets Arrange pass on the layout. It returns false, after logging, if the view, the kind or its
 * layout is missing.
 */
using OrvPlugin.Focus;

namespace GameUI;

// The rows that it makes do with.
public sealed partial class LoopListContent
{
    RecycleList? rows;
    ListItemName made; // what they are copies of

    /// <summary>Gets the rows ready for the present settings.</summary>
    bool Init()
    {
        if (View is not { } view)
        {
            Log.Error("UIScrollView CONTENT IS WRONG LOCATION!!!!");
            return false;
        }
        if (item == ListItemName.None)
        {
            Log.Error("item is Null");
            return false;
        }
        if (rows == null)
        {
            rows = Node.GetOrAdd<RecycleList>();
            effectDialog = Node.GetAbove<UIEffectDialog>();
            // Hooked up only when the rows are first made, so that repeated calls of Init don't
            // add ClearData again.
            if (effectDialog != null) effectDialog.beforClose += ClearData;
        }
        if (made != item && !MakeRow()) return false;
        if (rows.Row!.Get<BaseLoopListItem>() is { } model)
        {
            model.SetEffect(IsIEnumerator);
            // Rows copy the model's mode instead of calling SetEffect, which would remember a mode
            // already set to None as the designed one.
            foreach (var row in rows.Rows) row.Get<BaseLoopListItem>()!.mode = model.mode;
        }
        Arrange(view, rows);
        return true;
    }

    void Arrange(ScrollView view, RecycleList rows)
    {
        view.Content ??= Node.Rect;
        view.Vertical = IsVertical;
        view.Horizontal = !IsVertical;
        Place(Node.Rect!);
        rows.Columns = rowCount;
        rows.CentersLastLine = isCentered;
        rows.LineLength = Cell;
        rows.Spare = FocusManager.Ins.Enable ? Math.Max(DumpItemN, 1) : DumpItemN; // an arrow needs a next row to go to
        rows.Space = offset == 0 && splitLines.Length == 0 ? null : SpaceBefore;
        view.Offset = default;
    }

    void Place(UiRect rect)
    {
        float across = (IsVertical ? cellWidth : cellHeight) * rowCount;
        // Two columns of 100 give a centred strip 200 wide; with a cell size of 0 the anchors
        // stretch it across the whole view.
        var (begin, end) = across > 0 ? (0.5f, 0.5f) : (0f, 1f);
        rect.AnchorMin = IsVertical ? new(begin, 1) : new(0, begin);
        rect.AnchorMax = IsVertical ? new(end, 1) : new(0, end);
        rect.Pivot = IsVertical ? new(0.5f, 1) : new(0, 0.5f);
        rect.SizeDelta = IsVertical ? new(across, rect.SizeDelta.Y) : new(rect.SizeDelta.X, across);
        rect.AnchoredPosition = default;
    }

    bool MakeRow()
    {
        if (UI.EntryOf(item.ToString()) is not { } template)
        {
            Log.Error($"There is no entry {item} below content/ui/Item");
            return false;
        }
        var models = rows!.Row?.Parent ?? new Node("Models", Node.Parent, false); // never switched on, so that nothing on it begins
        models.GetOrAdd<UiRect>().Fill();
        if (rows.Row != null) rows.Row.Destroy();
        rows.Row = template.Build(models, top => top.Name = template.Name);
        // Set only after success, so a failed build is tried again at the next Init.
        made = item;
        return true;
    }
}
