/*
 * Checks the content that ships with the game: tables, configuration, features and words. Each
 * test packs the content into a temporary folder of its own and reads it back from there. Some
 * start only the modules they need in a `TestHost`, while `Start` runs the whole host with one or
 * more players' documents.
 */
using OrvPlugin.Data.SQLite;
using OrvPlugin.Security;

namespace Game.Tests.Core;

public sealed class ShippedContentTests : IDisposable
{
    readonly string packed = Directory.CreateTempSubdirectory("packed").FullName;

    /// <summary>
    /// The address of the services must be set before a configuration is read, as the login URL
    /// below starts with it.
    /// </summary>
    public ShippedContentTests()
    {
        GameContent.Open(DataFolder.Content, packed);
        ModConfig.LocalServices = "http://127.0.0.1:5000";
    }

    /// <summary>
    /// The resources are refreshed after the folder is gone, so later tests don't find its files.
    /// </summary>
    public void Dispose()
    {
        Directory.Delete(packed, true);
        Resources.Refresh();
    }

    [Fact]
    public void TheServicesReadTheirTablesThoughTheCacheFolderWasEmptied()
    {
        string file = Path.Combine(packed, "GameData.bytes");
        using var tables = new Realm.Storage.GameTables(file, PackedTables.Password);
        // The tables must answer although their file went after they were opened. `File.Delete` is
        // silent about a missing file, so the second deletion works whether or not reading has
        // brought it back.
        File.Delete(file);
        Assert.NotEmpty(tables.All<Item>()); // as those of a window that takes over
        File.Delete(file);
        // Without a file there is nothing to renew from. It must say so and keep the tables
        // readable.
        Assert.False(tables.Renew());
        Assert.NotEmpty(tables.All<Hero>());
    }

    [Fact]
    [Logs("Incorrect URL")]
    public void TheWholeHostStartsAndStartsAgainAfterALogout()
    {
        // Two players in a row on the same host, so the second start also meets whatever the first
        // one left behind.
        Start(static () => Assert.True(Client.FuncMgr.GetFunc("Hero")!.Unlocked), Documents.NewPlayer(), Documents.NewPlayer());
    }

