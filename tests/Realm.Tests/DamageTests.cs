namespace Realm.Tests;

[Logs("The damaged database")]
public sealed class DamageTests : IDisposable
{
    readonly TestRealm realm = new();

    string Database => Path.Combine(realm.Folder, "realm.db");

    public static TheoryData<string, Action<string>> Damages => new()
    {
        { "garbage", file => File.WriteAllText(file, new string('?', 9000)) },
        { "half written", file => { using var stream = File.OpenWrite(file); stream.SetLength(stream.Length / 2); } },
        { "cut off", file => File.WriteAllText(file, "") },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    public async Task ADamagedFileIsSetAsideAndTheCopyTakesItsPlace(string kind, Action<string> damage)
    {
        using var game = await TestGame.Play(realm, "Wukong");
        realm.Stop();
        realm.Start(); // makes a copy
        realm.Stop();
        damage(Database);
        byte[] damaged = File.ReadAllBytes(Database);
        realm.Start();
        Assert.True((await game.Enter()).Code == 0, kind);
        Assert.Equal(damaged, File.ReadAllBytes(Directory.GetFiles(realm.Folder, "realm.damaged-*.db").Single()));
        var notice = (await game.Post("/notice", ("data", "[]")))["result"]["1"];
        Assert.Contains("已恢复", notice["content"].AsString());
    }

    [Fact]
    public async Task WithoutACopyThePlayerIsTold()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        realm.Stop();
        File.WriteAllText(Database, new string('?', 9000));
        realm.Start();
        var error = (await game.SignIn("login", "Wukong", "secret"))["error"];
        Assert.Equal(2, error["type"].AsInt());
        Assert.Contains("没有可用的备份", error["info"].AsString());
        Assert.Single(Directory.GetFiles(realm.Folder, "realm.damaged-*.db"));
        Assert.Equal(0, (await game.SignIn("register", "Wukong", "secret"))["code"].AsInt());
    }

    [Fact]
    public async Task AnotherGameOnTheSameFolderSharesTheServicesAndTakesThemOver()
    {
        using var second = realm.Open();
        Assert.Equal(realm.Address, second.Address);
        using var game = await TestGame.Play(realm, "Wukong");
        Assert.Equal(0, (await game.Ask("Probe", "Spend", 1)).Code);
        realm.Stop();
        Reply? reply = null;
        for (int tries = 0; reply is null && tries < 50; tries++)
        {
            try { reply = await game.ReConnect(); }
            catch (System.Net.WebSockets.WebSocketException) { await Task.Delay(100); }
        }
        Assert.Equal(0, reply?.Code);
        Assert.Equal(999, (await game.Ask("Probe", "Gold")).Result[0].AsInt());
    }

    public void Dispose() => realm.Dispose();
}
