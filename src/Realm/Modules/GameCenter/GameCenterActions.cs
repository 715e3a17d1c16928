namespace Realm.Modules;

/// <summary>
/// The best scores of the three merge games. The games are played on the device, and a score earns nothing but its place.
/// </summary>
sealed class GameCenterActions : ModuleActions
{
    const string TGame = "TGame", MergeBlock = "MergeBlock", ShootMerge = "ShootMerge";
    const int BoardSize = 10, Rarity = 16;

    [Feature("GameCenter")] public void TGameRecord(int score) => Record(TGame, score);
    [Feature("GameCenter")] public void MergeBlockRecord(int score) => Record(MergeBlock, score);
    [Feature("GameCenter")] public void ShootMergeRecord(int score) => Record(ShootMerge, score);

    /// <summary>Gives {"HighestScore"}, or null without a record.</summary>
    public JArray TGameGetOwnRank() => [Best(TGame) > 0 ? new JObject { ["HighestScore"] = Best(TGame) } : null];

    public JArray MergeBlockGetScore() => [Best(MergeBlock)];
    public JArray ShootMergeGetOwnBestScore() => [Best(ShootMerge)];

    /// <summary>Gives the first players: their profiles with "Ranking" and "HighestScore".</summary>
    public JArray TGameGetRankList() => [Leaders(TGame)];

    /// <summary>Gives the player's best score, and the first players.</summary>
    public JArray MergeBlockGetRank() => [Best(MergeBlock), Leaders(MergeBlock)];
    public JArray ShootMergeGetRankList() => [Best(ShootMerge), Leaders(ShootMerge)];

    /// <summary>Forgets the player's own record.</summary>
    public void ClearTGame() => Clear(TGame);
    public void ClearMergeBlockGame() => Clear(MergeBlock);
    public void ClearShootMergeGame() => Clear(ShootMerge);

    int Best(string game) => (int)Board(game).ScoreOf(Me.ID);

    JArray Leaders(string game) => Board(game).Leaders("HighestScore", BoardSize);

    void Record(string game, int score)
    {
        Check(score >= 0, "成绩有误");
        Board(game).KeepBest(Me.ID, score);
    }

    void Clear(string game) => Board(game).Enter(Me.ID, 0);

    // Most residents only dabble, and a few have played for evenings on end.
    Ranking Board(string game) => OpenRanking($"GameCenter{game}", resident => resident.HasOpened("GameCenter")
        ? (long)(Tables.Number($"GameCenter.{game}Best") * Math.Pow(resident.Luck(game), Rarity) / 10) * 10
        : 0);
}
