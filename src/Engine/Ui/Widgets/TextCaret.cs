using System.Numerics;

namespace Engine;

/// <summary>Draws the caret and the marked part over the label of a text field that is being written in.</summary>
sealed class TextCaret : Visual
{
    const float BlinkTime = 0.5f, Foot = 0.2f;
    double awake;

    internal TextEditor? Editor; // none on a copy, which gets a caret of its own when it is written in
    internal Label? Label;

    /// <summary>Shows the caret at once, since it has moved.</summary>
    public void Wake() => awake = Time.RealNow;

    public override Vector2 PreferredSize => default;
    protected internal override Bounds Extent => Label?.Extent ?? default;

    protected internal override void Draw(UiBatch batch, in UiBrush brush)
    {
        if (Editor is null || Label is null) return;
        var (start, end) = Editor.Marked;
        float size = Label.Size;
        for (int i = start; i < end; i++)
        {
            Vector2 from = Label.PlaceOf(i), to = Label.PlaceOf(i + 1);
            if (from.Y == to.Y)
                batch.AddPlain(brush, new(from - new Vector2(0, Foot * size), to + new Vector2(0, size * (1 - Foot))),
                    Color.WithAlpha(0.35f));
        }
        if ((int)((Time.RealNow - awake) / BlinkTime) % 2 == 1) return;
        var foot = Label.PlaceOf(Editor.Caret) - new Vector2(0, Foot * size);
        batch.AddPlain(brush, new(foot - new Vector2(1, 0), foot + new Vector2(1, size * 1.1f)), Color);
    }
}
