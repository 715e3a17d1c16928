/*
 * Starts the game against prepared answers and checks how Lua scripts behave in it: scripts sent
 * by the hotfix service, scripts that replace C# methods, event triggers, stored values and the
 * scripts that lead the player. Begin answers the update page and waits for the login screen, so
 * the tests call it before they run a script; SignIn then loads a player document where one is
 * needed. Run executes Lua and hands back its result, and Until steps the game until a Lua
 * condition holds. Packs that reach the replaced AddPack are collected as text in sent.
 */
using System.Runtime.CompilerServices;
using OrvPlugin.Cache;
using OrvPlugin.Pack;
using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace Game.Tests.Net;

public sealed class ScriptTests : IDisposable
{
    readonly GameStart game = new();
    readonly Replaced replaced = new();
    /// <summary>
    /// One entry per pack, two of its values written without a gap, such as
    /// SetScriptValue["Story.Step",6].
    /// </summary>
    readonly List<string> sent = [];

    public ScriptTests() =>
        replaced.Method(typeof(ModDataPack), "AddPack", a => sent.Add($"{((PackItem)a[0]).A}{((PackItem)a[0]).P}"));

    public void Dispose()
    {
        game.Dispose();
        replaced.Dispose();
    }

    static object? Run(string script)
    {
        Assert.True(LuaApp.Ins.DoString(script, "test", out object? result));
        return result;
    }

    /// <summary>
    /// Without an answer the hotfix page stays as the test has left it, so a test may set its own
    /// answer before the call or leave the service silent.
    /// </summary>
    void Begin(string? answer = null)
    {
        game.Answer("update", """{"code":0,"Type":0}""");
        if (answer is not null) game.Answer("hotfix", answer);
        game.Begin();
        game.UntilSeen("login as");
    }

    /// <summary>
    /// The top-level members of part replace those of a new player's document whole; nothing is
    /// merged deeper down. Returns once StartInit has called back without a fault.
    /// </summary>
    void SignIn(string part = "{}")
    {
        bool isIn = false;
        var document = Documents.NewPlayer();
        foreach (var value in JObject.Parse(part)!) document[value.Name!] = value;
        Client.Ins.SetInfoJson(document);
        Client.Ins.StartInit(fault => { Assert.Null(fault); isIn = true; });
        game.Until(() => isIn);
    }

    /// <summary>
    /// The attribute has the method fully optimised at its first compilation and kept out of tiered
    /// compilation, so a getter that was inlined here would go on giving the old year after a mend.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // as a caller is compiled that has run often
    static int ReadYear() => Client.System.CurrentYear;

    /// <summary>
    /// Lua must give a real boolean: a number or nil counts as not yet, which is why other tests
    /// wait for "ran ~= nil" and not for "ran".
    /// </summary>
    void Until(string condition) => game.Until(() => Run($"return {condition}") is true);

    [Fact]
    [Logs("Lua:4 failed", "RemoveLua id=9")]
    public void TheServiceMendsTheGameAndItsScriptsAreKept()
    {
        // Counts its runs in the global ran, and returns a table that is looked up later through
        // ModLua.
        const string mend =
            "hotfix(GameClient.ModSystem, 'get_CurrentYear', function() return 1 end) ran = (ran or 0) + 1 return { Name = 'mend' }";
        // Script 4 does not compile. Waiting for the flag that 5 sets shows that one bad script
        // does not hold up the others.
        game.Answer("hotfix", new JObject { ["3"] = mend, ["4"] = "this is no script", ["5"] = "last = true" }.ToString()!);
        Begin();
        Until("last");
        // Nothing is held at first, so data is empty; Single also proves that the service was
        // asked once.
        Assert.Equal("access=ChannelID&osID=1&vID=1&data={}", game.Forms("hotfix").Single());
        Assert.Equal(1, Client.System.CurrentYear);
        Assert.Equal("mend", Client.ModLua[3]!.LuaScript!["Name"]);
        // The index is stored encrypted, so the text of the mend cannot be found in the file.
        Assert.DoesNotContain("hotfix", File.ReadAllText(CacheFile.RootDir + "Lua/Index"));

        // A logout gives the method its body back; then the service compares what is held, withdraws and changes.
        game.Answer("hotfix", """{"3":null,"9":null,"5":"last = LuaVersion"}""");
        // Script 3 is withdrawn by null, 9 is withdrawn though it was not held and is merely
        // logged, and 5 gets a new text that copies LuaVersion, expected to be 9 by then.
        Client.Ins.Reset();
        Assert.NotEqual(1, Client.System.CurrentYear);
        Until("last == 9");
        Assert.Contains($"\"3\":\"{MD5Util.GetMD5(mend)}\"", game.Forms("hotfix").Last());
        Assert.Null(Client.ModLua[3]);
        // The value was 1 before the logout. Nil means that the Lua globals were cleared and that
        // the kept script 3 was withdrawn before it could run again.
        Assert.Null(Run("return ran"));
        Assert.Contains("RemoveLua id=9 not exists!", game.Logged);
        // Script 4 is still kept although it failed, since the service has not withdrawn it.
        Assert.Equal(["4", "5"], JObject.Parse(DESUtil.DefaultDecrypt(File.ReadAllText(CacheFile.RootDir + "Lua/Index")))!.Keys);
    }

