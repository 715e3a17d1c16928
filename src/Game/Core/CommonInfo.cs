namespace GameClient;

/// <summary>The game's two folders on this device.</summary>
public static class CommonInfo
{
    /// <summary>Holds the local cache files, one folder for each player below it.</summary>
    public static string CachePath => DataFolder.User + "/cache/";

    /// <summary>Holds downloaded updates.</summary>
    public static string UpdatePath => OrvPlugin.Update.ResManager.Ins.FullDownloadDir;
}
