using System.Globalization;
using OrvPlugin.Data.SQLite;
using OrvPlugin.Update;

namespace GameClient;

// From the login's reply to the running game, and back again.
public sealed partial class Client
{
    const int ModulesPerFrame = 20;
    readonly List<object?> preloads = [];
    JObject? infoJson;
    DBUtil? db;
    DateTime packed; // when the game data were that were opened last
    Task<Exception?>? opening;
    Exception? failure;
    Routine? startUp, reading;
    bool isStarting;
    long frameBegan;

    /// <summary>Opens the game data anew for what reads it after the start, as casual games do, until <see cref="CloseTables"/>.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public static DbAccess Tables
    {
        get
        {
            if (Ins.opening is null) Ins.OpenTables();
            return Ins.opening!.Result is { } fault ? throw fault : Ins.db!.DbAccess;
        }
    }

    [OrvPlugin.ScriptHost.NotForScripts]
    public static void CloseTables() => Ins.CloseDatabase();

    /// <summary>How much of the start is done in a frame, so that the loading screen goes on moving; with 0, a module at a time.</summary>
    [NotASetting] public float MillisecondsPerFrame { get; set; } = 6;

    /// <summary>Whether the last start ended with a fault.</summary>
    [NotASetting] public bool HasFailed { get; private set; }

    /// <summary>Shows how far the start has come, from 0 to 1.</summary>
    [NotASetting] public Action<string, float> ShowProgress { get; set; } = static (text, value) =>
        LoadingBar.Show(text, value, false, null);

    /// <summary>What the loading bar says meanwhile.</summary>
    public string LoadTipInfo => Config is { IsTVMode: true } ? "正在加载客户端数据..." : "正在加载客户端数据（不消耗流量）...";

    /// <summary>Hands over the player's document: kept for the start, or read at once when the game already runs.</summary>
    public void SetInfoJson(JObject infoJson)
    {
        this.infoJson = infoJson;
        if (!Inited) return;
        TellAll("ResetInfo", Backwards, static m => m.ResetInfo());
        failure = null;
        foreach (var module in modules) if (!Try(module, m => m.InitInfo(infoJson))) break;
        this.infoJson = null;
        if (failure is null) Log.Info("[Client] Info Sync inited !");
        else Log.Exception("[Client] The player's document can't be read", failure);
    }

    /// <summary>
    /// Begins to open the game data on another thread: deciphering them takes longer than a frame may. Comes while the server is asked for
    /// the player, or else with the start.
    /// </summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void OpenTables()
    {
        if (packed != LastPacked) ForgetTables(); // another window has brought new ones, or somebody has emptied the cache folder
        if (reading is null) BeginOpening();
    }

    /// <summary>
    /// Has the modules read the game data while the title is still shown. The start, which needs a player, then finds that done.
    /// </summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void ReadAhead()
    {
        if (Inited || isStarting || reading is not null) return;
        failure = null;
        reading = Run(ReadData());
    }

    /// <summary>
    /// Forgets what was read ahead, since it is out of date or read in another way now. The start then reads it anew.
    /// </summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void ForgetTables()
    {
        if (isStarting || reading is null) return;
        StopReading();
        var read = Backwards.Where(static m => m != ModLua).ToArray(); // whose scripts go on
        TellAll("ResetInfo", read, static m => m.ResetInfo());
        TellAll("ResetData", read, static m => m.ResetData());
    }

    /// <summary>Starts all modules, over several frames. Hears null at the end, or what went wrong first.</summary>
    public void StartInit(Action<Exception?>? onDone)
    {
        if (Inited) return;
        isStarting = true;
        startUp = Run(StartUp(onDone));
    }

