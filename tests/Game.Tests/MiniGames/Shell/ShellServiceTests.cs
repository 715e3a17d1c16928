/*
 * Plays purchases, sign-in and adverts through a small host and checks what reaches the save and
 * the callbacks. Start tears down the previous game and builds a new host; Enter also waits for
 * the product list. Answer turns a callback into a return value, and PayAsTheVisitEnds leaves a
 * paid order whose buyer has gone. Grants add to a number in the save, so goods that came twice
 * would show as a double amount. Most purchase tests therefore enter again and compare that number
 * with the product's reward.
 */
using OrvPlugin.Login;
using OrvPlugin.OrvGameCenter;
using OrvPlugin.Security;
using Shell;

namespace Game.Tests.MiniGames;

/// <summary>The shell's services against the realm, in a small game of the tests' own that sells what merge-block sells.</summary>
public sealed class ShellServiceTests : IDisposable
{
    readonly SignedInStage stage = new();

    public void Dispose() => stage.Dispose();

    [Fact]
    public void APurchaseIsGrantedOnceAndSavedAtOnce()
    {
        var coins = Enter().First(static product => product.Type == IAPProductType.Consumable);
        Assert.Equal($"￥{coins.CNPrice}", coins.LocalPrice);
        // The price from the store arrives as an event keyed by StoreID and replaces the one made
        // from CNPrice.
        Host.Native.OnEvent(NativeModule.IAPUpdateEvent, $$"""{"{{coins.StoreID}}":"6元"}""");
        Assert.Equal("6元", coins.LocalPrice);

        Assert.Null(Answer<JArray?>(coins.Consumable, () => Decline()));
        Assert.Equal($"{coins.Goods}", $"{Answer<JArray?>(coins.Consumable, () => stage.Pay())}");
        var (item, amount) = coins.Rewards[0];
        // A fresh GameSave reads what has been stored, not what Host.Save holds in memory, and no
        // time has been run for a delayed write.
        Assert.Equal(amount, new GameSave(Host.Ins!.Game)[$"{item}"].OptInt(0));

        Enter();
        Assert.Null(Answer<JArray?>(Host.IAP.QueryResults));
        Assert.Equal(amount, Host.Save[$"{item}"].OptInt(0));
    }

    /// <summary>
    /// The service hands out the paid order, but the callback only notes it and grants nothing, as
    /// if the answer had been lost on its way. The next visit must get the order again.
    /// </summary>
    [Fact]
    public void GoodsWhoseAnswerWasLostComeAgainButOnce()
    {
        var coins = PayAsTheVisitEnds();
        bool wasLost = false;
        stage.Await(() =>
        {
            // Await repeats this question and an answer may come after the lambda has returned, so
            // the flag is kept once it is set.
            OrvGamePayOrder.GetPayResult(orders => wasLost |= orders is { Count: > 0 });
            return wasLost;
        }, "the answer that nobody keeps");

        Enter();
        // Two queries are under way at once, the first without a callback; the order may still be
        // granted only once.
        Host.IAP.QueryResults(null);
        Answer<JArray?>(Host.IAP.QueryResults);
        var (item, amount) = coins.Rewards[0];
        stage.Await(() => Host.Save[$"{item}"].OptInt(0) > 0, "the goods");
        Assert.Null(Answer<JArray?>(Host.IAP.QueryResults));
        Assert.Equal(amount, Host.Save[$"{item}"].OptInt(0));
    }

    /// <summary>
    /// With hasBegun the next visit starts before the payment goes through, otherwise after it. The
    /// goods must arrive in both orders.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void WhatIsPaidAsTheVisitEndsComesWithTheNextOne(bool hasBegun)
    {
        IAPModule store = null!;
        var coins = PayAsTheVisitEnds(() => store = Host.IAP, hasBegun ? () => Enter() : null);
        store.QueryResults(static _ => Assert.Fail("The visit is over")); // as if it had been under way

        if (!hasBegun) Enter();
        var (item, amount) = coins.Rewards[0];
        stage.Await(() => Host.Save[$"{item}"].OptInt(0) == amount, "the goods");
    }

