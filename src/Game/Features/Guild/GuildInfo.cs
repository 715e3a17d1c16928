namespace GameClient;

/// <summary>The posts in a guild; a higher number has more to say.</summary>
public enum GuildDuty { None = 0, Member = 1, Elder = 5, TempMaster = 9, Master = 10 }

public enum GuildJoinPolicy { EveryOne, NeedAccept, RefuceAll }

/// <summary>A guild: the player's own, one in a list, or the one that a profile names, of which only number and name are known.</summary>
public partial class GuildInfo
{
    public const int LongestName = 7, LongestNotice = 60;

    public GuildInfo() { }

    public GuildInfo(JObject json) => Init(json);

    public string ID { get; set; } = "";
    public string Name { get; set; } = "";
    public string Notice { get; set; } = "";
    public GuildLevel Level { get; set; } = new(1, 0);
    public GuildActivityLevel ActivityLevel { get; set; } = new(1, 0);
    public int Prestige { get; set; }
    public CommonIcon Icon { get; } = new() { Content = new() { ID = -1 }, Frame = new() { ID = -1 } };
    public GuildJoinPolicy JoinPolicy { get; set; }

    /// <summary>The level that a player needs to join.</summary>
    public int RequireLevel { get; set; }

    /// <summary>Known also where the members themselves aren't.</summary>
    public int CurrentMembers { get; set; }

    /// <summary>By the players' numbers.</summary>
    public Dictionary<string, GuildPlayer> Members { get; } = [];

    /// <summary>The open requests to join, as last fetched.</summary>
    public List<GuildRequestJoin> RequsetList { get; } = [];

    public int Ranking { get; set; }

    /// <summary>The hero as whom its master is seen; only the first guilds of the ranking tell.</summary>
    public int MasterAvatarID { get; set; }

    /// <summary>Whether the player has asked to join and waits for the answer.</summary>
    public bool AlreadyRequestJoin { get; set; }

    public GuildLevelData LevelData => Client.Guild.Levels.Reached(Level);
    public GuildActivityLevelData ActivityLevelData => Client.Guild.ActivityLevels.Reached(ActivityLevel);
    public int MembersLimit => LevelData.MemberLimit;
    public GuildPrayInfo GoldPrayInfo => LevelData.GoldPrayInfo;
    public GuildPrayInfo GemPrayInfo => LevelData.GemPrayInfo;
    public GuildPrayInfo BestPrayInfo => LevelData.BestPrayInfo;

    /// <summary>The pictures' numbers, -1 for none.</summary>
    public int IconID { get => Icon.Content.ID; set => Icon.Content = Client.Icon[value]; }
    public int FrameID { get => Icon.Frame.ID; set => Icon.Frame = Client.Icon[value]; }

    public bool IsMyGuild => Client.Me.Guild?.ID == ID;
    public GuildPlayer? MyPlayer => IsMyGuild ? GetMember(Client.Me.PlayerID) : null;
    public GuildDuty MyDuty { get => MyPlayer?.Duty ?? GuildDuty.None; set => MyPlayer?.Duty = value; }

    /// <summary>Whether the player has taken today's salary, in whichever guild.</summary>
    public bool TodayGetGuildReward
    {
        get => Client.System.DailyValue["GetGuildReward"].OptBool(false);
        set => Client.System.DailyValue["GetGuildReward"] = value;
    }

    /// <summary>The title that goes with a post, or null.</summary>
    public static string? NameOfDuty(GuildDuty duty) => duty switch
    {
        GuildDuty.Master => "帮主",
        GuildDuty.TempMaster => "副帮主",
        GuildDuty.Elder => "长老",
        GuildDuty.Member => "帮众",
        _ => null,
    };

    /// <summary>Reads a guild; emblem and members stay as they are when it doesn't name them.</summary>
    public virtual void Init(JObject json)
    {
        ID = json["ID"].AsString();
        Name = json["Name"].OptString();
        Notice = json["Notice"].OptString();
        Level = new(json["Level"].OptInt(1), json["Exp"].OptInt(0));
        ActivityLevel = new(json["ActivityLevel"].OptInt(1), json["ActivityExp"].OptInt(0));
        Prestige = json["Prestige"].OptInt(0);
        if (json["IconID"].IsValid)
        {
            IconID = json["IconID"].AsInt();
            FrameID = Client.Player.DefaultFrame;
        }
        JoinPolicy = (GuildJoinPolicy)json["JoinPolicy"].OptInt((int)GuildJoinPolicy.RefuceAll);
        RequireLevel = json["RequireLevel"].OptInt(0);
        CurrentMembers = json["CurrentMembers"].OptInt(0);
        AlreadyRequestJoin = json["Apply"].OptBool(false);
        Ranking = json["Ranking"].OptInt(0);
        MasterAvatarID = json["MasterAvatarID"].OptInt(0);
        if (json["Members"] is not JObject members) return;
        Members.Clear();
        CurrentMembers = 0;
        foreach (var member in members) AddMember(new(member.AsObject(), this));
    }

    /// <summary>Reads [not used, experience, level].</summary>
    public void InitActivity(JArray? array)
    {
        if (array is [_, var exp, var level, ..]) ActivityLevel = new(level.OptInt(1), exp.OptInt(0));
    }

    public GuildPlayer? GetMember(string playerID) => Members.GetValueOrDefault(playerID);

    /// <summary>The title of a member; empty for others.</summary>
    public string GetDutyName(string playerID) => NameOfDuty(GetMember(playerID)?.Duty ?? GuildDuty.None) ?? "";

    /// <summary>By their posts, then the highest first.</summary>
    public List<GuildPlayer> GetMemberList() =>
        [.. Members.Values.OrderByDescending(static member => member.Duty).ThenByDescending(static member => member.Level.Level)];

    public void AddMember(GuildPlayer player)
    {
        if (!Members.ContainsKey(player.PlayerID)) CurrentMembers++;
        Members[player.PlayerID] = player;
    }

    public void RemoveMember(string playerID)
    {
        if (Members.Remove(playerID)) CurrentMembers--;
    }
}
