namespace Realm.Modules;

// Who has the most stars, and who was the fastest.
sealed partial class CampaignActions
{
    const int StarsByChapter = 9, ShortestBattle = 3000; // milliseconds; no road can be walked faster

    /// <summary>Gives the player's place, 0 for none, and the first players: their profiles with "Ranking" and "CampaignRank".</summary>
    public JArray GetLeaderBoard()
    {
        var stars = Stars;
        return [stars.PlaceOf(Me.ID), stars.Leaders("CampaignRank")];
    }

    /// <summary>Gives {"ID", "Nickname", "Time"} for those of the levels that somebody has won.</summary>
    public JArray GetCampaignRecord(int[] levels)
    {
        JArray records = [];
        foreach (int id in levels.Distinct())
            if (Records[id] is JArray record && Request.OpenPlayer(record[0].AsInt()) is { } player)
                records.Add(new JObject { ["ID"] = id, ["Nickname"] = player.Profile.Name, ["Time"] = record[1].AsInt() });
        return [records];
    }

    /// <summary>Residents have most of the stars of the chapters that their level lets them into.</summary>
    internal Ranking Stars => OpenRanking("CampaignStars", resident => (long)(StarsByChapter * (0.7 + 0.28 * resident.Luck("Stars"))
        * Tables.All<CampaignRows.Chapter>().Count(chapter =>
            chapter.ChapterType <= CampaignType.Elite && chapter.EnterLevel < resident.Level)));

    /// <summary>[player, milliseconds] by level.</summary>
    JObject Records => World["CampaignRecord"];

    void NoteStars() => Stars.Enter(Me.ID, Progress.TotalRank);

    void NoteTime(int id, int milliseconds)
    {
        int best = Records[id] is JArray record ? record[1].AsInt() : int.MaxValue;
        if (milliseconds >= ShortestBattle && milliseconds < best) Records[id] = new JArray { Me.ID, milliseconds };
    }
}
