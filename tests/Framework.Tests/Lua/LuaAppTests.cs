/*
 * Checks the Lua environment from the side of the game: what scripts can do with host objects,
 * what they must not reach, and how the environment starts, fails and ends. LuaApp is a single
 * shared instance, so the constructor listens to the log and Dispose destroys the environment
 * again. Most tests put a Shop into the globals and run a script through Run, which creates the
 * environment if there is none. Globals live until the environment is destroyed, so several calls
 * of Run in one test build on each other.
 */
using System.Numerics;
using Engine;
using OrvPlugin.ScriptHost;

namespace OrvPlugin.Tests.Lua;

[Collection("Lua")]
[Logs("[LuaMain] not found")]
public sealed class LuaAppTests : IDisposable
{
    readonly TemporaryFolder folder = new();
    readonly List<string> log = [];
    readonly LuaApp app = LuaApp.Ins;

    public LuaAppTests()
    {
        // Scripts can use only opened types, and Shop is declared in this assembly.
        HostTypes.Open(GetType().Assembly);
        Log.Written += Hear;
    }

    public void Dispose()
    {
        // The log is still heard while the environment ends; the handler has to go afterwards,
        // because the event outlives this object.
        app.Destroy();
        Log.Written -= Hear;
        folder.Dispose();
        Resources.Refresh();
    }

    void Hear(LogLevel level, string line) => log.Add(line);

    object? Run(string text)
    {
        // A failed script returns false instead of throwing, so the last log line is shown as the
        // reason.
        Assert.True(app.Init().DoString(text, "test", out object? result), log.LastOrDefault());
        return result;
    }

    /// <summary>
    /// The host object for the scripts. Some members are meant to be used, and others hold or hand
    /// out things that scripts must be refused.
    /// </summary>
    public sealed class Shop
    {
        /// <summary>
        /// Private, yet scripts read it as shop.stock; only the attribute NotForScripts hides a
        /// member.
        /// </summary>
        int stock = 3;
        public string Name { get; set; } = "铁匠铺";
        public List<int> Prices { get; } = [10, 20, 30];
        public Dictionary<string, int> Owned { get; } = new() { ["剑"] = 2 };
        public DayOfWeek Closed { get; set; }
        public Vector2 Place = new(1, 2);
        public FileInfo File { get; } = new("/etc/passwd");
        /// <summary>
        /// Declared as object, so a check of the declared type alone would let this MethodInfo
        /// through.
        /// </summary>
        public object Tool { get; } = typeof(File).GetMethod("Delete")!;
        public Type Kind { get; } = typeof(FileInfo);
        [NotForScripts] public string Code { get; set; } = "芝麻开门";
        /// <summary>
        /// Hands the forbidden object over as an argument of a callback, a different way from
        /// reading a property.
        /// </summary>
        public void Lend(Action<object> use) => use(Tool);
        public int Sell(int count) => stock -= count;
        public string Sell(string name) => $"卖{name}";
        public bool TryFind(string name, out int count) => Owned.TryGetValue(name, out count);
        public int Sum(params int[] numbers) => numbers.Sum();
        public float Half(float value = 5) => value / 2;
        public int Ask(Func<int, int> answer, Action<bool> done) { done(true); return answer(20) + 1; }
        public void Refuse() => throw new InvalidOperationException("没有货了");
        public static int Count(object? thing) => thing is null ? 0 : 1;
    }