    /// <summary>Brings the host back to where it was before <see cref="StartInit"/>.</summary>
    public void Reset()
    {
        startUp?.Stop();
        isStarting = HasFailed = false;
        try { GameContent.PackMissing(PackedTables); } // the scripts begin anew
        catch (Exception fault) { Log.Exception("[Client] The game data can't be packed again", fault); }
        StopReading();
        TellAll("ResetInfo", Backwards, static m => m.ResetInfo());
        Log.Info("[Client] Reset Info !");
        TellAll("ResetData", Backwards, static m => m.ResetData());
        Log.Info("[Client] Reset Data!");
        DataPack?.ClearPack();
        Network?.Reset();
        preloads.Clear();
        Inited = false;
    }

    /// <summary>Has all modules begin a game day or a week, when <see cref="ModSystem"/> says so.</summary>
    public void BeginDay() => TellAll("OnNewDay", modules, static m => m.OnNewDay());
    public void BeginWeek() => TellAll("OnNewWeek", modules, static m => m.OnNewWeek());

    IEnumerator<Wait> StartUp(Action<Exception?>? onDone)
    {
        Log.Info("[Client] Init Start !");
        if (reading is null) failure = null;
        foreach (var phase in new[] { AwaitData(), ReadInfo(), End(), Preload() })
        {
            foreach (var pause in phase) yield return pause;
            if (failure is not null) break;
        }
        if (failure is null)
        {
            Inited = true;
            ModDataPack.Unasked(static () => EventMgr?.SendEvent(EventEnum.System_ClientInited, []));
            Log.Info("[Client] Init End !");
        }
        isStarting = false;
        HasFailed = failure is not null;
        onDone?.Invoke(failure);
    }

    IEnumerable<Wait> AwaitData()
    {
        reading ??= Run(ReadData());
        yield return Wait.For(reading);
        reading = null;
        System?.UseServersCache(); // what was read ahead didn't know the server
    }

    IEnumerator<Wait> ReadData()
    {
        Show(LoadTipInfo, 0.05f);
        Log.Info($"[Client] Use DB File: {DbFileName}");
        if (opening is null) BeginOpening();
        var work = opening!;
        foreach (var pause in StartMemory.Settle()) yield return pause;
        yield return Wait.Until(() => work.IsCompleted);
        if ((failure = work.Result) is not null)
        {
            CloseDatabase();
            yield break;
        }
        Show(LoadTipInfo, 0.1f);
        yield return Wait.Frame;
        var access = db!.DbAccess;
        foreach (var pause in EachModule(m => m.InitData(access), 0.1f, 0.4f, m => m.ReadLargeTables(access))) yield return pause;
        CloseDatabase();
        if (failure is null) Log.Info("[Client] Data inited !");
    }

    IEnumerable<Wait> ReadInfo()
    {
        Show(LoadTipInfo, 0.5f);
        var info = infoJson ?? new JObject();
        foreach (var pause in EachModule(m => m.InitInfo(info), 0.5f, 0.3f)) yield return pause;
        infoJson = null;
        if (failure is null) Log.Info("[Client] Info inited !");
    }

    IEnumerable<Wait> End()
    {
        Show(LoadTipInfo, 0.8f);
        foreach (var pause in EachModule(static m => m.InitEnd(), 0.8f, 0.1f)) yield return pause;
    }

    IEnumerable<Wait> Preload()
    {
        const string tip = "正在加载游戏资源...";
        Show(tip, 0.9f);
        var paths = Resources.Exists<PreloadResources>("Preloads") ? GameResources.Load<PreloadResources>("Preloads")?.Paths ?? [] : [];
        for (int done = 1; done <= paths.Count; done++)
        {
            preloads.Add(GameResources.Load(paths[done - 1]));
            Show(tip, 0.9f + 0.1f * done / paths.Count);
            yield return Wait.Frame;
        }
        if (Rehearsal.IsAwaited) // only at a player's very first start, if signing in was quicker
        {
            ShowProgress("首次启动，正在准备画面，请稍候...", 0.9f);
            yield return Wait.Until(static () => !Rehearsal.IsAwaited);
        }
        Log.Info("[Client] Preload End !");
    }

