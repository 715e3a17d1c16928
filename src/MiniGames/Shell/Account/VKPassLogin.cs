/*
 * Signs a player in to the account pass over HTTP and keeps the session in static fields that its
 * callers share. SetAppID must come first, since the id goes into each sign-in form. The sign-in
 * methods differ in page and form; SignIn adds the common fields and posts, and RequestCallback
 * turns the reply into login data or null. A success stores OpenID and Token, which BindCard and
 * OpenUserCenter rely on afterwards.
 */
using OrvPlugin.Http;
using OrvPlugin.Login;
using OrvPlugin.ScriptHost;
using OrvPlugin.Security;

namespace Shell;

/// <summary>Speaks to the service of the account pass. It shows what went wrong as a toast, and answers null or false then.</summary>
[NotForScripts]
public static class VKPassLogin
{
    public const string LoginTip = "本游戏适合年满6周岁以上的用户使用，请合理控制游戏时间";
    const string VKPASS_NAME = "veko", VKPASS_VERSION = "1000000";

    static string AppID = "", OpenID = "", Token = "";

    /// <summary>
    /// Follows id_card at each successful sign-in and the outcome of each BindCard; a failed
    /// sign-in leaves the former value.
    /// </summary>
    public static bool isBindCard { get; private set; }

    public static string TERMS_URL => Address("license.html");
    public static string PRIVACY_URL => Address("privacy.html");

    public static void SetAppID(string id) => AppID = id;

    public static string FindPassword() => Address("reset_password.html");

    public static void AutoLogin(Action<JObject?> cb)
    {
        // With either half missing, the callback hears null at once and no request is made.
        // Otherwise the stored password goes out unchanged, without the MD5 step that Login
        // applies to typed text.
        if (PassAccount.Username == "" || PassAccount.Password == "") cb(null);
        else SignIn("Login", "login_with_username", Named(PassAccount.Username, PassAccount.Password), cb);
    }

    // As in the main game, only a digest of what the player typed is sent and kept.
    public static void Login(string username, string pwd, Action<JObject?> cb) =>
        SignIn("Login", "login_with_username", Named(username, MD5Util.GetMD5(pwd)), cb);

    public static void Register(string username, string pwd, Action<JObject?> cb) =>
        SignIn("Register", "register_with_username", Named(username, MD5Util.GetMD5(pwd)), cb);

    public static void QuickLogin(Action<JObject?> cb) => SignIn("QuickLogin", "login_with_visitor", [], cb);

    public static void BindCard(string cardName, string cardID, Action<bool> cb)
    {
        Note("BindCard: bind_card");
        var form = new HttpForm { { "cardname", cardName }, { "cardid", cardID }, { "token", Token } };
        HttpManager.SimplePost(Address("bind_card"), form, (error, transfer) =>
        {
            var reply = JObject.OptParse(transfer.Text);
            // A reply without a code counts as -1, so only an explicit 0 with no transport error
            // means bound.
            isBindCard = error is null && reply["code"].OptInt(-1) == 0;
            if (error is not null) Note($"BindCard Error: {error}");
            if (!isBindCard) CommonTip.Show(Label.Escape(error ?? reply["msg"].GetString() ?? "实名认证失败"));
            cb(isBindCard);
        });
    }

    public static void OpenUserCenter()
    {
        var data = new JObject
        {
            ["appid"] = AppID, ["device"] = SDKManager.GetDeviceID(), ["openid"] = OpenID, ["token"] = Token,
            ["username"] = PassAccount.Username, ["redirect"] = false,
        };
        Note("OpenUserCenter"); // the address lets its reader in
        string address = $"{Client.Config.OpenPlatformURL}/user/my.html?data={Uri.EscapeDataString(data.ToString())}";
        if (ServiceAddress.ForHttp(address) is not null) Host.Native.OpenNativeView(address);
    }

    static string Address(string page) => $"{Client.Config.OpenPlatformURL}/ucenter/user/{page}";

    static HttpForm Named(string username, string credential) => new() { { "username", username }, { "pwd", credential } };

    static void SignIn(string what, string page, HttpForm account, Action<JObject?> cb)
    {
        string device = SDKManager.GetDeviceID();
        Note($"{what}: AppID={AppID} Device={device} Version={VKPASS_VERSION}");
        // The common fields are added to the account's own, so QuickLogin's empty form ends up
        // with just these three.
        HttpForm form = [.. account, new("appid", AppID), new("device", device), new("version", VKPASS_VERSION)];
        HttpManager.SimplePost(Address(page), form, (error, transfer) => cb(RequestCallback(error, transfer.Text)));
    }

    static JObject? RequestCallback(string? error, string body)
    {
        var reply = JObject.OptParse(body);
        int code = reply["code"].OptInt(-1);
        Note(error is null ? $"OnLogin: code {code}" : $"RequestCallback: {error}");
        if (error is not null || code != 0)
        {
            string key = error is null ? "GAMECLIENT_VKPASSLOGIN_REQUESTCALLBACK" : "GAMECLIENT_VKPASSLOGIN_REQUESTCALLBACK_1";
            // The service's own msg is preferred; the key, chosen by the kind of failure, is only
            // the fallback. The transport error itself goes to the log alone.
            if (Host.Ins != null) CommonTip.Show(Label.Escape(reply["msg"].GetString() ?? key.ToLocalized()));
            return null;
        }
        var data = reply["data"].OptObject();
        // A reply that lacks one of these keeps the stored value. What is kept here is what
        // AutoLogin sends next time.
        PassAccount.Username = data["username"].GetString() ?? PassAccount.Username;
        PassAccount.Password = data["password"].GetString() ?? PassAccount.Password;
        OpenID = data["open_id"].OptString();
        Token = data["token"].OptString();
        isBindCard = data["id_card"].OptBool(false);
        return new() { ["type"] = VKPASS_NAME, ["appid"] = AppID, ["openid"] = OpenID, ["token"] = Token };
    }

    static void Note(string line)
    {
        if (Host.Ins != null && Host.Config.Log) Log.Info($"[VKPass] {line}");
    }
}
