using Engine;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace OrvPlugin.ScriptHost;

/// <summary>A bundle of scripts that belong together.</summary>
public sealed class LuaAssembly
{
    const string MainName = "LuaMain", Current = "CurrentAssembly";

    static readonly HashSet<string> loaded = [], underWay = []; // by name: the resource itself may be read anew meanwhile

    static LuaAssembly() => Resources.DefineKind(LuaAssemblyFile.Ending, static file => LuaAssemblyFile.Read(file.ReadText()));

    internal LuaAssembly(string name, string space, IReadOnlyList<string> dependList, IReadOnlyList<TextResource> files)
    {
        Name = name;
        Namespace = space;
        DependList = dependList;
        Files = files;
    }

    public string Name { get; }

    /// <summary>The global name that its scripts define; may be empty.</summary>
    public string Namespace { get; }

    /// <summary>The bundles that have to run before it.</summary>
    public IReadOnlyList<string> DependList { get; }

    /// <summary>Its scripts, enciphered, in the order in which they run.</summary>
    public IReadOnlyList<TextResource> Files { get; }

    /// <summary>Whether its scripts have run in the environment that there is now.</summary>
    public bool Loaded => loaded.Contains(Name);

    public bool IsMain => Name == MainName;
    public bool CanUnload => Loaded && Namespace.Length > 0;

    /// <summary>Loads and runs a bundle with those it needs; null when that fails.</summary>
    public static LuaAssembly? Load(string name)
    {
        var assembly = Resources.Exists<LuaAssembly>(name) ? GameResources.Load<LuaAssembly>(name) : null;
        if (assembly is null) Log.Error($"LuaAssembly [{name}] not found !");
        return assembly is not null && assembly.Exec() ? assembly : null;
    }

    /// <summary>Loads the bundle on which all others build.</summary>
    public static LuaAssembly? LoadMain() => Load(MainName);

    /// <summary>Runs its scripts, unless they have run already.</summary>
    public bool Exec()
    {
        var app = LuaApp.Ins.Init();
        if (Loaded) return true; // making the environment may just have run it
        if (!underWay.Add(Name))
        {
            Log.Error($"{this} needs another that needs it !");
            return false;
        }
        object? outer = app.Global![Current];
        try { return Run(); }
        finally
        {
            app.Global[Current] = outer;
            underWay.Remove(Name);
        }
    }

    bool Run()
    {
        foreach (string needed in DependList) if (Load(needed) is null) return false;
        LuaApp.Ins.Global![Current] = Name;
        foreach (var file in Files)
        {
            if (DoFile(file)) continue;
            Log.Error($"{this} [{file.Name}] Load Error !");
            return false;
        }
        loaded.Add(Name);
        LuaApp.Ins.OnDestroy += ClearAllLoad;
        Log.Info($"{this} Loaded !");
        return true;
    }

    /// <summary>Runs one of its scripts.</summary>
    public bool DoFile(TextResource file)
    {
        string text;
        try { text = DESUtil.DefaultDecrypt(file.Text); }
        catch (Exception fault) when (fault is FormatException or System.Security.Cryptography.CryptographicException)
        {
            Log.Exception($"[Lua] {file.Name} is damaged", fault);
            return false;
        }
        return LuaApp.Ins.DoString(text, file.Name + ".lua", out _);
    }

    /// <summary>Takes its names out of the scripts' global values.</summary>
    public void Unload()
    {
        if (!LuaApp.Ins.Inited || !CanUnload) return;
        LuaApp.Ins.Global![Namespace] = null;
        ClearAllLoad();
        Log.Info($"{this} Unloaded !");
    }

    /// <summary>Marks it as not loaded, so that it runs again in the next environment.</summary>
    public void ClearAllLoad()
    {
        loaded.Remove(Name);
        LuaApp.Ins.OnDestroy -= ClearAllLoad;
    }

    public override string ToString() => $"LuaAssembly [{Name}]";
}
