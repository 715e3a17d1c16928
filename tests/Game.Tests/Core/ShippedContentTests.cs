using Engine;
using GameClient;
using OrvPlugin.Data.SQLite;
using OrvPlugin.Security;

namespace Game.Tests.Core;

public sealed class ShippedContentTests : IDisposable
{
    readonly string packed = Directory.CreateTempSubdirectory("packed").FullName;

    public ShippedContentTests()
    {
        GameContent.Open(DataFolder.Content, packed);
        ModConfig.LocalServices = "http://127.0.0.1:5000";
    }

    public void Dispose()
    {
        Directory.Delete(packed, true);
        Resources.Refresh();
    }

    [Fact]
    public void TheWholeHostStartsAndStartsAgainAfterALogout()
    {
        using var replaced = new Replaced();
        replaced.Method(typeof(ModSystem), "DeviceActive", _ => { });
        replaced.Method(typeof(ModUpdate), "DoUpdate", _ => { });
        replaced.Method(typeof(ModDataPack), "ClearPack", _ => { });
        replaced.Method(typeof(ModNetwork), "Reset", _ => { });
        using var world = new World();
        ComponentKinds.Add(typeof(Client).Assembly);
        var host = new Node("Host").Add<Client>(c => c.ShowProgress = static (_, _) => { });
        for (int login = 0; login < 2; login++)
        {
            host.SetInfoJson(Documents.NewPlayer());
            Assert.Null(host.StartUp(world));
            Assert.True(Client.FuncMgr.GetFunc("Hero")!.Unlocked);
            host.Reset();
        }
    }

    [Fact]
    public void TheConfigurationIsPackedUnreadableAndReadBack()
    {
        using var host = new TestHost("ModConfig");
        Assert.DoesNotContain("Login", File.ReadAllText(packed + "/Config.bytes"));
        Assert.Equal("http://127.0.0.1:5000/account?", Client.Config.LoginURL);
        Client.Config.NoticeURL = "https://example.org/news";
        Assert.Equal("https://example.org/news", Client.Config.NoticeURL);
        Assert.Throws<FileNotFoundException>(() => Client.Config.InitConfig("NoSuchConfig"));
        foreach (string key in new[] { "AESKey", "PackKey" })
            Assert.Equal("木剑", AESUtil.Decrypt(AESUtil.Encrypt("木剑", AESKey.Key(key), AESKey.IV(key)), AESKey.Key(key), AESKey.IV(key)));
    }

    [Fact]
    public void EveryFeatureCanBeOpenedAndSaysHow()
    {
        using var host = new TestHost("ModPlayer", "ModMainTask", "ModIcon", "ModFuncManager");
        using var db = new DbAccess();
        db.OpenFromFile(packed + "/GameData.bytes", Resources.Load<OrvPlugin.Update.TextResource>("SQLitePassword")!.Text);
        Client.Icon.InitData(db);
        Client.FuncMgr.InitData(db);
        Client.FuncMgr.InitInfo(new());
        var names = new List<string>();
        for (var row = db.ReadFullTable("SystemFunc"); row.Read();) names.Add(row.GetValue<string>("FuncName"));
        Assert.All(names, name =>
        {
            var func = Client.FuncMgr.GetFunc(name)!;
            Assert.Equal(func.RequireFuncName, func.RequireFunc?.FuncName);
            Assert.All(((ComboOrChecker)func.Checker).CheckerList, requirement => Assert.IsNotType<NullTaskChecker>(requirement));
            if (func.TargetPlayerLevel > 0) Assert.Contains($"{func.TargetPlayerLevel}级", func.Description);
            if (func.TargetVIP > 0) Assert.Contains($"VIP{func.TargetVIP}后", func.Description);
            if (func.IsNortify) Assert.True(func.Icon.IsValid);
            if (func.Icon.IsValid) Assert.NotNull(Resources.FindFile($"art/{func.Icon.AtlasName}/{func.Icon.SpriteName}.svg"));
        });

        (Client.Me.Level.Level, Client.Me.VIPLevel.Level) = (60, 15);
        Client.EventMgr.SendEvent(EventEnum.Player_LevelUp, []);
        Client.EventMgr.SendEvent(EventEnum.Player_VIPLevelUp, []);
        Assert.All(names, name => Assert.True(Client.FuncMgr.GetFunc(name)!.Unlocked, name));
    }

    [Fact]
    public void NamesAreManyShortAndDecent()
    {
        using var host = new TestHost("ModWords");
        var names = Enumerable.Range(0, 2000).Select(_ => Client.Words.GetNextNickName()).ToHashSet();
        Assert.True(names.Count > 800);
        Assert.All(names, name =>
        {
            Assert.InRange(name.Length, 3, 6);
            Client.Words.Filter(name, out bool isFilter);
            Assert.False(isFilter, name);
        });
        Client.Words.Filter("我是管理员", out bool isForbidden);
        Assert.True(isForbidden);
        Assert.All(Client.Words.GetUserProtocal(), page => Assert.InRange(page.Length, 50, 400));
    }
}
