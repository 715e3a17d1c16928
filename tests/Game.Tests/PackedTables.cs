using Engine.Tests;
using OrvPlugin.Data.SQLite;

namespace Game.Tests;

/// <summary>The shipped tables, packed once for all tests and kept between runs until one of them changes.</summary>
static class PackedTables
{
    static readonly Lazy<string> packed = new(Pack);

    public static string Password { get; } = File.ReadAllText(Path.Combine(DataFolder.Content, "config", "SQLitePassword.txt"));

    /// <summary>The packed file. It is only to be read.</summary>
    public static string Location => packed.Value;

    /// <summary>Lays it where a game is going to pack its content, which then finds that work done.</summary>
    public static void CopyTo(string folder) =>
        File.Copy(Location, Path.Combine(Directory.CreateDirectory(folder).FullName, "GameData.bytes"), overwrite: true);

    static string Pack()
    {
        string folder = Directory.CreateDirectory(Path.Combine(DrawnFrames.RepositoryRoot(), "artifacts", "tests")).FullName;
        string file = Path.Combine(folder, "GameData.bytes");
        TablePacker.Pack(Path.Combine(DataFolder.Content, "tables"), file, Password);
        return file;
    }
}
