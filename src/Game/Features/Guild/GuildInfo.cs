namespace GameClient;

/// <summary>A guild.</summary>
public partial class GuildInfo
{
    public GuildInfo() { }

    /// <summary>Reads a guild as profiles hold it.</summary>
    public GuildInfo(JObject json) => throw new NotImplementedException();

    public string ID { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>Null for guilds of which only the name is known.</summary>
    public LevelModel? Level { get; set; }

    /// <summary>The title of a member.</summary>
    public string GetDutyName(string playerID) => throw new NotImplementedException();
}
