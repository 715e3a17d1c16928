namespace GameClient;

/// <summary>A rival in the arena, a row of its ranking, or its champion.</summary>
public sealed class ArenaEnemy : RivalInfo
{
    JObject InfoJson = [];

    /// <summary>On how many days they have ended first.</summary>
    public int HoldChampionTimes { get; private set; }

    /// <summary>As it was told; 0 when it has to be reckoned from the team.</summary>
    public int TeamBattlePoint { get; private set; }

    public int BattlePoint => TeamBattlePoint > 0 || isRobot ? TeamBattlePoint : Team?.TotalBattlePoint ?? 0;
    public override string RankingText => $"胜场：{WinCount}";
    public override TitleRobType? RobType => TitleRobType.Arena;

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        InfoJson = json;
        CanBeWorship = json["IsWorship"].OptBool(false);
        HoldChampionTimes = json["Hold"].OptInt(0);
        TeamBattlePoint = isRobot ? GetRobotBattle() : json["BattlePoint"].OptInt(0);
    }

    /// <summary>Makes the team anew, without anything that a battle has left on it.</summary>
    public void InitTeam() => InitTeam(InfoJson);

    /// <summary>Takes the team that was asked for apart from the profile.</summary>
    public void TakeDetail(DefendersReply defenders)
    {
        InfoJson["Team"] = defenders.Heroes.Copy();
        InfoJson["Pet"] = defenders.Pet?.Copy();
        InitTeam();
        TeamBattlePoint = isRobot ? GetRobotBattle() : defenders.Power;
    }

    /// <summary>Nobody has reckoned a robot's power, so it is guessed from its level, anew each time.</summary>
    public int GetRobotBattle() => (Team?.HeroCount ?? 0) * (Level * 100 + Random.Shared.Next(1000, 1500));

    public override string ToJsonString() => Card().ToString();

    public JObject ToJson() => Card().Merge(new() { ["Ranking"] = Ranking, ["WinCount"] = WinCount, ["CanBeWorship"] = CanBeWorship });

    JObject Card()
    {
        var card = JObject.Parse(DumpInfo().ToJsonString())!;
        card.Remove("CashConsume");
        if (HoldChampionTimes > 0) card["Hold"] = HoldChampionTimes;
        return card;
    }
}
