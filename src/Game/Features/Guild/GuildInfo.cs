namespace GameClient;

/// <summary>A guild.</summary>
public partial class GuildInfo
{
    readonly Dictionary<string, int> duties = []; // by the members' player numbers

    public GuildInfo() { }

    /// <summary>Reads a guild. Other players' profiles hold it without its members.</summary>
    public GuildInfo(JObject json)
    {
        (ID, Name) = (json["ID"].AsString(), json["Name"].OptString());
        foreach (var member in json["Members"].OptObject()) duties[member["ID"].AsString()] = member["Duty"].OptInt(0);
    }

    public string ID { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>Null for guilds of which only the name is known.</summary>
    public LevelModel? Level { get; set; }

    /// <summary>The title of a member; empty for others.</summary>
    public string GetDutyName(string playerID) => duties.GetValueOrDefault(playerID) switch
    {
        10 => "帮主",
        9 => "副帮主",
        5 => "长老",
        1 => "帮众",
        _ => "",
    };
}
