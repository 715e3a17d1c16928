using Engine;
using NLua;
using NLua.Exceptions;
using OrvPlugin.Update;

namespace OrvPlugin.ScriptHost;

/// <summary>
/// The one place where scripts run. Everything happens on the main thread; only <see cref="Prepare"/> works beside it.
/// What scripts can reach is decided by <see cref="HostTypes"/> and Prelude.lua.
/// </summary>
public sealed class LuaApp
{
    LuaEnvironment? lua;
    Task<LuaEnvironment>? prepared;
    int collections;

    public static LuaApp Ins { get; } = new();

    public bool Inited => lua is not null;

    /// <summary>The scripts' global values, or null before <see cref="Init"/>.</summary>
    public LuaTable? Global { get; private set; }

    /// <summary>Told at the end of every <see cref="Init"/> that made an environment.</summary>
    public event Action? OnCreate;

    /// <summary>Told at the end of every <see cref="Destroy"/> that ended one.</summary>
    public event Action? OnDestroy;

    /// <summary>The thread on which scripts run.</summary>
    internal int Thread { get; private set; }

    /// <summary>Begins to make an environment in the background, so that <see cref="Init"/> needn't wait for it.</summary>
    public void Prepare()
    {
        if (lua is null) prepared ??= Task.Run(static () => new LuaEnvironment());
    }

    /// <summary>Gets ready in the background to replace methods, which takes a good part of a second the first time.</summary>
    public static void PrepareHotfix() => Task.Run(MethodReplacement.Prepare);

    /// <summary>Makes it ready for scripts, if it isn't yet.</summary>
    public LuaApp Init()
    {
        if (lua is not null) return this;
        Thread = Environment.CurrentManagedThreadId;
        var waiting = prepared;
        prepared = null;
        lua = waiting is null ? new() : waiting.GetAwaiter().GetResult();
        Global = (LuaTable)lua["_G"];
        LuaAssembly.LoadMain();
        OnCreate?.Invoke();
        return this;
    }

    /// <summary>Does its housekeeping; called every frame.</summary>
    public void Tick()
    {
        // The host lets go of scripts' values only when memory is collected, so there is nothing to do in other frames.
        if (lua is null || collections == GC.CollectionCount(0)) return;
        collections = GC.CollectionCount(0);
        (lua["_G"] as LuaTable)?.Dispose(); // taking a table makes the library release what was let go
    }

    /// <summary>Ends all scripts and gives replaced methods their own bodies back.</summary>
    public LuaApp Destroy()
    {
        if (lua is null) return this;
        LuaComponent.DestroyAll();
        MethodReplacement.UndoAll();
        var ended = lua;
        lua = null;
        Global = null;
        try { ended.Dispose(); }
        catch (InvalidOperationException fault) { Log.Exception("[Lua] The environment can't be closed and is dropped", fault); }
        OnDestroy?.Invoke();
        return this;
    }

    /// <summary>Ends all scripts and makes it ready for new ones.</summary>
    public LuaApp Reset() => Destroy().Init();

    /// <summary>How many of the scripts' own routines are under way.</summary>
    public int GetCoroutinesCount() =>
        lua?["AppMain"] is LuaTable main && main["GetCoroutinesCount"] is LuaFunction count
            && ScriptCall.Run(count, [main]) is [long running, ..] ? (int)running : 0;

    /// <summary>Runs a text; name stands for it in messages. Gives its first result.</summary>
    public object? DoString(string content, string name) => DoString(content, name, out object? ret) ? ret : null;

    /// <summary>The same, and says whether it ran to its end. A fault is logged.</summary>
    public bool DoString(string content, string name, out object? ret)
    {
        ret = null;
        try
        {
            if (content.StartsWith('\x1b')) throw new InvalidDataException("Compiled scripts are refused, because nobody can check them");
            ret = (lua ?? throw new InvalidOperationException("There is no environment")).DoString(content, "@" + name) is [var first, ..]
                ? first
                : null;
            return true;
        }
        catch (LuaScriptException fault) when (fault.InnerException is { } own)
        {
            Log.Exception($"[Lua] {name} failed at {fault.Source}", own);
        }
        catch (Exception fault) { Log.Exception($"[Lua] {name} failed", fault); }
        return false;
    }

    /// <summary>Runs a script such as "LuaScript/Main.lua".</summary>
    public object? DoFile(string file) => DoFile(file, out object? ret) ? ret : null;

    /// <summary>The same, and says whether it ran to its end.</summary>
    public bool DoFile(string file, out object? ret)
    {
        ret = null;
        if (ReadLuaFileContent(file) is { } content) return DoString(content, file, out ret);
        Log.Error($"Lua dofile: {file} can not be loaded!");
        return false;
    }

    /// <summary>The text of a script, or null. The path may begin with "/" and end in ".lua".</summary>
    public static string? ReadLuaFileContent(string path)
    {
        if (path.StartsWith('/')) path = path[1..];
        if (path.EndsWith(".lua", StringComparison.Ordinal)) path = path[..^4];
        return Resources.Exists<TextResource>(path) ? GameResources.Load<TextResource>(path)?.Text : null;
    }
}
