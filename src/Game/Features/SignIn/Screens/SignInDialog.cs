/*
 * Draws the month's sign-in board and turns a press on a day into a sign, a remedy, a tip or a
 * further dialog. Its data lives in Client.SignIn: the main entry goes through Show, which
 * refreshes it first, while the popup goes through Open and uses what is held. SetSignInList is
 * the shared redraw, reached from SetData, Renew and the refresh event. A successful sign leaves
 * its day in playSigninItem, and the next Renew plays that day's stamp and clears it.
 */
namespace GameUI;

public sealed class SignInName : MainEntry
{
    public override SystemFunc? GetSystemFunc() => Client.SignIn.GetFunc();
    protected override NotifyMark? Notify => Client.SignIn.NotifyMark;
    public override void Show() => SignInDialog.Show();
}

public sealed class SignInPopup : MainPopup
{
    public override PopupTurn Turn => PopupTurn.SignIn;
    public override UIType Dialog => UIType.Dialog_SignIn;
    public override bool IsKnown => Client.SignIn.Month > 0;
    public override bool IsDue => Client.SignIn.CanSignIn;
    public override bool GreetsNewcomers => true;

    // Whoever has signed and leaves the missed days alone is reminded of them once a day, not at each login.
    public override bool IsUrgent => Client.SignIn.TodaySignInData is { IsDue: true };

    // It doesn't ask the server again: by the time of the answer the player might be in a battle.
    public override void Show() => SignInDialog.Open();
}

