namespace GameUI;

/// <summary>
/// The board of a feature that ranks by one number: its action "GetLeaderBoard" gives profiles with "Score", and the player's own place
/// and score.
/// </summary>
public static class ScoreRanking
{
    /// <param name="words">How a score reads, with {0} for it.</param>
    public static void FetchAndShow(string module, string title, string words) =>
        Client.DataPack.Ask(module, "GetLeaderBoard", null, null, reply =>
        CommonRankingBoard.Show(title, ListItemName.PlayerRankingItem,
            reply[0].AsArray().Select(json => new Leader(json.AsObject(), words)),
            (reply[1].OptInt(0), string.Format(words, reply[2].GetLong() ?? 0))));

    sealed class Leader : LeaderInfo
    {
        public Leader(JObject json, string words)
        {
            InitInfo(json);
            RankingText = string.Format(words, json["Score"].AsLong());
        }

        public override string RankingText { get; }
    }
}
