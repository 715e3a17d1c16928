/*
 * Draws one row of bars for the game mode and the period chosen on two tab bars. Showing the page
 * or clicking a tab leads to Refresh, which fetches the scores, oldest first, and gives each bar
 * its score, the best of all and its age. The bar works out its own date, color and height from
 * these.
 */
namespace MergeBlock;

/// <summary>The best scores of the last days, months or years, as bamboo of different heights.</summary>
public sealed class StatisticsDialog : UIBehaviour
{
    public TabBar gameTabs = null!, dateTabs = null!;
    public Label tipScore = null!, bestScore = null!, dateDes = null!;

    public static void Show() => Host.Menu.Overlay("UI/AlphaBGBlock", "UI/StatisticsDialog");

    public override void OnUIShow() => Refresh();

    public void OnGameTabClick(int tab)
    {
        // Set before Refresh, which reads the choice back from the tab bar.
        gameTabs.Current = tab;
        Refresh();
    }

    public void OnDateTabClick(int tab)
    {
        dateTabs.Current = tab;
        Refresh();
    }

    void Refresh()
    {
        // The cast needs the tabs to stand in the order of RankPeriod's values.
        var period = (RankPeriod)dateTabs.Current;
        int[] scores = ClientData.GameData.RankList(gameTabs.Current == 0 ? GameMode.Normal : GameMode.Endless, period);
        (tipScore.Text, dateDes.Text) = period switch
        {
            RankPeriod.Week => ("Best_today".ToLocalized(), "MONTH_X".ToLocalized(TimeUtil.Now.Month)),
            RankPeriod.Month => ("Best_this_month".ToLocalized(), "MONTH".ToLocalized()),
            _ => ("Best_this_year".ToLocalized(), "YEAR".ToLocalized()),
        };
        // The last score is the present period's, so the list must hold at least one. With 7
        // scores, index 6 is 0 periods ago and index 0 is 6.
        bestScore.Write(scores[^1]);
        Node.Widgets<TimeRecordItem>().ShowEach([.. scores.Index()],
            (bar, score) => bar.SetData(score.Item, scores.Max(), scores.Length - 1 - score.Index, period));
    }
}

/// <summary>The bar of one day, month or year.</summary>
public sealed class TimeRecordItem : Component
{
    const float LeastFill = 0.01f, GrowSeconds = 0.4f;

    public UiRect totalFill = null!;
    public Picture fill = null!;
    public Label date = null!, number = null!;

    /// <summary>What marks the present period, and the colors of its bar and of the earlier ones.</summary>
    public Node curUI = null!;

    public Color curColor, lastColor;

    Tween? growth;

    /// <summary>Diff is how many periods ago it was.</summary>
    public void SetData(int score, int bestScore, int diff, RankPeriod type)
    {
        var today = TimeUtil.Now;
        // The calendar carries over the edges: two months before January gives 11, and a day
        // before the 1st gives the last day of the month before.
        date.Write(type switch
        {
            RankPeriod.Week => today.AddDays(-diff).Day,
            RankPeriod.Month => today.AddMonths(-diff).Month,
            _ => today.Year - diff,
        });
        number.Text = score > 0 ? $"{score}" : "";
        curUI.Active = diff == 0;
        fill.Color = diff == 0 ? curColor : lastColor;
        // The inner Max avoids dividing by 0 when nothing was scored, the outer one keeps a sliver
        // of bar. 50 of 200 gives 0.25, 0 gives 0.01.
        float share = Math.Max((float)score / Math.Max(bestScore, 1), LeastFill);
        var bar = fill.Node.Rect!;
        // A quick change of tabs can come while the bar still grows, and two tweens would then
        // pull at one height.
        growth?.Kill();
        growth = bar.SizeTo(bar.Size with { Y = totalFill.Size.Y * share }, GrowSeconds);
    }
}
