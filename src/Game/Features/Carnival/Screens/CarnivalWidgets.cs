/*
 * The parts of the carnival's dialog: a day's lantern, an entry's tab and the main reward. The
 * dialog hands each its data and calls again after a change; a lantern that is pressed finds the
 * dialog above it and has it show its day.
 */
namespace GameUI;

/// <summary>The lantern of a day; it is dark until the day has come.</summary>
public sealed class NewServerActivityItem : ListItem<CarnivalDayActivity>
{
    public Picture BtnThis = null!;
    public Label labTitle = null!;
    public CommonRedPoint redPoint = null!;
    public Node goChosen = null!;

    bool CanShow => Info.IsBegin && Client.Carnival.Activity is { IsBegin: true };

    public override void RefreshData()
    {
        labTitle.Text = Info.Name;
        BtnThis.SetGrey(!CanShow);
        // Compared with the dialog's static day, so that has to be set before the lanterns are
        // refreshed.
        goChosen.Active = CanShow && Info == NewServerActivityDialog.info;
        redPoint.SetData(Info.NotifyMark);
    }

    public void Choose()
    {
        if (CanShow) Node.GetAbove<NewServerActivityDialog>()!.ShowDay(Info);
        else TextTip.Show("活动未开启");
    }
}

/// <summary>The tab of one of a day's entries.</summary>
public sealed class NewServerActivityToggle : Component
{
    public CommonRedPoint redPoint = null!;

    readonly List<Label> captions = [];

    public void SetData(ActivityInfo entry)
    {
        // The labels are gathered once and kept, so later calls only write the new title into
        // them.
        if (captions.Count == 0) Node.GetAllBelow(captions);
        foreach (var caption in captions) caption.Text = entry.Title;
        redPoint.SetData(entry.NotifyMark);
    }
}

/// <summary>The main reward, and how much of it is earned.</summary>
public sealed class NewServerActivityReward : Component
{
    public CommonItemIcon ItemIcon = null!;
    public Label txtDesc = null!, txtProgress = null!, txtButton = null!;
    public ProgressBar sliProgress = null!;
    public Button button = null!;
    public Node goReady = null!;

    public void SetInfo(CarnivalActivity carnival)
    {
        int progress = carnival.TaskProgress;
        int goal = carnival.taskGoal;
        ItemIcon.SetItemIconData(carnival.ItemReward.Data, null);
        txtDesc.Text = carnival.Detail;
        txtProgress.Text = $"{progress}/{goal}";
        // A carnival without tasks has the goal 0, and 0/0 would give no number. With 3 of 12 the
        // bar stands at 0.25.
        sliProgress.Value = goal == 0 ? 0 : (float)progress / goal;
        goReady.Active = carnival.CanGetReward;
        txtButton.Text = carnival.HasGetReward ? "已领取" : "领取";
        button.SetGrey(!goReady.Active);
    }
}