    [Fact]
    public void AfterALogoutEachScriptRunsOnce()
    {
        Begin("""{"3":"ran = (ran or 0) + 1"}""");
        Until("ran ~= nil");
        Client.Ins.Reset();
        Until("ran ~= nil");
        // This answer does not mention script 3, which stays held. If the second query ran held
        // scripts again, ran would end at 2.
        game.Answer("hotfix", """{"4":"asked = true"}""");
        Client.ModLua.DoHotFix(); // as the update does that follows a logout
        Until("asked");
        Assert.Equal(1L, Run("return ran"));
    }

    [Fact]
    public void AMethodIsMendedHoweverOftenItsCallerHasRun()
    {
        Begin();
        Assert.True(ReadYear() > 2000);
        // The second round shows that a method can be mended again after unfix has restored it.
        foreach (int year in new[] { 1, 2 })
        {
            Run($"hotfix(GameClient.ModSystem, 'get_CurrentYear', function() return {year} end)");
            Assert.Equal(year, ReadYear());
            Run("unfix()");
            Assert.True(ReadYear() > 2000);
        }
    }

    [Fact]
    public void AMethodStaysMendedWhenItIsCompiledAnew()
    {
        Begin();
        ReadOften(static year => year > 2000);
        Run("hotfix(GameClient.ModSystem, 'get_CurrentYear', function() return 1 end)");
        ReadOften(static year => year == 1);
        Run("unfix()");
        ReadOften(static year => year > 2000);

        // Takes 51 readings, pauses so that a recompilation in the background can finish, then
        // takes 49 more that may run on the new code. Fewer calls before the pause might not make
        // the getter busy enough to be compiled again.
        static void ReadOften(Predicate<int> isRight)
        {
            for (int i = 0; i < 100; i++)
            {
                Assert.True(isRight(Client.System.CurrentYear), $"reading {i}");
                if (i == 50) Thread.Sleep(300); // the runtime looks now and then for methods that have become busy
            }
        }
    }

    [Fact]
    [Logs("can't be mended")]
    public void WhatTheGameInheritsFromTheEngineIsRefused()
    {
        Begin();
        // DoString is called directly because Run would insist on success; the refusal comes back
        // as false.
        Assert.False(LuaApp.Ins.DoString("hotfix(GameClient.ModSystem, 'get_Enabled', print)", "mend", out _));
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData(null)]
    [Logs("The kept scripts are damaged", "Load local lua index failed")]
    public void WithoutTheServiceNoKeptScriptRuns(string? damaged)
    {
        // With null the index is well formed and holds script 3; otherwise it is text that cannot
        // be decrypted. No hotfix answer is set, so the query must end in false.
        CacheFile.Save("Lua/Index", damaged ?? DESUtil.DefaultEncrypt("""{"3":"ran = true"}"""));
        Begin();
        bool? isAnswered = null;
        Client.ModLua.QueryLua(result => isAnswered = result);
        game.Until(() => isAnswered is not null);
        Assert.False(isAnswered);
        Assert.Null(Run("return ran"));
        // A readable index stays on disk and its script is loaded but not run, whereas a damaged
        // index is removed and leaves nothing loaded.
        Assert.Equal(damaged is null, CacheFile.IsFileExist("Lua/Index"));
        Assert.Equal(damaged is null, Client.ModLua[3] is not null);
    }

