using System.Globalization;

namespace GameClient;

/// <summary>A player on a board: a profile with its "Ranking". A kind of board adds its score and how that reads.</summary>
public abstract class LeaderInfo : PlayerInfo, IPlayerLeader
{
    public int Ranking { get; protected set; }

    /// <summary>Lit when this is the player, who hasn't taken the title of the place yet; null on boards without titles.</summary>
    public NotifyMark? RobNotify { get; private set; }

    public PlayerInfo Player => this;
    public int RankingIndex => Ranking;
    public abstract string RankingText { get; }
    public NotifyMark? TitleRobNotify => RobNotify;

    /// <summary>Under which titles its board is known; null when it has none.</summary>
    public virtual TitleRobType? RobType => null;

    /// <summary>The key under which "Misc" names the title of a place.</summary>
    public static string TitleKey(TitleRobType type, int place) =>
        $"Player.{(type == TitleRobType.Campaign ? "Adventure" : type)}TitleRob_{place}";

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        Ranking = json["Ranking"].OptInt(0);
        if (RobType is not { } type) return;
        (RobNotify ??= new()).ChangeNotify(IsMe
            && int.TryParse(Client.System.GetMiscValue(TitleKey(type, Ranking)), out int title)
            && Client.Item[title] is { NowAmount: < 1 });
    }

    public int CompareTo(IPlayerLeader? other) => Ranking.CompareTo(other?.RankingIndex ?? int.MaxValue);
}

/// <summary>A player on the board of levels.</summary>
public sealed class PlayerLeaderInfo : LeaderInfo
{
    public override string RankingText => $"玩家等级：{Level.Level}";
    public override TitleRobType? RobType => TitleRobType.Level;
}

/// <summary>A player on the board of all heroes' power.</summary>
public sealed class TotalBattlePowerLeaderInfo : LeaderInfo
{
    public int BattlePower => TotalBattlePower;
    public override string RankingText => "总战斗力：" + BattlePower.ToString("#,0", CultureInfo.InvariantCulture);
    public override TitleRobType? RobType => TitleRobType.Power;
}