    /// <summary>
    /// Stores only the first one to four writes of the visit that grants the goods, then starts
    /// again from what was kept. Whichever write was the last, the reward must be there exactly
    /// once: neither lost with the order nor granted again.
    /// </summary>
    [Theory, InlineData(1), InlineData(2), InlineData(3), InlineData(4)]
    public void GoodsComeOnceBehindWhicheverWriteTheGameIsKilled(int writes)
    {
        var coins = PayAsTheVisitEnds();
        var (item, amount) = coins.Rewards[0];
        string services = OrvGameCenter.BASE_URL;
        var killed = new KilledSettings(writes);
        SettingsAES.Use(killed, new byte[32]);
        // Start instead of Enter, because the services may be cut off before the products arrive.
        Start(null);
        // With a high count the goods may be in the save before the last write is used up, so
        // either event ends the wait.
        stage.Await(() => killed.IsOver || Host.Save[$"{item}"].OptInt(0) > 0, "the goods");
        stage.Run(2);
        // The old game must be gone before the stores are swapped, or a late write of its own
        // could reach the kept settings.
        World.Current.Scene.DestroyChildren();
        stage.Run();

        SettingsAES.Use(killed.Kept, new byte[32]);
        OrvGameCenter.BASE_URL = services;
        Enter();
        stage.Await(() => Host.Save[$"{item}"].OptInt(0) > 0, "the goods");
        Assert.Null(Answer<JArray?>(Host.IAP.QueryResults));
        Assert.Equal(amount, Host.Save[$"{item}"].OptInt(0));
    }

    [Fact]
    public void OnlyWhatWasBoughtIsRestoredAndAnAbsentStoreEndsNoSubscription()
    {
        var products = Enter();
        var once = products.First(static product => product.Type == IAPProductType.NonConsumable);
        var week = products.First(static product => product.Type == IAPProductType.Subscription);
        // Before the purchase the store does answer: nothing to restore, and a plain false for the
        // subscription.
        Assert.Equal((null, false), (Answer<JArray?>(once.Restore), Answer<bool?>(week.CheckSubscription)));

        Assert.NotNull(Answer<JArray?>(once.Consumable, () => stage.Pay()));
        Assert.NotNull(Answer<JArray?>(week.Consumable, () => stage.Pay()));
        Assert.Equal((once.Goods, true), (Answer<JArray?>(once.Restore), Answer<bool?>(week.CheckSubscription)));
        // What can be bought only once yields null on a second try, with no payment asked for.
        Assert.Null(Answer<JArray?>(once.Consumable));

        // With a wrong token there is no answer about the subscription. Null means unknown, unlike
        // false, and the product stays available.
        OrvGameCenter.SetAccount(OrvGameCenter.CurUid, "none", "somebody else's token");
        Assert.Equal((null, true), (Answer<bool?>(week.CheckSubscription), week.IsAvailable));
    }

    /// <summary>
    /// The services are out of reach and one module never reports back, yet the hall must open,
    /// with an empty product list. Once the address works again the products come without a new
    /// start.
    /// </summary>
    [Fact, Logs("doesn't answer")]
    public void NeitherAbsentServicesNorASilentModuleKeepAGameFromStarting()
    {
        // Taken before Start, so that the working address can be put back later.
        string present = Client.Config.GameCenterURL;
        (PassAccount.Username, PassAccount.Password, ModConfig.LocalServices) = ("nobody", "secret", "http://127.0.0.1:1");
        Start(static host => host.HasSilentModule = true);
        Assert.Empty(Host.IAP.Products);
        Assert.IsType<TGame.HallBoard>(Visit.Page);

        OrvGameCenter.BASE_URL = present;
        stage.Run(10);
        stage.Await(static () => Host.IAP.Products.Count > 0, "the products");
    }

