using System.Globalization;
using System.Text;

namespace GameClient;

/// <summary>Arithmetic and text of attribute blocks, attribute by attribute in their order; 32-bit floats throughout.</summary>
static class AttributeMath
{
    public static void Add(Span<float> values, ReadOnlySpan<float> other)
    {
        for (int i = 0; i < values.Length; i++) values[i] += other[i];
    }

    public static void Subtract(Span<float> values, ReadOnlySpan<float> other)
    {
        for (int i = 0; i < values.Length; i++) values[i] -= other[i];
    }

    public static void Multiply(Span<float> values, ReadOnlySpan<float> other)
    {
        for (int i = 0; i < values.Length; i++) values[i] *= other[i];
    }

    public static void Divide(Span<float> values, ReadOnlySpan<float> other)
    {
        for (int i = 0; i < values.Length; i++) values[i] /= other[i];
    }

    /// <summary>Rounds down to so many steps for each whole: 10 leaves one decimal.</summary>
    public static void RoundDown(Span<float> values, float steps)
    {
        for (int i = 0; i < values.Length; i++) values[i] = MathF.Floor(values[i] * steps) / steps;
    }

    /// <summary>A line for each attribute above 0: {0} is its label, {1} its value.</summary>
    public static string ToText(string format, string[] labels, ReadOnlySpan<float> values, string number)
    {
        var text = new StringBuilder();
        for (int i = 0; i < values.Length; i++)
            if (values[i] > 0) text.AppendFormat(CultureInfo.InvariantCulture, format, labels[i], Write(values[i], number)).Append('\n');
        return text.ToString();
    }

    /// <summary>The same, with what comes on top of each value as {2}.</summary>
    public static string ToText(
        string format, string[] labels, ReadOnlySpan<float> values, ReadOnlySpan<float> plus, string number, bool hideZero)
    {
        var text = new StringBuilder();
        for (int i = 0; i < values.Length; i++)
        {
            if (!(values[i] > 0 || plus[i] > 0)) continue;
            string value = hideZero && values[i] <= 0 ? "" : Write(values[i], number);
            string more = plus[i] >= 0.01f ? "+" + Write(plus[i], "0.##") : "";
            text.AppendFormat(CultureInfo.InvariantCulture, format, labels[i], value, more).Append('\n');
        }
        return text.ToString();
    }

    static string Write(float value, string number) => value.ToString(number, CultureInfo.InvariantCulture);
}
