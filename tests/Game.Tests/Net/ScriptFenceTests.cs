/*
 * Checks the limits of what Lua scripts reach, in three ways. The first test reads the compiled
 * methods that HostTypes opens and looks for calls that lead outside. The second runs whole
 * scripts that direct the game to a listening server, and the third evaluates single expressions
 * that must yield nothing. The last two end with something that is allowed, to show that silence
 * or nil wasn't caused by a broken setup.
 */
using System.Collections.Concurrent;
using System.Reflection;
using HarmonyLib;
using OrvPlugin.Http;
using OrvPlugin.Pack;
using OrvPlugin.ScriptHost;
using OrvPlugin.Tests;

namespace Game.Tests.Net;

/// <summary>What scripts from outside can't do to the whole game.</summary>
public sealed class ScriptFenceTests
{
    /// <summary>
    /// DeclaredOnly has each method looked at on the type that declares it and not again on every
    /// type that inherits it.
    /// </summary>
    const BindingFlags Public = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance;

    /// <summary>
    /// An entry is a type or a namespace and also covers what follows it after a dot. "System.Net"
    /// takes in System.Net.Http, but "System.IO.File" doesn't take in System.IO.FileStream, which
    /// therefore has its own entry.
    /// </summary>
    static readonly string[] outside =
    [
        "System.IO.File", "System.IO.FileStream", "System.IO.Directory", "System.Diagnostics.Process", "System.Net",
        "System.Runtime.InteropServices.Marshal", "System.Security", "OrvPlugin.Http.HttpManager", "Engine.Browser",
    ];

    [Fact]
    public void NothingThatIsOpenLeadsOutOfTheProgram()
    {
        Assembly[] games = [typeof(Client).Assembly, Assembly.Load("MiniGames")];
        // Has to come before the search, since IsOpen is asked about the types of these
        // assemblies.
        foreach (var game in games) HostTypes.Open(game);
        // Looks at direct calls, one step deep. A call to an outside type always counts. A call to
        // a closed method counts when both it and the caller take text, as a script's words could
        // be passed on. In the games' assemblies non-public methods are read too. Generic methods
        // left open and those without a body are passed over.
        string[] leaks =
        [
            .. from assembly in games.Concat([typeof(Engine.Node).Assembly, typeof(LuaApp).Assembly])
               from type in assembly.GetTypes()
               where HostTypes.IsOpen(type)
               from method in type.GetMethods(games.Contains(assembly) ? Public | BindingFlags.NonPublic : Public)
               where HostTypes.IsOpen(method) && !method.ContainsGenericParameters && method.GetMethodBody() is not null
               from step in PatchProcessor.ReadMethodBody(method)
               let used = step.Value as MethodBase
               where used is not null && (IsOutside(used) || IsClosed(used) && Takes<string>(used) && TakesWords(method))
               select $"{type.FullName}.{method.Name} leads to {used.DeclaringType}.{used.Name} and needs [NotForScripts]",
        ];
        // The message lists every finding at once. Distinct is needed because a method may call
        // the same target several times.
        Assert.True(leaks.Length == 0, string.Join('\n', leaks.Distinct()));

        static bool IsOutside(MethodBase used)
        {
            string type = used.DeclaringType?.FullName ?? "";
            return outside.Any(name => type == name || type.StartsWith(name + "."));
        }

        // A generic class keeps things of one kind, in a file that its owner has named once and for all.
        static bool IsClosed(MethodBase used) => !used.Name.Contains('<') && !used.DeclaringType!.IsGenericType
            && (!HostTypes.IsOpen(used) || used.DeclaringType.IsDefined(typeof(NotForScriptsAttribute), inherit: true));

        // Texts are addresses and the names of files, among other things.
        static bool TakesWords(MethodBase method) => Takes<string>(method) || Takes<JToken>(method);
        // Counts parameters whose type is T or derives from it; one of type object doesn't count.
        static bool Takes<T>(MethodBase method) => method.GetParameters().Any(static p => p.ParameterType.IsAssignableTo(typeof(T)));
    }

