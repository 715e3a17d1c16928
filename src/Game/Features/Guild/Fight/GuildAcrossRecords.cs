namespace GameClient;

/// <summary>A guild that takes part in the fight. Its "Ranking" is 0 where it is only listed.</summary>
public sealed class GuildAcrossLeaderInfo : GuildInfo
{
    int totalPower, joinCount;

    public GuildAcrossLeaderInfo(JObject json) => InitInfo(json);

    public int Score { get; private set; }
    public int ServerID { get; private set; }

    public string ServerName => PlayerInfo.ServerOf(ID, ServerID);
    public string TotalPower => $"{totalPower}";
    public string JoinCount => $"{joinCount}/{MembersLimit}";

    public void InitInfo(JObject json)
    {
        Init(json);
        totalPower = json["BattlePower"].OptInt(0);
        joinCount = Math.Min(json["Count"].OptInt(1), MembersLimit);
        Score = json["Score"].OptInt(0);
        ServerID = json["ZoneID"].AsInt();
    }
}

/// <summary>A player in the fight: an opponent with a team, or one in a ranking or log.</summary>
public sealed class GuildAcrossPlayerInfo : RivalInfo
{
    public int Score { get; private set; }
    public int FailCount { get; private set; }
    public int ServerID { get; private set; }
    public long SignUpTime { get; private set; }

    public override string RankingText => $"{WinCount}胜";
    public string WinRate => GuildAcrossFight.RateOf(WinCount, WinCount + FailCount);
    public new string ServerName => ServerOf(PlayerID, ServerID);
    public string GuildInfoText => Guild?.Name ?? $"未加入{Client.Guild.GetFunc().DisplayName}";

    /// <summary>The profile may lie below "Player" or beside the rest.</summary>
    public override void InitInfo(JObject json)
    {
        if (json["Player"] is JObject profile) json = json.Copy().AsObject().Merge(profile.Copy().AsObject());
        base.InitInfo(json);
        if (json["GuildID"].GetString() is { } id) Guild = new() { ID = id, Name = json["GuildName"].OptString() };
        Score = json["Score"].OptInt(0);
        FailCount = json["FailCount"].OptInt(0);
        ServerID = json["ZoneID"].OptInt(1);
        SignUpTime = json["SignUpTime"].OptLong(0);
    }
}

/// <summary>A battle that a member of the player's guild has fought. The newer sorts first.</summary>
public sealed class GuildAcrossFightLog(JObject json, GuildPlayer member) : IComparable<GuildAcrossFightLog>
{
    public GuildPlayer OurSide => member;

    /// <summary>The guild for which it was fought; the player's own log goes along to the next one.</summary>
    public string OurGuild { get; } = json["For"].GetString() ?? member.Guild!.Name;

    public GuildAcrossPlayerInfo TheirSide { get; } = RivalInfo.From<GuildAcrossPlayerInfo>(json["Enemy"] as JObject ?? json);
    public long Time { get; } = json["Time"].AsLong();
    public bool Win { get; } = json["Win"].AsBool();

    public long TimeBefore => Math.Max(0, Time.GetTimeSpan());

    public int CompareTo(GuildAcrossFightLog? other) => other!.Time.CompareTo(Time);
}