    /// <summary>
    /// Lua integers come back as long and fractions as double. Indexes count from 0 as in C#, so
    /// Prices[1] + #Prices is 20 + 3. Overloads are chosen by argument type, and an out value
    /// follows the return value. Omitted arguments take their defaults: Half() + Half(1) is 2.5 +
    /// 0.5. Ask calls the script's function with 20, gets 40 and adds 1.
    /// </summary>
    [Theory]
    [InlineData("return shop.Name", "铁匠铺")]
    [InlineData("shop.Name = '药铺' return shop.Name", "药铺")]
    [InlineData("return shop.Prices[1] + #shop.Prices", 23L)]
    [InlineData("shop.Prices[0] = 7 return shop.Prices[0]", 7L)]
    [InlineData("shop.Prices:Add(4) return shop.Prices.Count", 4L)]
    [InlineData("shop.Owned['刀'] = 5 return shop.Owned['刀'] + shop.Owned['剑']", 7L)]
    [InlineData("shop.Closed = 'Friday' return tostring(shop.Closed)", "Friday")]
    [InlineData("return (shop.Place + shop.Place).Y", 4.0)]
    [InlineData("return shop:Sell(1) .. shop:Sell('剑') .. shop.stock", "2卖剑2")]
    [InlineData("local found, count = shop:TryFind('剑') return tostring(found) .. count", "true2")]
    [InlineData("return shop:Sum(1, 2, 3) + shop:Sum()", 6L)]
    [InlineData("return shop:Half() + shop:Half(1)", 3.0)]
    [InlineData("local heard local answer = shop:Ask(function(n) return n * 2 end, "
        + "function(ok) heard = ok end) return answer .. tostring(heard)", "41true")]
    [InlineData("local Shop = typeof('OrvPlugin.Tests.Lua.LuaAppTests+Shop') return Shop.Count(Shop()) + Shop.Count(nil)", 1L)]
    [InlineData("local list = array(typeof('System.Int32'), 3) list[2] = 8 return list[2] + list[0] + #list", 11L)]
    [InlineData("local run = coroutine.wrap(function() coroutine.yield(shop:Sell(1)) return shop.Prices[0] end) return run() + run()", 12L)]
    [InlineData("return tostring(typeof('No.Such')) .. tostring(typeof()) .. tostring(isnull(shop)) .. tostring(isnull())",
        "nilniltruetrue")]
    [InlineData("local ok, fault = pcall(function() shop:Refuse() end) return tostring(fault):match('没有货了')", "没有货了")]
    public void ScriptsUseHostObjects(string script, object expected)
    {
        // xUnit makes a new test object for each row, so stock and prices start afresh.
        app.Init().Global!["shop"] = new Shop();
        Assert.Equal(expected, Run(script));
    }

    /// <summary>
    /// The attempts are joined with "or", and pcall turns a refusal into false, so a single attempt
    /// that succeeds makes the whole result true and fails the test.
    /// </summary>
    [Theory]
    [InlineData("return io or debug or luanet or loadfile or host or os.execute or os.remove or os.getenv or string.dump or "
        + "package.loadlib")]
    [InlineData("return typeof('System.IO.File') or typeof('System.Diagnostics.Process') or typeof('System.Reflection.Assembly') or "
        + "typeof('System.Activator')")]
    [InlineData("return typeof('OrvPlugin.ScriptHost.HostTypes') or typeof('Engine.Resources') or typeof('OrvPlugin.Security.DESKey')")]
    [InlineData("return pcall(function() return shop.File:ReadAllText() end) or pcall(function() return shop.File.Length end) or "
        + "pcall(function() shop.File.IsReadOnly = true end)")]
    [InlineData("return pcall(function() return shop:GetType().Assembly end) or pcall(function() return cstype(shop.File).Name end)")]
    [InlineData("return pcall(function() return typeof('System.Action').CreateDelegate end)")]
    [InlineData("return type(getmetatable(shop)) == 'table' or pcall(setmetatable, shop, {})")]
    [InlineData("return load('\\27Lua', 'x', 'b') or pcall(require, 'io') or pcall(require, 'debug')")]
    [InlineData("return pcall(function() hotfix(cstype(shop.File), 'Delete', print) end)")]
    [InlineData("return pcall(hotfix, typeof('System.String'), 'Trim', print)")]
    [InlineData("return pcall(function() return shop.Tool end) or pcall(function() return shop.Kind end) or pcall(shop.Lend, shop, print)")]
    [InlineData("return pcall(function() return select(2, pcall(shop.Refuse, shop)).InnerException.TargetSite end)")]
    [InlineData("return pcall(function() return shop.Code end) or pcall(hotfix, cstype(shop), 'get_Code', print)")]
    [InlineData("return pcall(function() return shop['<Code>k__BackingField'] end) or tostring(shop.File):find('passwd')")]
    public void ScriptsReachNothingBeyondTheGame(string script)
    {
        // The shop holds a FileInfo, a MethodInfo and a Type, which the scripts try to use in
        // several ways.
        app.Init().Global!["shop"] = new Shop();
        Assert.True(Run(script) is null or false);
    }

