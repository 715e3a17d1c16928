using NLua;
using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace GameClient;

/// <summary>A script that mends the game, and what it gave when it ran.</summary>
public sealed class LuaInfo(int id, string lua)
{
    bool hasRun;

    public int ID => id;
    public string Lua => lua;
    public string MD5 { get; } = MD5Util.GetMD5(lua);

    /// <summary>The table that the script returned, or null.</summary>
    public LuaTable? LuaScript { get; private set; }

    /// <summary>Runs it, once in each environment; a fault is logged and leaves it without a table.</summary>
    public void ExecLua()
    {
        if (hasRun || lua.Length == 0) return;
        hasRun = true;
        LuaScript = LuaApp.Ins.DoString(lua, $"Lua:{id}") as LuaTable;
    }

    /// <summary>Takes away the component that it put into the scene, if any; it may then run again.</summary>
    public void Destroy()
    {
        if (LuaScript?["Com"] is Component { IsDestroyed: false } component) component.Destroy();
        LuaScript = null;
        hasRun = false;
    }
}
