namespace GameClient;

public enum PraiseEnum { Praise, Disagree }

/// <summary>What a player has written about a hero, or in reply to that.</summary>
public sealed class HeroCommentInfo
{
    /// <summary>Reads {"Player", "Msg", "Time", "HeroID", "ZoneID", "ReplyCount", "Praise", "StepOn"}.</summary>
    public HeroCommentInfo(JObject json)
    {
        Player.InitInfo(json["Player"].AsObject());
        Comment = json["Msg"].AsString();
        timestamp = json["Time"].AsLong();
        Data = Client.Hero[json["HeroID"].AsInt()]!;
        ReplyCount = json["ReplyCount"].OptInt(0);
        ZoneID = json["ZoneID"].OptInt(0);
        (PraiseCount, HasPraised) = ReadVotes(json["Praise"].OptObject());
        (StepOnCount, HasStepOn) = ReadVotes(json["StepOn"].OptObject());
    }

    /// <summary>Its author, who with the time tells it from all others.</summary>
    public PlayerInfo Player { get; } = new();
    public long timestamp { get; }

    public string Comment { get; }
    public HeroData Data { get; }
    public int PraiseCount { get; set; }
    public int StepOnCount { get; set; }
    public int ReplyCount { get; set; }

    /// <summary>Whether the player has voted for it, and against it.</summary>
    public bool HasPraised { get; set; }
    public bool HasStepOn { get; set; }

    /// <summary>Whether it is among the best liked, which stand first.</summary>
    public bool IsTop { get; init; }

    public int ZoneID { get; }
    public string ZoneName => Client.Network.ServerNames.GetValueOrDefault($"{ZoneID}", "");

    /// <summary>The replies as they were last fetched, or null.</summary>
    public List<HeroCommentInfo>? Replies { get; set; }

    /// <summary>The comment that a reply answers.</summary>
    public HeroCommentInfo? Parent { get; init; }
    public bool IsReply => Parent is not null;

    /// <summary>How often the player has replied to it today.</summary>
    public int TodayReplyTimes
    {
        get => Client.System.DailyValue["Reply"].OptObject()[Key].OptInt(0);
        set => Client.System.DailyValue.OpenObject("Reply")[Key] = value;
    }

    string Key => $"{Data.ID}_{Player.PlayerID}_{timestamp}";

    public bool IsSameJudge(HeroCommentInfo other) => Player.PlayerID == other.Player.PlayerID && timestamp == other.timestamp;

    static (int Count, bool IsMine) ReadVotes(JObject votes) =>
        (votes["Count"].OptInt(0), votes["Player"].OptArray().Any(static voter => voter.GetString() == Client.Me.PlayerID));
}
