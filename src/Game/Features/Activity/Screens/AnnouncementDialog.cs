/*
 * Lists the activities of one type and shows the page of the chosen one. Show asks the server
 * first and then calls Open, which writes type, tab and choice into Memory before the dialog is
 * shown, because SetData builds everything from there. SetData settles the tab, filters the list
 * by it and hands one activity to ShowContent, which swaps the pages. A press on a tab comes back
 * through SetData, a press on a list item goes straight to ShowContent.
 */
namespace GameUI;

/// <summary>The board of the usual activities, under tabs, or of the festivals: their list, and the page of the chosen one.</summary>
public sealed class AnnouncementDialog : DialogUI
{
    const string UsualPage = "AnnouncementContent_1";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Activity, [BackGroundNoClick, "UI/Dialog/Activity/AnnouncementDialog"]);

    /// <summary>
    /// The order decides which tab opens when none is kept, and a tab that is missing here is never
    /// offered.
    /// </summary>
    static readonly ActivityShowTab[] preferred = [ActivityShowTab.Daily, ActivityShowTab.TimeLimit, ActivityShowTab.Newbie];

    public LoopListContent scrollContent = null!;
    public Label txtTitle = null!;
    public Node goList = null!, goEmpty = null!, goContent = null!, goFestivalTop = null!;
    public TabBar tabs = null!;
    public List<AnnouncementToggles> toggleses = [];
    public CharacterRotate figure = null!;

    /// <summary>The hero who welcomes to the festivals.</summary>
    public int host;

    /// <summary>
    /// Pages by prefab name. Activities with the same prefab share one page, so it must be filled
    /// anew at each choice.
    /// </summary>
    readonly Dictionary<string, AnnouncementContent> activityContentDict = [];
    AnnouncementContent? nowContent;

    public static AnnouncementDialog? instance => UI.Dialog.GetBaseUI<AnnouncementDialog>(ThisInfo.Type);

    /// <summary>The activity whose page is shown.</summary>
    public static ActivityInfo? Chosen => Kept.Chosen;

    public static void Show() => Show(ActivityType.Normal);

    /// <summary>Asks what is new, and opens; at one of the server's activities, if its number is given.</summary>
    public static void Show(ActivityType type, int activityID = 0) => Client.Activity.QueryActivity(isDone =>
    {
        if (isDone) Open(type, Client.Activity[activityID]);
        else TextTip.ShowFailed("一大波活动正在袭来...");
    });

    /// <summary>Opens at once with what is known.</summary>
    public static void Open(ActivityType type, ActivityInfo? activity = null)
    {
        Kept.Type = type;
        // Null without an activity; InitToggleses then takes the first tab in use.
        Kept.Tab = activity?.Tab;
        Kept.Chosen = activity;
        Kept.Places.Clear();
        UI.Dialog.ShowUI<AnnouncementDialog>(ThisInfo);
    }

    public override void SetData()
    {
        var listed = Client.Activity.GetActivityList(Kept.Type);
        bool isFestival = Kept.Type == ActivityType.Festival;
        txtTitle.Text = isFestival ? "节日活动" : "福利活动";
        goFestivalTop.Active = isFestival;
        if (isFestival) figure.ShowSingleHero(Client.Hero[host]!);
        // Needs the list of all tabs, and settles Kept.Tab, by which the next line thins that
        // list. Festivals pass no tabs and aren't filtered.
        InitToggleses(isFestival ? [] : [.. preferred.Where(tab => listed.Exists(activity => activity.Tab == tab))]);
        if (!isFestival) listed.RemoveAll(static activity => activity.Tab != Kept.Tab);
        goList.Active = listed.Count > 0;
        goEmpty.Active = listed.Count == 0;
        if (listed.Count == 0) return;
        // Compared by module and number, not as objects, so the choice is found again even if the
        // list holds a new object for it. If it is gone, the first one is shown.
        ShowContent(listed.Find(static activity => (activity.Module, activity.ID) == (Chosen?.Module, Chosen?.ID)) ?? listed[0]);
        // Comes after ShowContent, which has just set Chosen. Each tab has its own scroll place.
        scrollContent.Refill(listed, Kept.PlaceOf(tabs.Current), Chosen);
    }

    public void ChooseTab(int place)
    {
        // The tab bar's places must be in the same order as toggleses.
        Kept.Tab = toggleses[place].itemClass;
        SetData();
    }

    public void ShowContent(ActivityInfo activity)
    {
        Kept.Chosen = activity;
        // A page forgets its activity when it is disabled, so hiding must come before the new
        // activity is handed over, even where one page serves both.
        nowContent.SetShown(false);
        string name = activity.Prefab == "" ? UsualPage : activity.Prefab;
        if (!activityContentDict.TryGetValue(name, out nowContent))
            nowContent = activityContentDict[name] = UI.LoadMenuAsSceneObject(goContent, name)!.Get<AnnouncementContent>()!;
        nowContent.SetShown(true);
        nowContent.ShowContent(activity);
        scrollContent.RefreshItemData();
    }

    public override void Renew()
    {
        // A page that still shows an activity is only redrawn, which keeps tab, choice and list as
        // they are. Otherwise all is built again.
        if (nowContent is not { IsWorking: true, info: not null }) SetData();
        else nowContent.UpdateInfo();
    }

    protected override void OnCreate() => this.Hear(SetData, EventEnum.System_ActivityInited);

    static Memory Kept => UI.Dialog.Remember<Memory>();

    void InitToggleses(List<ActivityShowTab> inUse)
    {
        // A kept tab stays while it has activities. If it is Daily and only TimeLimit and Newbie
        // have some, it becomes TimeLimit.
        if (inUse.Count > 0 && (Kept.Tab is not { } tab || !inUse.Contains(tab))) Kept.Tab = inUse[0];
        var last = toggleses.FindLast(toggle => inUse.Contains(toggle.itemClass));
        foreach (var toggle in toggleses) toggle.SetData(inUse.Contains(toggle.itemClass), toggle == last);
        // Gives -1 when no tab is kept, as for festivals opened without an activity.
        tabs.Current = toggleses.FindIndex(static toggle => toggle.itemClass == Kept.Tab);
    }

    sealed class Memory
    {
        public readonly Dictionary<int, ListPlace> Places = [];
        public ActivityType Type;
        public ActivityShowTab? Tab;
        public ActivityInfo? Chosen;

        public ListPlace PlaceOf(int tab) => Places.TryGetValue(tab, out var place) ? place : Places[tab] = new();
    }
}

