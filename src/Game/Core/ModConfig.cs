namespace GameClient;

public sealed partial class Client
{
    public static ModConfig Config => Find<ModConfig>();
}

/// <summary>How this edition of the game is set up: its version, its switches and the addresses of its services.</summary>
public sealed class ModConfig : ClientModule
{
    [NotASetting] public bool IsLogEnable { get; set; }
    [NotASetting] public bool IsPackEncrypt { get; set; }
    [NotASetting] public bool IgnoreUpdate { get; set; }
    [NotASetting] public string Version { get; set; } = "";
    [NotASetting] public int VersionCode { get; set; }
    [NotASetting] public int Platform { get; set; }
    [NotASetting] public int PType { get; set; }
    [NotASetting] public int SubPackID { get; set; }
    [NotASetting] public string Environment { get; set; } = "";

    /// <summary>The television edition, driven by a remote control.</summary>
    [NotASetting] public bool IsTVMode { get; set; }

    [NotASetting] public string Channel { get; set; } = "";
    [NotASetting] public string DeviceID { get; set; } = "";

    /// <summary>Whether players sign in through the channel instead of the game's own accounts.</summary>
    [NotASetting] public bool IsThirdLogin { get; set; }

    [NotASetting] public bool IsOrderEnable { get; set; }
    [NotASetting] public string PackMD5 { get; set; } = "";

    /// <summary>Whether a store is reviewing this version.</summary>
    [NotASetting] public bool IsInReview { get; set; }

    public string UserSource => throw new NotImplementedException();

    public string LoginURL => throw new NotImplementedException();
    public string ConfigURL => throw new NotImplementedException();
    public string DeviceURL => throw new NotImplementedException();
    public string GateURL => throw new NotImplementedException();
    public string MarkURL => throw new NotImplementedException();
    public string OrderURL => throw new NotImplementedException();
    [NotASetting] public string UpdateURL { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    [NotASetting] public string NoticeURL { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    [NotASetting] public string HotfixURL { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Reads the configuration resource; throws when it is missing or wrong.</summary>
    public void InitConfig(string fileName) => throw new NotImplementedException();

    /// <summary>A value that the device sets for this key, or the default.</summary>
    public string GetValue(string key, string def) => throw new NotImplementedException();
}
