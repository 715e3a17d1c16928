/*
 * Answers the game's requests to its device on a plain computer, all through the one switch in
 * Call. Questions return their value at once, while actions run through Do and return null.
 * Outcomes of logins, orders, videos and sharing travel back as DeviceMessage texts to a receiver
 * named "node.method", which the matching Set...Callback function must have stored first. The
 * purse, the advertisements, the diary and the reminders each do their own part behind the switch.
 */
using System.Globalization;
using System.Net.NetworkInformation;
using OrvPlugin.Http;
using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace GameClient;

/// <summary>
/// A computer without a channel: players sign in with the game's own accounts, pay from a test purse, and links open in the
/// system's browser. What other devices would report to somebody stays here.
/// </summary>
[NotForScripts]
public sealed class DesktopDevice : IDevice
{
    const int FullWifi = 4;

    readonly TestPurse purse = new();
    readonly EventDiary diary = new();
    readonly TestAds ads = new();
    readonly NotedReminders reminders;
    /// <summary>
    /// Empty until a callback is set. While socialReceiver is empty, sharing and its kin fall
    /// through to the last case and return null without a message.
    /// </summary>
    string userReceiver = "", socialReceiver = "";

    /// <summary>
    /// Set here because a field initializer can't use another instance field; reminders write to
    /// the same diary as reported events.
    /// </summary>
    public DesktopDevice() => reminders = new(diary);

    /// <summary>
    /// Arguments are read by position and cast, so a caller must pass them in the order and types
    /// used here. IsSupport says yes only to "ShowAdVideo", and to "Order" when the game runs with
    /// its own services; asked about "Quit" or "Home" it says no, and LoginListener then leaves the
    /// device alone.
    /// </summary>
    public object? Call(DeviceFunction function, params object?[] arguments) => function switch
    {
        DeviceFunction.GetBatteryPower => BatteryPower(),
        DeviceFunction.GetNetworkName => NetworkInterface.GetIsNetworkAvailable() ? "Wifi" : "", // a cable costs no more than that
        DeviceFunction.GetWifiLevel => FullWifi,
        DeviceFunction.GetPackMD5 => MD5Util.GetMD5ForFile(typeof(DesktopDevice).Assembly.Location),
        DeviceFunction.GetChannelID => "desktop",
        DeviceFunction.GetChannelName => "桌面版",
        DeviceFunction.IsSupport => arguments[0] is "Order" ? TestPurse.IsThere : arguments[0] is nameof(AdKind.ShowAdVideo),
        DeviceFunction.CopeToClipboard => Do(() => Clipboard.Text = (string)arguments[0]!),
        DeviceFunction.OpenWebView => Do(() => OwnServices.Browse((string)arguments[0]!)),
        DeviceFunction.SetUserCallback => Do(() => userReceiver = $"{arguments[0]}.{arguments[1]}"),
        DeviceFunction.Login =>
            Do(() => DeviceMessage.Send(userReceiver, (int)UserResultCode.LoginFailed, "")), // there is no outside account here
        DeviceFunction.SetOrderCallback => Do(() => purse.Receiver = $"{arguments[0]}.{arguments[1]}"),
        DeviceFunction.Order => Do(() => purse.Pay(JObject.OptParse((string)arguments[0]!))),
        DeviceFunction.SetAdCallback => Do(() => ads.Receiver = $"{arguments[0]}.{arguments[1]}"),
        DeviceFunction.IsAdVideoReady => true,
        DeviceFunction.ShowAdVideo => Do(ads.ShowVideo),
        DeviceFunction.SetSocialCallback => Do(() => socialReceiver = $"{arguments[0]}.{arguments[1]}"),
        DeviceFunction.Share or DeviceFunction.LikePage or DeviceFunction.Invite or DeviceFunction.ShowStore when socialReceiver != "" =>
            Do(() => DeviceMessage.Send(socialReceiver, (int)SocialResultCode.NotSupport, "")),
        DeviceFunction.NotificationMessageSecond => Do(() => reminders.Schedule(arguments, "second")),
        DeviceFunction.NotificationMessageHour => Do(() => reminders.Schedule(arguments, "hour")),
        DeviceFunction.CleanAllNotification => Do(reminders.Clear),
        DeviceFunction.CleanNotification => Do(() => reminders.Remove((int)arguments[0]!)),
        DeviceFunction.CheckNotification => reminders.Has((int)arguments[0]!),
        DeviceFunction.ReportEvent => Do(() => diary.Write((string)arguments[0]!, (IReadOnlyDictionary<string, object>)arguments[1]!)),
        _ => null,
    };

    /// <summary>
    /// Lets an action stand as a case of the switch, which needs a value. It runs before Call
    /// returns, and its exceptions reach the caller.
    /// </summary>
    static object? Do(Action action)
    {
        action();
        return null;
    }

    // A computer without a battery has all the power it needs.
    static float BatteryPower()
    {
        const string supplies = "/sys/class/power_supply";
        // Where this folder doesn't exist there is no battery to find, and the result is 1.
        // Entries without a capacity file are passed over.
        string? battery = Directory.Exists(supplies)
            ? Array.Find(Directory.GetDirectories(supplies, "BAT*"), static b => File.Exists(b + "/capacity"))
            : null;
        // The file holds a percentage and callers get a fraction: "85" becomes 0.85. Text that is
        // no number counts as full power.
        return battery is not null
            && float.TryParse(File.ReadAllText(battery + "/capacity"), CultureInfo.InvariantCulture, out float percent) ? percent / 100 : 1;
    }
}
