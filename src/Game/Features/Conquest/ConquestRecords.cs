/*
 * Counts wins of the last stage and supplies the leaderboard of stages won. GetConquestBoard
 * fetches the entries as ConquestLeaderInfo, whose InitInfo reads the figure that RankingText
 * shows.
 */
namespace GameClient;

/// <summary>Wins of the last stage.</summary>
public sealed class ConquestFinishChecker : CountingChecker, INotShowInTaskList
{
    public const string Key = "ConquestFinish";

    public override string StatKey => Key;
    public override EventEnum[] EventEnums => [EventEnum.Game_Conquest_End];

    /// <summary>
    /// Counts only if the first argument is true; false, another type or no arguments at all add 0.
    /// </summary>
    protected override int Next(EventEnum eventType, object[] args) =>
        Plus(args is [true, ..] && Client.Conquest.GetConquest() is { IsLast: true } ? 1 : 0);
}

/// <summary>A player on the board of those who have won the most stages.</summary>
public sealed class ConquestLeaderInfo : LeaderInfo
{
    int stages;

    public override string RankingText => $"累计闯过：{stages}重";

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        stages = json["Stages"].AsInt();
    }
}

public sealed partial class ModLeaderboard
{
    public void GetConquestBoard(Action<bool, List<IPlayerLeader>?> onDone) =>
        Fetch<ConquestLeaderInfo>("Conquest", "GetLeaderBoard", null, 0, onDone);
}
