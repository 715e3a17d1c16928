/*
 * Draws the guild campaign's chests, progress bar and reset button on a chapter's map, and handles
 * taps on them. Refresh fills them from the chapter's levels and the state that ModCampaign keeps;
 * a chest remembers only its place and reads its state there. A reset and the opening of a
 * finished chest take two steps: the tap checks what is known, then FollowGuild is given a
 * callback that checks again before the realm is asked.
 */
namespace GameUI;

/// <summary>What a chapter's map has for the guild's campaign: its chests, the reset, the ranking and the rules.</summary>
public sealed class GuildRaidControls : Component
{
    public List<TeamCampRewardItem> chests = [];
    public ProgressBar bar = null!;
    public Button goResetTeam = null!;

    static ModCampaign Campaign => Client.Campaign;

    /// <summary>
    /// Null means that a reset is allowed. An unfinished run is named before a missing rank, and a
    /// player without a guild fails the pattern and gets the rank's message.
    /// </summary>
    static string? WhyNoReset => !Campaign.NowTeamCampResetEnable ? "当前帮会副本完成后才可以重置！"
        : Client.Me.Guild is not { MyDuty: >= GuildDuty.Elder } ? "只有帮主或长老才能重置帮会副本，快叫他来重置吧！" : null;

    public void Refresh(ChapterData chapter)
    {
        var levels = chapter.Campaigns.Values;
        chests.ShowEach([.. Enumerable.Range(0, Campaign.TeamCampRewardsState.Count)], static (chest, index) => chest.InitData(index));
        // Each level weighs the same: 1, 1, 0.5 and 0 give 0.625. Average throws on an empty
        // sequence, so a chapter needs at least one level.
        bar.Value = levels.Average(static level => level.Progress);
        goResetTeam.SetGrey(WhyNoReset is not null);
    }

    public void BtnDamageRanking() => Client.Leaderboard.GetTeamDamageLeaderBoard(static (isThere, leaders) =>
    {
        if (isThere) CommonRankingBoard.Show("伤害排名", ListItemName.DamageRankingItem, leaders);
    });

    public void ShowDamageRankingRule() => GuildRaidsRuleDialog.Show();

    public void ResetTeamCampaign()
    {
        if (WhyNoReset is { } why) TextTip.Show(why);
        else NoticeTip.Show(NoticeTipData.Loss("重置副本将清空当前进度和奖励，是否继续",
            static () => AdventureLevelBoard.instanceShow?.FollowGuild(ResetUnlessDone)));
    }

    // Another officer may have begun the next run since the player looked, and that one stays.
    static void ResetUnlessDone()
    {
        if (Campaign.NowTeamCampResetEnable) Campaign.ResetTeamCampaign(static isDone =>
        {
            if (isDone) AdventureLevelBoard.instanceShow?.ShowGuildProgress();
        });
    }
}

/// <summary>The chest for one of the chapter's levels.</summary>
public sealed class TeamCampRewardItem : Component
{
    int index;

    public Picture goNormal = null!;
    public Node goOpen = null!, goOpenEffect = null!;
    public TimedMotion aniOpen = null!;

    /// <summary>
    /// Read afresh at each use, since ModCampaign replaces the whole list with a progress reply.
    /// The picture follows only when InitData runs again.
    /// </summary>
    TaskState State => Client.Campaign.TeamCampRewardsState[index];

    /// <param name="place">From 0.</param>
    public void InitData(int place)
    {
        index = place;
        // Two flags tell four looks apart: Locked is closed and grey, Doing closed and plain,
        // Completed closed with effect and motion, Rewarded open.
        bool isReady = State == TaskState.Completed, isOpen = State == TaskState.Rewarded;
        goNormal.SetShown(!isOpen);
        goNormal.SetGrey(State == TaskState.Locked);
        goOpen.Active = isOpen;
        goOpenEffect.Active = isReady;
        aniOpen.Enabled = isReady;
        if (!isReady) aniOpen.Progress = 0.5f; // half way it stands upright
    }

    public void Open()
    {
        var held = Client.Campaign.GetTeamRewardList(index);
        switch (State)
        {
            case TaskState.Locked: TextTip.Show("任务尚未开启"); break;
            case TaskState.Doing: TaskRewardListDialog.Show("奖励", held.ConvertAll(static reward => new RewardItemInfo(reward))); break;
            case TaskState.Completed: AdventureLevelBoard.instanceShow?.FollowGuild(TakeRewards); break;
            case TaskState.Rewarded: TextTip.Show("已领取该奖励"); break;
        }
    }

    // Once the next run has begun, what the chest held has come by mail.
    void TakeRewards()
    {
        if (State == TaskState.Completed) Client.Campaign.GetTeamCampaignReward(index, ShowRewards);
    }

    void ShowRewards(bool isDone, List<RewardItemInfo>? rewards)
    {
        if (!isDone) return;
        // The state is already Rewarded here, so the chest is redrawn open. The dialog comes even
        // if the chest is gone, because the player has the items by then; rewards is null only
        // after a failure.
        if (!IsDestroyed) InitData(index);
        GetItemDialog.Show("任务完成", rewards!, GetItemDialog.strContentTips[1]);
    }
}

public sealed class GuildRaidsRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_GuildRaidsRule, [BackGround, "UI/Dialog/Guild/GuildRaidsRuleDialog"]);

    protected override string FuncName => "Campaign.Guild";

    public static void Show() => UI.Dialog.ShowUI<GuildRaidsRuleDialog>(ThisInfo);
}
