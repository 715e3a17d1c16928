/*
 * Shows the achievements of one page together with the player's score, the next honor and a button
 * that takes all rewards. The chosen page and the list's place are kept in Memory, outside the
 * dialog, and RefreshShowInfo redraws all from them and from Client.Achieve and Client.Task. A new
 * page or a reward therefore ends in a call of RefreshShowInfo. Pressing an item asks for its
 * reward, and the answer refreshes the dialog if it still exists.
 */
namespace GameUI;

/// <summary>All achievements on three pages, beside the player's name and score.</summary>
public sealed class AchieveTaskDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_AchieveTask, [BackGroundNoClick, "UI/Dialog/Achieve/AchieveTaskDialog"]);

    public CommonPlayerIcon PlayerIcon = null!;
    public Label txtAchieve = null!, txtScore = null!, labNext = null!;
    public ProgressBar sliScore = null!;
    public TabBar tabs = null!;
    public LoopListContent scrollContent = null!;
    public TakeAllButton takeAll = null!;

    /// <summary>For each page its red dot.</summary>
    public List<CommonRedPoint> redPoints = [];

    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static AchieveTaskDialog? instance => UI.Dialog.GetBaseUI<AchieveTaskDialog>(ThisInfo.Type);

    public static void Show()
    {
        // A closed feature stops here, before the remembered page and place are reset.
        if (!FeatureDoor.IsOpen(Client.Achieve.GetFunc())) return;
        Kept.Page = ChildTaskMode.Adventure;
        Kept.Place = new();
        UI.Dialog.ShowUI<AchieveTaskDialog>(ThisInfo);
    }

    public override void SetData() => RefreshShowInfo();

    public override void Renew() => RefreshShowInfo();

    /// <summary>Shows all anew and stays where the list was.</summary>
    public void RefreshShowInfo()
    {
        SetShowInfo();
        // The tasks are fetched without a page, so the button covers achievements of all three
        // pages, not just the listed one. Its line sums their ScoreGet: rewards of 10 and 25 read
        // as 35.
        takeAll.Show(static () => Client.Task.GetTask(TaskMode.AchieveTask), RefreshShowInfo, line: static done =>
            $"获得声望 {done.OfType<TaskInfo>().Sum(static task => task.Data.ScoreGet)}");
        scrollContent.Refill(Tasks, Kept.Place);
    }

    /// <summary>
    /// The old place belongs to the other page's list, so it is replaced before the refresh reads
    /// it.
    /// </summary>
    public void ShowAchieveType(int page)
    {
        Kept.Page = (ChildTaskMode)page;
        Kept.Place = new();
        RefreshShowInfo();
    }

    public void ShowAchieveHonor() => AchieveHonorDialog.Show();

    // The nearest to their goals stand first, the rewarded last.
    List<TaskInfo> Tasks => [.. Client.Task.GetChildTask(TaskMode.AchieveTask, Kept.Page)
        .OrderByDescending(static task => task.State == TaskState.Rewarded ? -1 : task.Ratio).ThenBy(static task => task.Data.ScoreGet)];

    void SetShowInfo()
    {
        var achieve = Client.Achieve;
        int score = achieve.AchieveInfo.CurrentScore, total = Client.Task.AchieveTotalScore;
        // The enum's value is the index, so redPoints must hold a dot for each page in the enum's
        // order.
        foreach (var page in Enum.GetValues<ChildTaskMode>()) redPoints[(int)page].SetData(achieve.MarkOf(page));
        tabs.Current = (int)Kept.Page;
        PlayerIcon.SetData(Client.Me);
        txtAchieve.Text = achieve.AchieveInfo.GetAchieve(Client.Me.AchieveNameID)?.Name ?? "无";
        txtScore.Text = $"{score}/{total}";
        // Max keeps a total of 0 from dividing by zero; the cast keeps the fraction, as 30 of 120
        // gives 0.25.
        sliScore.Value = (float)score / Math.Max(1, total);
        // Takes the lowest NeedScore strictly above the score: with 120 points and honors at 100,
        // 150 and 300, it is the one at 150 and 30 are missing. MinBy gives null when none is
        // left, which leads to the closing text.
        labNext.Text = achieve.AchieveDatas.Where(honor => honor.NeedScore > score).MinBy(static honor => honor.NeedScore) is { } next
            ? $"再得{next.NeedScore - score}声望\n{(next.Name is null ? "可换新的边框" : $"可称“{next.Name}”")}" : "能得的名号\n都得过了";
    }

    sealed class Memory
    {
        public ChildTaskMode Page;
        public ListPlace Place = new();
    }
}

/// <summary>An achievement; all of it can be pressed.</summary>
public sealed class AchieveTaskListItem : TaskSlip, IClickable
{
    public Label txtActivity = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        txtActivity.Text = Info.Data.ScoreGet == 0 ? "" : $"{UIData.StrColorDarkGreen}声望+{Info.Data.ScoreGet}{UIData.StrColorEnd}";
    }

    public void OnClick(Pointer pointer) => Receive();

    /// <summary>
    /// Only a Completed task asks the server; the other states just answer with a tip. The goods
    /// are used only on success.
    /// </summary>
    public override void Receive()
    {
        int score = Info.Data.ScoreGet;
        switch (Info.State)
        {
            case TaskState.Locked: TextTip.Show("任务尚未开启"); break;
            case TaskState.Doing: TextTip.Show("任务尚未完成"); break;
            case TaskState.Completed: Info.GetReward((isDone, goods) => { if (isDone) Tell(score, goods!); }); break;
            default: TextTip.Show("奖励已领取"); break;
        }
    }

    /// <summary>
    /// An item's amount follows its name on a line of its own below the score; without goods, the
    /// score stands alone.
    /// </summary>
    static void Tell(int score, List<RewardItemInfo> goods)
    {
        AchieveTaskDialog.instance?.RefreshShowInfo();
        AudioController.Instance?.SetAudio(AudioName.Audio_Get_Reward);
        string also = string.Concat(goods.Select(static good => $"\n{good.Data.Name} x{good.Amount}"));
        NoticeTip.Show(new($"获得声望 {score}{also}", 1, "确定", null));
    }
}

public sealed class AchieveName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.Achieve.GetFunc();
    protected override NotifyMark? Notify => Client.Achieve.AchieveTaskNotifyMark;
    public override void Show() => AchieveTaskDialog.Show();
}
