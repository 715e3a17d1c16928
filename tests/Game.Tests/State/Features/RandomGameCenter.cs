/*
 * Records, clears and looks up scores of three casual games. The class keeps its own best score
 * for each game in best, changed by Record and Clear alongside the client, and Look holds the
 * client's answers against it.
 */
namespace Game.Tests.State;

/// <summary>The records and rankings of the casual games.</summary>
sealed class RandomGameCenter : RandomFeature
{
    /// <summary>
    /// Indexed by game in the order of the branches in Record and the array in Clear; Look casts
    /// the same numbers to GameCenterRankingType, so all of them must agree.
    /// </summary>
    readonly int[] best = new int[3];

    static ModGameCenter Center => Client.GameCenter;

    public override ClientModule[] Synced => [Client.GameCenter];

    public override Action[] Requests => [Record, Record, Look, Clear, static () => Refused("GameCenter", "TGameRecord", -1)];

    public override IEnumerable<string> Describe() => [$"best in tap-merge {Center.TGameHighestScore}"];

    void Record()
    {
        var (game, score) = (Random.Next(3), Random.Next(2_000_000));
        best[game] = Math.Max(best[game], score);
        if (game == 0) Center.TGameRecordRank(score);
        else if (game == 1) Center.MergeBlockRecord(score, Assert.True);
        else Center.ShootMergeRecord(score, Assert.True);
    }

    void Clear()
    {
        int game = Random.Next(3);
        best[game] = 0;
        ((Action[])[Center.TGameClear, Center.MergeBlockGameClear, Center.ShootMergeClear])[game]();
    }

    void Look()
    {
        var game = (GameCenterRankingType)Random.Next(3);
        // Copied before asking, so a Record or Clear made before the answer comes cannot change
        // what is expected.
        int mine = best[(int)game];
        Center.GetOwnScore(game, score => Assert.Equal(mine, score));
        Center.GetRankList(game, rows =>
        {
            // Sorted by falling score, the rows must carry exactly the ranks 1 to 10.
            Assert.Equal(Enumerable.Range(1, 10), rows.OrderByDescending(static row => row.score).Select(static row => row.rank));
            // The player must be listed exactly when their best reaches the last row's score: with
            // 500 in that row, 500 is in and 499 is out.
            Assert.Equal(mine >= rows[^1].score, rows.Exists(static row => row.IsMe));
        });
    }
}
