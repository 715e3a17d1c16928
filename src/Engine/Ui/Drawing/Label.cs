using System.Numerics;
using System.Text;

namespace Engine;

public enum TextAlign { Left, Center, Right }
public enum VerticalAlign { Top, Middle, Bottom }

/// <summary>What becomes of text too long for its rectangle.</summary>
public enum TextOverflow { Show, Clip, Shrink, Ellipsis }

/// <summary>
/// Shows text in its node's rectangle. Rich text may hold nested tags: &lt;color=#rrggbb&gt;, &lt;size=20&gt;, &lt;b&gt;, &lt;u&gt;
/// and &lt;icon=path&gt;; whatever players wrote goes through <see cref="Escape"/> first.
/// </summary>
public sealed class Label : Visual
{
    readonly TextLayout layout = new();
    readonly TextPainter painter = new();
    Sharpness sharpness;
    Bounds arrangedIn;
    Vector2 preferred;
    float preferredFor;
    bool stale = true, preferredStale = true;

    public string Text { get; set => Change(ref field, value); } = "";

    /// <summary>Whether tags are read; without it the text is shown as it stands.</summary>
    public bool RichText { get; set => Change(ref field, value); } = true;

    /// <summary>"sans" for plain text and numbers, "serif" for titles and buttons, or a font family's name.</summary>
    public string Face { get; set => Change(ref field, value); } = "sans";

    public bool Bold { get; set => Change(ref field, value); }

    /// <summary>The height of a square character.</summary>
    public float Size { get; set => Change(ref field, value); } = 20;

    /// <summary>The color at the foot of the letters when it isn't that at the top; clear for none.</summary>
    public Color LowerColor { get; set => Change(ref field, value); } = Color.Clear;

    public Color OutlineColor { get; set => Change(ref field, value); } = Color.Black;

    /// <summary>How far the outline reaches beyond the letters; 0 for none.</summary>
    public float OutlineWidth { get; set => Change(ref field, value); }

    /// <summary>A line that runs along the edges of the letters, inside them; 0 wide for none.</summary>
    public float InnerLineWidth { get; set => Change(ref field, value); }
    public Color InnerLineColor { get; set => Change(ref field, value); } = Color.Black;

    public Color ShadowColor { get; set => Change(ref field, value); } = Color.Clear;
    public Vector2 ShadowOffset { get; set => Change(ref field, value); } = new(0, -2);
    public TextAlign Align { get; set => Change(ref field, value); }
    public VerticalAlign VerticalAlign { get; set => Change(ref field, value); } = VerticalAlign.Middle;

    /// <summary>Additional room between letters.</summary>
    public float LetterSpacing { get; set => Change(ref field, value); }

    /// <summary>The height of a line as a multiple of its letters' size.</summary>
    public float LineSpacing { get; set => Change(ref field, value); } = 1.3f;

    /// <summary>Whether long lines are broken.</summary>
    public bool Wrap { get; set => Change(ref field, value); } = true;

    /// <summary>Makes broken lines about equally long where else a few letters would stand alone in the last one.</summary>
    public bool Even { get; set => Change(ref field, value); }

    public TextOverflow Overflow { get; set => Change(ref field, value); }

    /// <summary>How many letters are seen, for text that appears letter by letter; -1 for all.</summary>
    public int VisibleCharacters { get; set; } = -1;

    /// <summary>How many letters there are, tags not counted.</summary>
    public int CharacterCount => Arranged().Letters.Length;

    /// <summary>What is read, without tags.</summary>
    internal string Plain
    {
        get
        {
            var plain = new StringBuilder();
            foreach (ref readonly var letter in Arranged().Letters) plain.Append(new Rune(letter.Character));
            return plain.ToString();
        }
    }

    /// <summary>Makes a text harmless that comes from a player, so that nothing in it is taken for a tag.</summary>
    public static string Escape(string text) => Markup.Escape(text);

