namespace GameClient;

/// <summary>Words the reports on the game's use for the device. On a computer they end in its diary.</summary>
public static class AnalyticsMgr
{
    public static void SetAccountID(string id) => Set("setAccount", id);
    public static void SetAccountName(string name) => Set("setName", name);
    public static void SetServer(string server) => Set("setServer", server);
    public static void SetLevel(int level) => Set("setLevel", level);
    public static void Event(string eventID, IReadOnlyDictionary<string, object>? args = null) => SDKManager.ReportEvent(eventID, args);

    static void Set(string action, object value) => Event(action, ModAnalytics.Param("value", value));
}
