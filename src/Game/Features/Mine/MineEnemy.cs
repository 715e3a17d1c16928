namespace GameClient;

/// <summary>The player who holds a mine.</summary>
public sealed class MineEnemy : PlayerInfo
{
    public int ServerID { get; private set; }

    /// <summary>Who defends it; null until that has been asked for.</summary>
    public TeamInfo? Team { get; private set; }

    /// <summary>With the zone, for players of other servers.</summary>
    public new string ServerName => isRobot ? "s1_1区" : ServerOf(PlayerID, ServerID);

    /// <summary>Name and server, safe for a label.</summary>
    public string Caption => Label.Escape($"{GetNickName()}[{ServerName}]");

    public static new MineEnemy From(JObject json)
    {
        var owner = new MineEnemy();
        owner.InitInfo(json);
        return owner;
    }

    /// <summary>Reads a mine with its "Player", or a profile.</summary>
    public override void InitInfo(JObject json)
    {
        var profile = json["Player"] as JObject ?? json;
        base.InitInfo(profile);
        if (profile["GuildID"].GetString() is { } guild)
            Guild = new(new JObject { ["ID"] = guild, ["Name"] = profile["GuildName"].GetString() ?? "" });
        ServerID = json["ZoneID"].OptInt(0);
    }

    public void InitTeamInfo(JObject json)
    {
        if (json["Team"] is JArray) Team = RivalInfo.ReadTeam(this, json, json["Buff"].GetArray());
    }
}

/// <summary>Something that the player did at a mine, or that was done to theirs.</summary>
public sealed class MineLog(JObject json) : DayLog(json)
{
    public MineOperationType Type => (MineOperationType)Json["Type"].AsInt();
    public bool Win => Json["Win"].OptBool(false);

    /// <summary>Whether the player was driven out of the mine.</summary>
    public bool IsTaken => Json["IsTaken"].OptBool(false);

    public override string GetDescription(string color)
    {
        string who = NameOf("Nickname", color), count = AddColor($"{Json["Count"].OptInt(0)}", color);
        string level = AddColor(CommonUtil.GetChineseNum(Json["Level"].OptInt(0)), color);
        return (Type, Win) switch
        {
            (MineOperationType.Get, _) => $"成功占领{level}级矿洞",
            (MineOperationType.Occupy, true) => $"成功占领{who}的{level}级矿洞",
            (MineOperationType.Occupy, false) => $"占领{who}的{level}级矿洞失败",
            (MineOperationType.Attack, true) => $"成功抢夺{who}的{level}级矿洞，获得{count}个田黄石",
            (MineOperationType.Attack, false) => $"抢夺{who}的{level}级矿洞失败",
            (MineOperationType.Defend, true) => $"成功防御{who}的进攻",
            (MineOperationType.Defend, false) when IsTaken => $"防御{who}的进攻失败，失去{level}级矿洞",
            (MineOperationType.Defend, false) => $"防御{who}的进攻失败，失去{count}个田黄石",
            _ => "",
        };
    }
}
