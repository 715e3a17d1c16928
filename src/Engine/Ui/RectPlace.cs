using System.Numerics;

namespace Engine;

/// <summary>
/// Where a rectangle stands, in the words of content files: distances to the parent's edges (left, right, top, bottom, fill),
/// its size (size, width, height), or its middle's distance from the parent's middle (at). Two opposite edges make it stretch.
/// </summary>
struct RectPlace
{
    /// <summary>The words that <see cref="Take"/> knows.</summary>
    public static readonly string[] Settings =
        ["left", "right", "top", "bottom", "width", "height", "size", "at", "pivot", "fill"];

    float? left, right, top, bottom, width, height;
    Vector2? at, pivot;
    bool any;

    /// <summary>Takes over one written setting; false if it is none of this.</summary>
    public bool Take(string name, string text)
    {
        switch (name)
        {
            case "left": left = Number(text); break;
            case "right": right = Number(text); break;
            case "top": top = Number(text); break;
            case "bottom": bottom = Number(text); break;
            case "width": width = Number(text); break;
            case "height": height = Number(text); break;
            case "size":
                width = Pair(text).X;
                height = Pair(text).Y;
                break;
            case "at": at = Pair(text); break;
            case "pivot": pivot = Pair(text); return true;
            case "fill": left = right = top = bottom = text == "yes" ? 0 : Number(text); break;
            default: return false;
        }
        return any = true;
    }

    /// <summary>Places a rectangle; what wasn't said stays as it is.</summary>
    public readonly void Apply(UiRect rect)
    {
        if (any)
        {
            var (minX, maxX, sizeX, x) = Axis(left, right, width ?? OwnLength(rect, 0), at?.X);
            var (minY, maxY, sizeY, y) = Axis(bottom, top, height ?? OwnLength(rect, 1), at?.Y);
            bool autoWidth = rect.AutoWidth && width is null, autoHeight = rect.AutoHeight && height is null;
            rect.AnchorMin = new(minX, minY);
            rect.AnchorMax = new(maxX, maxY);
            rect.Pivot = new((minX + maxX) / 2, (minY + maxY) / 2);
            rect.SizeDelta = new(sizeX, sizeY);
            rect.AutoWidth = autoWidth;
            rect.AutoHeight = autoHeight;
            rect.AnchoredPosition = new(x, y);
        }
        if (pivot is not { } wanted) return;
        var moved = (wanted - rect.Pivot) * rect.Size;
        rect.Pivot = wanted;
        rect.AnchoredPosition += moved;
    }

    static (float Min, float Max, float Size, float Place) Axis(float? low, float? high, float size, float? middle) => (low, high) switch
    {
        ({ } a, { } b) => (0, 1, -a - b, (a - b) / 2),
        ({ } a, null) => (0, 0, size, a),
        (null, { } b) => (1, 1, size, -b),
        _ => (0.5f, 0.5f, size, middle ?? 0),
    };

    // What it was given counts, since a row or column may not have given it its size yet.
    static float OwnLength(UiRect rect, int axis) => rect.AnchorMin[axis] == rect.AnchorMax[axis] ? rect.SizeDelta[axis] : rect.Size[axis];

    static float Number(string text) => ValueReader.Read<float>(text);
    static Vector2 Pair(string text) => ValueReader.Read<Vector2>(text);
}
