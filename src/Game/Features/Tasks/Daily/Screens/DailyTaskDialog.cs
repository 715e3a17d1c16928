using System.Collections;
using System.Numerics;

namespace GameUI;

/// <summary>The pages of the daily screen, in the order of its tabs.</summary>
public enum PageTaskType { Recommend, Daily, Gold, Exp, Weekly, FindBack }

/// <summary>The ledger of the day and the week, and of what was left undone yesterday.</summary>
public sealed class DailyTaskDialog : DialogUI
{
    const float FlightSeconds = 0.6f, BetweenStars = 0.1f;
    const int Stars = 3, WidestSwing = 800;
    const int HalfHour = 1800; // at which meals, chests and the boss come and go

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_DailyTask, [BackGroundNoClick, "UI/Dialog/Misc/DailyTaskDialog"]);

    public TabBar tabs = null!;
    public LoopListContent Recommend = null!;
    public Node goRecommend = null!, sky = null!;
    public DailyAndGoldAndExp DailyAndGoldAndExp = null!;
    public WeeklyTask WeeklyTask = null!;
    public FindBackReward FindBackReward = null!;
    public TakeAllButton takeAll = null!;
    public CharacterRotate figure = null!;
    public Label labSaying = null!;

    /// <summary>For each tab after the first, its red dot.</summary>
    public List<CommonRedPoint> redPoints = [];

    /// <summary>The hero who keeps the ledger.</summary>
    public int keeper;

    long shownHalfHour;

    public static DailyTaskDialog? instance => UI.Dialog.GetBaseUI<DailyTaskDialog>(ThisInfo.Type);

    public PageTaskType CurTaskType => Kept.Page;

    // Each opening has its own: on the way back to one, another may have been opened since.
    static Opening Kept { get => UI.Dialog.Remember<Memory>().Last; set => UI.Dialog.Remember<Memory>().Last = value; }

    public static void Show() =>
        Show(Client.DailyTask.DailyNotifyMark.IsNotify ? PageTaskType.Daily : Kept.Page); // something waits there to be taken

    /// <summary>Shows the page whose tasks bring an item.</summary>
    public static void ShowFor(ItemData item) => Show(Client.DailyTask.Brings(item) ? PageTaskType.Daily : PageTaskType.Weekly);

    public override void SetData()
    {
        figure.ShowSingleHero(Client.Hero[keeper]!);
        UpdateTaskInfo();
    }

    public override void Renew() => UpdateTaskInfo();

    public void ChooseTab(int place)
    {
        Kept.Page = (PageTaskType)place;
        Kept.Place = new();
        UpdateTaskInfo();
    }

    /// <summary>Shows the page anew, and stays where its list was.</summary>
    public void UpdateTaskInfo()
    {
        shownHalfHour = NowHalfHour;
        var daily = Client.DailyTask;
        NotifyMark[] marks =
            [daily.DailyNotifyMark, daily.GoldNotifyMark, daily.ExpNotifyMark, daily.WeekTaskNotifyMark, daily.FindBackNotifyMark];
        foreach (var (dot, mark) in redPoints.Zip(marks)) dot.SetData(mark);
        tabs.Current = (int)CurTaskType;
        labSaying.Text = Saying;
        goRecommend.Active = Page == null;
        foreach (var page in new TaskPage[] { DailyAndGoldAndExp, WeeklyTask, FindBackReward }) page.SetShown(page == Page);
        DailyAndGoldAndExp.Type =
            CurTaskType switch { PageTaskType.Gold => DailyTaskType.Gold, PageTaskType.Exp => DailyTaskType.Exp, _ => DailyTaskType.None };
        takeAll.Show(() => Page?.Tasks ?? [], UpdateTaskInfo);
        if (Page != null) Page.RefreshData();
        else Fill(Recommend, daily.Recommended.OrderByDescending(static advice => advice.Function.Unlocked).ToList());
    }

    /// <summary>Fills the list of the present page.</summary>
    internal static void Fill(LoopListContent list, IList entries) => list.Refill(entries, Kept.Place);

    /// <summary>Lets stars fly from an entry into the page's score; what the task brings is shown when the first has landed.</summary>
    public Suspense DoMultiEffectOn(Node start)
    {
        for (int star = 0; star < Stars; star++) Fly(start, Page!.RewardScript.txtProgress.Node).Delay(star * BetweenStars);
        figure.Perform("greet");
        return new(this, FlightSeconds);
    }

    // Not while something lies over the page, such as the words on a reward that is held.
    protected override void OnCreate() => this.EachSecond(() =>
    {
        if (NowHalfHour != shownHalfHour && UI.Dialog.CurrentScreen == this) UpdateTaskInfo();
    });

    static long NowHalfHour => Client.System.NowTimeStamp / HalfHour;

    TaskPage? Page => CurTaskType switch
    {
        PageTaskType.Recommend => null,
        PageTaskType.Weekly => WeeklyTask,
        PageTaskType.FindBack => FindBackReward,
        _ => DailyAndGoldAndExp,
    };

    string Saying => CurTaskType switch
    {
        PageTaskType.Recommend => "不知道先做什么，就挑顺路的。都不顺路，就挑近的。",
        PageTaskType.Gold => "这几件给金币。不多，胜在天天有。",
        PageTaskType.Exp => "这几件长经验。经验这东西，坐着是不长的。",
        PageTaskType.Weekly => "这一页每周一翻篇。不急，但也别都留到周日。",
        PageTaskType.FindBack => "昨天落下的，花点元宝还能补。半价只得一半东西，活跃照算。",
        _ => $"每天早上{Client.System.DaytimeLineHour}点换一页。办一件记一笔，记够了就点一盏灯。",
    };

    static void Show(PageTaskType page)
    {
        if (!FeatureDoor.IsOpen(Client.DailyTask.GetFunc(TaskMode.DailyTask))) return;
        var opening = new Opening { Page = page };
        UI.Dialog.ShowUI<DailyTaskDialog>(ThisInfo, _ => Kept = opening);
    }

    Tween Fly(Node start, Node end)
    {
        var star = UI.LoadSceneObject(sky, "UI/Item/Tasks/TaskStar")!;
        Vector3 to = PlaceAt(end), from = PlaceAt(start);
        var bend = Vector3.Lerp(to, from, 0.65f) + Vector3.UnitX * Random.Shared.Next(1 - WidestSwing, WidestSwing + 1);
        return Tween.Number(this, 0, 1, FlightSeconds, way =>
                star.Position = Vector3.Lerp(Vector3.Lerp(from, bend, way), Vector3.Lerp(bend, to, way), way))
            .Ease(Easing.InOutSine).Then(() => star.Destroy());

        Vector3 PlaceAt(Node node)
        {
            star.WorldPosition = node.WorldPosition;
            return star.Position;
        }
    }

    sealed class Memory
    {
        public Opening Last = new();
    }

    sealed class Opening
    {
        public PageTaskType Page;
        public ListPlace Place = new();
    }
}

public sealed class DailyTaskName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.DailyTask.GetFunc(TaskMode.DailyTask);
    protected override NotifyMark? Notify => Client.DailyTask.DailyTaskNotifyMark;
    public override void Show() => DailyTaskDialog.Show();
}
