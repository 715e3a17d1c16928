namespace Engine;

/// <summary>
/// What rows and columns share. Nodes with a <see cref="UiRect.Grow"/> take the space that is left over, and give way where there is too
/// little.
/// </summary>
public abstract class Line : Arranger
{
    readonly int main;

    private protected Line(int axis) => main = axis;

    /// <summary>The space between two neighbors.</summary>
    public float Gap { get; set => Change(ref field, value); }

    /// <summary>Where the nodes stand along the line when there is space left over.</summary>
    public Align Along { get; set => Change(ref field, value); }

    /// <summary>Where each stands across the line.</summary>
    public Align Across { get; set => Change(ref field, value); } = Align.Center;

    internal override float Preferred(int axis)
    {
        Collect();
        float sum = 0, largest = 0;
        foreach (var item in Items)
        {
            float length = item.Preferred(axis);
            sum += length;
            largest = MathF.Max(largest, length);
        }
        return PaddingOf(axis) + (axis == main ? sum + Gap * Math.Max(Items.Count - 1, 0) : largest);
    }

    internal override void Arrange(int axis)
    {
        Collect();
        float room = Node.Rect!.Size[axis] - PaddingOf(axis);
        if (axis == main) ArrangeAlong(room);
        else
            foreach (var item in Items)
            {
                float length = Across == Align.Stretch ? room : item.Preferred(axis);
                item.Place(axis, PaddingBefore(axis) + Start(Across, room, length), length);
            }
    }

    void ArrangeAlong(float room)
    {
        float free = room - Gap * Math.Max(Items.Count - 1, 0), shares = 0;
        foreach (var item in Items)
        {
            free -= item.Preferred(main);
            shares += item.Grow;
        }
        bool evenly = Along == Align.Stretch && shares == 0;
        if (evenly) shares = Items.Count;
        float share = shares > 0 ? free / shares : 0;
        float at = PaddingBefore(main) + (shares > 0 ? 0 : Start(Along, free, 0));
        foreach (var item in Items)
        {
            float length = MathF.Max(item.Preferred(main) + share * (evenly ? 1 : item.Grow), 0);
            item.Place(main, at, length);
            at += length + Gap;
        }
    }
}