    [Fact]
    [Logs("OnEvent not found")]
    public void EveryScriptHearsItsOwnEvents()
    {
        Begin();
        SignIn();
        // Each call adds the name, the first seven letters of the event, the number of arguments
        // and a space, as in "aPlayer_2 ". Script a registers twice for the level-up but must hear
        // it once.
        Run("""
            heard = ""
            local function script(name) return { OnEvent = function(self, event, args)
            heard = heard .. name .. tostring(event):sub(1, 7) .. #args .. " " end } end
            a, b = script "a", script "b"
            for _, it in ipairs { a, b, a } do GameClient.Client.Script:RegisterTrigger("Player_LevelUp", it) end
            GameClient.Client.Script:RegisterTrigger("Shop_BuyItem", a)
            GameClient.Client.Script:RegisterTrigger("Shop_RefreshItem", {})
            """);
        Client.EventMgr.Send(new LevelUp(6, 7));
        // Takes a off this one event; it still hears Shop_BuyItem, so the last entry in heard is
        // its own.
        Run("GameClient.Client.Script:RemoveTrigger('Player_LevelUp', a)");
        Client.EventMgr.Send(new LevelUp(7, 8));
        Client.EventMgr.Send(new GoodsBought(1, 2) { What = EventEnum.Shop_BuyItem });
        Assert.Equal("aPlayer_2 bPlayer_2 bPlayer_2 aShop_Bu2 ", Run("return heard"));
        Client.EventMgr.Send(new ShopRenewed(1) { What = EventEnum.Shop_RefreshItem });
        Assert.Contains("table OnEvent not found!", game.Logged);
    }

    [Fact]
    public void ValuesAreSentOnlyWhenTheyChange()
    {
        Begin();
        SignIn("""{"ScriptValue":{"Story":{"Step":5,"Pace":1.5}}}""");
        // Drops whatever the sign-in sent, so that the comparison covers the script below alone.
        sent.Clear();
        // Step 5, Pace 1.5 and the nil equal what is stored and send nothing; 5 + 1 = 6 is sent. A
        // table without Class writes to Global, and the second "sword" is already known there, so
        // it is not sent again.
        Run("""
            local Script, story = GameClient.Client.Script, { Class = "Story" }
            Script:SetValue(story, "Step", 5)
            Script:SetValue(story, "Pace", 1.5)
            Script:SetValue(story, "None", nil)
            Script:SetValue(story, "Step", Script:GetValue(story, "Step") + 1)
            Script:SetValue({}, "Name", "sword")
            Script:SetValue({}, "Name", "sword")
            Script:SetValue({}, "Seen", true)
            """);
        Assert.Equal(["""SetScriptValue["Story.Step",6]""", """SetScriptValue["Global.Name","sword"]""",
            """SetScriptValue["Global.Seen",true]"""], sent);
    }

    /// <summary>
    /// 5-1 is the last task that is led. 5-10 begins with the same text and must still not count.
    /// </summary>
    [Theory]
    [InlineData("0-1", true)]
    [InlineData("5-1", true)]
    [InlineData("5-2", false)]
    [InlineData("5-10", false)]
    [InlineData("6-1", false)]
    public void ScriptsLeadThePlayerThroughTheFirstTasks(string task, bool isLed)
    {
        Begin();
        SignIn();
        Client.MainTask.CurTaskInfo.InitInfo(new() { ID = task, GoalType = "NotOpen", GoalNum = 1 }, new());
        Assert.Equal(isLed, Client.Script.IsScriptRunning);
        // A waiting coroutine makes IsScriptRunning true by itself; when it ends, the value falls
        // back to whether the task is led.
        Run("AppMain.Start(function() AppMain.Wait(0.1) waited = true end)");
        Assert.True(Client.Script.IsScriptRunning);
        Until("waited");
        Assert.Equal(isLed, Client.Script.IsScriptRunning);
    }

    [Fact]
    public void ThePlayerIsGreetedOnceADay()
    {
        Begin();
        SignIn("""{"ScriptValue":{"DailyGreeting":{"LastDay":"2020-01-01","Days":11}}}""");
        // Entering twice on one day gives one toast. The stored day is long past, so the count
        // goes from 11 to 12.
        for (int i = 0; i < 2; i++) Client.EventMgr.SendEvent(EventEnum.System_EnterGame, []);
        Assert.Equal(["toast 今天是你修行的第12天"], game.Seen.Where(s => s.StartsWith("toast")));
        Assert.Contains("""SetScriptValue["DailyGreeting.Days",12]""", sent);
    }
}
