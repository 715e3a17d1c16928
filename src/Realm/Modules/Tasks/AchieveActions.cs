namespace Realm.Modules;

/// <summary>Achievements, their score, and the honors that it brings.</summary>
sealed class AchieveActions : TaskFamilyActions
{
    public void SetAchieveStat(string key, JToken value) => Achievements.Stat.Keep(key, value);

    /// <summary>Gives item rows and the new score.</summary>
    [Feature("Achieve")]
    public JArray GetAchieveReward(int id)
    {
        Pay(Achievements, id);
        int score = Me["Achieve"]["Score"].OptInt(0) + (Achievements.Find(id)!.TaskScore ?? 0);
        Me["Achieve"]["Score"] = score;
        Scores.Enter(Me.ID, score);
        return [Bag.Rows, score];
    }

    /// <summary>Gives the first players: their profiles with "Ranking" and "AchieveScore".</summary>
    public JArray GetAchieveRank() => [Scores.Leaders("AchieveScore")];

    public void ChangeHonor(AchieveType type, int id)
    {
        Check(Tables.Find<PlayerRows.Achieve>(id) is { } honor && honor.Name is null == (type == AchieveType.AchieveFrame)
            && Me["Achieve"]["Score"].OptInt(0) >= honor.NeedScore, "成就声望不足");
        if (type == AchieveType.AchieveName) Me.Profile.AchieveNameID = id;
        else Me.Profile.AchieveFrameID = id;
    }

    /// <summary>The best of them have the score for the last honor.</summary>
    internal static long ScoreOf(Resident resident) =>
        5 * (long)(Math.Pow(resident.Level + resident.AdvancedLevel / 2, 2) * (0.04 + 0.025 * resident.Luck("Achieve")));

    Ranking Scores => OpenRanking("AchieveScores", ScoreOf);
}
