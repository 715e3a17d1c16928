namespace OrvPlugin.ScriptHost;

/// <summary>A bundle of scripts that belong together.</summary>
public sealed class LuaAssembly
{
    public bool Loaded => throw new NotImplementedException();

    /// <summary>Loads and runs a bundle with those it needs; null when that fails.</summary>
    public static LuaAssembly? Load(string name) => throw new NotImplementedException();

    /// <summary>Loads the bundle on which all others build.</summary>
    public static LuaAssembly? LoadMain() => throw new NotImplementedException();

    /// <summary>Takes its names out of the scripts' global values.</summary>
    public void Unload() => throw new NotImplementedException();
}
