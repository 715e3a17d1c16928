using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>
/// Turns written values into those of a setting's type: numbers, vectors "1,2,3", colors, choices, resources, and lists of these parted by
/// spaces.
/// </summary>
public static class ValueReader
{
    const int MostChoicesTold = 12;

    static readonly ConcurrentDictionary<Type, MethodInfo?> parsers = new();
    static readonly ConcurrentDictionary<(Type, string), object> known = new();

    /// <summary>Reads a value; a text that doesn't fit the type throws a <see cref="FormatException"/>.</summary>
    public static T Read<T>(string text) => (T)Read(text, typeof(T))!;

    /// <summary>
    /// The same for a type that is only known at run time; a text that doesn't fit the type throws a <see cref="FormatException"/>.
    /// </summary>
    public static object? Read(string text, Type type)
    {
        if (type == typeof(string)) return text;
        if (Nullable.GetUnderlyingType(type) is { } inner) return text == "none" ? null : Read(text, inner);
        if (type == typeof(float)) return Number(text);
        if (type == typeof(int)) return int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int whole)
            ? whole
            : throw Wrong(text, "a whole number");
        if (type == typeof(bool)) return text switch
        {
            "yes" or "on" or "true" => true,
            "no" or "off" or "false" => false,
            _ => throw Wrong(text, "yes or no")
        };
        // The same words come again with each copy of a template, and nobody can change what these types hold.
        bool isFixed = type.IsValueType || type == typeof(Curve) || type == typeof(Ramp);
        return isFixed ? known.GetOrAdd((type, text), static key => ReadAnew(key.Item2, key.Item1)!) : ReadAnew(text, type);
    }

    static object? ReadAnew(string text, Type type)
    {
        if (type == typeof(Vector2)) return new Vector2(Numbers(text, 2));
        if (type == typeof(Vector3)) return new Vector3(Numbers(text, 3));
        if (type == typeof(Vector4)) return new Vector4(Numbers(text, 4));
        if (type == typeof(Color)) return Color.TryParse(text, out var color) ? color : throw Wrong(text, "a color such as #c79a4b");
        if (type.IsEnum) return TryChoose(text, type, out object? choice) ? choice : throw NoChoice(text, type);
        if (PlainList.ItemType(type) is { } item)
            return PlainList.Make(type, Array.ConvertAll(text.Split(' ', StringSplitOptions.RemoveEmptyEntries), part => Read(part, item)));
        if (type == typeof(Template) && Template.FindPart(text) is { } part) return part;
        if (Resources.IsKind(type)) return text is "" or "none"
            ? null
            : Resources.Load(type, text) ?? throw new FormatException($"there is no usable {type.Name} \"{text}\"");
        if (Parser(type) is { } parse)
            try { return parse.Invoke(null, [text]); }
            catch (TargetInvocationException fault) { throw new FormatException(fault.InnerException!.Message); }
        throw new FormatException($"a setting of type {type.Name} can't be written in content");
    }

    /// <summary>Reads a setting's value; one whose name ends in "Mask" may name layers: "player|enemy".</summary>
    internal static object? Read(string text, Setting setting) =>
        setting.Type == typeof(int) && setting.Name.EndsWith("Mask", StringComparison.Ordinal) && text is [>= 'A', ..]
            ? Layers.Mask(text.Split('|'))
            : Read(text, setting.Type);

    static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : throw Wrong(text, "a number");

    /// <summary>One number counts for all places, so that "scale=2" is enough; a missing third one is 0.</summary>
    static float[] Numbers(string text, int count)
    {
        string[] parts = text.Split(',');
        var numbers = new float[count];
        if (parts.Length == 1) Array.Fill(numbers, Number(text));
        else if (parts.Length != count && (parts.Length, count) is not (2, 3)) throw Wrong(text, $"{count} numbers with commas");
        else for (int i = 0; i < parts.Length; i++) numbers[i] = Number(parts[i]);
        return numbers;
    }

    static MethodInfo? Parser(Type type) =>
        parsers.GetOrAdd(type, static t => t.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]));

    // A number is no choice, though `Enum.TryParse` takes it.
    static bool TryChoose(string text, Type type, out object? choice)
    {
        choice = null;
        return text is [>= 'A', ..] && Enum.TryParse(type, text.Replace('|', ',').Replace("-", ""), true, out choice);
    }

    static FormatException NoChoice(string text, Type type)
    {
        string[] names = Enum.GetNames(type);
        return names.Length <= MostChoicesTold
            ? Wrong(text, $"one of {string.Join(", ", names)}")
            : new($"{type.Name} has no \"{text}\"{Misspelling.Hint(text, names)}");
    }

    static FormatException Wrong(string text, string wanted) => new($"\"{text}\" isn't {wanted}");
}
