namespace Shell;

/// <summary>What a result says of the best score, so that the next game has something to beat.</summary>
public static class NextGoal
{
    const double Near = 0.7;
    const string LuckNextTime = "下一局，手气正好";

    public static string TextFor(double score, double best, Func<double, string> write) =>
        score == 0 ? LuckNextTime
        : score >= best ? "最好的一局！还能再高一点吗？"
        : score >= best * Near ? $"只差 {write(best - score)} 分，就是新纪录"
        : LuckNextTime;
}
