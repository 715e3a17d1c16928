/*
 * Draws the menu from the stored player data and starts or resumes games on the PlayBoard. Opening
 * the page, or resuming with fromCover, redraws it and soon after checks for prompts; another
 * resume or a registered event only redraws. Play stores the chosen mode first and then hands over
 * to the PlayBoard, which must already exist.
 */
namespace MergeBlock;

/// <summary>The game's home: the two ways to play, and the doors to all else.</summary>
public sealed class MainBoard : SingleUiBehaviour<MainBoard>
{
    const float PromptAfter = 0.2f;

    /// <summary>
    /// OnEnable and OnDisable both walk this list, so an event added here is also removed again. It
    /// needs an entry for whatever can alter what Refresh draws while the page is open.
    /// </summary>
    static readonly ClientEvent[] Changes =
    [
        EventManager.CheckRedPointChange, EventManager.CoinChanged, EventManager.VipGoodRefresh, EventManager.LimitGoodRefresh,
        EventManager.RemoveAdGoodBuy, EventManager.ProductsArrived, EventManager.NewDayEvent,
    ];

    public Node goStart = null!, goContinue = null!, endlessBtn = null!, unEndlessBtn = null!, gift = null!, btnRemoveAds = null!;
    public Node signRedPoint = null!, taskRedPoint = null!, spinRedPoint = null!, bankRedPoint = null!, pakeageRedPoint = null!;
    public Label bestScore = null!, vipPrice = null!, endlessText = null!;
    public CountDown giftDown = null!;

    public static void Show() => Host.Menu.Cover("UI/Background", "UI/MainBoard");

    /// <summary>Back to the city.</summary>
    public static void GoHome()
    {
        Sound.Play(MusicEnum.LayerChange);
        // The return waits for the advert's callback and ignores its result, so the player leaves
        // whether or not one was shown.
        Host.Ads.Manager.ShowInter(static _ => Host.OnReturnClick());
    }

    public override void OnUIResume(bool fromCover)
    {
        if (fromCover) InitGame();
        else Refresh();
    }

    public override void OnBackKey() => GoHome();

    /// <summary>
    /// A new normal game ends the unfinished one, so the dialog is told whether there is one to
    /// lose. Continuing and endless play keep their game and need no question.
    /// </summary>
    public void OnNormalGameClick() =>
        ConfirmDialog.BeforeGameEnds(!ClientData.Game.GameOver_Normal, static () => Play(GameMode.Normal, true));

    public void OnContinueClick() => Play(GameMode.Normal);
    public void OnEndlessClick() => Play(GameMode.Endless);
    public void OnLockEndlessClick() => ModeTipDialog.Show();
    public void OnTaskClick() => TaskDialog.Show();
    public void OnSpinClick() => SpinDialog.Show();
    public void OnSignClick() => DailySignDailog.Show();
    public void OnADSClick() => FreeCoinsDialog.Show();
    public void OnShopClick() => ShopDialog.Show();
    public void OnRankListClick() => StatisticsDialog.Show();
    public void OnPiggyBankClick() => PiggyBankDialog.Show();
    public void OnSkinClick() => PackageDialog.Show();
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

    /// <summary>Goes on with the mode's game, or begins one; always a new one if that is wanted.</summary>
    public static void Play(GameMode mode, bool isNew = false)
    {
        Sound.Play(MusicEnum.LayerChange);
        // The mode is stored before the PlayBoard is called, because Restart and GoOn read it
        // there. They compare it with the mode of the game still on the board to decide whether
        // that game must be kept for later.
        ClientData.Game.IsNormal = mode == GameMode.Normal;
        ClientData.Game.Mode = mode;
        // GoOn falls back to Restart when no game of this mode is kept.
        if (isNew) PlayBoard.Ins!.Restart();
        else PlayBoard.Ins!.GoOn();
        (mode == GameMode.Normal ? Stats.Level_Ordinary_Start : Stats.Level_Endless_Start).Trigger();
        Host.Ads.Manager.ShowInter(static isShown =>
        {
            if (isShown) Stats.Ad_Is_Start_Play.Trigger();
        });
    }

    void InitGame()
    {
        Refresh();
        After(PromptAfter, ClientData.Prompts.Check);
    }

    void OnChange(ClientEvent evt, object?[] args) => Refresh();

    void Refresh()
    {
        var data = ClientData.GameData;
        var bought = ClientData.Purchase;
        endlessBtn.Active = data.EndlessOpen;
        unEndlessBtn.Active = !data.EndlessOpen;
        // Exactly one of the two start nodes is active, depending on whether the normal game is
        // over.
        goContinue.Active = !ClientData.Game.GameOver_Normal;
        goStart.Active = !goContinue.Active;
        endlessText.Text = (ClientData.Game.Kept(GameMode.Endless) is null ? "ENDLESS" : "GO_ON_ENDLESS").ToLocalized();
        bestScore.Write(data.BestScore);
        spinRedPoint.Active = true;
        bankRedPoint.Active = data.CheckBankRedPoint();
        signRedPoint.Active = !ClientData.Sign.CheckSigned();
        taskRedPoint.Active = ClientData.Task.ShowRedPoint();
        pakeageRedPoint.Active = ClientData.Package.CheckAllPackagePoint();
        gift.Active = ClientData.Shop.Offer is not null;
        btnRemoveAds.Active = Host.Ads.HasAdverts && !bought.RemoveAds;
        giftDown.SetEndTime(ClientData.Shop.NextLimitTimeStamp);
        // The price stays empty while the product is unknown; ProductsArrived then brings another
        // Refresh that fills it in.
        vipPrice.Text = bought.IsVip ? "VIP_OWNED".ToLocalized()
            : bought.GetProduct(ProductEnum.WeekVip) is { } week ? "FROM_MONEY".ToLocalized(week.LocalPrice) : "";
    }
}
