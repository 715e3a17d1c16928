using OrvPlugin.Focus;
using OrvPlugin.UI;

namespace GameUI;

/// <summary>A stop on a chapter's way: a level that is played once, or none.</summary>
public class GameLevelButton : Component, IClickable
{
    public Button levelIcon = null!;
    public Picture stateBall = null!;
    public Label labName = null!;
    public Node goSelected = null!, mainTask = null!, mainTaskEffect = null!;

    [NotASetting] public CampaignInfo? info { get; private set; }

    public virtual void SetGameLevelData(CampaignInfo? info, bool isNewLevel)
    {
        this.info = info;
        TakesClicks = isNewLevel;
        // Neither arrow nor mark may lead to a refusal.
        bool isNext = isNewLevel && info is { WaitsForStory: false } && LevelOffer.Of(info) is { IsTooEarly: false };
        goSelected.Active = isNext;
        var focus = levelIcon.Node.GetOrAdd<FocusItem>();
        focus.FirstFocus = isNext;
        focus.News = isNext ? $"level {info!.Data.MapID}" : "";
        labName.Text = info?.Data.MapName ?? "";
        labName.Node.Parent!.Active = info is not null;
        ShowBall(isGreen: !isNewLevel);
        levelIcon.SetGrey(info is { Unlocked: false } or { WaitsForStory: true });
        MarkTask();
    }

    public void Choose()
    {
        if (info is not GuildCampaignInfo raid) EnterGameLevel();
        else raid.QueryPrepare(isDone =>
        {
            if (!isDone) return;
            if (raid.PrepareState != CampaignPrepareState.NotOpen) GameLevelInfoDialog.Show(raid, false, -1);
            else AdventureLevelBoard.instanceShow?.FollowGuild(); // a new run has begun meanwhile
        });
    }

    /// <summary>A press on the name is one on the button, or says why that takes none.</summary>
    public void OnClick(Pointer pointer)
    {
        if (levelIcon.Enabled) levelIcon.Click();
        else TextTip.Show(info is null ? "这盏灯只照路，没有关卡" : info.Unlocked ? "此关已通过，往前走吧" : "此关卡尚未解锁");
    }

    public virtual void EnterGameLevel()
    {
        if (!info!.Unlocked) TextTip.Show("此关卡尚未解锁");
        else if (info.WaitsForStory) TellOfTask();
        else GameLevelInfoDialog.Show(info, false, -1);
    }

    // A button that isn't usable would turn grey, and lanterns that are passed stay lit.
    protected bool TakesClicks { set => levelIcon.Enabled = value; }

    protected void ShowBall(bool isGreen) => stateBall.Show(AtlasManager.UIAtlasName, isGreen ? "Icon_UI_Ball_Green" : "Icon_UI_Ball_Red");

    // Whether a task leads here, and whether it is the story's.
    void MarkTask()
    {
        bool isTask = UIInfo.IsTasking && info?.Data.MapID == UIInfo.CampaignTaskID;
        var story = Client.MainTask.CurTaskInfo;
        bool isStory = isTask && story is { IsCamPaignTask: true, mTaskData: { } goal } && goal.GoalParam == $"{UIInfo.CampaignTaskID}";
        bool isWon = isStory && story.State is TaskState.Completed or TaskState.Rewarded; // its reward waits for the main screen
        mainTaskEffect.Active = isTask && !isWon;
        mainTask.Active = isStory && !isWon;
    }

    void TellOfTask() => TextTip.Show(Client.MainTask.CurTaskInfo switch
    {
        var task when task.NextCampaignId == info!.Data.MapID => task.WhyWaits("该关卡"),
        { NextCampaignTask: { } next } => $"完成{next.ID}后解锁",
        _ => "此关卡尚未解锁",
    });
}

/// <summary>A level that can be played again, with its chief and its stars.</summary>
public sealed class GameLevelBoss : GameLevelButton
{
    public Picture imgBoss = null!;
    public StarRow stars = null!;

    /// <summary>How far the guild has worn its bosses down.</summary>
    public ProgressBar Progress = null!;

    public Label ProgressText = null!;

    public override void SetGameLevelData(CampaignInfo? info, bool isNewLevel)
    {
        if (info is null) return;
        base.SetGameLevelData(info, isNewLevel);
        TakesClicks = info.Unlocked;
        imgBoss.Show(info.Data.GetBossInfo()?.Icon.Content);
        ShowBall(isGreen: info.Unlocked && !isNewLevel);
        if (UIInfo.IsTasking && info.Data.MapID > UIInfo.CampaignTaskID) goSelected.Active = false;

        stars.Value = !info.IsGuild ? info.ClearRank : info.Progress >= 1 ? CampaignInfo.AllStars : 0;
        stars.SetShown(stars.Value > 0);
        Progress.SetShown(info is { IsGuild: true, Unlocked: true, Progress: < 1 });
        Progress.Value = info.Progress;
        ProgressText.Text = FormattableString.Invariant($"{info.Progress * 100:0.00}%");
    }
}
