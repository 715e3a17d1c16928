/*
 * Draws the log of fights for any arena: SetData asks the subclass's Fetch for the list and passes
 * it to the scroll view, whose rows BattleLogItem fills.
 */
using OrvPlugin.UI;

namespace GameUI;

/// <summary>The last fights in an arena, the newest first; the part BattleLogWindow.</summary>
public abstract class BattleLogDialog : DialogUI
{
    public LoopListContent scrollContent = null!;
    public Node goNoInfo = null!;

    public override void SetData() => Fetch((_, fights) =>
    {
        if (IsDestroyed) return;
        // The success flag is ignored, since a failed fetch with a null list looks like an empty
        // log.
        goNoInfo.Active = fights is null or [];
        scrollContent.setData(fights ?? []);
    });

    protected abstract void Fetch(Action<bool, List<BattleLog>?> onDone);
}

/// <summary>One of those fights; the part BattleLogRow.</summary>
public class BattleLogItem : ListItem<BattleLog>
{
    public CommonPlayerIcon icon = null!;
    public Picture sprWinIcon = null!, sprWinArrow = null!;
    public Label labChangeRanking = null!, labPastTime = null!, labSide = null!;

    public override void RefreshData()
    {
        icon.SetData(Info.Enemy);
        sprWinIcon.Show(AtlasManager.UIAtlasName, Info.Win ? "Icon_UI_Win" : "Icon_UI_Defeat");
        sprWinArrow.Show(AtlasManager.UIAtlasName, Info.Win ? "Icon_UI_GreenUp" : "Icon_UI_RedDown");
        // The arrow follows the result, not the sign of Change, so a change of -3 is written as 3;
        // with 0 both vanish.
        sprWinArrow.SetShown(Info.Change != 0);
        labChangeRanking.Text = Info.Change == 0 ? "" : $"{Math.Abs(Info.Change)}";
        labSide.Text = Info.IsDefence ? "对方上门挑战" : "我方发起挑战";
        labPastTime.Text = CommonUtil.GetTimeAgo(Info.TimeBefore);
    }
}
