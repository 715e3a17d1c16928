/*
 * Shows the glory season and leads from its challenge button into a fight. GloryBoard draws what
 * ModGlory already holds, fetches the state and draws again. RankBoard ties its team, VIP, ticket
 * and challenge buttons to an open season; a challenge also needs a team and a play left before it
 * turns on GloryPrepareDialog, which counts a few seconds, has a rival picked and starts the duel.
 * KeptGloryTeam connects the team screen with ModGlory.Team and can lead back to the challenge
 * after a save.
 */
namespace GameUI;

/// <summary>The player's grade and chests beside the season's ranking. It fetches both whenever it appears.</summary>
public sealed class GloryBoard : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/Glory/GloryBoard";
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Glory, [MenuBackground, ITEM_NAME]) { SortIndex = 0 };

    public Label labTitle = null!;
    public IntegralBoard integralBoard = null!;
    public RankBoard rankBoard = null!;

    public static GloryBoard? Ins => UI.Dialog.GetBaseUI<GloryBoard>(ThisInfo.Type);

    public static void Show()
    {
        if (FeatureDoor.IsOpen(Client.Glory.GetFunc())) UI.Dialog.ShowUI<GloryBoard>(ThisInfo);
    }

    public override void SetData()
    {
        labTitle.Text = Client.Glory.GetFunc().DisplayName;
        // Draws the values from the last fetch at once, so the board isn't blank until the reply
        // redraws it.
        Redraw();
        UpdateInfos();
    }

    /// <summary>
    /// Redraws score and chests from what is held; it asks the server for nothing and leaves the
    /// ranking alone.
    /// </summary>
    public override void Renew() => integralBoard.UpdateInfo();

    public void UpdateInfos() => Client.Glory.RefreshInfo(isThere =>
    {
        // The reply can arrive after the board was destroyed, when its labels must no longer be
        // touched.
        if (!isThere || IsDestroyed) return;
        if (!Client.Glory.IsOpen) TextTip.Show(RankBoard.Closed);
        Redraw();
    });

    // To the server it looks like the end of a fight, so it waits until one that begins right now has closed the board.
    protected override void OnCreate() => this.Hear(() => Client.DataPack.AddCallBack(_ =>
    {
        if (!IsDestroyed) UpdateInfos();
    }), EventEnum.System_OverDay);

    void Redraw()
    {
        integralBoard.UpdateInfo();
        rankBoard.UpdateInfo();
    }
}

/// <summary>The season with its ranking, and the board's buttons.</summary>
public sealed class RankBoard : Component
{
    public const string Closed = "赛季还未开启";

    public Label Season = null!, LastTime = null!;
    public LoopListContent scrollContent = null!;
    public Node prepareDialog = null!;
    public Button ticket = null!, challenge = null!;

    static ModGlory Glory => Client.Glory;

    public static string TocharNum(int season) => season < 100 ? CommonUtil.GetChineseNum(season) : $"{season}";

    public void UpdateInfo()
    {
        Season.Text = $"第{TocharNum(Glory.season)}赛季";
        FollowClock();
        scrollContent.Refill(Glory.RankList, popsUp: true);
    }

    public void ChangeDefenceButtonClick() => InSeason(static () => WorldBossTeamBoard.Show(new KeptGloryTeam()));
    public void ShowVIP() => InSeason(static () => DiamondDialog.ShowVIP());
    public void BuyTicket() => InSeason(static () => TicketOffers.BuyTicket(Glory, static () => GloryBoard.Ins?.UpdateInfos(), "封神台"));
    public void MapButtonClick() => InSeason(Challenge);
    public void ShowRule() => GloryRuleDialog.Show();
    public void ShowBattleLog() => GloryLogDialog.Show();

    protected override void OnCreate() => this.EachSecond(FollowClock);

    void FollowClock()
    {
        // An EndTime of 0 means that no season was fetched yet. The countdown then stays blank and
        // the season doesn't count as closed, so the buttons' grey depends on the enter state
        // alone.
        bool isFetched = Glory.EndTime != 0, isClosed = isFetched && !Glory.IsOpen;
        LastTime.Text = !isFetched ? ""
            : Glory.IsOpen ? $"（距结束还有{CommonUtil.GetDayOrTime(Glory.TimeBoforeClose)}）"
            : $"（距下一场开始还有{CommonUtil.GetDayOrTime(Glory.TimeBeforeOpen)}）";
        // The ticket button is lit only while the state is Limited, when a ticket is what is
        // missing. The challenge button stays lit then too, because its click offers that ticket;
        // it greys once no more tickets can be bought.
        ticket.SetGrey(isClosed || Glory.GetEnterState() != ArenaEnterState.Limited);
        challenge.SetGrey(isClosed || Glory.GetEnterState() == ArenaEnterState.BuyTicketLimited);
    }

