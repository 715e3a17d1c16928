using NLua;

namespace OrvPlugin.ScriptHost;

/// <summary>The one place where scripts run.</summary>
public sealed class LuaApp
{
    public static LuaApp Ins { get; } = new();

    public bool Inited => throw new NotImplementedException();

    /// <summary>The scripts' global values, or null before <see cref="Init"/>.</summary>
    public LuaTable? Global => throw new NotImplementedException();

    public event Action? OnCreate { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }
    public event Action? OnDestroy { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>Makes it ready for scripts, if it isn't yet.</summary>
    public LuaApp Init() => throw new NotImplementedException();

    /// <summary>Does its housekeeping; called every frame.</summary>
    public void Tick() => throw new NotImplementedException();

    /// <summary>Ends all scripts.</summary>
    public LuaApp Destroy() => throw new NotImplementedException();

    public LuaApp Reset() => throw new NotImplementedException();

    /// <summary>How many of the scripts' own routines are under way.</summary>
    public int GetCoroutinesCount() => throw new NotImplementedException();

    /// <summary>Runs a text; name stands for it in messages. Gives its first result.</summary>
    public object? DoString(string content, string name) => throw new NotImplementedException();

    public bool DoString(string content, string name, out object? ret) => throw new NotImplementedException();

    /// <summary>Runs a script such as "LuaScript/Main.lua".</summary>
    public object? DoFile(string file) => throw new NotImplementedException();

    public bool DoFile(string file, out object? ret) => throw new NotImplementedException();
}
