namespace Engine;

/// <summary>How a rectangle and what is in it agree on their sizes.</summary>
public sealed partial class UiRect
{
    internal Visual[] Visuals = [];
    internal UiGroup[] Groups = [];
    internal Canvas? Canvas;
    internal bool LayoutDue, IsScrolled;
    Arranger? arranger;

    /// <summary>Its share of the space that is left over in a row or column.</summary>
    public float Grow { get; set { if (field != value) { field = value; AskForLayout(); } } }

    /// <summary>Whether it stands by its own anchors even in a row, column or grid.</summary>
    public bool Loose { get; set { if (field != value) { field = value; Resize(); AskForLayout(); } } }

    /// <summary>Has the layout done before the next drawing, since its content likes another size now.</summary>
    public void AskForLayout()
    {
        if (Node is null || !Node.IsActive) return; // it asks again when it is switched on
        var top = this;
        while (top.ArrangedBy is { } above) top = above;
        if (!top.LayoutDue && top.HasContent) Node.World.Get<UiSystem>().AddLayout(top);
    }

    /// <summary>Notes the parts of its node that concern its layout and drawing.</summary>
    internal void Notice(Component part)
    {
        switch (part)
        {
            case Visual visual: Visuals = [.. Visuals, visual]; break;
            case Arranger found: arranger ??= found; break;
            case Canvas found: Canvas ??= found; break;
            case UiGroup group: Groups = [.. Groups, group]; break;
            default: return;
        }
        AskForLayout();
    }

    /// <summary>Notes them all anew.</summary>
    internal void NoticeAll()
    {
        Visuals = [];
        Groups = [];
        Canvas = null;
        arranger = null;
        foreach (var part in Node.Components) Notice(part);
    }

    /// <summary>The size it would like to have along an axis, 0 for the width and 1 for the height.</summary>
    internal float Preferred(int axis)
    {
        if (!IsAuto(axis)) return MathF.Max(sizeDelta[axis], 0);
        if (arranger is { Enabled: true }) return arranger.Preferred(axis);
        return Visuals.Length > 0 ? Visuals[0].PreferredSize[axis] : sizeDelta[axis];
    }

    /// <summary>
    /// Does the layout of everything that hangs together with it: first all widths, then the heights, which may follow from them.
    /// </summary>
    internal void Arrange()
    {
        for (int axis = 0; axis < 2; axis++)
        {
            if (IsSizedByLayout(axis)) SetLength(axis, Preferred(axis));
            ArrangeChildren(axis);
        }
    }

    /// <summary>Puts it at a distance from its parent's left or upper edge.</summary>
    internal void Place(int axis, float start, float length)
    {
        var parent = ParentBounds;
        var position = Node.Position;
        position[axis] = axis == 0 ? parent.Min.X + start + pivot.X * length : parent.Max.Y - start - (1 - pivot.Y) * length;
        if (position != Node.Position) Node.Position = position;
        SetLength(axis, length);
    }

    void ArrangeChildren(int axis)
    {
        if (arranger is not { Enabled: true }) return;
        arranger.Arrange(axis);
        var children = Node.ChildList;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is { IsActive: true, Rect: { Loose: false } rect }) rect.ArrangeChildren(axis);
    }

    void SetLength(int axis, float length)
    {
        var wanted = size;
        wanted[axis] = length;
        SetSize(wanted);
    }

    bool HasContent => arranger is not null || Visuals.Length > 0 && (AutoWidth || AutoHeight);

    bool IsAuto(int axis) => axis == 0 ? AutoWidth : AutoHeight;

    bool IsSizedByLayout(int axis) =>
        ArrangedBy is not null || HasContent && IsAuto(axis) && anchorMin[axis] == anchorMax[axis];

    UiRect? ArrangedBy => !Loose && Node.Parent?.Rect is { arranger.Enabled: true } parent ? parent : null;
}
