namespace GameClient;

/// <summary>A guild.</summary>
public partial class GuildInfo
{
    readonly Dictionary<string, int> duties = []; // by the members' player numbers
    readonly Dictionary<string, PlayerInfo> members = [];

    public GuildInfo() { }

    /// <summary>Reads a guild. Other players' profiles hold it without its members.</summary>
    public GuildInfo(JObject json)
    {
        (ID, Name) = (json["ID"].AsString(), json["Name"].OptString());
        foreach (var member in json["Members"].OptObject())
        {
            string id = member["ID"].AsString();
            duties[id] = member["Duty"].OptInt(0);
            members[id] = new() { PlayerID = id, Nickname = member["Nickname"].OptString() };
        }
    }

    public string ID { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>Null for guilds of which only the name is known.</summary>
    public LevelModel? Level { get; set; }

    /// <summary>A member, or null.</summary>
    public PlayerInfo? GetMember(string playerID) => members.GetValueOrDefault(playerID);

    /// <summary>The title of a member; empty for others.</summary>
    public string GetDutyName(string playerID) => NameOfDuty(duties.GetValueOrDefault(playerID)) ?? "";

    /// <summary>The title that goes with a duty, or null.</summary>
    public static string? NameOfDuty(int duty) => duty switch
    {
        10 => "帮主",
        9 => "副帮主",
        5 => "长老",
        1 => "帮众",
        _ => null,
    };
}
