namespace GameClient;

public sealed partial class Client
{
    public static ModLua ModLua => Find<ModLua>();
}

/// <summary>Keeps and runs the scripts that mend the game between two versions.</summary>
public sealed class ModLua : ClientModule
{
    /// <summary>Runs the scripts that are here and asks for new ones.</summary>
    public void DoHotFix() => throw new NotImplementedException();
}
