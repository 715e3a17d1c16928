namespace GameUI;

/// <summary>Tells what a sweep has brought, run after run, and at the end what came on top.</summary>
public sealed class SweepDialog : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Adventure/SweepDialog";
    const float BeforeEnd = 0.2f, BeforeExtra = 0.5f;
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Sweep, [BackGround, ITEM_NAME]);

    readonly List<(float Time, Action Show)> steps = [];
    float oneceTime;

    public AsHighAsWords height = null!;
    public ScrollView rectSweepItems = null!;
    public Node listPos = null!, goEnd = null!, goExtra = null!, moreItemPos = null!, goNoMoreItem = null!, goSkip = null!, goClose = null!;

    /// <summary>The seconds for each thing that drops, and for each run besides.</summary>
    public float dropTime = 0.2f, sweepTime = 0.8f;

    public bool isPlay => steps.Count > 0;

    public static void Show(SweepResult result) => UI.Dialog.ShowUI<SweepDialog>(ThisInfo, dialog => dialog.IniData(result));

    public void IniData(SweepResult result)
    {
        if (result.Rewards.Count > 1) height.GrowAhead();
        float time = 0;
        foreach (var (index, reward) in result.Rewards.Index())
        {
            var entry = UI.LoadMenuAsSceneObject(listPos, ListItemName.SweepItem)!.Get<SweepItem>()!;
            entry.Node.Active = false;
            steps.Add((time, () => entry.SetData(index, reward)));
            time = PlanGoods(reward.GetDroppedItemsList(), entry.dropItemPos, time) + sweepTime;
        }
        steps.Add((time += BeforeEnd, () => goEnd.Active = true));
        steps.Add((time += BeforeExtra, () =>
        {
            goExtra.Active = true;
            goNoMoreItem.Active = result.Extra.Count == 0;
        }));
        steps.Add((PlanGoods(result.Extra, moreItemPos, time), () =>
        {
            goSkip.Active = false;
            goClose.Active = true;
        }));
    }

    /// <summary>Shows all the rest at once.</summary>
    public void QuickPlay() => oneceTime = float.MaxValue;

    protected override void OnFrame()
    {
        if (!isPlay || UI.Dialog.CurrentScreen != this) return; // a new level is celebrated over it first
        for (oneceTime += Time.Delta; steps is [var next, ..] && next.Time <= oneceTime; steps.RemoveAt(0)) next.Show();
        After(0, () => rectSweepItems.ScrollTo(rectSweepItems.Range)); // once the new rows have their room
    }

    /// <summary>Lets goods come one after the other; gives the time at which all are there.</summary>
    float PlanGoods(List<RewardItemInfo> goods, Node row, float time)
    {
        foreach (var each in goods)
        {
            steps.Add((time, () => DropItemIcon.Make(row, each.Data, each.Amount)));
            time += dropTime;
        }
        return time;
    }
}

/// <summary>One run of a sweep.</summary>
public sealed class SweepItem : Component
{
    public Label labTitle = null!;
    public RunningNumber labAddEXP = null!, labAddIcon = null!;
    public Node dropItemPos = null!, goNoDropItem = null!;

    public void SetData(int index, GameReward reward)
    {
        Node.Active = true;
        labTitle.Text = $"第{CommonUtil.GetChineseNum(index + 1)}战";
        goNoDropItem.Active = reward.DroppedCount == 0;
        labAddEXP.Show(reward.PlayerExp, run: true);
        labAddIcon.Show(reward.GoldReward, run: true);
    }
}
