namespace GameClient;

/// <summary>A place on a board of players.</summary>
public interface IPlayerLeader : IComparable<IPlayerLeader>
{
    PlayerInfo Player { get; }
    int RankingIndex { get; }
    string RankingText { get; }

    /// <summary>The red dot for a title that can be taken away here; null for none.</summary>
    NotifyMark? TitleRobNotify { get; }
}
