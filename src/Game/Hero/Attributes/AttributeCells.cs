using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>
/// Reads tables that give each attribute two numbers in its column: <c>(BaseAttr, PercentAttr) = row.PrimaryAttrs(AttributeCells.Kind)</c>.
/// Cells that are empty or hold anything else count as 0.
/// </summary>
public static class AttributeCells
{
    /// <summary>The two numbers of "100|12.5".</summary>
    public static (float First, float Second) Pair(SqlReader row, string column) =>
        row.Numbers(column) is [var first, var second] ? (first, second) : default;

    /// <summary>"200|0" is an amount, "5|1" a percentage.</summary>
    public static (float Amount, float Percent) Kind(SqlReader row, string column) => Pair(row, column) switch
    {
        (var amount, 0) => (amount, 0),
        (var percent, 1) => (0, percent),
        _ => default,
    };

    /// <summary>Both blocks of the primary attributes, or of the first few.</summary>
    public static (PrimaryAttr, PrimaryAttr) PrimaryAttrs(this SqlReader row, Func<SqlReader, string, (float, float)> cell, int count = 7)
    {
        PrimaryAttr first = default, second = default;
        for (int i = 0; i < count; i++) (first.Values[i], second.Values[i]) = cell(row, PrimaryAttr.Names[i]);
        return (first, second);
    }

    /// <summary>Both blocks of the combat ratings that tables can hold.</summary>
    public static (ExtraBuff, ExtraBuff) ExtraBuffs(this SqlReader row, Func<SqlReader, string, (float, float)> cell)
    {
        ExtraBuff first = default, second = default;
        for (int i = 0; i < ExtraBuff.ColumnCount; i++) (first.Values[i], second.Values[i]) = cell(row, ExtraBuff.Names[i]);
        return (first, second);
    }
}
