namespace GameClient;

/// <summary>Another player in an arena: a profile with a place, and the team that defends it.</summary>
public abstract class RivalInfo : LeaderInfo
{
    public int WinCount { get; private set; }

    /// <summary>Whether the player may still worship them today.</summary>
    public bool CanBeWorship { get; set; }

    /// <summary>What a press on the grey button says.</summary>
    public string WhyNoWorship => IsMe ? "不可膜拜自己" : "您已经膜拜过该玩家";

    /// <summary>Null where only the profile was told, as in rankings.</summary>
    public TeamInfo? Team { get; private set; }

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        WinCount = json["WinCount"].OptInt(0);
        InitTeam(json);
    }

    /// <summary>Makes the team anew, as it is before any battle.</summary>
    public void InitTeam(JObject json)
    {
        if (json["Team"] is JArray) Team = ReadTeam(this, json, json["Buff"].GetArray(), NewTeam());
    }

    /// <summary>Reads "Team", "ComboSkill" and "Pet", and lends the team its owner's bonuses, artifact, frame and title.</summary>
    public static TeamInfo ReadTeam(PlayerInfo owner, JObject json, JArray? buffs, TeamInfo? into = null)
    {
        var team = into ?? new();
        team.LoadHero(json["Team"].OptArray(), true);
        team.LoadComboSkill(json["ComboSkill"].OptArray().ToList(static skill =>
            new ComboSkillInfo(skill["ID"].AsInt(), skill["Level"].AsInt(), 0)));
        team.LoadBuff(Client.Buff.GetBuffList(buffs));
        team.LoadArtifact(owner.Artifact);
        team.LoadDecorateBuff(owner.FrameBuff, owner.TitleBuff, new(owner.TitleBuff, []));
        team.LoadPetByFullInfo(json["Pet"].OptObject());
        return team;
    }

    public static T From<T>(JToken json) where T : RivalInfo, new()
    {
        var rival = new T();
        rival.InitInfo(json.AsObject());
        return rival;
    }

    protected virtual TeamInfo NewTeam() => new();
}

/// <summary>One fight in a player's log, begun by either side.</summary>
/// <param name="Change">Of the place or the score.</param>
public record BattleLog(PlayerInfo Enemy, long Time, bool Win, int Change)
{
    /// <summary>Reads the other player's profile with "Time", "Win" and the change under its key.</summary>
    public BattleLog(JObject json, string changeKey)
        : this(PlayerInfo.From(json), json["Time"].AsLong(), json["Win"].AsBool(), json[changeKey].OptInt(0)) =>
        IsDefence = json["IsDefence"].OptBool(false);

    /// <summary>Whether the other one was the challenger.</summary>
    public bool IsDefence { get; init; }

    public long TimeBefore => Client.System.NowTimeStamp - Time;
}