/// <summary>A tab of the board; from the last one hangs a tassel.</summary>
public sealed class AnnouncementToggles : Component
{
    public ActivityShowTab itemClass;
    public CommonRedPoint redPoint = null!;
    public Node Liusu = null!;

    public void SetData(bool isInUse, bool isLast)
    {
        Node.Active = isInUse;
        Liusu.Active = isLast;
        redPoint.SetData(isInUse ? Client.Activity.GetTabMark(itemClass) : null);
    }
}

/// <summary>An activity in the board's list.</summary>
public sealed class AnnouncementItem : ListItem<ActivityInfo>
{
    public Picture sprIcon = null!;
    public Label labTitle = null!, labLimitTime = null!;
    public CommonRedPoint redPoint = null!;
    public Node goChosen = null!;

    public override void RefreshData()
    {
        sprIcon.Show(Info.Icon);
        labTitle.Text = CommonUtil.GetText(Info.Title);
        ShowState();
        // Comparing objects is enough here, since ShowContent sets Chosen to the very object that
        // the list holds.
        goChosen.Active = Info == AnnouncementDialog.Chosen;
        redPoint.SetData(Info.NotifyMark);
    }

    public void Choose() => AnnouncementDialog.instance!.ShowContent(Info);

    protected override void OnCreate()
    {
        base.OnCreate();
        this.EachSecond(() => { if (Info is not null) ShowState(); });
    }

    void ShowState()
    {
        labLimitTime.Text = Info.GetStateDesc();
        labLimitTime.Color = Info.GetState() switch
        {
            ActivityState.Before => UIData.ComDarkGreen,
            ActivityState.Started => UIData.ComDarkRed,
            _ => new(0.5f, 0.5f, 0.5f),
        };
    }
}