    /// <summary>
    /// The ID 99 is in none of the tables, and the document uses it wherever an ID can stand.
    /// Unknown entries must be dropped with a log, and the player must still get in with the rest.
    /// </summary>
    [Fact]
    [Logs(" 99 not exist", "ID: 99", "ID:99", "Incorrect URL")]
    public void WhatTheGameDataNoLongerKnowKeepsNobodyOut() => Start(static () =>
    {
        Assert.Equal(2, Client.Me.MyHerosCount);
        // Rank and rating 99 are beyond the last ones and are cut to the highest, and the unknown
        // badge doesn't spoil the hero's points.
        Assert.True(Client.Me.GetMyHero(8002) is { Rank.IsMaxRank: true, Rating.IsMaxRating: true, BattlePoint: > 0 });
        Assert.True(Client.Me.GetMyHero(8001)!.CalcBattlePoint() > 0);
        Assert.Empty(Client.Equip.GetInfo());
        Assert.Equal((null, null), (Client.Me.Artifact, Client.Me.FollowMount));
        // The known pet stays and loses only its unknown amulet.
        Assert.Null(Assert.Single(Client.Pet.GetPetList()).AmuletInfo);
        // The unknown task and the one that requires 99 are gone. The one left is the third, whose
        // only reward was unknown.
        Assert.Empty(Assert.Single(Client.ImmortalTask.TaskInfoList).RewardList);
    }, JObject.Parse("""
        {
          "Player": {"ID": "1", "Nickname": "", "Level": 9, "Role": 99, "AvatarID": 99, "FrameID": 99, "TitleID": 99,
            "AchieveNameID": 99, "FollowPet": {"ID": 99},
            "Artifact": {"ID": 99, "Index": 1, "Level": 0, "Exp": 0, "MainSkill": 99},
            "FollowMount": {"ID": 99, "Name": "", "Star": 1, "Sex": 0, "FreeShoes": {"Value": 0, "RestoreStart": 0}}},
          "Hero": {
            "99": {"ID": 99, "Rank": 1, "Rating": 1, "Level": 1},
            "8002": {"ID": 8002, "Rank": 99, "Rating": 99, "Level": 1, "SoulBadge": 99},
            "8001": {"ID": 8001, "Rank": 1, "Rating": 1, "Level": 9, "Exclusive": {"ID": 99}, "Equip": [{"ID": 99, "Rating": 1}],
              "Talent": [{"TalentID": 99, "Rating": 1, "Level": 1}], "Mantra": {"99": {"Level": 1, "Exp": 0}}}},
          "ComboSkill": {"99": {"Level": 1, "Exp": 0}}, "Equip": {"99": {"1": {"ID": 99, "Rating": 1, "Level": 0, "Exp": 0}}},
          "Artifact": {"99": {"1": {"ID": 99, "Level": 0, "Exp": 0, "MainSkill": 99}}},
          "Pet": {"99": {"1": {"ID": 99}}, "8101": {"1": {"ID": 8101, "Index": 1, "Amulet": {"ID": 99}}}},
            "Amulet": {"99": {"1": {"ID": 99}}},
          "Mount": {"99": {"ID": 99}}, "Bag": {"99": {"ID": 99, "Amount": 5}}, "Buff": [{"ID": 99, "Level": 1}],
            "VipPackage": {"99": true}, "Task": {"Reward": {"99": true}},
          "Immortal": {
            "99": {"ID": 99, "Require": [1, 0, 1], "Reward": [1]}, "1": {"ID": 1, "Require": [1, 99, 1], "Reward": [1]},
            "2": {"ID": 2, "Require": [1, 0, 1], "Reward": [99]}}
        }
        """)!);

    [Fact]
    [Logs("nosuchconfig")]
    public void TheConfigurationIsPackedUnreadableAndReadBack()
    {
        using var host = new TestHost(typeof(ModConfig));
        // The setting's name can't be found in the packed file as plain text, yet the value below
        // is read from it.
        Assert.DoesNotContain("Login", File.ReadAllText(packed + "/Config.bytes"));
        Assert.Equal("http://127.0.0.1:5000/account?", Client.Config.LoginURL);
        Client.Config.NoticeURL = "https://example.org/news";
        Assert.Equal("https://example.org/news", Client.Config.NoticeURL);
        Assert.Throws<FileNotFoundException>(() => Client.Config.InitConfig("NoSuchConfig"));
        // Key and IV are looked up by the same name. The text isn't ASCII, so the round trip
        // covers its encoding too.
        foreach (string key in new[] { "AESKey", "PackKey" })
            Assert.Equal("木剑", AESUtil.Decrypt(AESUtil.Encrypt("木剑", AESKey.Key(key), AESKey.IV(key)), AESKey.Key(key), AESKey.IV(key)));
    }

