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
        File.WriteAllText(path, "damaged");
        SettingsAES.Use(store, InstallationKey.LoadOrCreate(path));
        Assert.Equal("none", SettingsAES.GetString("Account", "none"));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(path));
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
