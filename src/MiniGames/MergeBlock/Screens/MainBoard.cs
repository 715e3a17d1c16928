namespace MergeBlock;

/// <summary>The game's home: the two ways to play, and the doors to all else.</summary>
public sealed class MainBoard : SingleUiBehaviour<MainBoard>
{
    const float PromptAfter = 0.2f;

    static readonly ClientEvent[] Changes =
    [
        EventManager.CheckRedPointChange, EventManager.CoinChanged, EventManager.VipGoodRefresh, EventManager.LimitGoodRefresh,
        EventManager.RemoveAdGoodBuy, EventManager.ProductsArrived, EventManager.NewDayEvent,
    ];

    public Node goStart = null!, goContinue = null!, endlessBtn = null!, unEndlessBtn = null!, gift = null!, btnRemoveAds = null!;
    public Node signRedPoint = null!, taskRedPoint = null!, spinRedPoint = null!, bankRedPoint = null!, pakeageRedPoint = null!;
    public Label bestScore = null!, vipPrice = null!;
    public CountDown giftDown = null!;

    public static void Show() => Host.Menu.Cover("UI/Background", "UI/MainBoard");

    /// <summary>Back to the city.</summary>
    public static void GoHome()
    {
        Sound.Play(MusicEnum.LayerChange);
        Host.Ads.Manager.ShowInter(static _ => Host.OnReturnClick());
    }

    public override void OnUIResume(bool fromCover)
    {
        if (fromCover) InitGame();
        else Refresh();
    }

    public override void OnBackKey() => ConfirmDialog.BeforeGameEnds(ClientData.Game.IsUnderWay, GoHome);

    public void OnNormalGameClick() => AskAndPlay(GameMode.Normal);
    public void OnEndlessClick() => AskAndPlay(GameMode.Endless);
    public void OnLockEndlessClick() => ModeTipDialog.Show();
    public void OnContinueClick() => Continue();
    public void OnTaskClick() => TaskDialog.Show();
    public void OnSpinClick() => SpinDialog.Show();
    public void OnSignClick() => DailySignDailog.Show();
    public void OnADSClick() => FreeCoinsDialog.Show();
    public void OnShopClick() => ShopDialog.Show();
    public void OnRankListClick() => StatisticsDialog.Show();
    public void OnPiggyBankClick() => PiggyBankDialog.Show();
    public void OnSkinClick() => PackageDialog.Show(false);
    public void OnClickSpecialOffer() => GiftDialog.Show();
    public void OnClickRemoveAd() => RemoveAdsBuyDialog.Show();

    public void OnClickVip()
    {
        if (ClientData.Purchase.IsVip) CommonTip.Show("VIP_WELCOME".ToLocalized());
        else VIPDialog.Show();
    }

    public override void OnUIShow()
    {
        base.OnUIShow();
        InitGame();
    }

    protected override void OnEnable()
    {
        foreach (var change in Changes) change.Register(OnChange);
    }

    protected override void OnDisable()
    {
        foreach (var change in Changes) change.Remove(OnChange);
    }

    public static void Continue()
    {
        PlayBoard.Show();
        PlayBoard.Ins!.ShowTapToPlay();
    }

    public static void Play(GameMode mode)
    {
        Sound.Play(MusicEnum.LayerChange);
        (ClientData.Game.IsNormal, ClientData.Game.Mode) = (mode == GameMode.Normal, mode);
        PlayBoard.Ins!.Restart();
        (mode == GameMode.Normal ? Stats.Level_Ordinary_Start : Stats.Level_Endless_Start).Trigger();
        Host.Ads.Manager.ShowInter(static isShown =>
        {
            if (isShown) Stats.Ad_Is_Start_Play.Trigger();
        });
    }

    static void AskAndPlay(GameMode mode) => ConfirmDialog.BeforeGameEnds(ClientData.Game.IsUnderWay, () => Play(mode));

    void InitGame()
    {
        Refresh();
        After(PromptAfter, ClientData.Prompts.Check);
    }

    void OnChange(ClientEvent evt, object?[] args) => Refresh();

    void Refresh()
    {
        var (data, bought) = (ClientData.GameData, ClientData.Purchase);
        (endlessBtn.Active, unEndlessBtn.Active) = (data.EndlessOpen, !data.EndlessOpen);
        goContinue.Active = ClientData.Game.IsUnderWay;
        goStart.Active = !goContinue.Active;
        bestScore.Write(data.BestScore);
        (spinRedPoint.Active, bankRedPoint.Active) = (true, data.CheckBankRedPoint());
        (signRedPoint.Active, taskRedPoint.Active) = (!ClientData.Sign.CheckSigned(), ClientData.Task.ShowRedPoint());
        pakeageRedPoint.Active = ClientData.Package.CheckAllPackagePoint();
        (gift.Active, btnRemoveAds.Active) = (ClientData.Shop.Offer is not null, !bought.RemoveAds);
        giftDown.SetEndTime(ClientData.Shop.NextLimitTimeStamp);
        vipPrice.Text = bought.IsVip ? "VIP_OWNED".ToLocalized()
            : bought.GetProduct(ProductEnum.WeekVip) is { } week ? "FROM_MONEY".ToLocalized(week.LocalPrice) : "";
    }
}