    [Fact]
    public void EveryFeatureCanBeOpenedAndSaysHow()
    {
        using var host = new TestHost(typeof(ModPlayer), typeof(ModMainTask), typeof(ModIcon), typeof(ModFuncManager));
        using var db = new DbAccess();
        db.OpenFromFile(packed + "/GameData.bytes", Resources.Load<OrvPlugin.Update.TextResource>("SQLitePassword")!.Text);
        // Icons are loaded before the features, whose icons are checked below.
        Client.Icon.InitData(db);
        Client.FuncMgr.InitData(db);
        Client.FuncMgr.InitInfo(new());
        var names = new List<string>();
        // Names come from the table itself, so a new feature is checked without a change here.
        // `Read` moves the row on, hence no step in the loop.
        for (var row = db.ReadFullTable("SystemFunc"); row.Read();) names.Add(row.GetValue<string>("FuncName"));
        Assert.All(names, name =>
        {
            var func = Client.FuncMgr.GetFunc(name)!;
            // Both are null where nothing is required. A misspelt name gives no feature, and the
            // comparison fails.
            Assert.Equal(func.RequireFuncName, func.RequireFunc?.FuncName);
            // An unknown type of requirement becomes a `NullTaskChecker`, which would keep the
            // feature shut for good.
            Assert.All(((ComboOrChecker)func.Checker).CheckerList, requirement => Assert.IsNotType<NullTaskChecker>(requirement));
            // The description is written apart from the requirements, so a level changed in only
            // one place is caught here.
            if (func.TargetPlayerLevel > 0) Assert.Contains($"{func.TargetPlayerLevel}级", func.Description);
            if (func.TargetVIP > 0) Assert.Contains($"VIP{func.TargetVIP}后", func.Description);
            if (func.IsNortify) Assert.True(func.Icon.IsValid);
            if (func.Icon.IsValid) Assert.NotNull(Resources.FindFile($"art/{func.Icon.AtlasName}/{func.Icon.SpriteName}.svg"));
        });

        (Client.Me.Level.Level, Client.Me.VIPLevel.Level) = (65, 15);
        Client.EventMgr.Send(new LevelUp(1, 2));
        Client.EventMgr.Send(new VipLevelUp(1, 2));
        // Level 65 and VIP 15 must open all of them, with one event of each kind, including those
        // that wait for other features.
        Assert.All(names, name => Assert.True(Client.FuncMgr.GetFunc(name)!.Unlocked, name));
    }

    [Fact]
    public void NamesAreManyShortAndDecent()
    {
        using var host = new TestHost(typeof(ModWords));
        var names = Enumerable.Range(0, 2000).Select(_ => Client.Words.GetNextNickName()).ToHashSet();
        // Names are drawn at random and may repeat, so the bound is far below the 2000 draws.
        Assert.True(names.Count > 800);
        Assert.All(names, name =>
        {
            Assert.InRange(name.Length, 3, 6);
            Client.Words.Filter(name, out bool isFilter);
            Assert.False(isFilter, name);
        });
        // Shows that the filter does catch something; with an empty list of words the loop above
        // would pass as well.
        Client.Words.Filter("我是管理员", out bool isForbidden);
        Assert.True(isForbidden);
        Assert.All(Client.Words.GetUserProtocal(), page => Assert.InRange(page.Length, 50, 400));
    }

    /// <summary>Starts the whole host with one player after the other, and looks at each.</summary>
    static void Start(Action look, params JObject[] players)
    {
        // Keeps the start away from the device, updates and the network. Declared before the
        // world, so it is disposed after it and the methods stay replaced while the world shuts
        // down.
        using var replaced = new Replaced();
        replaced.Method(typeof(ModSystem), "DeviceActive", _ => { });
        replaced.Method(typeof(ModUpdate), "DoUpdate", _ => { });
        replaced.Method(typeof(ModDataPack), "ClearPack", _ => { });
        replaced.Method(typeof(ModNetwork), "Reset", _ => { });
        using var world = new World();
        ComponentKinds.Add(typeof(Client).Assembly);
        var host = new Node("Host").Add<Client>(c => c.ShowProgress = static (_, _) => { });
        foreach (var player in players)
        {
            // The document must be there before `StartUp`, which gives null when nothing went
            // wrong. `look` has to come before `Reset`, which ends the player's state.
            host.SetInfoJson(player);
            Assert.Null(host.StartUp(world));
            look();
            host.Reset();
        }
    }

    /// <summary>
    /// Inside this class these hide types of the same name elsewhere. The ID is enough, since the
    /// test asks only whether there are rows.
    /// </summary>
    sealed record Item(int ID);
    sealed record Hero(int ID);
}
