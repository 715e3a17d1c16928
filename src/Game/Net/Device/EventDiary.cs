using System.Globalization;
using OrvPlugin.ScriptHost;

namespace GameClient;

/// <summary>Notes in a file of this computer what other devices would report about the game's use.</summary>
[NotForScripts]
sealed class EventDiary
{
    const long MostBytes = 1 << 20;

    static string DiaryFile => Path.Combine(DataFolder.User, "events.txt");

    /// <summary>Adds an event; who is playing isn't written down.</summary>
    public void Write(string action, IReadOnlyDictionary<string, object> parameters)
    {
        if (action is "setAccount" or "setName") return;
        string values =
            string.Join(", ", parameters.Select(static p => $"{p.Key}={Convert.ToString(p.Value, CultureInfo.InvariantCulture)}"));
        try
        {
            if (new FileInfo(DiaryFile) is { Exists: true, Length: > MostBytes }) File.Move(DiaryFile, DiaryFile + ".old", true);
            File.AppendAllText(DiaryFile, $"{TimeProvider.System.GetLocalNow():yyyy-MM-dd HH:mm:ss} {action} {values}\n");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Exception("[Device] An event can't be noted", fault);
        }
    }
}