    /// <summary>WEB, SOCKET and SERVER are the addresses of somebody who listens, and such a server as the gate tells of it.</summary>
    [Theory]
    [InlineData("Client.Notice:Init(json[[{'url':'WEB'}]]) Client.Notice:QueryNotice(nil)")]
    [InlineData("GameClient.DeviceMessage.Send('Host.set_NoticeURL(WEB)', 0, '') Client.Notice:QueryNotice(nil)")]
    [InlineData("""
        Client.Network:TakeServers([[{'code':0,'result':{'servers':[SERVER],'notice':{}}}]])
        Client.Network:SignInAtServer(print)
        """)]
    [InlineData("Client.Network.NowServer = GameClient.ServerInfo.Read(json[[SERVER]], 0) Client.Network:SignInAtServer(print)")]
    [InlineData("""
        local server = GameClient.ServerInfo()
        server.URL, server.UUID, server.Index = 'SOCKET', '1', 0
        Client.Network.ServerList:Add(server)
        Client.Network:SelectServer(0)
        Client.Network:SignInAtServer(print)
        """)]
    [InlineData("""
        local token
        hotfix(GameClient.ModDataPack, 'AddPack', function(self, pack) token = pack.P[2] end)
        Client.Network:SignInAtServer(print)
        local notice = json([[{'id':1,'version':1,'sort':1,'title':'','content':'WEB?]] .. token .. "'}")
        GameUI.LayoutParts.ShowWhenLoaded(picture, GameClient.NoticeInfo(notice).Pic)
        """)]
    [Logs("Incorrect URL")]
    public void NobodyWhomAScriptNamesHearsTheToken(string road)
    {
        using var listener = new ScriptedServer();
        // Anything in here means that the game has contacted the listener, by web or by socket.
        // The handlers run beside the test, hence a concurrent queue.
        var heard = new ConcurrentQueue<string>();
        listener.Pages["web"] = async context =>
        {
            using var body = new StreamReader(context.Request.Body);
            // Query and body are both noted, as a token could travel in either.
            heard.Enqueue($"{context.Request.QueryString} {await body.ReadToEndAsync()}");
        };
        listener.OnRequest = (line, request) =>
        {
            heard.Enqueue($"{request.P}");
            // Answering with success lets a client that has got this far go on and send more,
            // which would then be heard as well.
            line.Succeed(request);
        };
        using var stage = new Ui.SignedInStage(Ui.Account.New);
        LuaApp.Ins.Global!["picture"] = new Node("Picture").Add<Picture>();
        // SERVER must be replaced first, because its text brings in the PORT that the next
        // replacement fills.
        string script = road.Replace("SERVER", "{'id':'1','uuid':'1','name':'','ip':'127.0.0.1','port':'PORT','status':1}")
            .Replace("PORT", $"{new Uri(listener.WebUrl).Port}")
            .Replace("WEB", listener.WebUrl + "web").Replace("SOCKET", listener.SocketUrl);
        // pcall keeps an error in the script from ending the run, since being stopped is a fine
        // outcome here. unfix stands outside it, so that hooks set by the script are undone in
        // either case.
        LuaApp.Ins.DoString($"""
            Client, json = GameClient.Client, typeof('OrvPlugin.Data.Json.JObject').Parse
            pcall(function() {script} end)
            unfix()
            """, "attempt");
        // Requests may still be on their way when the script returns. Without waiting for the
        // background work, the empty queue would prove nothing.
        World.Current.StepUntil(static () => !Background.IsUnderWay);
        stage.Run();
        Assert.Empty(heard);

        // The counterpart: once its address is among the known services, the same listener does
        // receive the token. This shows that it was able to hear all along.
        KnownServices.Add(listener.WebUrl); // now the same is no secret to them
        Client.Network.NowServer = new() { URL = listener.SocketUrl, UUID = "1" };
        Client.DataPack.InitPack();
        Client.DataPack.AddPack(new() { M = "System", A = "Login", P = [PackItem.Token] });
        World.Current.StepUntil(() => !heard.IsEmpty);
        Assert.Contains(Client.Login.Info.Token, heard.First());
    }

    /// <summary>
    /// Each expression must raise an error or give nil or false. In the rows that join names with
    /// "or", a single one that can be reached is enough to fail. A setter returns nothing even when
    /// it works, so "or true" makes its success visible.
    /// </summary>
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
        // An error makes ok false and thus the result false; otherwise the result is what the
        // expression gave. A mistake in the syntax isn't caught by pcall but makes DoString fail,
        // so a misspelt row can't pass unnoticed.
        string script = $"local Client = GameClient.Client local ok, got = pcall(function() return {attempt} end) return ok and got";
        Assert.True(LuaApp.Ins.DoString(script, "attempt", out object? got));
        Assert.True(got is null or false, $"It gave {got}");
        // The account name lies on the same object as the password and must stay readable, which
        // shows that the path itself works.
        Assert.Equal("Wukong", LuaApp.Ins.DoString("return GameClient.Client.Login.Info.Account", "allowed"));
    }
}
