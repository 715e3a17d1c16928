/*
 * Shows the carnival and lets the player go through days and entries and claim the main reward.
 * Show fetches the carnival first and opens the dialog only if it can be shown. SetData fills
 * everything, then goes down through ShowDay to TogActivity, which lists the tasks. The chosen day
 * and entry are kept in a Memory outside the dialog's fields, so a refresh comes back to them.
 * SetData also runs whenever the module tells that the carnival was taken.
 */
namespace GameUI;

/// <summary>The carnival: a lantern for each day, that day's entries under tabs, and the main reward beside them.</summary>
public sealed class NewServerActivityDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_NewServerActivity,
        [BackGround, "UI/Dialog/Activity/NewServerActivityDialog"]) { IsOnCloseClear = true };

    public Label txtTitle = null!, txtTime = null!;
    public LoopListContent ListContent = null!;
    public TabBar togActivity = null!;
    public List<NewServerActivityToggle> ActivityToggles = [];
    public ActivityRows rows = null!;
    public NewServerActivityReward ActivityReward = null!;
    public Node goAllEmpty = null!, goInfos = null!, goDayEmpty = null!;

    CarnivalActivity carnival = null!;

    /// <summary>The day that is shown.</summary>
    public static CarnivalDayActivity? info => Kept.Day;

    public static void Show() => Client.Carnival.GetCarnival(isDone =>
    {
        // Forgetting the day makes a newly opened dialog start with the day that began last.
        Kept.Day = null;
        if (isDone && Client.Carnival.CanShow) UI.Dialog.ShowUI<NewServerActivityDialog>(ThisInfo);
        else TextTip.ShowFailed(Client.Carnival.GetFunc()?.Description ?? "");
    });

    public override void SetData()
    {
        if (Client.Carnival.Activity is not { } held)
        {
            UI.Dialog.AfterChange(CloseScreen); // it has ended meanwhile
            return;
        }
        carnival = held;
        txtTitle.Text = carnival.Title;
        txtTime.Text = $"<color=#00680f>活动时间：</color>{carnival.GetTimeDesc(ActivityTimeType.Normal)}";
        var days = carnival.DayActivites;
        goAllEmpty.Active = days.Count == 0;
        goInfos.Active = days.Count > 0;
        // LastDayActivity takes the first day when none has begun, and would throw on an empty
        // list.
        if (days.Count == 0) return;
        ActivityReward.SetInfo(carnival);
        ListContent.Refill(days);
        // A carnival that was replaced has new day objects, so the remembered day isn't among them
        // and the last begun day is shown, with its first entry.
        if (info is not null && days.Contains(info)) ShowDay(info, Kept.Entry);
        else ShowDay(carnival.LastDayActivity);
    }

    public override void Renew() => SetData();

    public void ShowDay(CarnivalDayActivity day, int entry = 0)
    {
        // Must come first: the lanterns compare themselves with this day when refreshed, and
        // TogActivity takes its entries from it.
        Kept.Day = day;
        ListContent.RefreshItemData();
        ListContent.KeepInSight(day);
        ActivityToggles.ShowEach(day.ActivityInfos, static (toggle, entry) => toggle.SetData(entry));
        TogActivity(entry);
    }

    public void TogActivity(int index)
    {
        togActivity.Current = Kept.Entry = index;
        // An index beyond the day's entries gives null, and with it an empty list and the note for
        // an empty day, not an exception.
        var entry = info!.ActivityInfos.ElementAtOrDefault(index);
        var tasks = entry?.GetTaskList() ?? [];
        goDayEmpty.Active = tasks.Count == 0;
        rows.Show(entry, tasks);
    }

    public void GetReward()
    {
        // Taken before the request, since SetData may have put another carnival into the field by
        // the time the reply comes.
        string title = $"{carnival.Title}奖励";
        if (!carnival.CanGetReward) TextTip.Show(carnival.HasGetReward ? "奖励已领取" : carnival.IsBegin ? "活动结束时可以领取奖励" : "当前无奖励可以领取");
        else carnival.GetReward((isDone, rewards) =>
        {
            if (!isDone) return;
            // The dialog may be gone when the reply comes; the rewards are shown all the same.
            if (!IsDestroyed) CloseScreen();
            GetItemDialog.Show(title, rewards!);
        });
    }

    protected override void OnCreate() => this.Hear(SetData, EventEnum.System_CarnivalInited);

    static Memory Kept => UI.Dialog.Remember<Memory>();

    sealed class Memory
    {
        public CarnivalDayActivity? Day;
        public int Entry;
    }
}

public sealed class CarnivalName : GlowingEntry
{
    public override bool IsShow => Client.Carnival.CanShow;

    public override SystemFunc? GetSystemFunc() => Client.Carnival.GetFunc();
    protected override NotifyMark? Notify => Client.Carnival.NotifyMark;
    public override void Show() => NewServerActivityDialog.Show();

    protected override void OnEnable()
    {
        base.OnEnable();
        if (Client.Carnival.Activity is { } carnival) txtName.Write(carnival.Title);
    }
}
