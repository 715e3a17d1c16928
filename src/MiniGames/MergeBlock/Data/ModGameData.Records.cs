namespace MergeBlock;

/// <summary>The best scores of the last seven days, of the last seven months, and of the last three years.</summary>
public enum RankPeriod { Week, Month, Year }

// The best scores. Only that of the normal game is known to the server.
public sealed partial class ModGameData
{
    const int commonRankNum = 7, yearRankNum = 3;
    const float SecondsBetweenReports = 5;

    int sentScore, serverScore;
    double nextReport;

    /// <summary>The largest that this device or the server knows.</summary>
    public int BestScore => Count("BestScore");

    public int EndlessBestScore => Count("EndlessBestScore");

    /// <summary>Oldest first; the last one is today's, this month's or this year's.</summary>
    public int[] RankList(GameMode mode, RankPeriod period)
    {
        int length = period == RankPeriod.Year ? yearRankNum : commonRankNum;
        var kept = Host.Save[RankKey(mode, period)].OptArray().Select(static score => score.OptInt(0));
        return [.. new int[length].Concat(kept).TakeLast(length)];
    }

    /// <summary>Offers the score of a running game to all records of its mode, so that none is lost when the game is left.</summary>
    public void SetScore(int score, GameMode mode)
    {
        if (mode == GameMode.Tutorial) return;
        Raise(mode == GameMode.Endless ? "EndlessBestScore" : "BestScore", score);
        foreach (var period in Enum.GetValues<RankPeriod>())
        {
            var scores = RankList(mode, period);
            if (score > scores[^1]) Keep(mode, period, [.. scores[..^1], score]);
        }
    }

    /// <summary>Sends the best score now, unless the server has said that it has it.</summary>
    public void ReportBestScore()
    {
        if (BestScore <= serverScore) return;
        int score = sentScore = BestScore;
        nextReport = Host.Ins!.Time.RealNow + SecondsBetweenReports;
        Client.GameCenter.MergeBlockRecord(score, isKept => serverScore = isKept ? Math.Max(serverScore, score) : serverScore);
    }

    public override void Update()
    {
        if (Host.Ins!.Time.RealNow >= nextReport && BestScore > sentScore) ReportBestScore();
    }

    protected override void Destroy()
    {
        if (Client.GameCenter.Playing is not null && BestScore > sentScore) ReportBestScore();
    }

    static string RankKey(GameMode mode, RankPeriod period) => $"{(mode == GameMode.Endless ? "Endless" : "")}{period}RankList";

    static void Keep(GameMode mode, RankPeriod period, IEnumerable<int> scores)
    {
        JArray list = [.. scores.Select(static score => (JToken)score)];
        Host.Save[RankKey(mode, period)] = list;
    }

    static void Raise(string key, int score)
    {
        if (score > Count(key)) Host.Save[key] = score;
    }

    void AskForBestScore()
    {
        sentScore = BestScore;
        Client.GameCenter.MergeBlockGetOwnScore(score =>
        {
            if (IsOver) return;
            sentScore = serverScore = score;
            Raise("BestScore", score);
        });
    }

    void ResetRankList()
    {
        var now = TimeUtil.Now;
        long last = Math.Max(Host.Save["RankRecordDay"].OptLong(0), 0), today = TimeUtil.StampOf(now.Date);
        if (!TimeUtil.IsOver(last)) return;
        var then = TimeUtil.TimeStampToDateTime(last);
        DealRank(RankPeriod.Week, (now.Date - then.Date).Days);
        DealRank(RankPeriod.Month, (now.Year - then.Year) * 12 + now.Month - then.Month);
        DealRank(RankPeriod.Year, now.Year - then.Year);
        Host.Save["RankRecordDay"] = today;
    }

    void DealRank(RankPeriod period, int passed)
    {
        foreach (var mode in (GameMode[])[GameMode.Normal, GameMode.Endless])
        {
            int[] scores = RankList(mode, period);
            Keep(mode, period, scores.Concat(new int[Math.Clamp(passed, 0, scores.Length)]).TakeLast(scores.Length));
        }
    }
}
