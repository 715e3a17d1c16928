namespace Realm.Modules;

/// <summary>Achievements, their score, and the honors that it brings.</summary>
sealed class AchieveActions : TaskFamilyActions
{
    const int BoardSize = 50;

    public void SetAchieveStat(string key, JToken value) => Achievements.Stat.Keep(key, value);

    /// <summary>Gives item rows and the new score.</summary>
    [Feature("Achieve")]
    public JArray GetAchieveReward(int id)
    {
        Pay(Achievements, id);
        int score = Me["Achieve"]["Score"].OptInt(0) + (Achievements.Find(id)!.TaskScore ?? 0);
        Me["Achieve"]["Score"] = score;
        Scores.Remove($"{Me.ID}");
        Scores[Me.ID] = score;
        return [Bag.Rows, score];
    }

    /// <summary>Gives the first players: their profiles with "Ranking" and "AchieveScore".</summary>
    public JArray GetAchieveRank()
    {
        JArray leaders = [];
        foreach (string id in Scores.Keys.OrderByDescending(id => Scores[id].AsInt()).Take(BoardSize))
            if (Request.OpenPlayer(int.Parse(id))?.Profile.Json.Copy() is JObject profile)
            {
                (profile["Ranking"], profile["AchieveScore"]) = (leaders.Count + 1, Scores[id].AsInt());
                leaders.Add(profile);
            }
        return [leaders];
    }

    public void ChangeHonor(AchieveType type, int id)
    {
        Check(Tables.Find<PlayerRows.Achieve>(id) is { } honor && honor.Name is null == (type == AchieveType.AchieveFrame)
            && Me["Achieve"]["Score"].OptInt(0) >= honor.NeedScore, "成就声望不足");
        if (type == AchieveType.AchieveName) Me.Profile.AchieveNameID = id;
        else Me.Profile.AchieveFrameID = id;
    }

    /// <summary>By player, in the order in which they were reached: among equals the earlier stands first.</summary>
    JObject Scores => World["AchieveScores"];
}
