/*
 * Shows what one battle did to the raid's boss and what it brought. SetData fills the boss and the
 * progress bar at once, lets money, damage and percentage count up for a second, and turns to the
 * drops by itself if there are any. The goods are made only when a VictoryAddAnimation below the
 * board starts and calls PlayPlayerAnimation; GetItemTargetPos gives each its place.
 */
using System.Numerics;

namespace GameUI;

/// <summary>What a battle has added to the guild's raid, won or lost.</summary>
public sealed class RaidVictoryBoard : DialogUI, IExpAnimation
{
    const int MostInOneRow = 4;
    const float TallestFoe = 2.2f; // metres
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_RaidVictory, ["UI/Dialog/Adventure/BattleOverBackGround", "UI/Dialog/Adventure/RaidVictoryBoard"])
        {
            SortIndex = 0
        };

    public Label labAddProgress = null!, labDamage = null!, labMoney = null!;
    public ProgressBar Progress = null!;
    public Node iniItemPos = null!, goNoDrops = null!;
    public VictoryNextPrevControl pages = null!;

    /// <summary>Whom the whole guild is wearing down.</summary>
    public CharacterRotate foe = null!;
    public Label labFoe = null!;

    /// <summary>The seconds until the drops are turned to, and the room of each.</summary>
    public float DelayTime = 2.5f, width = 110, height = 116;

    static GameReward Reward => Client.Game.GameInfo.Reward;

    public static void show() => ResultBoards.Show<RaidVictoryBoard>(ThisInfo);

    public override void SetData()
    {
        var level = (CampaignInfo)Client.Game.MapInfo!;
        // Both are fractions of a whole bar: 0.3 before and 0.125 from this battle fill it to
        // 0.425, and the label counts up to +12.5%.
        Progress.Value = level.Progress + level.BossDamagePercent;
        if (level.Data.GetBossInfo() is { } boss)
        {
            foe.ShowSingleHero(boss);
            foe.ShrinkTo(TallestFoe);
            labFoe.Text = boss.Name;
        }
        Tween.Number(this, 0, 1, 1, way => CountUp(level, way));
        goNoDrops.Active = Reward.DroppedCount == 0;
        // Longer than the second of counting, so the figures stand still before the page turns.
        if (Reward.DroppedCount > 0) After(DelayTime, ShowItemPanle);
    }

    public void PlayPlayerAnimation()
    {
        var goods = Reward.GetDroppedItemsList();
        VictoryGoodsItem.Make(iniItemPos, goods, index => GetItemTargetPos(goods.Count, index));
    }

    /// <summary>A few goods stand in one row, more in two, of which the upper is the shorter.</summary>
    public Vector2 GetItemTargetPos(int count, int index)
    {
        // Halving rounds down, which keeps the odd one below: 5 goods give 2 above at x -55 and
        // 55, y 58, and 3 below at x -110, 0 and 110, y -58.
        int upper = count <= MostInOneRow ? 0 : count / 2;
        return index < upper
            ? new(width * (index - (upper - 1) / 2f), height / 2)
            : new(width * (index - upper - (count - upper - 1) / 2f), upper == 0 ? 0 : -height / 2);
    }

    public void ShowBattlePanle() => pages.SetLeftOrRight(false);

    public void ShowItemPanle() => pages.SetLeftOrRight(true);

    public void ShowDamageDialog() => DamageDialog.Show();

    void CountUp(CampaignInfo level, double way)
    {
        labMoney.Text = $"+{(long)(way * Reward.GoldReward)}";
        labDamage.Text = $"+{(long)(way * level.BossDamage)}";
        labAddProgress.Text = FormattableString.Invariant($"+{way * level.BossDamagePercent * 100:0.##}%");
    }
}
