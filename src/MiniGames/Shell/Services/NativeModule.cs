using OrvPlugin.OrvGameCenter;

namespace Shell;

/// <summary>What the casual games ask of the device. A computer has the test purse for a store, and a clipboard to share with.</summary>
public sealed class NativeModule : BaseModule
{
    /// <summary>What a device may tell by itself.</summary>
    public const string LogoutEvent = "User.Logout", IAPUpdateEvent = "IAP.Update", IAPResultEvent = "IAP.Result",
        ConfigUpdateEvent = "Config.Update";

    readonly Dictionary<string, Action<JObject?>?> evtList = [];

    public override void Init(Action cb)
    {
        RegisterEvent(ConfigUpdateEvent, Host.Config.UpdateThirdConfig);
        cb();
    }

    public void RegisterEvent(string evt, Action<JObject?> cb) => evtList[evt] = evtList.GetValueOrDefault(evt) + cb;
    public void RemoveEvent(string evt, Action<JObject?> cb) => evtList[evt] = evtList.GetValueOrDefault(evt) - cb;
    public void OnEvent(string evt, string? content) => evtList.GetValueOrDefault(evt)?.Invoke(JObject.OptParse(content, null));

    public string GetDeviceID() => SDKManager.GetDeviceID();
    public string GetPkgType() => "Veko.Standalone.Test.Main";
    public JObject GetDeviceInfo() => new() { ["system"] = "Editor" };

    public void Logout() => OnEvent(LogoutEvent, null);

    /// <summary>Has the player pay an order of the game service; null when they don't, or where there is no store.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void Order(JObject info, Action<JObject?> cb)
    {
        if (IsOver || !TestPurse.IsThere || info["orderId"].GetString() is not { } order) cb(null);
        else TestPurse.Ask(info["name"].OptString(), $"{info["cnPrice"].OptFloat(0)}", order, outcome =>
            cb(outcome == OrderResultCode.OrderSuccess ? new() { ["type"] = "test" } : null));
    }

    /// <summary>Answers only if the player has bought the product and it still holds.</summary>
    public void Restore(JObject info, Action<JObject?> cb) =>
        CheckSubscription(info, answer => cb(answer?["IsAvailable"].GetBool() == true ? answer : null));

    /// <summary>Says in "IsAvailable" whether a purchase still holds; null when the store can't be asked.</summary>
    public void CheckSubscription(JObject info, Action<JObject?> cb) =>
        OrvGameCenter.RequestAPI("Order.Holds", new() { ["id"] = info["id"].OptInt(0) }, (_, _, result) =>
            cb(result?.GetBool() is { } holds ? new() { ["type"] = "test", ["IsAvailable"] = holds } : null));

    public void ReportEvent(string actionId, JObject parameters) => Log.Info($"ReportEvent: {actionId} - {parameters}");

    /// <summary>Opens a web page; on a television, for the player's phone to read.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    public void OpenNativeView(string url)
    {
        if (Host.Config.TVMode) QRCodeDialog.Show(url);
        else SDKManager.OpenNativeView(url);
    }

    public void Share(string text, string url = "")
    {
        SDKManager.Device.Call(DeviceFunction.CopeToClipboard, $"{text} {url}".Trim());
        CommonTip.Show("SHARE_COPIED".ToLocalized());
    }

    /// <summary>A computer wakes nobody; it notes the message in its diary.</summary>
    public void LocalNotification(string title, string message, long time, bool isRepeatDay) =>
        SDKManager.ReportEvent(nameof(LocalNotification),
            new Dictionary<string, object> { ["title"] = title, ["message"] = message, ["time"] = time, ["isRepeatDay"] = isRepeatDay });
}
