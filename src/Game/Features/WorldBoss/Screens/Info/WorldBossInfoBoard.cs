/*
 * Shows one field in info and keeps it fresh by three routes: events redraw the figures at the
 * top, a timer asks for the leaders, and each frame updates the time and the buttons. The field on
 * show may differ from WorldBossBoard.ShowWorldBossInfo, which is the current one. When the shown
 * field has closed and the current one is open, the board enters the new one and, if that
 * succeeds, fills itself again through SetData.
 */
namespace GameUI;

/// <summary>How things stand in an open field: the boss, the leaders, the player's own part, and the way into the next fight.</summary>
public sealed class WorldBossInfoBoard : DialogUI
{
    /// <summary>
    /// LookSeconds serves both as the pause between two looks at the leaders and as the least time
    /// between two tries to enter the next field.
    /// </summary>
    const float LookSeconds = 10, TallestFigure = 2.45f;

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_WorldBossInfo, [MenuBackground, "UI/Dialog/WorldBoss/WorldBossInfoBoard"])
        {
            SortIndex = 0
        };

    static readonly EventEnum[] news =
        [EventEnum.Game_WorldBoss_OnDamageChange, EventEnum.Game_WorldBoss_OnRankingChange, EventEnum.Game_WorldBoss_GemRevive];

    /// <summary>
    /// Null as long as there is no field to show; the methods that redraw then do nothing.
    /// </summary>
    WorldBossInfo? info;
    double nextTry;

    public Label labTitle = null!, labTime = null!, labBossName = null!, labRewardLv = null!, labNextLv = null!;
    public Label labMyDamage = null!, labMyRank = null!, labMyTimes = null!;
    public Label labRelifeTime = null!, labRelifeCost = null!, labButtonText = null!;
    public Node goRelife = null!, goNobody = null!;
    public CommonPlayerIcon myIcon = null!;
    public CharacterRotate figure = null!;
    public ProgressBar bar = null!;
    public LoopListContent rankList = null!;
    public WorldBossBuffIcon[] buffList = [];
    public Button[] ways = [];

    public static void Show() => UI.Dialog.ShowUI<WorldBossInfoBoard>(ThisInfo);

    public override void SetData()
    {
        labTitle.Text = Client.WorldBoss.GetFunc()!.DisplayName;
        if ((info = WorldBossBoard.ShowWorldBossInfo) is null) return;
        myIcon.SetData(Client.Me);
        labBossName.Text = info.Data.Boss.Name;
        figure.ShowSingleHero(info.Data.Boss);
        figure.ShrinkTo(TallestFigure);
        buffList.ShowEach(ModBoss.GetBuffList(), static (icon, buff) => icon.SetData(buff));
        SetTopData();
        SetRankList();
    }

    public void ChangeTeam() => WorldBossDoors.Prepare();
    public void ShowNowReward() => WorldBossRewardTipDialog.Show();
    public void ShowBuffList() => WorldBossBuffDialog.Show();

    protected override void OnStart() => Every(LookSeconds, SetRankList);

    protected override void OnCreate()
    {
        this.Hear(SetTopData, news);
        this.EachSecond(GoOverToNextField);
    }

    protected override void OnFrame()
    {
        if (info is null) return;
        labTime.Text = CommonUtil.GetSimpleFormatTime(info.TimeBeforeClose);
        // Goes by the current field, not by the one on show, and having none counts as sealed too.
        bool isSealed = WorldBossBoard.ShowWorldBossInfo is not { IsOpening: true };
        foreach (var way in ways) way.SetGrey(isSealed);
        // With 12 seconds of team wait left, the revival and its count are shown and the button
        // offers to revive; at 0 they vanish and it offers to start.
        goRelife.Active = info.TeamReviveCD > 0;
        labRelifeTime.Write(info.TeamReviveCD);
        labButtonText.Text = goRelife.Active ? "立即复活" : "开始挑战";
    }

    // Until the seal opens again the board shows how it ended.
    void GoOverToNextField()
    {
        if (info is not { IsOpening: false } || WorldBossBoard.ShowWorldBossInfo is not { IsOpening: true } next) return;
        if (Time.RealNow < nextTry) return;
        // Set before the request, so the check that runs each second doesn't ask again while an
        // answer is awaited. A failed entry is tried again after 10 seconds.
        nextTry = Time.RealNow + LookSeconds;
        // The answer may come when the board is no longer in use, hence IsWorking. SetData then
        // takes the current field anew.
        next.Enter(isIn => { if (isIn && IsWorking) SetData(); });
    }

    void SetTopData()
    {
        if (info is null) return;
        bar.Value = info.LifeLeft;
        labNextLv.Text = $"当前级别血量剩余：{BossWords.Percent(info.LifeLeft)}";
        labRewardLv.Text = $"Lv {info.CurrentDamageLevel}";
        labMyRank.Text = BossWords.Place(info.Ranking);
        labMyDamage.WriteLarge(info.MyDamage);
        labMyTimes.Write(info.PlayedTimes);
        labRelifeCost.Write(info.GemReviveCost);
    }

    void SetRankList()
    {
        // Only an open field that has been entered is asked for new leaders. Otherwise the rows
        // stay as they are, and just the sign for an empty ranking is set from what the field
        // already holds.
        if (info is { IsOpening: true, IsEnter: true } open && IsWorking) open.UpdateLeader(_ => ShowLeaders(open));
        else if (info is not null) goNobody.Active = info.Leader.Count == 0;
    }

    void ShowLeaders(BossInfo field)
    {
        // The answer can arrive after the board is gone, and its labels and list must not be
        // touched then.
        if (IsDestroyed) return;
        goNobody.Active = field.Leader.Count == 0;
        rankList.Refill(field.Leader, popsUp: true);
    }
}

/// <summary>One of a field's leaders; the first three have medals.</summary>
public sealed class WorldBossRankItem : BaseLoopListItem
{
    public CommonPlayerIcon icon = null!;
    public Picture[] labTopThree = [];
    public Label labRanking = null!, lblDamage = null!;

    /// <summary>Marks the player's own row.</summary>
    public Node goHalo = null!;

    public override void OnSetItemData(int index, object obj)
    {
        // The list must be filled with BossLeaderPlayer, or the cast below throws.
        base.OnSetItemData(index, obj);
        SetItemData((BossLeaderPlayer)obj);
    }

    public void SetItemData(BossLeaderPlayer info)
    {
        icon.SetData(info);
        // Places count from 0 and rankings from 1: a ranking of 2 lights only the medal at index
        // 1, and a ranking of 4 lights none. Each medal is set either way, so none is left over
        // from an earlier leader.
        foreach (var (place, medal) in labTopThree.Index()) medal.SetShown(info.Ranking == place + 1);
        labRanking.Write(info.Ranking);
        lblDamage.WriteLarge(info.TotalDamage);
        goHalo.Active = info.IsMe;
    }
}
