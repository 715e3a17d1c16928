using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>What the cells of the game data stand for: pictures, lists of numbers, items with their amounts.</summary>
public static class RowExt
{
    /// <summary>Reads a whole table, each row under the number in its key column; no number may come twice.</summary>
    public static void ReadTable<T>(this DbAccess db, string table, string key, IDictionary<int, T> into, Func<SqlReader, T> read)
    {
        foreach (int _ in db.ReadRows(table, key, into, read)) { }
    }

    /// <summary>The same in steps, one for each row; it gives their numbers. No other query may come in between.</summary>
    public static IEnumerable<int> ReadRows<T>(
        this DbAccess db, string table, string key, IDictionary<int, T> into, Func<SqlReader, T> read)
    {
        for (var row = db.ReadFullTable(table); row.Read();)
        {
            int number = row.GetValue<int>(key);
            try { into.Add(number, read(row)); }
            catch (Exception fault) { throw new InvalidDataException($"{table} {number}: {fault.Message}", fault); }
            yield return number;
        }
    }

    /// <summary>The picture of a number; the empty one for an empty cell.</summary>
    public static SpriteData Sprite(this SqlReader row, string column) => Client.Icon[row.GetNullable<int>(column)];

    /// <summary>The numbers of "1.5|2|3"; none for an empty cell.</summary>
    public static float[] Numbers(this SqlReader row, string column) => row.Read<float>(column);

    /// <summary>The whole numbers of "1|2|3"; none for an empty cell.</summary>
    public static int[] Integers(this SqlReader row, string column) => row.Read<int>(column);

    /// <summary>The three numbers of "100|12.5|0.2".</summary>
    public static (float A, float B, float C) Triple(this SqlReader row, string column) => row.Numbers(column) is [var a, var b, var c]
        ? (a, b, c) : throw new FormatException($"{column} \"{row.GetNullableString(column)}\" has to be three numbers parted by \"|\"");

    /// <summary>The items of numbered columns, such as "SubItem{0}_ID" with "SubItem{0}_Amount"; empty ones are left out.</summary>
    public static List<ItemAmount> ItemAmounts(this SqlReader row, string itemColumns, string amountColumns, int first, int count)
    {
        var list = new List<ItemAmount>(count);
        for (int i = first; i < first + count; i++)
        {
            int item = row.OptValue<int>(string.Format(itemColumns, i));
            if (item != 0) list.Add(new(item, row.OptValue<int>(string.Format(amountColumns, i))));
        }
        return list;
    }

    static T[] Read<T>(this SqlReader row, string column) where T : IParsable<T> =>
        row.GetNullableString(column) is { Length: > 0 } text ? text.Numbers<T>() : [];
}
