using System.Text;
using OrvPlugin.Http;
using OrvPlugin.ScriptHost;
using OrvPlugin.Security;
using OrvPlugin.Update;

namespace GameClient;

public sealed partial class Client
{
    public static ModConfig Config => Find<ModConfig>();
}

/// <summary>How this edition of the game is set up: its version, its switches and the addresses of its services.</summary>
public sealed class ModConfig : ClientModule
{
    /// <summary>Stands in the configuration for the address of the services that run within the game itself.</summary>
    const string LocalMark = "{local}";

    [NotForScripts] JObject addresses = new();
    [NotForScripts] string testAccount = ""; // empty in editions for players
    bool? isThirdLogin, isOrderEnable;

    /// <summary>The address of the game's own services; tests have others in their place.</summary>
    [NotForScripts] public static string LocalServices { get; set; } = OwnServices.Address;

    [NotASetting] public bool IsLogEnable { get; set; }
    [NotASetting] public bool IsPackEncrypt { get; set; }
    [NotASetting] public bool IgnoreUpdate { get; set; }
    [NotASetting] public string Version { get; set; } = "";
    [NotASetting] public int VersionCode { get; set; }
    [NotASetting] public int Platform { get; set; }
    [NotASetting] public int PType { get; set; }
    [NotASetting] public int SubPackID { get; set; }

    /// <summary>The name under which the configuration keeps the addresses in use.</summary>
    [NotASetting, NotForScripts] public string Environment { get; set; } = "";

    /// <summary>The television edition, driven by a remote control.</summary>
    [NotASetting] public bool IsTVMode { get; set; }

    /// <summary>Whether this package is among those for televisions that have no chat.</summary>
    [NotASetting] public bool IsTVPackage { get; set; }

    /// <summary>Whether this name is the one of the account that has everything and may use the developers' windows.</summary>
    [NotForScripts] public bool IsTestAccount(string? name) =>
        testAccount.Length > 0 && testAccount.Equals(name, StringComparison.OrdinalIgnoreCase);

    /// <summary>Whether a store is reviewing this version.</summary>
    [NotASetting] public bool IsInReview { get; set; }

    // The device is asked when a value is first needed.
    [NotASetting] public string Channel { get => field ??= SDKManager.GetChannelID(); set; }
    [NotASetting] public string DeviceID { get => field ??= SDKManager.GetDeviceID(); set; }
    [NotASetting] public string PackMD5 { get => field ??= SDKManager.GetPackMD5(); set; }
    public string UserSource => SDKManager.GetUserSource();

    /// <summary>Whether players sign in through the channel instead of the game's own accounts.</summary>
    [NotASetting] public bool IsThirdLogin { get => isThirdLogin ??= SDKManager.IsSupport("Login"); set => isThirdLogin = value; }

    /// <summary>Whether the channel takes payments; without it only cash tickets count.</summary>
    [NotASetting] public bool IsOrderEnable { get => isOrderEnable ??= SDKManager.IsSupport("Order"); set => isOrderEnable = value; }

    [NotForScripts] public string LoginURL => Address("Login");
    [NotForScripts] public string ConfigURL => Address("Config");
    [NotForScripts] public string DeviceURL => Address("Device");
    [NotForScripts] public string GateURL => Address("Gate");
    [NotForScripts] public string MarkURL => Address("Mark");
    [NotForScripts] public string OrderURL => Address("Order");
    [NotForScripts] public string TermsURL => Address("Terms");
    [NotForScripts] public string PrivacyURL => Address("Privacy");
    [NotForScripts] public string FeedbackURL => Address("Feedback");

    /// <summary>The services of the casual games: their orders; their accounts and house adverts.</summary>
    [NotForScripts] public string GameCenterURL => Address("GameCenter");
    [NotForScripts] public string OpenPlatformURL => Address("OpenPlatform");

    // The services may send the game to other addresses.
    [NotASetting, NotForScripts] public string UpdateURL { get => Kept(field) ?? Address("Update"); set; } = "";
    [NotASetting, NotForScripts] public string NoticeURL { get => Kept(field) ?? Address("Notice"); set; } = "";
    [NotASetting, NotForScripts] public string HotfixURL { get => Kept(field) ?? Address("Hotfix"); set; } = "";

    /// <summary>Reads the configuration resource; throws when it is missing or wrong.</summary>
    [NotForScripts]
    public void InitConfig(string fileName)
    {
        byte[] bytes = GameResources.Load<BytesResource>(fileName)?.Bytes
            ?? throw new FileNotFoundException($"There is no configuration \"{fileName}\"");
        var config = JObject.Parse(Encoding.UTF8.GetString(DESUtil.DefaultDecrypt(bytes)))
            ?? throw new InvalidDataException("The configuration has to be an object");
        Log.InfoEnabled = IsLogEnable = config["LogEnable"].AsBool();
        IsPackEncrypt = config["PackEncrypt"].AsBool();
        IgnoreUpdate = config["IgnoreUpdate"].AsBool();
        Version = config["Version"].AsString();
        VersionCode = config["VersionCode"].AsInt();
        Platform = config["Platform"].AsInt();
        PType = config["PType"].AsInt();
        SubPackID = config["SubPackID"].OptInt(0);
        Environment = config["Environment"].AsString();
        addresses = config[Environment].AsObject()["URL"].AsObject();
        KnownServices.Set(addresses.Keys.Select(Address));
        IsTVMode = config["TVMode"].AsBool();
        IsTVPackage = config["TVPackages"].OptArray().Any(package => package.AsString() == config["PackageID"].AsString());
        testAccount = config["TestAccount"].OptString();
        IsInReview = false;
    }

    public override void InitEnd() => Client.Ins.IgnoreScript = Client.FuncMgr.FuncConfig["IgnoreScript"].OptBool(false);

    /// <summary>A value that the device sets for this key, or the default.</summary>
    public string GetValue(string key, string def) => SDKManager.GetValue(key, def);

    [NotForScripts] string Address(string service) => addresses[service].AsString().Replace(LocalMark, LocalServices);

    static string? Kept(string address) => address.Length > 0 ? address : null;
}
