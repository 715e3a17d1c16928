/*
 * Feeds the pinnacle arena's reward bands, places and closed state to RankingRuleDialog through
 * overrides, and adds a list of the season's rewards.
 */
namespace GameUI;

public sealed class PinnacleArenaRuleDialog : RankingRuleDialog
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Dialog_PinnacleArenaRule, [BackGround, "UI/Dialog/PinnacleArena/PinnacleArenaRuleDialog"]);

    /// <summary>Takes a line for each band of the season's rewards.</summary>
    public Node seasonReward = null!;

    protected override string FuncName => "PinnacleArena";
    protected override RewardBands Bands => Client.PinnacleArena.RewardList;
    protected override int Place => Client.PinnacleArena.Ranking;
    protected override bool IsClosed => Client.PinnacleArena.IsClosed;
    protected override int ShownPlace => Client.PinnacleArena.HistoryRanking;
    /// <summary>
    /// Words the current place, although ShownPlace hands over the HistoryRanking; the two differ
    /// once the player has dropped from their best.
    /// </summary>
    protected override string PlaceText => $"第{Place}名";

    public static void Show() => UI.Dialog.ShowUI<PinnacleArenaRuleDialog>(ThisInfo);

    protected override void OnCreate()
    {
        base.OnCreate();
        // Runs after the base has created its own part, and fills a second list from the season's
        // bands.
        List(Client.PinnacleArena.SeasonRewardList, seasonReward);
    }
}
