/*
 * Turns a head cell into a column description, and later that column's cells into values for the
 * database. TryParse makes a column only when its type is a key of Types; Definition and TryRead
 * rely on that and index the dictionary unchecked. Both use the same entry, so a type's SQL name
 * and its reader must fit each other.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace OrvPlugin.Data.SQLite;

/// <summary>A column as the head of a table file declares it, such as "ID:int key", "Icon:int?" or "Price:int = Level * 10".</summary>
internal sealed record TableColumn(string Name, string Type, bool IsNullable, bool IsKey, string? Formula)
{
    delegate bool Reader(string text, out object value);

    /// <summary>
    /// The SQL name also decides what SqlReader gives back: "real" is parsed as a double here but
    /// comes back as a float because of REAL, while DOUBLE and BIGINT values pass unchanged.
    /// </summary>
    static readonly Dictionary<string, (string SqlType, Reader Read)> Types = new()
    {
        ["int"] = ("INT", Number<int>(NumberStyles.AllowLeadingSign)),
        ["long"] = ("BIGINT", Number<long>(NumberStyles.AllowLeadingSign)),
        ["real"] = ("REAL", Number<double>(NumberStyles.Float)),
        ["double"] = ("DOUBLE", Number<double>(NumberStyles.Float)),
        ["bool"] = ("BOOL", ReadBool),
        ["text"] = ("TEXT", ReadText),
    };

    public string Definition => $"{SqlName.Quote(Name)} {Types[Type].SqlType}{(IsNullable ? "" : " NOT NULL")}";

    public static bool TryParse(string text, [NotNullWhen(true)] out TableColumn? column, out string fault)
    {
        column = null;
        var equals = text.IndexOf('=');
        // The formula goes first, cut at the first equals sign, since it may itself hold colons,
        // question marks or more equals signs. "Price:int = Level * 10" leaves "Price:int" and
        // "Level * 10".
        var formula = equals < 0 ? null : text[(equals + 1)..].Trim();
        text = equals < 0 ? text : text[..equals].TrimEnd();
        var isKey = text.EndsWith(" key", StringComparison.Ordinal);
        var declaration = isKey ? text[..^" key".Length].TrimEnd() : text;
        var isNullable = declaration.EndsWith('?');
        var colon = declaration.IndexOf(':');
        var name = colon < 0 ? declaration : declaration[..colon];
        var type = colon < 0 ? "" : declaration[(colon + 1)..].TrimEnd('?');
        fault = !SqlName.IsValid(name) ? $"\"{name}\" can't be the name of a column"
            : !Types.ContainsKey(type) ? $"Column {name} has the unknown type \"{type}\"; there are {string.Join(", ", Types.Keys)}"
            : "";
        if (fault.Length > 0) return false;
        column = new TableColumn(name, type, isNullable, isKey, formula);
        return true;
    }

    /// <summary>Makes a value of a cell; an empty one is null where the column allows it.</summary>
    public bool TryRead(TableCell cell, out object? value)
    {
        value = null;
        // Where null isn't allowed, an empty cell goes to the reader, which refuses it for numbers
        // and bool but takes it as "" for text.
        return IsNullable && cell.IsEmpty || Types[Type].Read(cell.Text, out value!);
    }

    static Reader Number<T>(NumberStyles styles) where T : struct, System.Numerics.INumber<T> =>
        (string text, out object value) =>
        {
            // Parsing fails on overflow; IsFinite also turns away NaN and infinity, which parsing
            // a double accepts.
            var isNumber = T.TryParse(text, styles, CultureInfo.InvariantCulture, out var number) && T.IsFinite(number);
            value = number;
            return isNumber;
        };

    static bool ReadBool(string text, out object value)
    {
        value = text == "true";
        return text is "true" or "false";
    }

    static bool ReadText(string text, out object value)
    {
        value = text;
        return true;
    }
}
