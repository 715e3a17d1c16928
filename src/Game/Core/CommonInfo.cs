namespace GameClient;

/// <summary>The game's two folders on this device.</summary>
[OrvPlugin.ScriptHost.NotForScripts]
public static class CommonInfo
{
    /// <summary>Holds the local cache files, one folder for each player below it.</summary>
    public static string CachePath => DataFolder.User + "/cache/";

    /// <summary>The one of whoever is signed in. The server names itself, so its name mustn't lead out of the folder.</summary>
    public static string CachePathOn(ServerInfo server) =>
        $"{CachePath}{Uri.EscapeDataString(server.UUID)}_{Client.Login.Info.UserID}/";

    /// <summary>Holds downloaded updates.</summary>
    public static string UpdatePath => OrvPlugin.Update.ResManager.Ins.FullDownloadDir;
}