    // The first fault ends the phase and the start; the caller hears of it.
    IEnumerable<Wait> EachModule(
        Action<ClientModule> step, float from, float share, Func<ClientModule, IEnumerable<int>>? furtherSteps = null)
    {
        frameBegan = Background.Clock.GetTimestamp();
        for (int done = 1; done <= modules.Count; done++)
        {
            var module = modules[done - 1];
            if (!Try(module, step)) yield break;
            foreach (var pause in GoOn(module, furtherSteps?.Invoke(module) ?? [])) yield return pause;
            if (failure is not null) yield break;
            if (done % ModulesPerFrame == 0 || done == modules.Count) Show(LoadTipInfo, from + share * done / modules.Count);
            else if (!IsFrameOver) continue;
            yield return Wait.Frame;
            BeginFrame();
        }
    }

    IEnumerable<Wait> GoOn(ClientModule module, IEnumerable<int> steps)
    {
        using var step = steps.GetEnumerator();
        bool goesOn = false;
        while (Try(module, _ => goesOn = step.MoveNext()) && goesOn)
        {
            if (MillisecondsPerFrame <= 0 || !IsFrameOver) continue;
            yield return Wait.Frame;
            BeginFrame();
        }
    }

    void BeginFrame()
    {
        frameBegan = Background.Clock.GetTimestamp();
        StartMemory.CollectWhenDue();
    }

    bool IsFrameOver => Background.Clock.GetElapsedTime(frameBegan).TotalMilliseconds >= MillisecondsPerFrame;

    bool Try(ClientModule module, Action<ClientModule> step)
    {
        try { ModDataPack.Unasked(() => step(module)); }
        catch (Exception fault) { failure = fault; }
        return failure is null;
    }

    void StopReading()
    {
        reading?.Stop();
        reading = null;
        CloseDatabase();
    }

    [OrvPlugin.ScriptHost.NotForScripts]
    DateTime LastPacked => PackedTables is { } file ? File.GetLastWriteTimeUtc(file) : default;

    [OrvPlugin.ScriptHost.NotForScripts]
    string? PackedTables => Resources.FindFile($"{DbFileName}.bytes");

    IEnumerable<ClientModule> Backwards => Enumerable.Reverse(modules);

    // A logout and a new day have to reach all, whatever one of them does.
    static void TellAll(string name, IEnumerable<ClientModule> modules, Action<ClientModule> step)
    {
        foreach (var module in modules)
            try { step(module); }
            catch (Exception fault) { Log.Exception($"[Client] {name} of {module.GetType().Name} failed", fault); }
    }

    void BeginOpening()
    {
        CloseDatabase();
        packed = LastPacked;
        opening = Background.Run(OpenDatabase);
    }

    /// <summary>Gives what went wrong, or null.</summary>
    Exception? OpenDatabase()
    {
        string? password = Resources.Exists<TextResource>("SQLitePassword")
            ? GameResources.Load<TextResource>("SQLitePassword")?.Text
            : null;
        db = new(DbFileName, password, Log.InfoEnabled)
        {
            LoadResource = TakeBytes,
            DataFolder = DataFolder.Cache,
            Log = Log.Info,
        };
        try
        {
            GameContent.PackMissing(PackedTables);
            packed = LastPacked;
            return db.Open() ? null : new IOException($"The game data {DbFileName} can't be opened");
        }
        catch (Exception fault) { return fault; }
    }

    /// <summary>Reads them without keeping them: they are needed once in a start.</summary>
    static byte[]? TakeBytes(string name)
    {
        var packed = GameResources.Load<BytesResource>(name);
        Resources.Release<BytesResource>(name);
        return packed?.Bytes;
    }

    void CloseDatabase()
    {
        opening?.Wait();
        opening = null;
        db?.Close();
        db = null;
    }

    void Show(string tip, float value)
    {
        if (isStarting) ShowProgress(tip + value.ToString("00%", CultureInfo.InvariantCulture), value);
    }
}
