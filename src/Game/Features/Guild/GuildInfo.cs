namespace GameClient;

/// <summary>A guild.</summary>
public partial class GuildInfo
{
    public string Name { get; set; } = "";
}
