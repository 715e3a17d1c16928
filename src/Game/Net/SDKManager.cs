/*
 * A static front for the current IDevice: nearly every method turns into one Device.Call with a
 * DeviceFunction and its arguments. The untyped answer is narrowed to a text, a flag or a number,
 * with a default where it is null or of another type; Text and Flag do this for the commonest two.
 * JSON objects cross over as text. What ends later, such as a login or an order, is heard through
 * the node and method named in the matching callback setter. The state kept here is the device and
 * its number once it has been found.
 */
using OrvPlugin.ScriptHost;

namespace GameClient;

/// <summary>What only the device or the channel knows and can do.</summary>
public static class SDKManager
{
    const string NoDeviceID = "00000000-0000-0000-0000-000000000000";
    /// <summary>
    /// Empty until GetDeviceID has found a number, which then holds until the device is replaced.
    /// </summary>
    static string deviceID = "";

    /// <summary>The device that answers.</summary>
    public static IDevice Device
    {
        get;
        set
        {
            field = value;
            // Another device may have another number, so the old one must not outlive it. The
            // initial DesktopDevice is set without passing through here.
            deviceID = "";
        }
    } = new DesktopDevice();

    /// <summary>The device's own number, or one drawn for this installation where it has none.</summary>
    public static string GetDeviceID()
    {
        if (deviceID.Length > 0) return deviceID;
        // With the spaces gone, an answer of nothing but blanks counts as none, just like the
        // number that stands for no device.
        string given = Text(DeviceFunction.GetDeviceID).Replace(" ", "");
        return deviceID = given is "" or NoDeviceID ? InstallationID() : given;
    }

    /// <summary>A value that the channel sets for this key, or the default.</summary>
    public static string GetValue(string key, string def) => Device.Call(DeviceFunction.GetValue, key, def) as string ?? def;

    /// <summary>Whether the channel offers a feature, such as "Login" or "Order".</summary>
    public static bool IsSupport(string method) => Flag(DeviceFunction.IsSupport, method);

    /// <summary>From 0, empty, to 1.</summary>
    public static float GetBatteryPower() => Device.Call(DeviceFunction.GetBatteryPower) as float? ?? 1;

    /// <summary>
    /// IsWifi compares this name exactly, capital letter included. Under any other name, the update
    /// asks before it downloads, except in TV mode.
    /// </summary>
    public static string GetNetworkName() => Text(DeviceFunction.GetNetworkName);

    /// <summary>Whether downloads cost nothing.</summary>
    public static bool IsWifi() => GetNetworkName() == "Wifi";

    /// <summary>
    /// The answer has to be a boxed int: a long or a float gives 0, just as null does.
    /// </summary>
    public static int GetWifiLevel() => Device.Call(DeviceFunction.GetWifiLevel) as int? ?? 0;
    public static string GetPackMD5() => Text(DeviceFunction.GetPackMD5);
    public static string GetChannelID() => Text(DeviceFunction.GetChannelID);
    /// <summary>
    /// The type is added unless it is 1: a channel "abc" stays "abc" with type 1 and becomes
    /// "abc_2" with type 2.
    /// </summary>
    public static string GetChannelName() =>
        Text(DeviceFunction.GetChannelName) + (Client.Config.PType == 1 ? "" : $"_{Client.Config.PType}");
    public static string GetUserSource() => Text(DeviceFunction.GetUserSource);
    /// <summary>
    /// A fixed number, for which the device isn't asked.
    /// </summary>
    public static int OneMaxCount() => -1;

    /// <summary>Names the node and its operation that hear how a login ended: a text with "code" and "msg".</summary>
    [NotForScripts]
    public static void SetUserCallback(string gameObject, string method) => Device.Call(DeviceFunction.SetUserCallback, gameObject, method);

    /// <summary>The same for orders.</summary>
    [NotForScripts]
    public static void SetOrderCallback(string gameObject, string method) =>
        Device.Call(DeviceFunction.SetOrderCallback, gameObject, method);

    /// <summary>The same for films.</summary>
    [NotForScripts]
    public static void SetAdCallback(string gameObject, string method) => Device.Call(DeviceFunction.SetAdCallback, gameObject, method);

    public static bool IsLogined() => Flag(DeviceFunction.IsLogined);
    /// <summary>
    /// Returns before the outcome is known; that goes to the receiver named in SetUserCallback,
    /// which therefore has to be set first.
    /// </summary>
    public static void Login(JObject loginInfo) => Device.Call(DeviceFunction.Login, loginInfo.ToString());
    public static void OnLoginServer(JObject payInfo) => Device.Call(DeviceFunction.OnLoginServer, payInfo.ToString());
    public static void OnBind(bool isSuccess, bool isNew) => Device.Call(DeviceFunction.OnBind, isSuccess, isNew);
    public static void Logout() => Device.Call(DeviceFunction.Logout);
    public static void ChangeUser() => Device.Call(DeviceFunction.ChangeUser);
    public static void OpenUserCenter() => Device.Call(DeviceFunction.OpenUserCenter);
    public static void ShowFloatView(bool isShow) => Device.Call(DeviceFunction.ShowFloatView, isShow);
    public static void Quit() => Device.Call(DeviceFunction.Quit);
    public static void Home() => Device.Call(DeviceFunction.Home);

