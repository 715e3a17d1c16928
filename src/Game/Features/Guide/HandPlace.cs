using System.Numerics;

namespace GameUI;

/// <summary>Where on a control the guide's hand taps, and whence it comes: so that it hides the least of what is written.</summary>
readonly record struct HandPlace(Vector2 Spot, bool IsFromLeft, bool IsFromAbove)
{
    const int Columns = 9, Rows = 5; // of the spots that it tries
    const float Edge = 0.3f; // as a share of the control's height; nearer to it the finger might seem to be on the next card

    // In square units of hidden text, of which a letter has some 400.
    const float PerUnitAside = 2, FromLeft = 80, FromAbove = 160;

    // The spot itself, then finger, palm and sleeve of PointingFinger.tree with the room in which they move, seen from the spot.
    static readonly Bounds[] hand =
        [new(new(-16), new(16)), new(new(0, -47), new(35, -2)), new(new(8, -74), new(62, -19)), new(new(35, -90), new(73, -52))];

    /// <summary>The best place on a control; all in the screen's own space.</summary>
    public static HandPlace On(Bounds control, Bounds screen, List<Bounds> texts) =>
        All(control).MinBy(place => place.Hidden(screen, texts) + place.Oddness(control));

    static IEnumerable<HandPlace> All(Bounds control)
    {
        var room = control.Size - new Vector2(2 * Edge * Math.Min(control.Size.X, control.Size.Y));
        for (int column = 0; column < Columns; column++)
            for (int row = 0; row < Rows; row++)
            {
                var share = new Vector2(column / (Columns - 1f), row / (Rows - 1f)) - new Vector2(0.5f);
                foreach (bool isFromLeft in (bool[])[false, true])
                    foreach (bool isFromAbove in (bool[])[false, true])
                        yield return new(control.Center + share * room, isFromLeft, isFromAbove);
            }
    }

    float Oddness(Bounds control) =>
        PerUnitAside * Vector2.Distance(Spot, control.Center) + (IsFromLeft ? FromLeft : 0) + (IsFromAbove ? FromAbove : 0);

    float Hidden(Bounds screen, List<Bounds> texts)
    {
        float area = 0;
        foreach (var part in hand)
        {
            var place = Turn(part);
            area += place.Area - place.Cut(screen).Area;
            foreach (var text in texts) area += place.Cut(text).Area;
        }
        return area;
    }

    Bounds Turn(Bounds part)
    {
        var turn = new Vector2(IsFromLeft ? -1 : 1, IsFromAbove ? -1 : 1);
        var one = part.Min * turn;
        var other = part.Max * turn;
        return new(Spot + Vector2.Min(one, other), Spot + Vector2.Max(one, other));
    }
}
