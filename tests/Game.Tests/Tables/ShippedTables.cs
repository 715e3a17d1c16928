/*
 * Packs the content folder's tables into a temporary database when All is first asked for, reads
 * each one into memory and deletes the database. Afterwards the indexer and Number work on these
 * lists alone. The lists are handed out as they are, so a test that alters a row alters it for the
 * others.
 */
using OrvPlugin.Data.SQLite;

namespace Game.Tests.Tables;

/// <summary>All tables of the game's data, packed once and read back: rows by their columns' names; an empty cell is null.</summary>
sealed class ShippedTables
{
    static readonly Lazy<ShippedTables> shared = new(static () => new());
    readonly Dictionary<string, List<Dictionary<string, object?>>> tables = [];

    ShippedTables()
    {
        string folder = Directory.CreateTempSubdirectory("tables").FullName;
        try
        {
            string source = Path.Combine(DataFolder.Content, "tables"), packed = Path.Combine(folder, "data");
            TablePacker.Pack(source, packed, "sesame");
            // Disposed at the end of the try block, and so closed before the finally block deletes
            // its file.
            using var db = new DbAccess();
            db.OpenFromFile(packed, "sesame");
            // Files whose names give the same table lead to one reading.
            foreach (string name in TablePacker.FilesIn(source).Select(TablePacker.NameOf).Distinct())
                tables[name] = Read(db, name);
        }
        finally { Directory.Delete(folder, true); }
    }

    public static ShippedTables All => shared.Value;

    public IEnumerable<string> Names => tables.Keys;

    public List<Dictionary<string, object?>> this[string name] => tables[name];

    /// <summary>A number from the row that has these values in these columns.</summary>
    public double Number(string table, string column, params (string Column, int Value)[] key) =>
        Convert.ToDouble(tables[table].First(row => key.All(part => Convert.ToInt32(row[part.Column]) == part.Value))[column] ?? 0);

    static List<Dictionary<string, object?>> Read(DbAccess db, string name)
    {
        var rows = new List<Dictionary<string, object?>>();
        var reader = db.ReadFullTable(name);
        string[] columns = [];
        while (reader.Read())
        {
            // The names are taken once, at the first row; a table without rows gives an empty
            // list.
            if (columns.Length == 0) columns = [.. Enumerable.Range(0, reader.ColumnCount).Select(reader.GetName)];
            rows.Add(columns.Select((column, i) => (column, value: reader.GetValue(i))).ToDictionary(static cell =>
                cell.column, static cell => cell.value is DBNull ? null : cell.value));
        }
        return rows;
    }
}
