/*
 * Shows the fight of the player's guild and keeps it current while the screen is open. Show
 * refreshes the fight first and opens the board only on success, so that SetData can draw from
 * loaded data; ResumeUI and FollowClock fetch it again later. Unless the board is destroyed
 * meanwhile, a successful Fetch ends in UpdateBoardData, which redraws days, lists, news and
 * button and notes in shown and nextRanking what was drawn and when it grows old. UpdateButton
 * decides how the button looks, Hindrance whether a click may act.
 */
using System.Collections;
using Enter = GameClient.GuildAcrossFightState;
using Hour = GameClient.GuildAcrossFightTimeState;

namespace GameUI;

/// <summary>The camp of the fight between guilds: who takes part or leads, and one button that follows the clock.</summary>
public sealed class GuildAcrossBoard : DialogUI
{
    /// <summary>
    /// In seconds: the least gap between two fetches that the clock starts, and the age at which
    /// the lists are fetched anew during the fighting hours.
    /// </summary>
    const int SecondsBetweenTries = 10, SecondsBetweenRankings = 60;
    const float updateInterval = 1, RankedRow = 120, ListedRow = 55, ListFrame = 82, LeastList = 240, BareList = 390, MostList = 612;
    const string Out = "遗憾未能晋级比赛，下周再战！", Resting = "周日休战时间";

    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_GuildAcross, [MenuBackground, "UI/Dialog/GuildAcross/GuildAcrossBoard"])
        {
            SortIndex = 0,
        };

    (GuildAcrossFightStage, Hour, bool) shown;
    /// <summary>
    /// Both are moments on the scale of Time.RealNow. Before nextTry the clock starts no fetch;
    /// from nextRanking on the lists count as old.
    /// </summary>
    double nextTry, nextRanking;
    GuildAcrossFightStage today; // as far as the board knows

    public Label txtTitle = null!, txtScore = null!, txtWinRate = null!, txtFightCount = null!, txtSchedule = null!, txtAdvice = null!;
    public Label txtStage = null!, txtStageCount = null!, txtFinal = null!, txtGuilds = null!, txtPlayers = null!, txtFight = null!;
    public Label txtNoGuilds = null!, txtNoPlayers = null!, txtNews = null!;
    public Node goNews = null!, goAdvice = null!, goNoGuilds = null!, goNoPlayers = null!;
    public CommonPlayerIcon icon = null!;
    public Button btnFight = null!;
    public CommonRedPoint redPoint = null!;
    public LoopListContent guildList = null!, playerList = null!;

    /// <summary>The first three of the players' list, in person.</summary>
    public RankingPodium camp = null!;

    /// <summary>The days of the week, each with its name and rule. Today's are shown first.</summary>
    public TabBar days = null!;

    /// <summary>The fight of the player's guild. The guild's board closes all screens when there is none any more.</summary>
    internal static GuildAcrossFight Fight => (Client.Me.Guild ?? new()).GuildAcrossFight;

    /// <summary>
    /// Tuples compare by value, so a change of stage, hour or IsOver alone makes this differ from
    /// shown and lets FollowClock fetch.
    /// </summary>
    static (GuildAcrossFightStage, Hour, bool) Now =>
        (GuildAcrossFight.StageAt(Client.System.NowTimeStamp), Fight.GetTimeState(), Fight.IsOver);

    /// <summary>What the fight is called in texts.</summary>
    internal static string FightName => $"跨服{GuildToasts.Guild}战";

    public static void Show() => Show(false);

    /// <summary>Who has no guild comes to the guilds' gate.</summary>
    public static void Show(bool isAudio)
    {
        if (!FeatureDoor.IsOpen(Client.Guild.GetAcrossFightFunc(), isAudio)) return;
        // A failed refresh opens nothing, because SetData doesn't fetch and would draw a fight
        // that isn't loaded.
        if (Client.Me.Guild is null) GuildBoard.Show();
        else Fight.Refresh(static isDone => { if (isDone) UI.Dialog.ShowUI<GuildAcrossBoard>(ThisInfo); });
    }

    /// <summary>A day's stage, and which of its days it is; the last two have no count.</summary>
    public static (string Stage, string Count) NameOf(GuildAcrossFightStage day) => day switch
    {
        GuildAcrossFightStage.InitFight1 => ("初赛", "第一场"),
        GuildAcrossFightStage.InitFight2 => ("初赛", "第二场"),
        GuildAcrossFightStage.AgainFight1 => ("复赛", "第一场"),
        GuildAcrossFightStage.AgainFight2 => ("复赛", "第二场"),
        GuildAcrossFightStage.AgainFight3 => ("复赛", "第三场"),
        GuildAcrossFightStage.FinalFight => ("决赛", ""),
        _ => ("休战", ""),
    };

    public override void SetData()
    {
        txtTitle.Text = $"跨服{Client.Guild.GetAcrossFightFunc().DisplayName}";
        icon.SetData(Client.Me);
        redPoint.SetData(Client.Guild.AcrossFightNotifyMark);
        UpdateBoardData();
    }

    public override void ResumeUI()
    {
        // What was drawn before stays on screen until the refresh succeeds.
        base.ResumeUI();
        Fetch();
    }

    public void UpdateBoardData()
    {
        var fight = Fight;
        txtSchedule.Text = fight.IsObsolete ? Out : fight.NowStage == GuildAcrossFightStage.RestDay ? Resting
            : $"报名时间{fight.SignUpStartTime}-{fight.SignUpDeadline}，帮战时间{fight.FightStartTime}-{fight.FightEndTime}";
        txtScore.Text = $"{fight.MyScore}";
        txtWinRate.Text = fight.WinRateText;
        txtFightCount.Text = $"战斗：{fight.TodayPlayedTimes}/{fight.PlayLimit}";
        // Must run before today is overwritten, since it compares the open tab with the day known
        // so far. Tabs count from 0 and stages from 1: with today at 2 and tab 1 open, a change to
        // stage 3 moves on to tab 2, but an open tab 4 stays.
        ShowDay(days.Current == (int)today - 1 ? (int)fight.NowStage - 1 : days.Current); // or the player is reading about another day
        today = fight.NowStage;
        ShowLists(fight);
        ShowNews(fight);
        // The news is already drawn with the leader known by now, if any; it is drawn again once
        // the answer is there, provided that the board still exists.
        if (fight.IsOver) fight.GetLeader(isThere => { if (isThere && !IsDestroyed) ShowNews(fight); });
        // Taken only after a successful fetch, so a failed one leaves the difference standing and
        // FollowClock tries again.
        shown = Now;
        nextRanking = Time.RealNow + SecondsBetweenRankings;
        UpdateButton();
    }

    /// <summary>
    /// The text follows the hour alone and already speaks of fighting while the fight is awaited;
    /// the colour follows IsCalling.
    /// </summary>
    public void UpdateButton() =>
        SetBtnFight(Fight.IsCalling, !Fight.IsObsolete && Fight.GetTimeState() is Hour.WaitForFight or Hour.DuringFight ? "战斗" : "报名");

    /// <summary>
    /// Takes a tab's place, which is one less than the stage's number. A day without a row in the
    /// table hides the advice. A stage without a count goes to txtFinal, and the two other labels
    /// are emptied.
    /// </summary>
    public void ShowDay(int place)
    {
        var day = (GuildAcrossFightStage)(place + 1);
        days.Current = place;
        var rule = Client.Guild.GetTodayFightData(day);
        var (stage, count) = NameOf(day);
        goAdvice.Active = rule is not null;
        txtAdvice.Text = rule?.Advice ?? "";
        (txtStage.Text, txtFinal.Text) = count == "" ? ("", Downwards(stage)) : (Downwards(stage), "");
        txtStageCount.Text = Downwards(count);

        // Puts each character on a line of its own, so that 初赛 becomes 初 above 赛; an empty text
        // stays empty.
        static string Downwards(string text) => string.Join('\n', text.ToCharArray());
    }

    /// <summary>A grey button still tells why.</summary>
    public void SetBtnFight(bool isEnable, string text)
    {
        btnFight.SetGrey(!isEnable);
        txtFight.Text = text;
    }

    public void ButtonSignOrFight()
    {
        // Only without a hindrance does the hour decide: the team is chosen during sign-up,
        // otherwise an opponent is asked for.
        if (Hindrance() is { } why) TextTip.Show(why);
        else if (Fight.GetTimeState() == Hour.DuringSignUp) SetDefenceTeam();
        else Fight.GetEnemyInfo(static (isDone, enemy) => { if (isDone) GuildAcrossFightEnemyDialog.Show(enemy!); });
    }

    public void SetDefenceTeam()
    {
        // Hindrance isn't consulted here, because a team may still be changed after sign-up, when
        // Hindrance would refuse; only elimination and the day of rest forbid it.
        if (Fight.IsObsolete) TextTip.Show(Out);
        else if (Fight.GetTimeState() == Hour.RestTime) TextTip.Show(Resting);
        else FightPrepareBoard.Show(FightPrepareClass.GuildAcross);
    }

    public void ShowLogBoard() => GuildAcrossLogBoard.Show();
    public void ShowRuleDialog() => GuildAcrossRuleDialog.Show();
    public void ShowRankingBoard() => GuildAcrossLeaderBoard.Show();

    protected override void OnCreate()
    {
        // Tab and today have to agree from the start, or UpdateBoardData would take the tab for
        // another day that the player is reading about.
        today = Fight.NowStage;
        days.Current = (int)today - 1;
    }

    protected override void OnStart() => Every(updateInterval, FollowClock);

    /// <summary>
    /// Gives the reason why a click can't act, or null if it can. The first match wins, so a guild
    /// that is out hears that at any hour. During sign-up only a player who hasn't signed up gets
    /// null; during the fight only one who has and is below the limit.
    /// </summary>
    static string? Hindrance() => (Fight.GetTimeState(), Fight.GetEnterState()) switch
    {
        (_, Enter.Obsolete) => Out,
        (Hour.WaitForSignUp, _) => "未到报名时间",
        (Hour.DuringSignUp, not Enter.UnSignUp) => "已报名，可点击阵容按钮更改战斗阵容",
        (Hour.WaitForFight, _) => $"{FightName}即将开始",
        (Hour.DuringFight, Enter.Limited) => "已达到今日战斗次数上限，无法再次挑战",
        (Hour.DuringFight, Enter.UnSignUp) => "遗憾错过今日报名时间，无法进入挑战",
        (Hour.RestTime, _) => Resting,
        _ => null,
    };

    /// <summary>Says after the day's battles who is ahead, and when somebody who can't take part any more can do so again.</summary>
    void ShowNews(GuildAcrossFight fight)
    {
        bool isFinal = fight.NowStage == GuildAcrossFightStage.FinalFight;
        string next = $"{(isFinal ? "下周一" : "明日")}{fight.SignUpStartTime}起报名";
        string leader = fight.Leader is { } first ? $"{Label.Escape(first.Name)}{(isFinal ? "夺魁" : "领先")}，" : "";
        goNews.Active = !fight.IsObsolete && (fight.IsOver || fight.HasMissedToday);
        // A finished day goes before a missed one. On the last day of a stage before the final,
        // the next sign-up is promised only on condition of promotion, which isn't settled yet.
        txtNews.Text = fight.IsOver ? $"今日战罢，{leader}{next}"
            : fight.EndsStage && !isFinal ? $"今日没有报名，若能晋级，{next}" : $"今日没有报名，{next}";
    }

    static void Fill(LoopListContent list, Node nothing, ListItemName row, float height, IList entries)
    {
        // Rows of the old kind don't fit the new entries, so they go before the item is exchanged;
        // afterwards the change couldn't be noticed.
        if (list.item != row) list.ClearData();
        list.item = row;
        list.cellHeight = height;
        nothing.Active = entries.Count == 0;
        // The panel is found by its place two levels above the empty-list node, so moving that
        // node in the layout would resize something else.
        var panel = nothing.Parent!.Parent!.Rect!; // a short one leaves the stage more room
        // Ranked rows of 120 give 82 + 3 * 120 = 442 for three entries; one entry is raised from
        // 202 to 240, and five are cut from 682 to 612. An empty list takes 390, more than a
        // single entry.
        float length = entries.Count == 0 ? BareList : Math.Clamp(ListFrame + entries.Count * height, LeastList, MostList);
        panel.Size = panel.Size with { Y = length };
        list.Refill(entries);
    }

    void FollowClock()
    {
        // Comes before the early return, so the button keeps up with the clock each second without
        // a request.
        UpdateButton();
        bool isOld = Fight.GetTimeState() == Hour.DuringFight && Time.RealNow >= nextRanking; // others fight, too
        if ((Now == shown && !isOld) || Time.RealNow < nextTry) return;
        // Set before the answer is known: a failed or slow fetch is repeated after ten seconds at
        // the earliest, not at the next tick.
        nextTry = Time.RealNow + SecondsBetweenTries;
        ModDataPack.Unasked(Fetch);
    }

    void Fetch()
    {
        // The guild may have been lost while the board was open; then there is nothing left to
        // refresh.
        if (Client.Me.Guild is null) UI.Dialog.AfterChange(GuildBoard.LeaveForCity);
        else Fight.Refresh(isDone => { if (isDone && !IsDestroyed) UpdateBoardData(); });
    }

    void ShowLists(GuildAcrossFight fight)
    {
        // The kind of row must fit the entries chosen below: the ranked row casts its entry to
        // GuildAcrossPlayerInfo, the listed one expects a GuildPlayer.
        var (guilds, players, height) = fight.IsRanked
            ? (ListItemName.GuildAcrossInfoItem, ListItemName.GuildAcrossPlayerInfoShortItem, RankedRow)
            : (ListItemName.GuildAcrossInfoSimpleItem, ListItemName.GuildAcrossJoinPlayerItem, ListedRow);
        // The two lists have different element types, hence the untyped IList.
        IList people = fight.IsRanked ? fight.PlayerLeaders : fight.JoinedPlayers;
        (txtGuilds.Text, txtPlayers.Text) = fight.IsRanked ? ("帮会排名", "个人排名") : ("参战帮会", "本帮参与名册");
        (txtNoGuilds.Text, txtNoPlayers.Text) = fight.IsRanked ? ("还没有帮会得分", "还没有人得分") : ("还没有帮会来", "还没有人报名");
        Fill(guildList, goNoGuilds, guilds, height, fight.GuildLeaders);
        Fill(playerList, goNoPlayers, players, height, people);
        camp.Show(people.Cast<object>());
    }
}
