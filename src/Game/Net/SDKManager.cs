namespace GameClient;

/// <summary>What only the device or the channel knows and can do.</summary>
public static class SDKManager
{
    public static string GetDeviceID() => throw new NotImplementedException();

    /// <summary>A value that the channel sets for this key, or the default.</summary>
    public static string GetValue(string key, string def) => throw new NotImplementedException();

    /// <summary>Whether the channel offers a feature, such as "Login" or "Order".</summary>
    public static bool IsSupport(string method) => throw new NotImplementedException();

    public static float GetBatteryPower() => throw new NotImplementedException();
    public static string GetNetworkName() => throw new NotImplementedException();
    public static bool IsWifi() => throw new NotImplementedException();
    public static int GetWifiLevel() => throw new NotImplementedException();
    public static string GetPackMD5() => throw new NotImplementedException();
    public static string GetChannelID() => throw new NotImplementedException();
    public static string GetChannelName() => throw new NotImplementedException();
    public static string GetUserSource() => throw new NotImplementedException();
    public static int OneMaxCount() => -1;

    /// <summary>Names the node and its operation that hear how a login, an order or a film ended.</summary>
    public static void SetUserCallback(string gameObject, string method) => throw new NotImplementedException();
    public static void SetOrderCallback(string gameObject, string method) => throw new NotImplementedException();
    public static void SetAdCallback(string gameObject, string method) => throw new NotImplementedException();

    public static bool IsLogined() => throw new NotImplementedException();
    public static void Login(JObject loginInfo) => throw new NotImplementedException();
    public static void OnLoginServer(JObject payInfo) => throw new NotImplementedException();
    public static void OnBind(bool isSuccess, bool isNew) => throw new NotImplementedException();
    public static void Logout() => throw new NotImplementedException();
    public static void ChangeUser() => throw new NotImplementedException();
    public static void OpenUserCenter() => throw new NotImplementedException();
    public static void ShowFloatView(bool isShow) => throw new NotImplementedException();
    public static void Quit() => throw new NotImplementedException();
    public static void Home() => throw new NotImplementedException();

    public static void Order(JObject payInfo) => throw new NotImplementedException();
    public static string GetPaidOrder() => throw new NotImplementedException();
    public static void ConsumeOrder(JObject result) => throw new NotImplementedException();

    public static bool IsAdVideoReady() => throw new NotImplementedException();
    public static void ShowAdVideo() => throw new NotImplementedException();
    public static void ShowInterAds() => throw new NotImplementedException();
    public static void ShowBannerAds() => throw new NotImplementedException();
    public static void HideBannerAds() => throw new NotImplementedException();

    /// <summary>Opens a web page.</summary>
    public static void OpenNativeView(string url) => throw new NotImplementedException();

    public static void ReportEvent(string actionId, IReadOnlyDictionary<string, object>? parameters) => throw new NotImplementedException();
    public static void SubmitRoleData(JObject payInfo) => throw new NotImplementedException();
}
