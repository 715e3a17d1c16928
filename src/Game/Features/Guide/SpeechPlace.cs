using System.Numerics;

namespace GameUI;

/// <summary>How far the guide's words move away from the control that they are about, to hide the least of what is written.</summary>
static class SpeechPlace
{
    const int Columns = 21, Rows = 12; // of the places that it tries
    const float Step = 30;
    const float PerUnit = 4; // in square units of hidden text, of which a letter has some 400

    // As in StoryGuideDialog.tree and GuideSpeaker.tree: the whole, and in it from the lower left corner the guide and the longest slip.
    static readonly Vector2 size = new(600, 240);
    static readonly Bounds guide = new(new(10, 10), new(170, 240)), slip = new(new(160, 24), new(600, 178));

    /// <summary>Where to go from the place that a step names; never back towards the control, so both stay in sight.</summary>
    public static Vector2 Move(HelpParams step, Bounds screen, List<Bounds> texts)
    {
        var corner = screen.Min + step.ShowAnchor * (screen.Size - size) + step.ShowPosition.AsVector2();
        float away = step.ShowAnchor.Y > 0.5f ? -Step : Step;
        var moves = from row in Enumerable.Range(0, Rows)
                    from column in Enumerable.Range(-Columns / 2, Columns)
                    select new Vector2(column * Step, row * away);
        return moves.MinBy(move => Hidden(corner + move) + PerUnit * move.Length());

        float Hidden(Vector2 place) => Covered(Turn(guide), place) + Covered(Turn(slip), place);

        float Covered(Bounds part, Vector2 place)
        {
            var there = new Bounds(place + part.Min, place + part.Max);
            return there.Area - there.Cut(screen).Area + texts.Sum(text => there.Cut(text).Area);
        }

        Bounds Turn(Bounds part) =>
            step.isLeft ? part : new(new(size.X - part.Max.X, part.Min.Y), new(size.X - part.Min.X, part.Max.Y));
    }
}
