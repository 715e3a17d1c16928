using System.Security.Cryptography;
using System.Text;
using OrvPlugin.OrvGameCenter;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace Shell;

/// <summary>
/// How a casual game is set up: its edition, from a file of content/config, and switches that arrive while it runs. Of those, outside
/// services overrule the game service, which overrules the device. A game derives its own for more:
/// <c>public int PiggyTime => this["is_piggy_time"].OptInt(30);</c>
/// </summary>
public class ClientConfig(JObject edition)
{
    readonly JObject NativeConfig = new(), ServerConfig = new(), ThirdConfig = new();

    public ClientConfig(string resource) : this(Load(resource)) { }

    public event Action? OnChange;

    public string Version => edition["Version"].OptString();
    public int VersionCode => edition["VersionCode"].OptInt(0);
    public bool TVMode => edition["TVMode"].OptBool(false);
    public bool Log => edition["Log"].OptBool(false);

    /// <summary>Whether aids for those who make the game are at hand. Editions for players leave it out.</summary>
    public bool IsDeveloper => edition["Developer"].OptBool(false);

    public bool ShowFPS => edition["ShowFPS"].OptBool(false);

    /// <summary>The game's name at the game service, which keeps its products under it.</summary>
    public string OrvGameAppID => edition["OrvGameAppID"].OptString();

    public string TypeName => this["TypeName"].GetString() ?? "test";
    public bool UseVeko => this["UseVeko"].OptBool(false);
    public string VekoAppID => this["VekoAppID"].GetString() ?? OrvGameAppID;
    public bool SupportFeedback => this["SupportFeedback"].OptBool(true);
    public bool SupportQRCode => this["SupportQRCode"].OptBool(false);
    public string ShareURL => this["share_url"].OptString();
    public string FeedbackURL => OrvGameCenter.FeedBackURL;

    /// <summary>When house adverts are hidden: [[first day, last day], [from hour, until hour]].</summary>
    public JArray? AdHideTime => this["AdHideTime"].GetArray();

    /// <summary>The seconds of play between two interstitials, and those before the first.</summary>
    public virtual int IntInterval => 120;
    public virtual int SafeTime => 0;

    /// <summary>A switch, from the highest layer that has it.</summary>
    public JToken this[string name] =>
        ThirdConfig[name].IsValid ? ThirdConfig[name] : ServerConfig[name].IsValid ? ServerConfig[name] : NativeConfig[name];

    public void UpdateNativeConfig(JObject? config) => Update(NativeConfig, config);
    public void UpdateThirdConfig(JObject? config) => Update(ThirdConfig, config);
    public virtual void UpdateServerConfig(JObject? config) => Update(ServerConfig, config);

    public JObject ToJson() => new() { ["TVMode"] = TVMode, ["Log"] = Log, ["ShowFPS"] = ShowFPS, ["OrvGameAppID"] = OrvGameAppID };

    void Update(JObject layer, JObject? config)
    {
        if (config is not null) layer.Merge(config);
        OnChange?.Invoke();
    }

    [OrvPlugin.ScriptHost.NotForScripts]
    static JObject Load(string resource)
    {
        byte[]? packed = GameResources.Load<BytesResource>(resource)?.Bytes;
        try { return packed is null ? new() : JObject.OptParse(Encoding.UTF8.GetString(DESUtil.DefaultDecrypt(packed))); }
        catch (CryptographicException)
        {
            Engine.Log.Error($"[Shell] {resource} can't be read; the game starts without it");
            return new();
        }
    }
}
