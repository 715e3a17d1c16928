using System.Globalization;
using System.Text;

namespace Engine;

/// <summary>How a curve gets from one key to the next.</summary>
public enum CurveStyle { Smooth, Linear, Stepped }

/// <summary>
/// One point of a curve. The slopes in and out of it are found by themselves when they aren't given:
/// level at peaks and ends, otherwise straight on.
/// </summary>
public readonly record struct CurveKey(float Time, float Value, float? SlopeIn = null, float? SlopeOut = null);

/// <summary>
/// A value that changes over time, written as its keys: "0,0 0.7,1.1 1,1". A first word "linear" or "stepped" joins
/// them in that way; a key "0,0,0,1" also gives the slopes in and out of it. It holds its end values outside its keys.
/// With "loop" in front of all, it starts over at its last key.
/// A number alone is a curve that never changes.
/// </summary>
public sealed class Curve
{
    readonly CurveKey[] keys;
    readonly Piece[] pieces; // a cubic between each two keys

    readonly record struct Piece(float Start, float A, float B, float C, float D);

    public Curve(CurveStyle style, params ReadOnlySpan<CurveKey> keys)
    {
        if (keys.Length == 0) throw new ArgumentException("A curve needs a key");
        this.keys = keys.ToArray();
        Array.Sort(this.keys, static (a, b) => a.Time.CompareTo(b.Time));
        Style = style;
        pieces = new Piece[keys.Length - 1];
        for (int i = 0; i < pieces.Length; i++) pieces[i] = Join(i);
    }

    public Curve(params ReadOnlySpan<CurveKey> keys) : this(CurveStyle.Smooth, keys) { }

    /// <summary>Straight from 0 to 1, straight from 1 to 0, and always 1.</summary>
    public static readonly Curve Rising = Parse("linear 0,0 1,1"), Falling = Parse("linear 0,1 1,0"), Full = Parse("1");

    /// <summary>How its keys are joined.</summary>
    public CurveStyle Style { get; }

    /// <summary>Whether it starts over at its last key.</summary>
    public bool Loops { get; init; }

    /// <summary>Its points in order of time.</summary>
    public IReadOnlyList<CurveKey> Keys => keys;

    /// <summary>The time of its last key.</summary>
    public float Length => keys[^1].Time;

    /// <summary>Its value at a time.</summary>
    public float Evaluate(float time)
    {
        if (Loops && time > Length && pieces.Length > 0) time = keys[0].Time + (time - Length) % (Length - keys[0].Time);
        if (time <= keys[0].Time) return keys[0].Value;
        if (time >= keys[^1].Time) return keys[^1].Value;
        int i = pieces.Length - 1;
        while (pieces[i].Start > time) i--;
        ref readonly var piece = ref pieces[i];
        float t = time - piece.Start;
        return ((piece.A * t + piece.B) * t + piece.C) * t + piece.D;
    }

    /// <summary>How steeply it comes into a key and leaves it.</summary>
    public (float In, float Out) SlopesAt(int key)
    {
        float slopeOut = key < pieces.Length ? pieces[key].C : keys[key].SlopeOut ?? 0;
        if (key == 0) return (keys[0].SlopeIn ?? 0, slopeOut);
        var (start, a, b, c, _) = pieces[key - 1];
        float span = keys[key].Time - start;
        return ((3 * a * span + 2 * b) * span + c, slopeOut);
    }

    /// <summary>Reads a curve from its text; a text that isn't one throws a <see cref="FormatException"/>.</summary>
    public static Curve Parse(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        bool loops = words is ["loop", ..];
        if (loops) words = words[1..];
        if (words.Length == 0) throw new FormatException("a curve needs keys such as \"0,0 1,1\"");
        if (words.Length == 1 && float.TryParse(words[0], CultureInfo.InvariantCulture, out float constant))
            return new(new CurveKey(0, constant));
        var style = CurveStyle.Smooth;
        bool styled = char.IsLetter(words[0][0]);
        if (styled && !Enum.TryParse(words[0], true, out style)) throw new FormatException($"\"{words[0]}\" isn't linear or stepped");
        return new(style, [.. words.Skip(styled ? 1 : 0).Select(ParseKey)]) { Loops = loops };
    }

    public override string ToString()
    {
        var text = new StringBuilder(Style == CurveStyle.Smooth ? "" : Style.ToString().ToLowerInvariant());
        foreach (var (time, value, slopeIn, slopeOut) in keys)
        {
            text.Append(CultureInfo.InvariantCulture, $"{(text.Length > 0 ? " " : "")}{time},{value}");
            if (slopeIn is not null || slopeOut is not null)
                text.Append(CultureInfo.InvariantCulture, $",{slopeIn ?? slopeOut},{slopeOut ?? slopeIn}");
        }
        return Loops ? $"loop {text}" : text.ToString();
    }

    static CurveKey ParseKey(string word)
    {
        float[] n =
            [.. word.Split(',').Select(part => float.TryParse(part, CultureInfo.InvariantCulture, out float number) ? number : float.NaN)];
        if (n.Length is not (2 or 4) || n.Contains(float.NaN)) throw new FormatException($"\"{word}\" isn't a key such as \"0.3,1.2\"");
        return n.Length == 2 ? new(n[0], n[1]) : new(n[0], n[1], n[2], n[3]);
    }

    Piece Join(int i)
    {
        var from = keys[i];
        var to = keys[i + 1];
        float span = MathF.Max(to.Time - from.Time, 1e-6f), rise = to.Value - from.Value;
        if (Style == CurveStyle.Stepped) return new(from.Time, 0, 0, 0, from.Value);
        if (Style == CurveStyle.Linear) return new(from.Time, 0, 0, rise / span, from.Value);
        float slopeOut = from.SlopeOut ?? SlopeAt(i), slopeIn = to.SlopeIn ?? SlopeAt(i + 1);
        return new(from.Time, (slopeOut + slopeIn - 2 * rise / span) / (span * span), (3 * rise / span - 2 * slopeOut - slopeIn) / span,
            slopeOut, from.Value);
    }

    // Level at peaks and ends; between them the steeper neighbour is held back, so that the curve never overshoots a key.
    float SlopeAt(int i)
    {
        if (i == 0 || i == keys.Length - 1) return 0;
        float before = (keys[i].Value - keys[i - 1].Value) / MathF.Max(keys[i].Time - keys[i - 1].Time, 1e-6f);
        float after = (keys[i + 1].Value - keys[i].Value) / MathF.Max(keys[i + 1].Time - keys[i].Time, 1e-6f);
        return before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }
}