    /// <summary>
    /// Checks at the click, since the season may have ended while the board was open.
    /// </summary>
    static void InSeason(Action action)
    {
        if (Glory.IsOpen) action();
        else TextTip.Show(Closed);
    }

    void Challenge()
    {
        if (Glory.Team is not { ActualCount: > 0 })
        {
            TextTip.Show("请先设置出战队伍哦！");
            // ThenFights makes a successful choice of team come back here through OnSaved, so the
            // player needn't press the button again.
            WorldBossTeamBoard.Show(new KeptGloryTeam { ThenFights = true });
            return;
        }
        if (!Preparation.AreAllHere(Glory.Team)) return;
        AudioController.Instance?.SetAudio(AudioName.Audio_Start_Fight);
        // Activating the node is what starts the search, through GloryPrepareDialog.OnEnable.
        if (Glory.CanEnter) prepareDialog.Active = true;
        else if (Glory.GetEnterState() == ArenaEnterState.Limited) NoticeTip.Show(new("挑战次数已用完，是否购买门票？", BuyTicket));
        else GameUIInterface.ShowLimit("挑战次数已用完", "，是否查看VIP？", static row => row.LimitBuyGloryTicket);
    }
}

/// <summary>Covers the board for the few seconds in which a rival is sought, and then starts the fight.</summary>
public sealed class GloryPrepareDialog : Component
{
    const int LeastSeconds = 2, MostSeconds = 5;

    public Label labTime = null!;

    /// <summary>
    /// The upper bound of Next is exclusive, hence the + 1: the count runs to 2, 3, 4 or 5.
    /// </summary>
    protected override void OnEnable() => Run(Seek(Random.Shared.Next(LeastSeconds, MostSeconds + 1)));

    IEnumerator<Wait> Seek(int lastTime)
    {
        for (int second = 1; second <= lastTime; second++)
        {
            labTime.Text = CommonUtil.GetSimpleFormatTime(second);
            // No wait follows the last number: a count to 3 shows 1, 2, 3 with two waits between,
            // and the request leaves as 3 appears.
            if (second < lastTime) yield return Wait.Seconds(1);
        }
        Client.Glory.RefreshEnemy(isFound =>
        {
            // StartGame takes the rival that RefreshEnemy has just stored, so it must wait for
            // this answer. The cover is hidden whether or not the start succeeds, and has to be
            // inactive for the next challenge to enable it again.
            if (isFound && !IsDestroyed) Client.Glory.StartGame(_ => Hide());
            else Hide();
        });
    }

    void Hide()
    {
        if (!IsDestroyed) Node.Active = false;
    }
}

public sealed class GloryRankingItem : BaseRankingItem
{
    public Picture grade = null!;
    public Label labGrade = null!;

    public override void RefreshData()
    {
        base.RefreshData();
        // The grade comes from the row's own score and the local grade table. The cast relies on
        // the list being filled with GloryEnemy rows, as RankBoard does.
        var reached = ((GloryEnemy)data).Grade;
        grade.Show(reached.Icon);
        labGrade.Text = reached.GradeName;
    }
}

public sealed class KeptGloryTeam : KeptTeam
{
    /// <summary>Whether the player wanted to fight and had no team yet.</summary>
    public bool ThenFights { get; init; }

    public override TeamInfo? Team => Client.Glory.Team;
    public override UIType BackTo => UIType.Menu_Glory;
    public override int MostHeroes => Client.Glory.PlayHeroCount;
    public override int MostDefenders => Client.Glory.FrontHeroLimit;
    public override string FullText => $"封神台出场英雄最多为{MostHeroes}人";

    public override void Save(TeamInfo team, Action<bool>? onDone) => Client.Glory.SaveDefenceTeam(team, onDone);

    public override void OnSaved()
    {
        // Goes through the button's own handler, so season, team and plays are checked afresh;
        // without a board nothing happens.
        if (ThenFights) GloryBoard.Ins?.rankBoard.MapButtonClick();
    }

    public override void Fetch(Action<bool> onDone)
    {
        // RefreshInfo also asks for the team while it is null; a team already held is used without
        // a request.
        if (Team is null) Client.Glory.RefreshInfo(onDone);
        else onDone(true);
    }

    /// <summary>Those who are away stay in the kept team until the player saves another.</summary>
    public override void OnCleaned(TeamInfo team) { }
}
