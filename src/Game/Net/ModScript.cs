using NLua;

namespace GameClient;

public sealed partial class Client
{
    public static ModScript Script => Find<ModScript>();
}

/// <summary>Lets scripts take part in the game: they hear its events and keep values that the server saves.</summary>
public sealed class ModScript : ClientModule
{
    /// <summary>Whether a script leads the player right now, so that nothing should pop up.</summary>
    public bool IsScriptRunning => throw new NotImplementedException();

    public void RegisterTrigger(EventEnum eventType, LuaTable script) => throw new NotImplementedException();
    public void RemoveTrigger(EventEnum eventType, LuaTable script) => throw new NotImplementedException();
    public object? GetValue(LuaTable script, string key) => throw new NotImplementedException();
    public void SetValue(LuaTable script, string key, object? value) => throw new NotImplementedException();
}
