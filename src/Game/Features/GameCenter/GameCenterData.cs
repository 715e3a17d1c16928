namespace GameClient;

/// <summary>A player in the ranking of a casual game.</summary>
public sealed class GameCenterData : PlayerInfo, IPlayerLeader
{
    /// <summary>The place, from 1; 0 for none.</summary>
    public int rank { get; private set; }

    public int score { get; private set; }

    public PlayerInfo Player => this;
    public int RankingIndex => rank;
    public string RankingText => "";
    public NotifyMark? TitleRobNotify => null;

    /// <summary>The player's own row, for when the list doesn't hold it.</summary>
    public static GameCenterData Unranked(int score) =>
        new() { score = score, PlayerID = Client.Me.PlayerID, Nickname = Client.Me.Nickname, Level = Client.Me.Level };

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json["Player"].OptObject(json)!);
        rank = json["Ranking"].OptInt(0);
        score = json["HighestScore"].OptInt(0);
    }

    public int CompareTo(IPlayerLeader? other) => rank.CompareTo(other?.RankingIndex ?? int.MaxValue);
}
