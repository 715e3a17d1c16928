namespace Realm.Modules;

// Who has the most stars, and who was the fastest.
sealed partial class CampaignActions
{
    const int BoardSize = 50, ShortestBattle = 3000; // milliseconds; no road can be walked faster

    /// <summary>Gives the player's place, 0 for none, and the first players: their profiles with "Ranking" and "CampaignRank".</summary>
    public JArray GetLeaderBoard()
    {
        string[] places = [.. Stars.Keys.OrderByDescending(id => Stars[id].AsInt())];
        JArray leaders = [];
        foreach (string id in places.Take(BoardSize))
            if (Request.OpenPlayer(int.Parse(id)) is { } player)
            {
                var profile = player.Profile.Json.Copy().AsObject();
                (profile["Ranking"], profile["CampaignRank"]) = (leaders.Count + 1, Stars[id].AsInt());
                leaders.Add(profile);
            }
        return [Array.IndexOf(places, $"{Me.ID}") + 1, leaders];
    }

    /// <summary>Gives {"ID", "Nickname", "Time"} for those of the levels that somebody has won.</summary>
    public JArray GetCampaignRecord(int[] levels)
    {
        JArray records = [];
        foreach (int id in levels.Distinct())
            if (Records[id] is JArray record && Request.OpenPlayer(record[0].AsInt()) is { } player)
                records.Add(new JObject { ["ID"] = id, ["Nickname"] = player.Profile.Nickname, ["Time"] = record[1].AsInt() });
        return [records];
    }

    /// <summary>The players' stars, in the order in which they got them: among equals the earlier stands first.</summary>
    JObject Stars => World["CampaignStars"];

    /// <summary>[player, milliseconds] by level.</summary>
    JObject Records => World["CampaignRecord"];

    void NoteStars()
    {
        if (Stars[Me.ID].OptInt(0) == Progress.TotalRank) return;
        Stars.Remove($"{Me.ID}");
        Stars[Me.ID] = Progress.TotalRank;
    }

    void NoteTime(int id, int milliseconds)
    {
        int best = Records[id] is JArray record ? record[1].AsInt() : int.MaxValue;
        if (milliseconds >= ShortestBattle && milliseconds < best) Records[id] = new JArray { Me.ID, milliseconds };
    }
}
