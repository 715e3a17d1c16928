using Realm.Modules;

namespace Realm.Players;

/// <summary>The conditions that open features and complete tasks.</summary>
static class Condition
{
    /// <summary>How far the player has come. Conditions that count something have a counter; a new one needs its line here.</summary>
    public static int Progress(Player player, GameTables tables, string condition, string parameter = "") => condition switch
    {
        "PlayerLevel" => player.Profile.Level,
        "VIPLevel" => player.Profile.VipLevel,
        "WinCampaign" => new CampaignProgress(player, tables).StarsOf(int.Parse(parameter)),
        "ChapterStarGet" => new CampaignProgress(player, tables).StarsOfChapter(int.Parse(parameter)),
        "TotalCampaignRank" => new CampaignProgress(player, tables).TotalRank,
        _ => throw new NotSupportedException($"Nobody knows how far a player has come with {condition}"),
    };
}
