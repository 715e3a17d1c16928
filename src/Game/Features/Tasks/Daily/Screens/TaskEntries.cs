/*
 * Fills the rows of the daily screen and carries out their buttons: tasks to claim or go to,
 * yesterday's tasks with a price, and recommended features. Rows draw themselves from `Info` in
 * `RefreshData` and find the surrounding `DailyTaskDialog` through their node when they need its
 * effects, its find-back page or its closing. A task row also hands its task to its go button,
 * which chooses between a hint, a walk to an NPC and a screen. Claims and purchases end in a
 * refresh of the whole dialog rather than of the single row.
 */
namespace GameUI;

/// <summary>A daily or weekly task.</summary>
public sealed class TaskListItem : TaskSlip
{
    public Label txtActivity = null!;

    protected override UiRect? EndOfWords => null; // the seal lies there

    /// <summary>
    /// The go button must get its task first: `ShowPaid` asks it for `LeadsSomewhere`, which reads
    /// `Task` and would fail on null.
    /// </summary>
    public override void RefreshData()
    {
        ((DailyTaskGotoButton)goToButton).Task = (RecurringTaskInfo)Info;
        base.RefreshData();
        if (Info.State == TaskState.Rewarded) ShowPaid();
        txtActivity.Text = Info.Data.ScoreGet == 0 ? "" : $"活跃+{UIData.StrColorDarkGreen}{Info.Data.ScoreGet}{UIData.StrColorEnd}";
    }

    public override void Receive()
    {
        if (!Info.CanGetReward) return;
        // Stars fly only for a task that gives score; otherwise the claim gets null. The callback
        // asks for the dialog's current instance, since the dialog may be gone when the reply
        // comes.
        var stars = Info.Data.ScoreGet > 0 ? Node.GetAbove<DailyTaskDialog>()!.DoMultiEffectOn(receiveButton) : null;
        Claim(Info, static () => DailyTaskDialog.instance?.UpdateTaskInfo(), stars);
    }

    // What was done can be done again, but a meal is eaten, and a week's task isn't looked for any more.
    void ShowPaid()
    {
        // A weekly task doesn't match this pattern, so it counts as no meal and gets its progress
        // text, yet its go button is hidden by the type test below.
        bool isMeal = Info is DailyTaskInfo { dailyTask.IsMeal: true };
        if (!isMeal) labProgress.Text = Info.ProgressStr;
        goToButton.SetShown(Info is DailyTaskInfo && !isMeal && goToButton.LeadsSomewhere);
    }
}

/// <summary>The way to a daily or weekly task, which may be a walk through the city.</summary>
public sealed class DailyTaskGotoButton : TaskGoToButton
{
    [NotASetting] public RecurringTaskInfo Task { get; set; } = null!;

    /// <summary>
    /// A scene counts as a destination by itself, even where the base knows of no screen to open.
    /// </summary>
    public override bool LeadsSomewhere => Task.Data.GotoSceneID != 0 || base.LeadsSomewhere;

    public override void OnClick(Pointer pointer)
    {
        // The lock is tested first, so that a locked task neither starts a walk nor opens a
        // screen.
        if (Task.State == TaskState.Locked) TextTip.Show($"此功能未开放，达到{Task.Data.RequireLevel}级后开启");
        else if (Guide is { } npc) Game.UIInterface.LeaveFor(npc);
        else base.OnClick(pointer);
    }

    /// <summary>Who leads to where it is done; null where a screen does.</summary>
    int? Guide => Task.Data.GotoSceneID != 0 ? Task.Data.GotoNPCID
        : (strGotoViewName, strGotoViewArgs) != (nameof(AdventureLevelBoard), "") ? null
        : Client.Campaign.GetChapterToFight(CampaignType.Normal)?.NpcId;
}

/// <summary>A task of yesterday with its price.</summary>
public sealed class FindBackListItem : ListItem<UnFinishTaskInfo>
{
    public Label txtName = null!, txtCount = null!, txtPrice = null!, txtLiveness = null!, txtDescription = null!, txtGoods = null!;
    public Picture sprItemIcon = null!;

    /// <summary>
    /// Looked up at each use, so prices and goods follow the page's present half-price choice.
    /// </summary>
    FindBackReward Page => Node.GetAbove<DailyTaskDialog>()!.FindBackReward;

    protected override string KnownAs => LayoutParts.TextOf(Info.Data.ID);

    public override void RefreshData()
    {
        sprItemIcon.Show(Info.Data.Icon);
        txtName.Text = Info.Data.Name;
        txtDescription.Text = Info.Data.Description;
        txtGoods.Text = Info.Promise(Page.IsHalf);
        txtLiveness.Text = $"活跃+{Info.Data.ScoreGet}";
        txtCount.Text = $"× {Info.PaidUnits}次";
        // The price of one unit, not rounded: a cost of 5 shows 2.5 at half. What is charged is
        // rounded up on the sum instead, so three units cost 15 whole and 8 at half.
        txtPrice.Text = $"{Info.dailyTask.FindCost * (Page.IsHalf ? 0.5f : 1)}";
    }

    public void OnFindBackClicked() => Page.FindBack(Info, txtPrice.Node);
}

/// <summary>A feature that is worth a visit today.</summary>
public sealed class RecommendListItem : ListItem<RecommendData>
{
    public Picture imgFunc = null!;
    public Label txtFunc = null!, txtDescription = null!;
    public Button btnGo = null!;

    protected override string KnownAs => Info.Function.FuncName;

    public override void RefreshData()
    {
        var func = Info.Function;
        imgFunc.Show(func.Icon);
        imgFunc.SetGrey(!func.Unlocked);
        btnGo.SetGrey(!func.Unlocked);
        txtFunc.Text = func.DisplayName;
        txtDescription.Text = func.WhyLocked ?? Info.Description;
        // Has to follow the line above, because it may replace the description just written.
        FollowClock();
    }

    public void OnGotoBtnClicked()
    {
        if (Info.Function.WhyLocked is { } why)
        {
            TextTip.Show($"此功能未开放，{why}");
            return;
        }
        var entrance = Info.Entrance;
        string screen = Info.GotoViewName;
        string arguments = Info.GotoViewArgs;
        // An entrance takes precedence over a named screen, and this path returns without closing
        // the dialog here.
        if (entrance != EntranceType.None)
        {
            Game.UIInterface.GoToThePositionAndDisplayEntrance(entrance);
            return;
        }
        Node.GetAbove<DailyTaskDialog>()!.CloseScreen();
        TaskGoToButton.Follow(screen, arguments, isOver: false);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        this.EachSecond(FollowClock);
    }

    // Some tell instead when they begin or end.
    void FollowClock()
    {
        // The timer starts when the row is created, so it can tick before `Info` is set. A locked
        // feature is passed over too, which keeps the reason for the lock in the text.
        if (Info?.Function is not { Unlocked: true } feature) return;
        if (feature.FuncName == "WorldBoss") txtDescription.Text = WorldBossDoors.Recommendation;
        // Until a season is known, the ordinary description stays.
        if (feature.FuncName == "PinnacleArena" && Client.PinnacleArena.SeasonID > 0) txtDescription.Text = PinnacleArenaBoard.SeasonText;
    }
}
