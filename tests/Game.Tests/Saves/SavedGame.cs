using System.IO.Compression;
using Engine.Tests;

namespace Game.Tests.Saves;

/// <summary>
/// The games that lie beside this: an honest player after 10, 30 and 60 days, as the version of that time kept them. Every later version
/// has to open them.
/// </summary>
static class SavedGame
{
    static readonly DateTime firstDay = new(2024, 1, 3);
    static readonly string shelf = Path.Combine(DrawnFrames.RepositoryRoot(), "tests", "Game.Tests", "Saves");

    /// <summary>
    /// The next day, before chests stand in the city: one beside the player would open right after a login, while game and realm are
    /// compared.
    /// </summary>
    public static DateTime NextMorning(int day) => firstDay.AddDays(day).AddHours(5.5);

    /// <summary>Lays a game into a new folder, for a realm to open.</summary>
    public static string Unpack(int day)
    {
        string folder = Directory.CreateTempSubdirectory("saved").FullName;
        using var packed = File.OpenRead(Path.Combine(shelf, $"day-{day}.realm.db.gz"));
        using var content = new GZipStream(packed, CompressionMode.Decompress);
        using var file = File.Create(Path.Combine(folder, "realm.db"));
        content.CopyTo(file);
        return folder;
    }
}
