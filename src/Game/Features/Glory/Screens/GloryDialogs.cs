/*
 * Fits glory to the shared battle log and ranking rule dialogs: each class hands its base the data
 * from ModGlory and opens itself with its own UI entry.
 */
namespace GameUI;

public sealed class GloryLogDialog : BattleLogDialog
{
    public const string ITEM_NAME = "UI/Dialog/Glory/GloryLogDialog";
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GloryLog, [BackGround, ITEM_NAME]);

    public static void Show() => UI.Dialog.ShowUI<GloryLogDialog>(ThisInfo);

    protected override void Fetch(Action<bool, List<BattleLog>?> onDone) => Client.Glory.GetBattleLog(onDone);
}

public sealed class GloryRuleDialog : RankingRuleDialog
{
    public const string ITEM_NAME = "UI/Dialog/Glory/GloryRuleDialog";
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GloryRule, [BackGround, ITEM_NAME]);

    protected override string FuncName => "Glory";
    protected override RewardBands Bands => Client.Glory.RewardList;
    /// <summary>
    /// Ranking holds the place from the latest state or leaderboard reply, and 0 stands for no
    /// place.
    /// </summary>
    protected override int Place => Client.Glory.Ranking;
    protected override bool IsClosed => Client.Glory.IsClosed;

    public static void Show() => UI.Dialog.ShowUI<GloryRuleDialog>(ThisInfo);
}
