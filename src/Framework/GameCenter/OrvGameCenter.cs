using System.IO.Compression;
using System.Text;
using Engine;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Http;

namespace OrvPlugin.OrvGameCenter;

/// <summary>How a casual game introduces itself to the game service.</summary>
public sealed record OrvGameConfig(string AppID, string UDID, string PkgType, string PkgVersion, JToken DeviceInfo);

/// <summary>Hears why the service wasn't reached, or why it refused, or else its result.</summary>
public delegate void OnApiResponse(string? transportError, string? serviceError, JToken? result);

/// <summary>The casual games' way to their service. It lives for the whole run, and notes sessions on this device.</summary>
public sealed class OrvGameCenter : Singleton<OrvGameCenter>
{
    readonly SessionLog log = new(Path.Combine(DataFolder.User, "orvgame"), Settings.User, TimeProvider.System);
    OrvGameConfig appConfig = null!;
    string token = "";

    /// <summary>Hears the service's configuration at the end of every <see cref="Init"/>.</summary>
    public static event Action<JObject?>? OnConfigInited;

    public static string BASE_URL { get; set; } = "";

    public static string CurUid => Ins?.log.CurUid ?? "";

    public static string CheckUpdateURL => BASE_URL + "/api/update/check";

    public static string FeedBackURL => Ins?.appConfig is { } app
        ? $"{BASE_URL}/feedback?appId={Escape(app.AppID)}&udid={Escape(app.UDID)}&uid={Escape(CurUid)}"
        : $"{BASE_URL}/feedback?uid={Escape(CurUid)}";

    public static void Init(OrvGameConfig config)
    {
        Ins?.log.Pause(); // on a further visit, the session has lasted until now
        var center = Ins ?? new Node("OrvGameCenter", World.Current.Kept).Add<OrvGameCenter>();
        center.appConfig = config;
        center.Resume();
    }

    /// <summary>Says who plays; the token shows the service that it is so.</summary>
    public static void SetAccount(string uid, string name, string token)
    {
        Ins!.token = token;
        Ins.log.SetAccount(uid, name);
    }

    public static void AddLog(JObject entry) => Ins!.log.AddLog(entry);

    /// <summary>Asks whether the customer service has new answers.</summary>
    public static void CheckFeedbackRedPoint(Action<bool> cb) =>
        RequestAPI("Feedback.RedPoint", new(), (_, _, result) => cb(result?.GetBool() ?? false));

    /// <summary>Calls an action such as "Order.GetList"; the game, the device and the player are added to the parameters.</summary>
    public static void RequestAPI(string a, JObject p, OnApiResponse cb)
    {
        var app = Ins!.appConfig;
        p["appId"] = app.AppID;
        p["pkgType"] = app.PkgType;
        p["udid"] = app.UDID;
        p["uid"] = CurUid;
        p["token"] = Ins.token;
        string address = $"{BASE_URL}/api/{a.ToLowerInvariant().Replace('.', '/')}";
        HttpManager.Post(address, Deflate(new() { ["P"] = p }), (error, transfer) =>
        {
            if (error is not null) cb(error, null, null);
            else if (JObject.OptParse(transfer.Text, null) is not { } reply) cb(null, "Response format error!", null);
            else if (reply["E"].GetString() is { } refusal) cb(null, refusal, null);
            else cb(null, null, reply["P"]);
        });
    }

    protected override void OnEnable()
    {
        World.Get<AppEvents>().Paused += log.Pause;
        World.Get<AppEvents>().Resumed += Resume;
    }

    protected override void OnDisable()
    {
        World.Get<AppEvents>().Paused -= log.Pause;
        World.Get<AppEvents>().Resumed -= Resume;
        log.Pause();
    }

    void Resume()
    {
        log.Resume();
        OnConfigInited?.Invoke(log.Config);
    }

    static string Escape(string value) => Uri.EscapeDataString(value);

    static HttpContent Deflate(JObject body)
    {
        var packed = new MemoryStream();
        using (var packer = new DeflateStream(packed, CompressionLevel.Fastest)) packer.Write(Encoding.UTF8.GetBytes(body.ToString()));
        return new ByteArrayContent(packed.ToArray())
        {
            Headers = { ContentType = new("application/json"), ContentEncoding = { "deflate" } }
        };
    }
}