    [Fact]
    public void AnAccountPassIsRegisteredBoundAndRemembered()
    {
        Enter();
        List<JObject?> answers = [];
        VKPassUI.Show("TGame", answers.Add, VKPassUIType.Register);
        var page = stage.UntilPage<VKPassUI>();
        // The refusals follow an order: the second case also has two different passwords, but its
        // name of five letters is reported first.
        foreach (var (isTicked, name, again, tip) in new[]
        {
            (false, "Bajie01", "sesame1", "请先阅读并同意用户协议和隐私政策"), (true, "Bajie", "other", "账号须为6到16位字母、数字或下划线"),
            (true, "Bajie01", "other", "两次输入的密码不一样"), (true, "tester", "sesame1", "该用户名已被注册"),
        })
        {
            Register(isTicked, name, again);
            stage.Await(() => Visit.Texts.Contains(tip), tip);
            // Without the tick the agreement must not be recorded.
            Assert.True(isTicked || !PassAccount.UserAgree);
        }
        Register(true, "Bajie_of_the_sty", "sesame1"); // as long as the page allows
        stage.Await(() => page.goBindCard.Active, "the card");
        (page.inpCardName.Text, page.inpCardID.Text) = ("猪八戒", "11010519491231002x");
        // The same text may stand in several labels, so the last one found is pressed by its place
        // on the screen.
        stage.Drag(Studio.Find<Label>(World.Current.Scene).Last(static label => label.Text == "实名认证").Node.Rect!.OnScreen.Center);
        stage.Await(() => page.IsDestroyed, "the end");
        stage.Escape(isAtOnce: true); // for the page that has just gone by itself
        Assert.Equal(UIType.None, UI.Load.CurrentLoad);
        Assert.Equal("veko", Assert.Single(answers)!["type"].AsString());
        // What was typed is not what is remembered, and reading the password's key through the
        // settings throws.
        Assert.NotEqual("sesame1", PassAccount.Password);
        Assert.Throws<UnauthorizedAccessException>(static () => SettingsAES.GetString(PassAccount.VKPASS_PASSWORD));

        // The remembered account signs in by itself, so the hall is open instead of the pass.
        Enter();
        stage.Await(static () => Host.Login.LoginData is not null, "the login");
        Assert.IsType<TGame.HallBoard>(Visit.Page);

        void Register(bool isTicked, string name, string again)
        {
            (page.inpRegisterUserName.Text, page.inpRegisterPassword.Text, page.inpRegisterCheck.Text) = (name, "sesame1", again);
            page.togRegiserCheck.On = isTicked;
            stage.Touch("注册");
        }
    }

    [Fact]
    public void AVisitorSignsInWithoutAgreeingToTheTerms()
    {
        Enter();
        VKPassUI.Show("TGame", null, VKPassUIType.Login);
        var page = stage.UntilPage<VKPassUI>();
        stage.Touch("游客登录");
        stage.Await(() => page.goBindCard.Active, "the card");
        Assert.False(PassAccount.UserAgree);
    }

    /// <summary>
    /// Asking is what counts, not answering: the card is never filled in here, yet it stays away
    /// for the rest of the day. The three visits fall on the first day, on the next day and on that
    /// next day again.
    /// </summary>
    [Fact]
    public void NameAndIdentityNumberAreAskedForOnceADay()
    {
        var clock = new DeviceClock();
        Enter();
        VKPassUI.Show("TGame", null, VKPassUIType.Login);
        var page = stage.UntilPage<VKPassUI>();
        stage.Touch("游客登录");
        stage.Await(() => page.goBindCard.Active, "the card");
        foreach (bool isNextDay in (bool[])[false, true, false])
        {
            if (isNextDay) clock.Time += TimeSpan.FromDays(1);
            Enter();
            stage.Await(static () => Host.Login.LoginData is not null, "the login");
            // Gives the card time to open, so that its absence means something.
            stage.Run(1);
            Assert.Equal(isNextDay, Visit.Page is VKPassUI);
        }
    }

    [Fact]
    public void ATelevisionShowsTheOtherGamesAndRewardsEachAdvertOnce()
    {
        Start(static host => host.IsTelevision = true);
        stage.Await(static () => Host.Ads.VekoAdInfo is not null, "an advert");
        var first = Host.Ads.VekoAdInfo!;
        // Leaving at once is ignored and the reward can still be claimed. After the three seconds
        // run further below, Escape does close the advert, without a reward.
        Assert.True(Answer<bool>(Host.Ads.ShowVekoAd, () =>
        {
            stage.Escape(); // too early
            stage.Touch("领取奖励");
        }));
        // The same advert pays nothing a second time.
        Assert.False(Answer<bool>(first.GetReward));

        stage.Await(() => Host.Ads.VekoAdInfo!.ID != first.ID, "the next advert");
        Assert.False(Answer<bool>(Host.Ads.ShowVekoAd, () =>
        {
            stage.Run(3);
            stage.Escape();
        }));
    }

