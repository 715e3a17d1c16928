namespace GameClient;

public sealed partial class Client
{
    public static ModFuncManager FuncMgr => Find<ModFuncManager>();
}

/// <summary>Knows every feature of the game and when it opens: <c>Client.FuncMgr.GetFunc("Arena")?.Unlocked</c>.</summary>
public sealed class ModFuncManager : ClientModule
{
    /// <summary>Switches of features, as the gate sent them for the chosen server.</summary>
    [NotASetting] public JObject FuncConfig { get; set; } = new();

    /// <summary>The feature of this name, or null.</summary>
    public SystemFunc? GetFunc(string funcName) => throw new NotImplementedException();

    /// <summary>The announced feature that opens next, or null.</summary>
    public SystemFunc? GetNextUnlockFunc() => throw new NotImplementedException();

    /// <summary>The same among those that open by the player's level.</summary>
    public SystemFunc? GetNextUnlockFuncByLevel() => throw new NotImplementedException();
}