    /// <summary>The width of the text in unbroken lines, and its height when broken to the rectangle's width.</summary>
    public override Vector2 PreferredSize
    {
        get
        {
            float width = Node.Rect?.Size.X ?? float.MaxValue;
            if (preferredStale || preferredFor != width)
            {
                preferred = Measure(float.MaxValue);
                if (Wrap && width < preferred.X) preferred.Y = Measure(width).Y;
                preferredStale = false;
                preferredFor = width;
            }
            return preferred;
        }
    }

    /// <summary>What the lines cover, in the node's own space.</summary>
    public Bounds Written => Arranged().Covered;

    /// <summary>The room that the whole text takes when its lines may be this wide.</summary>
    public Vector2 Measure(float widest)
    {
        stale = true;
        return layout.Measure(this, widest);
    }

    /// <summary>
    /// The foot of the gap before the character at an index of <see cref="Text"/>, in the node's own space; for a text cursor.
    /// </summary>
    public Vector2 PlaceOf(int index)
    {
        var text = Arranged();
        foreach (ref readonly var letter in text.Letters) if (letter.Index >= index) return letter.Place;
        var line = text.Lines[^1];
        return line.End > line.Start ? text.Letters[line.End - 1].Place + new Vector2(text.Letters[line.End - 1].Advance, 0) : line.Place;
    }

    /// <summary>The index in <see cref="Text"/> of the gap between characters nearest to a point in the node's own space.</summary>
    public int IndexAt(Vector2 point)
    {
        var text = Arranged();
        int at = 0;
        while (at < text.Lines.Length - 1 && point.Y < text.Lines[at].Bottom) at++;
        var line = text.Lines[at];
        foreach (ref readonly var letter in text.Letters[line.Start..line.End])
            if (point.X < letter.Place.X + letter.Advance / 2) return letter.Index;
        return line.End < text.Letters.Length ? text.Letters[line.End].Index : Text.Length;
    }

    /// <summary>Text may reach over its rectangle.</summary>
    protected internal override Bounds Extent
    {
        get
        {
            var room = Node.Rect!.Bounds;
            var over = Vector2.Max(PreferredSize - room.Size, default) + new Vector2(Size / 2 + OutlineWidth);
            return new(room.Min - over, room.Max + over);
        }
    }

    protected internal override void Draw(UiBatch batch, in UiBrush brush)
    {
        if (Node.Rect is null || Color.A <= 0 || Text.Length == 0) return;
        var text = Arranged();
        var reach = new Vector2(Size / 2 + OutlineWidth);
        if (!UiBatch.Sees(brush, new(text.Covered.Min - reach, text.Covered.Max + reach))) return;

        sharpness.Follow(brush.ToScreen, batch.Scale);
        painter.Paint(this, text, batch.Atlas, sharpness.Scale);
        var toScreen = sharpness.Exact
            ? Matrix3x2.CreateTranslation(Sharpness.Whole(brush.ToScreen.Translation))
            : Matrix3x2.CreateScale(1 / sharpness.Scale) * brush.ToScreen;
        var clip = Overflow == TextOverflow.Clip ? Inside(brush, arrangedIn) : brush.Clip;
        batch.Add(painter.Quads, brush with { ToScreen = toScreen, Clip = clip });
    }

    TextLayout Arranged()
    {
        var room = Node.Rect?.Bounds ?? default;
        if (!stale && room == arrangedIn) return layout;
        arrangedIn = room;
        layout.Arrange(this, room);
        painter.Forget();
        stale = false;
        return layout;
    }

    static Bounds Inside(in UiBrush brush, Bounds room)
    {
        Vector2 a = Vector2.Transform(room.Min, brush.ToScreen), b = Vector2.Transform(room.Max, brush.ToScreen);
        return new(Vector2.Max(brush.Clip.Min, Vector2.Min(a, b)), Vector2.Min(brush.Clip.Max, Vector2.Max(a, b)));
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        stale = preferredStale = true;
        PreferredSizeChanged();
    }
}
