using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>How a stretch of text looks and what it leads to.</summary>
readonly record struct TextStyle(
    float Size, Color Color, bool HasColor = false, bool Bold = false, bool Underline = false);

/// <summary>A character or a small picture in a text, and where in the text it stands.</summary>
record struct Letter(Glyph? Glyph, Image? Icon, int Index, int Style, float Size, float Advance)
{
    public System.Numerics.Vector2 Place; // on the baseline, in the node's own space
    public readonly int Character => Glyph?.Character ?? 0xfffc;
}

/// <summary>
/// Reads rich text: &lt;color=#rrggbb&gt;, &lt;size=20&gt;, &lt;b&gt; and &lt;u&gt; may be nested and end with
/// &lt;/color&gt; and so on; &lt;icon=path&gt; stands alone. Values may be quoted. Two "&lt;" in a row are one plain "&lt;"; what is no tag
/// is shown as it stands.
/// </summary>
static class Markup
{
    const int FirstSkinTone = 0x1f3fb, LastSkinTone = 0x1f3ff; // for the small hand before them, which has a color already

    static readonly Dictionary<string, Color> names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = Color.White, ["black"] = Color.Black, ["grey"] = new(0.5f, 0.5f, 0.5f), ["gray"] = new(0.5f, 0.5f, 0.5f),
        ["red"] = new(1, 0, 0), ["green"] = new(0, 0.5f, 0), ["blue"] = new(0, 0, 1), ["yellow"] = new(1, 1, 0),
        ["orange"] = new(1, 0.65f, 0), ["purple"] = new(0.5f, 0, 0.5f), ["cyan"] = new(0, 1, 1),
    };

    static readonly string[] tagNames = ["color", "size", "b", "u", "icon"];

    [ThreadStatic] static List<(string Tag, TextStyle Before)>? open;

    public static string Escape(string text) => text.Replace("<", "<<");

    /// <summary>Fills the lists with a text's letters and the styles that they name.</summary>
    public static void Read(string text, bool rich, string face, TextStyle style, List<Letter> letters, List<TextStyle> styles)
    {
        letters.Clear();
        styles.Clear();
        styles.Add(style);
        var tags = open ??= [];
        tags.Clear();
        var font = FontFace.Find(face, style.Bold);
        for (int i = 0; i < text.Length;)
        {
            if (rich && text[i] == '<')
            {
                if (i + 1 < text.Length && text[i + 1] == '<') i++;
                else if (ReadTag(text.AsSpan(i), tags, ref style, out int length, out var icon))
                {
                    i += length;
                    if (style != styles[^1]) styles.Add(style);
                    if (icon is not null)
                        letters.Add(new(null, icon, i, styles.Count - 1, style.Size, style.Size * 1.2f * icon.Size.X / icon.Size.Y));
                    font = FontFace.Find(face, style.Bold);
                    continue;
                }
            }
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out int used);
            int index = i;
            i += used;
            if (rune.Value is '\r' or >= FirstSkinTone and <= LastSkinTone) continue;
            var glyph = font.Find(rune.Value);
            letters.Add(new(glyph, null, index, styles.Count - 1, style.Size, rune.Value == '\n' ? 0 : glyph.Advance * style.Size));
        }
    }

    static bool ReadTag(
        ReadOnlySpan<char> text, List<(string Tag, TextStyle Before)> open, ref TextStyle style, out int length, out Image? icon)
    {
        icon = null;
        length = text.IndexOf('>') + 1;
        if (length < 3) return false;
        var inside = text[1..(length - 1)];
        bool closing = inside[0] == '/';
        int equals = inside.IndexOf('=');
        var name = closing ? inside[1..] : equals < 0 ? inside : inside[..equals];
        var value = equals < 0 ? default : inside[(equals + 1)..].Trim("\"' ");
        if (Known(name) is not { } tag) return false;
        if (closing)
        {
            Close(tag, open, ref style);
            return true;
        }

        var before = style;
        switch (tag)
        {
            case "color" when Color.TryParse(value, out var color)
                || names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(value, out color):
                style = style with { Color = Toned(color), HasColor = true };
                break;
            case "size" when float.TryParse(value, CultureInfo.InvariantCulture, out float size) && size > 0:
                style = style with { Size = size };
                break;
            case "b" when equals < 0: style = style with { Bold = true }; break;
            case "u" when equals < 0: style = style with { Underline = true }; break;
            case "icon" when equals > 0: return (icon = Image.Load(value.ToString())) is not null;
            default: return false;
        }
        open.Add((tag, before));
        return true;
    }

    /// <summary>Greens and yellows that glare, as texts from anywhere may name them, have a shade in the theme.</summary>
    static Color Toned(Color color)
    {
        string? shade = color switch
        {
            { R: < 0.6f, G: > 0.7f, B: < 0.2f } => "lime",
            { R: > 0.95f, G: > 0.9f, B: < 0.2f } => "lemon",
            _ => null,
        };
        if (shade is null || !Theme.TryGet(shade, out string? value) || !Color.TryParse(value, out var toned)) return color;
        return toned.WithAlpha(color.A);
    }

    static string? Known(ReadOnlySpan<char> name)
    {
        foreach (string tag in tagNames) if (name.Equals(tag, StringComparison.OrdinalIgnoreCase)) return tag;
        return null;
    }

    /// <summary>Goes back to what held before the tag was opened, for that tag alone; one that was never opened changes nothing.</summary>
    static void Close(string tag, List<(string Tag, TextStyle Before)> open, ref TextStyle style)
    {
        int at = open.Count - 1;
        while (at >= 0 && open[at].Tag != tag) at--;
        if (at < 0) return;
        var before = open[at].Before;
        open.RemoveAt(at);
        style = tag switch
        {
            "color" => style with { Color = before.Color, HasColor = before.HasColor },
            "size" => style with { Size = before.Size },
            "b" => style with { Bold = before.Bold },
            _ => style with { Underline = before.Underline },
        };
    }
}