    [Fact]
    [Logs("没有货了", "Compiled scripts are refused")]
    public void FaultsInScriptsNeverEndTheProgram()
    {
        app.Init().Global!["shop"] = new Shop();
        // Each of the 10000 rounds counts two faults, hence 20000. The first goes from the host to
        // the script, the second from the host through a script function and the host method Ask
        // back to the script. Collecting garbage now and then shows that faults leave nothing
        // broken behind.
        Assert.Equal(20000L, Run("""
            local faults = 0
            for i = 1, 10000 do
              if not pcall(shop.Refuse, shop) then faults = faults + 1 end
              if not pcall(shop.Ask, shop, function() shop:Refuse() end, function() end) then faults = faults + 1 end
              if i % 1000 == 0 then collectgarbage() end
            end
            return faults
            """));
        // Outside pcall the fault ends only the script: DoString returns false, and the log names
        // the chunk, its line and the message.
        Assert.False(app.DoString("shop:Refuse()", "出错.lua", out _));
        Assert.Contains("出错.lua:1:", log[^1]);
        Assert.Contains("没有货了", log[^1]);
        // The escape character followed by "Lua" begins a compiled chunk, which must be refused
        // like any other faulty script.
        Assert.False(app.DoString("\x1bLua", "binary", out _));
    }

    [Fact]
    public void WhatTheHostLetsGoIsReleased()
    {
        // The table has weak keys, so it counts the made tables without keeping them alive.
        Run("held = setmetatable({}, { __mode = 'k' }) function make() local made = {} held[made] = true return made end");
        for (int i = 0; i < 100; i++) Run("return make()");
        // The order matters: .NET must first collect the host's references and run their
        // finalizers, then Tick can release them in Lua, and only then can Lua's own collector
        // remove the tables.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        app.Tick();
        // A few may still be held somewhere, so the test asks for fewer than 10 of the 100 and not
        // for none.
        Assert.True(Run("collectgarbage() local count = 0 for _ in pairs(held) do count = count + 1 end return count") is < 10L);
    }

    [Fact]
    [Logs("Part/None.lua")]
    public void AScriptIsFoundByEveryFormOfItsPath()
    {
        Directory.CreateDirectory(folder.File("Part"));
        // The counter shows whether the file really ran, and the second value shows that DoFile
        // returns only the first.
        folder.Write("Part/Main.lua", "runs = (runs or 0) + 1 return runs, 'more'");
        Resources.AddFolder(folder.Path);
        app.Init();
        Assert.Equal(1L, app.DoFile("Part/Main.lua"));
        Assert.Equal(2L, app.DoFile("/Part/Main.lua"));
        Assert.Equal(3L, Run("return dofile('Part/Main')"));
        // Two runs would give 4 + 5 - 4, so the result 4 proves that the second require reuses the
        // first value.
        Assert.Equal(4L, Run("return require('Part/Main') + require('Part/Main') - 4")); // runs once
        // A missing file gives nil and a log line instead of a fault in the script.
        Assert.Null(Run("return dofile('Part/None.lua')"));
        Assert.Contains("Lua dofile: Part/None.lua can not be loaded!", log);
    }

    [Fact]
    [Logs("There is no environment")]
    public void AnEnvironmentIsMadeOnceAndAnewAfterItsEnd()
    {
        int made = 0, ended = 0;
        void Made() => made++;
        void Ended() => ended++;
        app.OnCreate += Made;
        app.OnDestroy += Ended;
        // Nothing exists yet, so Destroy must not raise OnDestroy, and Prepare alone must not
        // create an environment.
        app.Destroy().Prepare();
        Assert.False(app.Inited);
        Assert.False(app.DoString("return 1", "early", out _));
        app.Init().Init();
        Assert.Equal((1, 0), (made, ended));
        Assert.Equal(0, app.GetCoroutinesCount());
        // The function answers 2 only if it is called with AppMain as self. Before AppMain
        // existed, the count was 0.
        Run("kept = 1 AppMain = { GetCoroutinesCount = function(self) return self == AppMain and 2 or 0 end }");
        Assert.Equal(2, app.GetCoroutinesCount());
        // Reset ends the environment and makes a new one, so the global is gone and each event has
        // been raised once more.
        Assert.Equal("nil", Run(app.Reset().Inited ? "return tostring(kept)" : ""));
        Assert.Equal((2, 1), (made, ended));
        // The instance outlives the test, and Dispose would otherwise raise the counters again.
        app.OnCreate -= Made;
        app.OnDestroy -= Ended;
    }
}
