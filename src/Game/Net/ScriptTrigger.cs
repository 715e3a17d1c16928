/*
 * Ties one event type to a Lua table, whose OnEvent is looked up afresh at each event, so a
 * function replaced later takes effect.
 */
using NLua;
using OrvPlugin.ScriptHost;

namespace GameClient;

/// <summary>A script that waits for an event.</summary>
sealed class ScriptTrigger(EventEnum eventType, LuaTable script)
{
    public EventEnum EventType => eventType;

    /// <summary>
    /// Both must match, since one table may wait for several events.
    /// </summary>
    public bool Is(EventEnum otherType, LuaTable otherScript) => otherType == eventType && script.Equals(otherScript);

    public void OnEvent(EventEnum happened, object[] args)
    {
        if (script["OnEvent"] is LuaFunction function) ScriptCall.Run(function, script, happened, args);
        else Log.Error($"{script["Class"] ?? script} OnEvent not found!");
    }
}