    /// <summary>
    /// Starts a purchase, waits for the payment page, destroys the game and only then pays. The
    /// callback fails the test if the ended visit still hears of it. The product returned belongs
    /// to that ended visit, so callers only read its rewards.
    /// </summary>
    IAPProduct PayAsTheVisitEnds(Action? before = null, Action? onWayOut = null)
    {
        var coins = Enter().First(static product => product.Type == IAPProductType.Consumable);
        before?.Invoke();
        coins.Consumable(static _ => Assert.Fail("The visit is over"));
        stage.Await(() => stage.Texts().Contains("测试支付"), "the purse");
        World.Current.Scene.DestroyChildren();
        onWayOut?.Invoke();
        stage.Pay();
        return coins;
    }

    /// <summary>
    /// Ends any earlier game and begins a new visit, returning only when the product list has
    /// arrived.
    /// </summary>
    List<IAPProduct> Enter()
    {
        Start(null);
        stage.Await(static () => Host.IAP.Products.Count > 0, "the products");
        return Host.IAP.GetProductList();
    }

    void Start(Action<SmallShop>? setUp)
    {
        World.Current.Scene.DestroyChildren();
        Client.GameCenter.BeginVisit(GameCenterRankingType.TGame);
        // The type of setUp makes SmallShop the component that is added, even when the delegate
        // itself is null.
        Template.Build("parts/ui/casual/PortraitStage")!.Add(setUp);
        stage.Await(static () => Host.IsInited, "the start");
    }

    /// <summary>
    /// Collects answers in a list, because null is a valid answer and must differ from none. The
    /// meanwhile step runs after the question is put and before the wait; Single fails if a second
    /// answer has come by then.
    /// </summary>
    T Answer<T>(Action<Action<T>> ask, Action? meanwhile = null)
    {
        List<T> answers = [];
        ask(answers.Add);
        meanwhile?.Invoke();
        stage.Await(() => answers.Count > 0, "an answer");
        return Assert.Single(answers);
    }

    void Decline()
    {
        stage.Await(() => stage.Texts().Contains("测试支付"), "the purse");
        stage.Run(0.5f);
        stage.Press("取消");
    }

    sealed class SmallShop : Host
    {
        public bool IsTelevision, HasSilentModule;

        public override GameCenterRankingType Game => GameCenterRankingType.TGame;

        /// <summary>
        /// Adds instead of setting, so a grant that comes twice can be seen in the save.
        /// </summary>
        protected override void Grant(int item, int amount) => Save[$"{item}"] = Save[$"{item}"].OptInt(0) + amount;

        /// <summary>
        /// The app ID picks the products on sale, while the save and the visit belong to TGame.
        /// </summary>
        protected override ClientConfig LoadConfig() => new(new JObject { ["OrvGameAppID"] = "MergeBlock", ["TVMode"] = IsTelevision });

        /// <summary>
        /// The silent module goes first, so the others can only start if the host doesn't wait for
        /// it forever.
        /// </summary>
        protected override IEnumerable<BaseModule> CreateModules() =>
            HasSilentModule ? [new Silent(), .. base.CreateModules()] : base.CreateModules();

        protected override void Open() => TGame.HallBoard.Show();
    }

    /// <summary>What is left on the disk when the game is killed behind a write. Nor does the service hear of it any more.</summary>
    sealed class KilledSettings(int writes) : ISettingsStore
    {
        /// <summary>
        /// Writes still let through; zero means the game counts as killed.
        /// </summary>
        int left = writes;

        /// <summary>
        /// Survives the kill and serves as the store of the next start.
        /// </summary>
        public TestSettings Kept { get; } = new();
        public bool IsOver => left == 0;

        public string? Read(string name) => Kept.Read(name);

        public void Write(string name, string value)
        {
            if (IsOver) return;
            Kept.Write(name, value);
            // The last write that is kept also cuts off the services, since a killed game could
            // not tell them anything either.
            if (--left == 0) OrvGameCenter.BASE_URL = "http://127.0.0.1:1";
        }
    }

    sealed class Silent : BaseModule
    {
        /// <summary>
        /// Never calls back, which is the whole purpose of this module.
        /// </summary>
        public override void Init(Action cb) { }
    }
}
