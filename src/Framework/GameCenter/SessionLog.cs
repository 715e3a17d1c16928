using System.Text;
using Engine;
using OrvPlugin.Data.Json;

namespace OrvPlugin.OrvGameCenter;

/// <summary>
/// Notes in a folder when players come and go. Nothing of it leaves the device. With every fifty events, what is older
/// than two weeks goes.
/// </summary>
public sealed class SessionLog
{
    const int SESSION_INTERVAL = 30, LOG_BATCH_LIMIT = 50, LongestKept = 1_209_600; // seconds, events, seconds

    readonly string folder;
    readonly TimeProvider clock;
    JArray logList = [];
    long curLogFile, sessionStart;
    string sessionID = "";

    /// <param name="old">Where earlier versions kept all this; it is moved over.</param>
    public SessionLog(string folder, Settings old, TimeProvider clock)
    {
        this.folder = folder;
        this.clock = clock;
        TakeOver(old);
        Config = Read("config").OptObject();
        if (Batches() is [.., var newest] && Read($"event/{newest}") is JArray { Count: < LOG_BATCH_LIMIT } open)
        {
            curLogFile = newest;
            logList = open;
        }
        else StartBatch();
    }

    /// <summary>What the service has last said about how the games are set up.</summary>
    public JObject Config { get; }

    public string CurUid { get; private set; } = "";

    /// <summary>Goes on with the last session after a short break, or else begins a new one.</summary>
    public void Resume()
    {
        var kept = Read("session").OptObject();
        sessionID = kept["se"].OptString();
        sessionStart = kept["start"].OptLong(0);
        long last = kept["last"].OptLong(0);
        if (sessionID == "" || last < sessionStart || Now < last) StartSession();
        else if (Now - last > SESSION_INTERVAL)
        {
            AddLog(Event("close", last));
            StartSession();
        }
    }

    public void Pause() => WriteSession(Now);

    public void SetAccount(string uid, string name)
    {
        if (uid == CurUid) return;
        if (CurUid != "")
        {
            AddLog(Event("close", Now));
            StartSession();
        }
        CurUid = uid;
        AddLog(Event("login", Now).Merge(new() { ["uid"] = uid, ["name"] = name }));
    }

    public void AddLog(JObject entry)
    {
        if (logList.Count >= LOG_BATCH_LIMIT) StartBatch();
        logList.Add(entry);
        Write($"event/{curLogFile}", logList.ToString());
    }

    long Now => clock.GetUtcNow().ToUnixTimeSeconds();

    JObject Event(string type, long time) => new() { ["type"] = type, ["sid"] = sessionID, ["time"] = time };

    void StartSession()
    {
        sessionID = Guid.NewGuid().ToString("N");
        sessionStart = Now;
        WriteSession(sessionStart);
        var opening = Event("open", sessionStart);
        if (CurUid != "") opening["uid"] = CurUid;
        AddLog(opening);
    }

    void WriteSession(long last) =>
        Write("session", new JObject { ["se"] = sessionID, ["start"] = sessionStart, ["last"] = last }.ToString());

    void StartBatch()
    {
        // One that lies far ahead is from when the clock was wrong, and would pass for the newest until then.
        foreach (long old in Batches().Where(batch => Math.Abs(Now - batch) > LongestKept)) Try(() => File.Delete(Place($"event/{old}")));
        for (curLogFile = Now; File.Exists(Place($"event/{curLogFile}"));) curLogFile++;
        logList = [];
    }

    long[] Batches() => Directory.Exists(Place("event"))
        ? [.. Directory.GetFiles(Place("event")).Select(Path.GetFileName).Select(Number).Where(static time => time > 0).Order()]
        : [];

    void TakeOver(Settings old)
    {
        if (Take("ORV_HB_INTERVAL") is { } interval) Write("param", new JObject { ["hbInterval"] = Number(interval) }.ToString());
        if (Take("ORV_CONFIG") is { } config) Write("config", config);
        long last = Number(Take("ORV_ALIVE"));
        if (Take("ORV_SESSION_NOW")?.Split(',') is [var id, var start] && Number(start) >= 1 && last >= Number(start))
        {
            sessionID = id;
            sessionStart = Number(start);
            WriteSession(last);
        }
        if (Take("ORV_SESSION_LOG") is { } events)
        {
            StartBatch();
            Write($"event/{curLogFile}", events);
        }
        old.Save();

        string? Take(string name)
        {
            string? value = old.Has(name) ? old.GetString(name) : null;
            old.Delete(name);
            return value;
        }
    }

    static long Number(string? text) => long.TryParse(text, out long number) ? number : 0;

    string Place(string name) => Path.Combine(folder, name);

    JToken Read(string name)
    {
        string? text = null;
        if (File.Exists(Place(name))) Try(() => text = File.ReadAllText(Place(name)));
        return JToken.OptParse(text, null) ?? new JObject();
    }

    void Write(string name, string text) => Try(() => WholeFile.Write(Place(name), Encoding.UTF8.GetBytes(text)));

    // A full disk mustn't keep a game from starting.
    static void Try(Action step)
    {
        try { step(); }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[OrvGameCenter] {fault.Message}");
        }
    }
}
