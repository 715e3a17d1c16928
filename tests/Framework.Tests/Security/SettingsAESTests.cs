/*
 * Tries SettingsAES over a store in memory, together with the key file that InstallationKey keeps
 * on disk beside a ".copy". SettingsAES is static, so a test hands it store and key through Use
 * before reading or writing, and calling Use again with a freshly loaded key stands for a restart
 * of the game. The tests damage, lose, bring back or race for the key file and check what can
 * still be read.
 */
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
        // The entry exists but holds no number, and that gives the default just as a missing entry
        // does.
        Assert.Equal(7, SettingsAES.GetInt("Account", 7));
        Assert.Equal(7, SettingsAES.GetInt("Never", 7));

        // Entries are stored under the MD5 of their name, so this overwrites the real one; an
        // unreadable value then reads as the default.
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
    public void WhatADamagedKeyHasSealedIsOpenedByItsCopy(string kind, Action<string> damage)
    {
        using var folder = new TemporaryFolder();
        string path = folder.File("key");
        var store = new Store();
        // An existing file of 32 bare bytes, without a copy beside it, must be adopted as it is.
        byte[] key = [.. Enumerable.Range(0, 32).Select(static n => (byte)n)];
        File.WriteAllBytes(path, key);
        Begin();
        SettingsAES.SetString("Save", kind);
        SettingsAES.SetString("Never written again", kind);
        // The third round only succeeds if the second has rebuilt the copy: the key file is
        // damaged again, and nothing else still holds the key.
        foreach (string damaged in new[] { path, path + ".copy", path })
        {
            damage(damaged);
            Begin();
            Assert.Equal((kind, kind), (SettingsAES.GetString("Save"), SettingsAES.GetString("Never written again")));
            SettingsAES.SetString("Save", kind);
        }
        Assert.Equal(2, store.Count); // nothing had to be set aside

        void Begin()
        {
            SettingsAES.Use(store, InstallationKey.LoadOrCreate(path));
            Assert.Equal(key, File.ReadAllBytes(path)); // earlier versions, which may be open beside this one, know it only so
        }
    }

    [Fact]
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
        // Written twice, because the second write must not displace what the first one set aside:
        // "old" is expected again below.
        foreach (string save in new[] { "new", "newer" }) SettingsAES.SetString("Save", save);
        Begin("newer");

        File.WriteAllBytes(path, old);
        Begin("old");
        SettingsAES.SetString("Save", "older");
        Begin("older");

        void Begin(string expected)
        {
            SettingsAES.Use(store, InstallationKey.LoadOrCreate(path));
            Assert.Equal(expected, SettingsAES.GetString("Save", "none"));
        }
    }

    /// <summary>
    /// Flips the lowest bit of the eighth byte and leaves the length alone. The file needs at least
    /// eight bytes, and a second call would undo the first.
    /// </summary>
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
            // Lets the four threads go at the same moment, each round in a folder that doesn't
            // exist yet, so that they compete to create the key.
            using var start = new Barrier(4);
            var keys = new string[4];
            var games = Array.ConvertAll([0, 1, 2, 3], game => new Thread(() =>
            {
                start.SignalAndWait();
                keys[game] = Convert.ToHexString(Assert.Single(InstallationKey.LoadOrCreate(path)));
            }));
            foreach (var game in games) game.Start();
            foreach (var game in games) game.Join();
            Assert.Single(keys.Distinct());
        }
    }
}
