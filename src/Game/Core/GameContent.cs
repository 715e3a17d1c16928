using System.Data.Common;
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
    static readonly TimeSpan longestWait = TimeSpan.FromSeconds(20);

    static string packedFolder = "";
    static DateTime read;

    /// <summary>Where the content lies that people write.</summary>
    public static string Folder { get; private set; } = "";

    /// <summary>Opens the content folder and packs it into the other one. Comes before the host is made.</summary>
    public static void Open(string content, string packed)
    {
        Find(content, packed);
        PackAll();
    }

    /// <summary>The first half of opening it: the interface can be shown, but there are no tables, scripts and configuration yet.</summary>
    public static void Find(string content, string packed)
    {
        Folder = content;
        packedFolder = packed;
        GameLayers.Define();
        Resources.AddFolders(content, ConfigFolder, Path.Combine(content, "lua"), packed);
        CipherKeys.Source = FindKey;
        int version = JObject.OptParse(File.ReadAllText(Path.Combine(ConfigFolder, "Config.json")))["VersionCode"].OptInt(0);
        UpdateManager.UseDownloads(version); // last, so that updates take the place of all others
        SettingsAES.Use(new UserSettings(), InstallationKey.LoadOrCreate(Path.Combine(DataFolder.User, "installation.key")));
    }

    /// <summary>The second half.</summary>
    public static void PackAll()
    {
        Directory.CreateDirectory(packedFolder);
        // Of windows that open at once, the others then find it done. On Windows, none could read what another just puts there.
        using var turn = FileLock.TryTake(packedFolder + ".lock", longestWait);
        Pack();
        foreach (string file in Directory.GetFiles(ConfigFolder, "*Config*.json")) // the casual games have their own
        {
            string packed = Path.Combine(packedFolder, Path.GetFileNameWithoutExtension(file) + ".bytes");
            Write(packed, DESUtil.DefaultEncrypt(File.ReadAllBytes(file)));
        }
        Resources.FindNew(packedFolder);
    }

    /// <summary>Packs all again when a packed file that was there has gone: the cache folder may be emptied at any time.</summary>
    public static void PackMissing(string? file)
    {
        if (file is not null && !File.Exists(file) && packedFolder.Length > 0) PackAll();
    }

    static string ConfigFolder => Path.Combine(Folder, "config");

    /// <summary>
    /// Takes in what was changed since the content was last read. The configuration stays: the host is made with it.
    /// </summary>
    /// <param name="changed">The changed files, by their places in the content folder.</param>
    /// <returns>Whether there are new tables or scripts, which the game reads when a player comes in.</returns>
    public static bool Renew(out string[] changed)
    {
        var before = read;
        bool isPacked = Pack();
        Resources.Refresh();
        changed = [.. Resources.FilesBelow(Folder)
            .Where(file => File.GetLastWriteTimeUtc(file) >= before).Select(static file => Path.GetRelativePath(Folder, file))];
        return isPacked;
    }

    /// <summary>What the player reads of a fault, if it comes from files that can't be written; else null.</summary>
    public static string? TellUnwritable(Exception fault) =>
        fault.GetBaseException() is (IOException and not FileNotFoundException) or UnauthorizedAccessException or DbException
            ? Label.Escape($"游戏数据无法写入，请检查磁盘空间和这些文件夹的权限：\n{DataFolder.User}\n{DataFolder.Cache}")
            : null;

    /// <summary>Packs the tables and the scripts. Says whether any have changed.</summary>
    static bool Pack()
    {
        read = TimeProvider.System.GetUtcNow().UtcDateTime;
        string password = GameResources.Load<TextResource>("SQLitePassword")?.Text
            ?? throw new FileNotFoundException("There is no SQLitePassword");
        bool isNew = PackOrKeep("GameData.bytes", database => TablePacker.Pack(Path.Combine(Folder, "tables"), database, password));
        foreach (string description in Resources.FilesBelow(Path.Combine(Folder, "lua"), LuaAssemblyFile.Description))
        {
            string bundle = Path.GetDirectoryName(description)!;
            isNew |= PackOrKeep(Path.GetFileName(bundle) + LuaAssemblyFile.Ending,
                packed => Write(packed, Encoding.UTF8.GetBytes(LuaAssemblyFile.Pack(bundle))));
        }
        return isNew;
    }

    /// <summary>A mistake in what people write leaves in use what was packed before.</summary>
    static bool PackOrKeep(string name, Func<string, bool> pack)
    {
        string packed = Path.Combine(packedFolder, name);
        try { return pack(packed); }
        catch (Exception fault) when (fault is TableFileException or InvalidDataException or FileNotFoundException && File.Exists(packed))
        {
            Log.Error($"[Content] The last good game data are kept. {fault.Message}");
            return false;
        }
    }

    /// <summary>Says whether the file was another one.</summary>
    static bool Write(string packed, byte[] bytes)
    {
        if (File.Exists(packed) && File.ReadAllBytes(packed).AsSpan().SequenceEqual(bytes)) return false;
        string beside = $"{packed}.{Guid.NewGuid():N}"; // another window may start at the same time
        File.WriteAllBytes(beside, bytes);
        WholeFile.Put(beside, packed);
        return true;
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

        public void Renew() => Settings.User.Renew();
    }
}
