namespace GameClient;

/// <summary>Where a player stands in the chain of main tasks.</summary>
public static class MainTaskRules
{
    const int VeteransLevel = 31, MostStretches = 1000;

    /// <summary>
    /// The task of a player of whom this one is kept. Who has come far without the story is spared it, and a task that the table has lost
    /// gives way to the first of its stretch or, if that is lost too, of the nearest one.
    /// </summary>
    public static string Resume(string? kept, int playerLevel, Func<string, bool> exists) => (kept ?? ModMainTask.FirstTask) switch
    {
        ModMainTask.FirstTask when playerLevel >= VeteransLevel => ModMainTask.VeteransTask,
        var id => exists(id) ? id : Nearest(int.Parse(id[..id.IndexOf('-')]), exists) ?? id,
    };

    static string? Nearest(int stretch, Func<string, bool> exists) =>
        Enumerable.Range(0, MostStretches).SelectMany(off => new[] { $"{stretch + off}-1", $"{stretch - off}-1" }).FirstOrDefault(exists);
}
