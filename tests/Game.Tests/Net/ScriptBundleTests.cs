using OrvPlugin.ScriptHost;

namespace Game.Tests.Net;

public sealed class ScriptBundleTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("bundles").FullName;

    public ScriptBundleTests() => Stage.OpenContent();

    public void Dispose()
    {
        LuaApp.Ins.Destroy();
        Directory.Delete(folder, true);
        Resources.Refresh();
    }

    [Fact]
    [Logs("[Part] Load Error", "Broken", "Part.lua failed", "needs another that needs it", "Ring", "Chain")]
    public void ABundleThatCantRunLeavesTheOthersAsTheyAre()
    {
        const string noteName = "order = (order or '') .. CurrentAssembly";
        Pack("Broken", "error('no')");
        Pack("Ring", "", needed: "Chain");
        Pack("Chain", "", needed: "Ring");
        Pack("Fair", noteName, needed: "Town");
        Pack("Town", noteName);
        Resources.AddFolder(folder);
        Assert.Null(LuaAssembly.Load("Broken"));
        Assert.Null(LuaAssembly.Load("Ring"));
        Assert.NotNull(LuaAssembly.Load("Fair"));
        Assert.Equal("TownFairnil", LuaApp.Ins.DoString("return order .. tostring(CurrentAssembly)", "test"));
    }

    void Pack(string name, string script, string? needed = null)
    {
        string bundle = Directory.CreateDirectory(Path.Combine(folder, name)).FullName;
        File.WriteAllText(Path.Combine(bundle, "Part.lua"), script);
        File.WriteAllText(Path.Combine(bundle, LuaAssemblyFile.Description),
            $"{{ 'Files': ['Part'], 'DependList': [{(needed is null ? "" : $"'{needed}'")}] }}");
        File.WriteAllText(bundle + LuaAssemblyFile.Ending, LuaAssemblyFile.Pack(bundle));
    }
}