/// <summary>The month's calendar with its boxes, beside the hero whose stones it gives.</summary>
public sealed class SignInDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_SignIn, [BackGroundNoClick, "UI/Dialog/SignIn/SignInDialog"]);

    public LoopListContent scrollContent = null!;
    public Label labTitle = null!, labSignInCount = null!, labLeftRemedyCount = null!, labVipLevel = null!, labToday = null!;
    public Label labSaying = null!, labHero = null!, BtnTodyText = null!;
    public CommonItemIcon todyIcon = null!, totalRewardIcon = null!;
    public Button BtnTodySigin = null!;
    public Node goToday = null!, goTodayDot = null!;
    public SignInReward reward = null!;
    public CharacterRotate figure = null!;

    /// <summary>
    /// The month last handed to the scroll list. SetSignInList compares it by reference: the same
    /// object only refreshes the leaves, another one rebuilds them and picks the hero again.
    /// </summary>
    SortedDictionary<int, SignInData>? shownMonth;

    public static SignInDialog? instance => UI.Dialog.GetBaseUI<SignInDialog>(ThisInfo.Type);

    /// <summary>The day that gets its stamp when the board comes back; -1 for none.</summary>
    [NotASetting] public int playSigninItem { get; private set; } = -1;

    static ModSignIn SignIn => Client.SignIn;

    /// <summary>
    /// Opens only once the refresh reports success; after a failure nothing is opened from here.
    /// </summary>
    public static void Show() => SignIn.RefreshSignIn(static isDone => { if (isDone) Open(); });

    /// <summary>Opens it with what is known.</summary>
    public static void Open()
    {
        if (SignIn.SignInList is null) TextTip.Show("本月签到正在生成中，请稍后再来签到。");
        else UI.Dialog.ShowUI<SignInDialog>(ThisInfo);
    }

    public override void SetData() => SetSignInList();

    public override void Renew()
    {
        // Redraws before the stamp, so that the leaf already has its signed look when the motion
        // starts.
        SetSignInList();
        // Days count from 1 and list items from 0, so day 5 stamps item 4. If no leaf is found
        // there, the stamp is skipped but the figure still performs.
        if (playSigninItem < 0) return;
        (scrollContent.GetItem(playSigninItem - 1) as SignInItem)?.ChangeSelectIcon();
        figure.Perform("win");
        // Cleared so that a later Renew doesn't play the same stamp again.
        playSigninItem = -1;
    }

    public void SetSignInList()
    {
        if (SignIn.SignInList is not { } days) return; // the month has just turned, and the next is on its way
        labTitle.Text = $"{SignIn.Month}月签到奖励";
        labSignInCount.Text = $"本月已累计签到 {SignIn.SignInCount} 次";
        labLeftRemedyCount.Write(SignIn.LeftRemedyCount);
        if (days == shownMonth) scrollContent.RefreshItemData();
        else ShowMonth(days);
        ShowToday(SignIn.TodaySignInData);
        UpdateTotalSignInReward();
        reward.UpdateInfo();
    }

    /// <summary>Does what a press on this day calls for.</summary>
    public void Press(SignInData day)
    {
        switch (day.GetState())
        {
            case SignInState.CanSign or SignInState.CanVipSignIn: SignIn.SignIn(AfterSign(day)); break;
            case SignInState.AlreadySignIn: TextTip.Show("这一天已经签到过了"); break;
            // This guarded case must stand before the plain NotToday. GetState gives NotToday for
            // coming days and also for missed ones that can't be made up, and the guard picks out
            // the day whose press should tell of used-up remedies.
            case SignInState.NotToday when SignIn.IsNextRemedy(day.Day): TellNoRemedyLeft(); break;
            case SignInState.NotToday: SignInItemDialog.Show(day); break;
            case SignInState.CanRemedySignIn: AskToRemedy(day); break;
            case SignInState.NeedVIP:
                string text = $"当日签到奖励已领取。\n升级到VIP{day.VIP}可领取双倍奖励，是否充值？";
                NoticeTip.Show(NoticeTipData.Price(text, static () => DiamondDialog.Show(), "充值"));
                break;
        }
    }

    /// <summary>
    /// Both buttons do nothing while there is no data for today.
    /// </summary>
    public void TodySigninButton() { if (SignIn.TodaySignInData is { } today) Press(today); }
    public void ShowTodyRewardInfoButton() { if (SignIn.TodaySignInData is { } today) SignInItemDialog.Show(today); }
    public void SignInRuleButton() => SignInRuleDialog.Show();

    /// <summary>
    /// The event calls SetSignInList and not Renew, so it updates the board without playing a
    /// stamp.
    /// </summary>
    protected override void OnCreate() => this.Hear(SetSignInList, EventEnum.System_RefreshSignIn);

    void AskToRemedy(SignInData day)
    {
        var vip = Client.Me.VIPLevel;
        // A cost below 1 is free: the question then names no price and goes into a plain notice
        // instead of a price notice. Either way the remedy runs from the notice's callback.
        bool isFree = day.RemedyCost < 1;
        string price = isFree ? "" : $"花费{UIData.StrColorBrightGreen}{day.RemedyCost}{UIData.StrColorEnd}元宝";
        string question = $"是否{price}补签该日签到？" + (vip.Level == 0 ? "" : $"\nVIP{vip.Level}每月可补签{vip.Data.RemedyCount}次");
        NoticeTip.Show(isFree ? new(question, () => Remedy(day)) : NoticeTipData.Price(question, () => Remedy(day)));
    }

    // The day may have turned while the question was open.
    void Remedy(SignInData day)
    {
        // NormalSign is read when the question is answered, not when it is asked. Without today's
        // normal sign no remedy is sent.
        if (SignIn.NormalSign) day.RemedySignIn(AfterSign(day));
        else TextTip.Show("请先完成今日签到");
    }

    static void TellNoRemedyLeft()
    {
        bool hasMoreAsVip = Client.VIP.LevelWithMore(static row => row.RemedyCount) is not null;
        TextTip.Show($"剩余补签次数不足{(hasMoreAsVip ? "，提升VIP等级可获得更多补签次数" : "")}");
    }

    /// <summary>
    /// Keeps hold of the day until the answer comes. A failed sign changes nothing here, so its day
    /// is never stamped; a reward that wasn't paid is null and skips its OnUIGet.
    /// </summary>
    SignInCallback AfterSign(SignInData day) => (isDone, normalReward, vipReward) =>
    {
        if (!isDone) return;
        SignInGetDialog.Show(day, normalReward, vipReward);
        playSigninItem = day.Day;
        normalReward?.OnUIGet();
        vipReward?.OnUIGet();
    };

    void ShowMonth(SortedDictionary<int, SignInData> days)
    {
        shownMonth = days;
        scrollContent.setData(days.Values.ToList());
        scrollContent.KeepInSight(SignIn.TodaySignInData);
        // The first soul stone in day order decides the hero, with its ItemParam as the key into
        // Client.Hero. Without a stone or a hero the label is emptied and the figure stays as it
        // was.
        var stone = days.Values.Select(static day => day.Reward.Data).OfType<SoulStone>().FirstOrDefault();
        var hero = stone is null ? null : Client.Hero[stone.ItemParam];
        labHero.Text = hero is null ? "" : $"本月当值 · {hero.Name}";
        if (hero is not null) figure.ShowSingleHero(hero);
    }

    void ShowToday(SignInData? today)
    {
        goToday.Active = today is not null;
        if (today is null) return;
        labToday.Write(today.Day);
        // Between midnight and then other clocks show a new date already.
        labSaying.Text = Client.System.NowTime.Day == today.Day ? "今日宜签到" : $"早上{Client.System.DaytimeLineHour}点换页";
        todyIcon.SetItemIconData(today.Reward.Data, today.Reward.Amount);
        labVipLevel.Text = today.VIP < 1 ? "" : $"{UIData.ColorText($"VIP{today.VIP}", "f50602")}签到奖励翻倍";
        // NeedVIP counts as CanSignIn, so the button isn't greyed then and a press can lead to the
        // offer to recharge. The dot below is stricter and needs a sign that pays now.
        BtnTodySigin.SetGrey(!today.CanSignIn);
        BtnTodySigin.Get<Picture>()!.Wear(today.GetState() == SignInState.NeedVIP ? ButtonColor.Cinnabar : ButtonColor.Jade);
        goTodayDot.Active = today.IsDue;
        // CanVipSignIn and NeedVIP both fall to the last arm, since in either the normal reward is
        // taken and only the double remains.
        BtnTodyText.Text = today.GetState() switch
        {
            SignInState.CanSign => "签到",
            SignInState.AlreadySignIn => "已签到",
            _ => "领取双倍",
        };
    }

    void UpdateTotalSignInReward()
    {
        var chests = SignIn.ContinuedRewardList!.Values;
        // Takes the first box whose need isn't below the count: with 7 signs a box for 7 still
        // matches, with 8 it is passed over. If no box matches, or the match holds no items, the
        // icon keeps its last picture.
        if (chests.FirstOrDefault(static chest => chest.NeedDay >= SignIn.SignInCount)?.RewardItems is [var first, ..])
            totalRewardIcon.SetItemIconData(first.Data, first.Amount);
    }
}
