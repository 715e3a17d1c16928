namespace GameClient;

/// <summary>A rival in the pinnacle arena, or a row of its ranking.</summary>
public sealed class PinnacleArenaEnemy : RivalInfo
{
    JObject InfoJson = [];

    public string ZoneID { get; private set; } = "0";
    public string? GuildName { get; private set; }

    /// <summary>As many as the place asks for; some may be empty.</summary>
    public List<TeamInfo> TeamInfos { get; private set; } = [];

    /// <summary>As it was told; 0 when it has to be reckoned from the teams.</summary>
    public int TeamBattlePoint { get; private set; }

    public int BattlePoint => TeamBattlePoint != 0 ? TeamBattlePoint : TeamInfos.Sum(static team => team.TotalBattlePoint);
    public string GetZoneName => Client.Network.ServerNames.GetValueOrDefault(ZoneID, "未知区服");
    public override string RankingText => $"ID：{PlayerID}　胜场：{WinCount}";

    public override void InitInfo(JObject json)
    {
        var profile = json["Player"].Copy().AsObject();
        var standing = json["PArena"];
        base.InitInfo(profile.Merge(new() { ["Ranking"] = standing["Ranking"].OptInt(0), ["WinCount"] = standing["WinCount"].OptInt(0) }));
        InfoJson = json;
        ZoneID = json["ZoneID"].GetString() ?? "0";
        CanBeWorship = json["CanBeWorship"].OptBool(false);
        GuildName = profile["GuildName"].GetString() ?? Guild?.Name;
        InitTeam();
        TeamBattlePoint = isRobot ? GetRobotBattle() : standing["BattlePoint"].OptInt(0);
    }

    /// <summary>Makes the teams anew, without anything that a battle has left on them.</summary>
    public void InitTeam() => ReadTeams(_ => InfoJson["PArena"]);

    /// <summary>Takes the teams that were asked for apart from the profile; each stands alone in an object, under its key.</summary>
    public void InitTeams(JArray teams, int battlePoint)
    {
        ReadTeams(index => teams.ElementAtOrDefault(index) ?? new JObject());
        TeamBattlePoint = isRobot ? GetRobotBattle() : battlePoint;
    }

    /// <summary>Nobody has reckoned a robot's power, so it is guessed from its level, anew each time.</summary>
    public int GetRobotBattle() => (Level * 100 + Random.Shared.Next(1000, 1500)) * (TeamInfos.Sum(static team => team.TotalCount) / 2);

    void ReadTeams(Func<int, JToken> holderOf) => TeamInfos =
    [
        .. from index in Enumerable.Range(0, Client.PinnacleArena.GetTeamNumber(Ranking))
           let team = holderOf(index)[ModPinnacleArena.TeamKey(index)].OptObject()
           select ReadTeam(this, team, InfoJson["Buff"].GetArray(), ModPinnacleArena.NewTeam()),
    ];
}

/// <summary>One match in the player's log; its bouts are fetched apart from it.</summary>
public sealed record PinnacleArenaBattleLog : BattleLog
{
    public PinnacleArenaBattleLog(JObject json) : base(PlayerInfo.From(json["Enemy"].AsObject()), json["BattleTime"].AsLong(),
        json["Result"].AsBool(), json["CurRanking"].AsInt() - json["PreRanking"].AsInt())
    {
        Index = json["Index"].AsInt();
        Self = PlayerInfo.From(json["Self"].AsObject());
        IsDefence = json["IsDefence"].OptBool(false);
    }

    /// <summary>By which its bouts are asked for.</summary>
    public int Index { get; }

    public PlayerInfo Self { get; }
    public List<PinnacleBout> Bouts { get; private set; } = [];

    public void InitBattleDetail(JObject detail)
    {
        Bouts = [.. detail["ResultDetail"].OptArray().Select((isWon, index) =>
            new PinnacleBout(index + 1, isWon.AsBool(), TeamOf(Self, "SelfTeam", index), TeamOf(Enemy, "EnemyTeam", index)))];

        TeamInfo TeamOf(PlayerInfo owner, string side, int index) =>
            RivalInfo.ReadTeam(owner, detail[side][ModPinnacleArena.TeamKey(index)].OptObject(), null, ModPinnacleArena.NewTeam());
    }
}

/// <summary>A bout that was fought, as the player sees it.</summary>
/// <param name="Number">From 1.</param>
public sealed record PinnacleBout(int Number, bool IsWon, TeamInfo? Mine, TeamInfo Theirs);
