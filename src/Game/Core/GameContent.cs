using System.Text;
using OrvPlugin.Data.SQLite;
using OrvPlugin.ScriptHost;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace GameClient;

/// <summary>
/// Gets the content ready for the host: packs the tables, the configuration and the scripts, which people keep as plain
/// text, into the protected forms that the game reads, and tells the ciphers their keys.
/// </summary>
[NotForScripts]
public static class GameContent
{
    /// <summary>Opens the content folder; what is packed lies in the other one. Comes before the host is made.</summary>
    public static void Open(string content, string packed)
    {
        GameLayers.Define();
        Resources.AddFolder(content);
        Resources.AddFolder(Path.Combine(content, "config"));
        Resources.AddFolder(Path.Combine(content, "lua"));
        CipherKeys.Source = FindKey;
        Directory.CreateDirectory(packed);
        PackTables(Path.Combine(content, "tables"), Path.Combine(packed, "GameData.bytes"));
        byte[] config = File.ReadAllBytes(Path.Combine(content, "config", "Config.json"));
        foreach (string file in Directory.GetFiles(Path.Combine(content, "config"), "*Config*.json")) // the casual games have their own
            Write(Path.Combine(packed, Path.GetFileNameWithoutExtension(file) + ".bytes"), DESUtil.DefaultEncrypt(File.ReadAllBytes(file)));
        foreach (string bundle in Directory.GetFiles(Path.Combine(content, "lua"), LuaAssemblyFile.Description,
            SearchOption.AllDirectories))
            PackScripts(Path.GetDirectoryName(bundle)!, packed);
        Resources.AddFolder(packed);
        int version = JObject.OptParse(Encoding.UTF8.GetString(config))["VersionCode"].OptInt(0);
        UpdateManager.UseDownloads(version); // last, so that updates take the place of all others
        SettingsAES.Use(new UserSettings(), InstallationKey.LoadOrCreate(Path.Combine(DataFolder.User, "installation.key")));
    }

    static void PackTables(string tables, string database)
    {
        string password = GameResources.Load<TextResource>("SQLitePassword")?.Text
            ?? throw new FileNotFoundException("There is no SQLitePassword");
        try { TablePacker.Pack(tables, database, password); }
        catch (TableFileException fault) when (File.Exists(database))
        {
            Log.Error($"[Content] The last good game data are kept. {fault.Message}");
        }
    }

    static void PackScripts(string bundle, string packed) =>
        Write(Path.Combine(packed, Path.GetFileName(bundle) + LuaAssemblyFile.Ending),
            Encoding.UTF8.GetBytes(LuaAssemblyFile.Pack(bundle)));

    static void Write(string packed, byte[] bytes)
    {
        if (File.Exists(packed) && File.ReadAllBytes(packed).AsSpan().SequenceEqual(bytes)) return;
        string beside = $"{packed}.{Guid.NewGuid():N}"; // another window may start at the same time
        File.WriteAllBytes(beside, bytes);
        File.Move(beside, packed, true);
    }

    static CipherKey? FindKey(string name) =>
        GameResources.Load<TextResource>(name)?.Text.Split('\n', StringSplitOptions.TrimEntries) is [var key, var iv, ..]
            ? new(key, iv)
            : null;

    sealed class UserSettings : ISettingsStore
    {
        public string? Read(string name) => Settings.User.Has(name) ? Settings.User.GetString(name) : null;

        public void Write(string name, string value)
        {
            Settings.User.Set(name, value);
            Settings.User.Save();
        }
    }
}
