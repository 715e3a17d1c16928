using OrvPlugin.Security;

namespace OrvPlugin.Tests.Security;

public class SettingsAESTests
{
    sealed class Store : Dictionary<string, string>, ISettingsStore
    {
        public string? Read(string name) => this.GetValueOrDefault(name);

        public void Write(string name, string value) => this[name] = value;
    }

    [Fact]
    public void KeepsValuesThatOnlyThisInstallationReads()
    {
        using var folder = new TemporaryFolder();
        var path = folder.File("data/key");
        var store = new Store();
        SettingsAES.Use(store, InstallationKey.LoadOrCreate(path));
        SettingsAES.SetString("Account", "云游剑客");
        SettingsAES.SetLong("Time", long.MinValue);
        SettingsAES.SetFloat("Volume", 0.3f);
        SettingsAES.SetBool("Music", true);
        Assert.DoesNotContain(store, entry => entry.Key.Contains("Account") || entry.Value.Contains("云游"));

        SettingsAES.Use(store, InstallationKey.LoadOrCreate(path));
        Assert.Equal("云游剑客", SettingsAES.GetString("Account"));
        Assert.Equal(long.MinValue, SettingsAES.GetLong("Time"));
        Assert.Equal(0.3f, SettingsAES.GetFloat("Volume"));
        Assert.True(SettingsAES.GetBool("Music"));
        Assert.Equal(7, SettingsAES.GetInt("Account", 7));
        Assert.Equal(7, SettingsAES.GetInt("Never", 7));

        store[MD5Util.GetMD5("Music")] = "damaged";
        Assert.False(SettingsAES.GetBool("Music"));
        foreach (string file in new[] { path, path + ".copy" })
            if (!OperatingSystem.IsWindows())
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
    }

    public static TheoryData<string, Action<string>> Damages => new()
    {
        { "a wrong byte", WrongByte },
        { "cut off", static file => File.WriteAllText(file, "") },
        { "zeros", static file => File.WriteAllBytes(file, new byte[new FileInfo(file).Length]) },
        { "missing", File.Delete },
    };

    [Theory]
    [MemberData(nameof(Damages))]
    [Logs("is damaged")]
    public void ADamagedKeyComesBackFromItsCopy(string kind, Action<string> damage)
    {
        using var folder = new TemporaryFolder();
        string path = folder.File("key");
        byte[] key = [.. Enumerable.Range(0, 32).Select(static n => (byte)n)];
        File.WriteAllBytes(path, key); // as earlier versions kept it
        foreach (string damaged in new[] { path, path + ".copy", path })
        {
            Assert.True(InstallationKey.LoadOrCreate(path).SequenceEqual(key), kind);
            damage(damaged);
        }
        Assert.True(InstallationKey.LoadOrCreate(path).SequenceEqual(key), kind);
    }

    [Fact]
    [Logs("is damaged")]
    public void WhatALostKeyHasSealedIsThereAgainOnceItComesBack()
    {
        using var folder = new TemporaryFolder();
        string path = folder.File("key");
        var store = new Store();
        Begin("none");
        SettingsAES.SetString("Save", "old");
        byte[] old = File.ReadAllBytes(path);
        WrongByte(path);
        WrongByte(path + ".copy");
        Begin("none");
        foreach (string save in new[] { "new", "newer" }) SettingsAES.SetString("Save", save);
        byte[] other = File.ReadAllBytes(path);

        File.WriteAllBytes(path, old);
        Begin("old");
        SettingsAES.SetString("Save", "older");
        File.WriteAllBytes(path, other);
        Begin("newer");
        File.WriteAllBytes(path, old);
        Begin("older");

        void Begin(string expected)
        {
            SettingsAES.Use(store, InstallationKey.LoadOrCreate(path));
            Assert.Equal(expected, SettingsAES.GetString("Save", "none"));
        }
    }

    static void WrongByte(string file)
    {
        byte[] content = File.ReadAllBytes(file);
        content[7] ^= 1;
        File.WriteAllBytes(file, content);
    }

    [Fact]
    public void GamesThatStartAtTheSameTimeShareOneKey()
    {
        using var folder = new TemporaryFolder();
        for (int round = 0; round < 50; round++)
        {
            string path = folder.File($"{round}/key");
            using var start = new Barrier(4);
            var keys = new string[4];
            var games = Array.ConvertAll([0, 1, 2, 3], game => new Thread(() =>
            {
                start.SignalAndWait();
                keys[game] = Convert.ToHexString(InstallationKey.LoadOrCreate(path));
            }));
            foreach (var game in games) game.Start();
            foreach (var game in games) game.Join();
            Assert.Single(keys.Distinct());
        }
    }
}
