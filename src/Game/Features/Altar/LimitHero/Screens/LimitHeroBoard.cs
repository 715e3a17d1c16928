/*
 * Shows the limited-time event and keeps it current while it is open. Show first queries the event
 * and opens the board only if it can be shown; SetData then fills in the fixed parts, and
 * UpdateInfo the standing, which is drawn again as the replies come in. A timer runs ShowTimeLeft
 * each second, and once the event has ended this also asks for the next one. The event is held by
 * Client.LimitHero and becomes null at the logout, so the timer and the late replies check for
 * that before they use it.
 */
namespace GameUI;

/// <summary>The hero of these days, with the summons, the chests and the ranking of the event.</summary>
public sealed class LimitHeroBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo =
        new(UIType.Menu_LimitHero, [MenuBackground, "UI/Dialog/LimitHero/LimitHeroBoard"]) { SortIndex = 0, IsOnCloseClear = true };

    public Label txtTitle = null!, txtMyRank = null!, txtMyScore = null!, txtTenCostTip = null!, txtOneCostTip = null!;
    public Label txtLeftTimeDesc = null!, txtLeftDay = null!, txtLeftTime = null!;
    public Node goLeftTimeNormal = null!, goNobody = null!;
    public LoopListContent listRankItems = null!, listScoreRank = null!;
    public CallPrice oncePrice = null!, tenPrice = null!;
    public LimitHeroReward Reward = null!;
    public LimitHeroPicture picture = null!;

    const int SecondsBetweenQuestions = 5;

    /// <summary>
    /// Starts at 0, so the first question after an event's end goes out without delay.
    /// </summary>
    long lastQuestion;

    /// <summary>
    /// Read anew at each use, because a query may replace the held object while the board is open.
    /// </summary>
    static LimitHeroInfo Event => Client.LimitHero.LimitHeroInfo!;

    /// <summary>
    /// A refused or failed query shows the feature's description, but only while the client is
    /// still inited, so a logout in between stays silent.
    /// </summary>
    public static void Show() => Client.LimitHero.QueryLimitHero(static isDone =>
    {
        if (isDone && Client.LimitHero.CanShow)
        {
            FeatureDoor.Enter(Client.LimitHero.GetFunc());
            UI.Dialog.ShowUI<LimitHeroBoard>(ThisInfo);
        }
        else if (Client.IsInited) TextTip.ShowFailed(Client.LimitHero.GetFunc()!.Description);
    });

    public static void Show(bool isAudio)
    {
        if (isAudio) AudioController.Instance?.SetAudio(AudioName.Audio_Normal_Button);
        Show();
    }

    /// <summary>
    /// Runs again when another event takes over, so whatever depends on the event has to be set
    /// from here.
    /// </summary>
    public override void SetData()
    {
        txtTitle.Text = Client.LimitHero.GetFunc()!.DisplayName;
        txtTenCostTip.Text = Event.TenCostTip;
        oncePrice.SetData(Client.Item.Gem, Event.OnceCost);
        tenPrice.SetData(Client.Item.Gem, Event.TenCost);
        listRankItems.Refill(Event.RankItems);
        picture.SetData(Event);
        ShowTimeLeft();
        UpdateInfo();
    }

    public override void Renew() => UpdateInfo();

    /// <summary>
    /// Draws what is already held, then once more after each of the two replies, which may come in
    /// either order; a failed request just redraws the old values.
    /// </summary>
    public void UpdateInfo()
    {
        txtOneCostTip.Text = Event.OneCostCount > 0 ? $"累计{Event.OneCostCount}次" : "";
        ShowStanding();
        Event.GetLimitHeroRank(_ => ShowStanding());
        Event.GetPackageRewardState(_ => ShowStanding());
    }

    public void BtnBuyOne() => Buy(AltarCallType.Call1);
    public void BtnBuyTen() => Buy(AltarCallType.Call10);
    public void ShowRule() => LimitHeroRuleDialog.Show();

    /// <summary>
    /// TenCostTip is set into the middle of a sentence here and also stands alone on the board, so
    /// its wording has to fit both.
    /// </summary>
    public void ShowItemList() =>
        AltarItemListDialog.Show(txtTitle.Text, Event.Odds, $"以上是每一抽的概率。另有保底：每第十次单次祈愿和每回十连，{Event.TenCostTip}。");

    protected override void OnCreate() => this.EachSecond(ShowTimeLeft);

    static void Buy(AltarCallType type) => LimitHeroCallItemDialog.Call(type, results => LimitHeroCallItemDialog.Show(type, results));

    // One event follows the other.
    void AskForNext(long now)
    {
        if (now < lastQuestion + SecondsBetweenQuestions) return;
        // Noted before the reply, so slow or failed requests do not bring more: after a question
        // at 1000, the next goes out at 1005 at the earliest.
        lastQuestion = now;
        // Kept now, because Event may already be the new one when the reply is handled. An
        // unchanged ID means that no other event has come, and the board is left as it is.
        int ended = Event.ID;
        Client.LimitHero.QueryLimitHero(isDone =>
        {
            if (isDone && !IsDestroyed && Client.LimitHero.LimitHeroInfo is { } next && next.ID != ended) SetData();
        });
    }

    void ShowStanding()
    {
        if (IsDestroyed || Client.LimitHero.LimitHeroInfo is null) return;
        txtMyRank.Text = Event.MyRank < 1 ? "未上榜" : $"{Event.MyRank}";
        txtMyScore.Text = $"{Event.MyScore}";
        listScoreRank.Refill(Event.ScoreRank);
        goNobody.Active = Event.ScoreRank.Count == 0;
        Reward.UpdateInfo(Event);
    }

    /// <summary>
    /// A permanent or ended event takes the present as its goal, which leaves 0 seconds and hides
    /// the countdown. With two and a half days left, the day label shows 2 and the time label gets
    /// the remaining half day.
    /// </summary>
    void ShowTimeLeft()
    {
        if (Client.LimitHero.LimitHeroInfo is null) return; // signed out
        long now = Client.System.NowTimeStamp;
        (txtLeftTimeDesc.Text, long until) = now < Event.StartTime ? ("活动开始时间：", Event.StartTime)
            : Event.IsForever ? ("永久活动", now)
            : now < Event.EndTime ? ("活动结束时间：", Event.EndTime)
            : ("活动已结束", now);
        // A permanent event has an EndTime of 0, which any present time has passed, so it must be
        // ruled out or it would keep asking.
        if (now >= Event.EndTime && !Event.IsForever) AskForNext(now);
        long left = until - now;
        goLeftTimeNormal.Active = left > 0;
        txtLeftDay.Text = $"{left / ModSystem.OneDayTimeSeconds}";
        txtLeftTime.Text = CommonUtil.GetFullFormatTime(left % ModSystem.OneDayTimeSeconds);
    }
}

/// <summary>Its button on the main screen.</summary>
public sealed class LimitHeroName : MainEntry
{
    // One event follows the other, and the board asks for the present one; so the button outlasts the event that is held.
    public override bool IsShow =>
        Client.LimitHero.LimitHeroInfo is { ShowTimeBegin: > 0 } held && held.ShowTimeBegin <= Client.System.NowTimeStamp;

    public override SystemFunc? GetSystemFunc() => Client.LimitHero.GetFunc();
    public override void Show() => LimitHeroBoard.Show();
}

public sealed class LimitHeroRuleDialog : RuleDialog
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_LimitHeroRule, [BackGround, "UI/Dialog/LimitHero/LimitHeroRuleDialog"]);

    protected override string FuncName => "LimitHero";

    public static void Show() => UI.Dialog.ShowUI<LimitHeroRuleDialog>(ThisInfo);
}
