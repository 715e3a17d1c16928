using System.Numerics;

namespace Engine;

/// <summary>Draws the caret and the marked part over the label of a text field that is being written in.</summary>
sealed class TextCaret : Visual
{
    const float BlinkTime = 0.5f;

    /// <summary>How far it reaches below the line that letters stand on, in heights of the text.</summary>
    public const float Foot = 0.2f;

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
        float foot = Foot * Label.Size;
        if (!Editor.IsComposing) Mark(Editor.Marked, -foot, Label.Size - foot, 0.35f, batch, brush);
        else Mark((Editor.Marked.Start, Editor.Marked.Start + Editor.Composition.Text.Length), -foot, 1 - foot, 1, batch, brush);
        if ((int)((Time.RealNow - awake) / BlinkTime) % 2 == 1) return;
        var place = Label.PlaceOf(Editor.ShownCaret) - new Vector2(0, foot);
        batch.AddPlain(brush, new(place - new Vector2(1, 0), place + new Vector2(1, Label.Size * 1.1f)), Color);
    }

    /// <summary>Draws a band through some characters, from one height over their line to another.</summary>
    void Mark((int Start, int End) part, float low, float high, float alpha, UiBatch batch, in UiBrush brush)
    {
        for (int i = part.Start; i < part.End; i++)
        {
            Vector2 from = Label!.PlaceOf(i), to = Label.PlaceOf(i + 1);
            if (from.Y == to.Y) batch.AddPlain(brush, new(from + new Vector2(0, low), to + new Vector2(0, high)), Color.WithAlpha(alpha));
        }
    }
}
