namespace OrvPlugin.Pack;

/// <summary>Where the game server is and who speaks to it.</summary>
public sealed class PackConfig
{
    public string PackURL { get; set; } = "";
    public int UserID { get; set; }
    public string Token { get; set; } = "";
    public bool IsEncrypt { get; set; }
    public bool IsLogEnable { get; set; }

    public override string ToString() => $"[URL={PackURL}, UserID={UserID}, IsEncrypt={IsEncrypt}, IsLogEnable={IsLogEnable}]";
}
