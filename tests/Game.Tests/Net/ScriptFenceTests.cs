using System.Reflection;
using HarmonyLib;
using OrvPlugin.ScriptHost;

namespace Game.Tests.Net;

/// <summary>What scripts from outside can't do to the whole game.</summary>
public sealed class ScriptFenceTests
{
    const BindingFlags Public = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance;

    static readonly string[] outside =
    [
        "System.IO.File", "System.IO.FileStream", "System.IO.Directory", "System.Diagnostics.Process", "System.Net",
        "System.Runtime.InteropServices.Marshal", "System.Security", "OrvPlugin.Http.HttpManager", "Engine.Browser",
    ];

    [Fact]
    public void NothingThatIsOpenLeadsOutOfTheProgram()
    {
        Assembly[] games = [typeof(Client).Assembly, Assembly.Load("MiniGames")];
        foreach (var game in games) HostTypes.Open(game);
        string[] leaks =
        [
            .. from assembly in games.Concat([typeof(Engine.Node).Assembly, typeof(LuaApp).Assembly])
               from type in assembly.GetTypes()
               where HostTypes.IsOpen(type)
               from method in type.GetMethods(games.Contains(assembly) ? Public | BindingFlags.NonPublic : Public)
               where HostTypes.IsOpen(method) && !method.ContainsGenericParameters && method.GetMethodBody() is not null
               from step in PatchProcessor.ReadMethodBody(method)
               let used = (step.Value as MethodBase)?.DeclaringType?.FullName ?? ""
               where outside.Any(name => used == name || used.StartsWith(name + "."))
               select $"{type.FullName}.{method.Name} uses {used} and needs [NotForScripts]",
        ];
        Assert.True(leaks.Length == 0, string.Join('\n', leaks.Distinct()));
    }

    [Theory]
    [InlineData("typeof('OrvPlugin.Data.Json.TypeDescription') or typeof('OrvPlugin.Data.Json.JsonMapper')")]
    [InlineData("Engine.Operation or Engine.Template or Engine.ComponentSettings or Engine.Settings or Engine.TextField")]
    [InlineData("GameUI.Screen(GameUI.ConquestRuleDialog, nil).show")]
    [InlineData("cstype(Client.Login.World)")]
    [InlineData("Engine.Node('x').components")]
    [InlineData("Client.Login.Info.Password")]
    [InlineData("Client.Login.Info:get_Password()")]
    [InlineData("Client.Login.Info['<Password>k__BackingField']")]
    [InlineData("Client.Login.Info:set_LoginURL('https://elsewhere/') or true")]
    [InlineData("Client.Config.addresses")]
    [InlineData("GameUI.CommonUtil.GetDataString('Password', '')")]
    [InlineData("GameUI.CommonUtil.GetDataString('Accounts', '')")]
    [InlineData("hotfix(GameClient.ModConfig, 'get_LoginURL', print)")]
    [InlineData("hotfix(GameClient.ModLogin, 'Login(String, String)', print)")]
    [InlineData("hotfix(GameClient.CommonInfo, 'get_CachePath', print)")]
    [InlineData("typeof('GameClient.CachedCopy`1[GameClient.NoticeInfo]') or typeof('GameClient.Catalogue`1[GameClient.NoticeInfo]')")]
    [InlineData("Client.Config:set_NoticeURL('https://elsewhere/') or true")]
    [InlineData("Client.Login.Info.Token")]
    [InlineData("GameUI.LoginUI or GameUI.RegisterUI")]
    [InlineData("hotfix(Engine.Node, 'Destroy', print)")]
    public void NeitherReflectionNorThePasswordIsReached(string attempt)
    {
        using var stage = new Ui.SignedInStage(Ui.Account.New);
        string script = $"local Client = GameClient.Client local ok, got = pcall(function() return {attempt} end) return ok and got";
        Assert.True(LuaApp.Ins.DoString(script, "attempt", out object? got));
        Assert.True(got is null or false, $"It gave {got}");
        Assert.Equal("Wukong", LuaApp.Ins.DoString("return GameClient.Client.Login.Info.Account", "allowed"));
    }
}