    public static void Order(JObject payInfo) => Device.Call(DeviceFunction.Order, payInfo.ToString());
    /// <summary>
    /// Empty when the device names no paid order, so check for that before reading it as one.
    /// </summary>
    public static string GetPaidOrder() => Text(DeviceFunction.GetPaidOrder);
    public static void ConsumeOrder(JObject result) => Device.Call(DeviceFunction.ConsumeOrder, result.ToString());

    /// <summary>
    /// ShowAdVideo doesn't ask this itself; that is up to the caller.
    /// </summary>
    public static bool IsAdVideoReady() => Flag(DeviceFunction.IsAdVideoReady);
    public static void ShowAdVideo() => Device.Call(DeviceFunction.ShowAdVideo);
    public static void ShowInterAds() => Device.Call(DeviceFunction.ShowInterAds);
    public static void ShowBannerAds() => Device.Call(DeviceFunction.ShowBannerAds);
    public static void HideBannerAds() => Device.Call(DeviceFunction.HideBannerAds);

    /// <summary>The same as <see cref="SetUserCallback"/> for the four below.</summary>
    [NotForScripts]
    public static void SetSocialCallBack(string gameObject, string method) =>
        Device.Call(DeviceFunction.SetSocialCallback, gameObject, method);

    /// <summary>
    /// The picture is handed over as raw bytes beside the text, not inside it.
    /// </summary>
    public static void Share(string shareInfo, byte[] image) => Device.Call(DeviceFunction.Share, shareInfo, image);
    public static void LikePage(string url) => Device.Call(DeviceFunction.LikePage, url);
    public static void Invite(string inviteInfo, byte[] image) => Device.Call(DeviceFunction.Invite, inviteInfo, image);
    public static void ShowStore() => Device.Call(DeviceFunction.ShowStore);

    public static void InitNotification() => Device.Call(DeviceFunction.InitNotification);

    /// <summary>
    /// The type is the number that CleanNotification and CheckNotification take as well, so a
    /// caller needs to remember it to find the notification again.
    /// </summary>
    public static void NotificationMessageSecond(string message, int type, int second, bool isRepeatDay) =>
        Device.Call(DeviceFunction.NotificationMessageSecond, message, type, second, isRepeatDay);

    /// <summary>
    /// Differs from the method above in the unit of its third argument. Both are plain ints, so the
    /// compiler won't notice a mix-up.
    /// </summary>
    public static void NotificationMessageHour(string message, int type, int hour, bool isRepeatDay) =>
        Device.Call(DeviceFunction.NotificationMessageHour, message, type, hour, isRepeatDay);

    public static void CleanAllNotification() => Device.Call(DeviceFunction.CleanAllNotification);
    public static void CleanNotification(int type) => Device.Call(DeviceFunction.CleanNotification, type);
    public static bool CheckNotification(int type) => Flag(DeviceFunction.CheckNotification, type);

    [NotForScripts]
    public static void CopeToClipboard(string content) => Device.Call(DeviceFunction.CopeToClipboard, content);

    /// <summary>Opens a web page.</summary>
    [NotForScripts]
    public static void OpenNativeView(string url) => Device.Call(DeviceFunction.OpenWebView, url);

    /// <summary>
    /// Null becomes an empty dictionary, which spares each device a check of its own.
    /// </summary>
    public static void ReportEvent(string actionId, IReadOnlyDictionary<string, object>? parameters) =>
        Device.Call(DeviceFunction.ReportEvent, actionId, parameters ?? new Dictionary<string, object>());

    /// <summary>
    /// Takes what RoleData.Get builds, as OnStarted does after entering a server, whatever the
    /// parameter's name suggests.
    /// </summary>
    public static void SubmitRoleData(JObject payInfo) => Device.Call(DeviceFunction.SubmitRoleData, payInfo.ToString());

    /// <summary>
    /// Null and answers that aren't text become empty, so callers can't tell a missing answer from
    /// an empty one.
    /// </summary>
    static string Text(DeviceFunction function) => Device.Call(function) as string ?? "";
    /// <summary>
    /// Only a real true counts; null, the number 1 or the text "true" give false. A device that
    /// doesn't know a function and answers null thus offers nothing.
    /// </summary>
    static bool Flag(DeviceFunction function, params object?[] arguments) => Device.Call(function, arguments) is true;

    /// <summary>
    /// Draws a number once and returns the stored one from then on. An empty stored text counts as
    /// none.
    /// </summary>
    static string InstallationID()
    {
        const string name = "InstallationID";
        if (Settings.User.GetString(name) is { Length: > 0 } known) return known;
        string drawn = Guid.NewGuid().ToString();
        Settings.User.Set(name, drawn);
        // Saved at once: were the number lost before the settings are next written, the following
        // start would draw another and the installation would pass for a new device.
        Settings.User.Save();
        return drawn;
    }
}
