/*
 * Adds battle power to a leaderboard row: InitInfo reads it from the nested "Artifact" object, 0
 * if absent, and RankingText prints it with grouped thousands.
 */
using System.Globalization;

namespace GameClient;

/// <summary>A player on the board of artifacts.</summary>
public sealed class ArtifactBattlePowerLeaderInfo : LeaderInfo
{
    public float BattlePower { get; private set; }

    public override string RankingText => "战斗力：" + BattlePower.ToString("#,0", CultureInfo.InvariantCulture);

    public override void InitInfo(JObject json)
    {
        base.InitInfo(json);
        BattlePower = json["Artifact"].OptObject()["BattlePower"].OptFloat(0);
    }
}
