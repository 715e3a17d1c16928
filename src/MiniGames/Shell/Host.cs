namespace Shell;

/// <summary>
/// What a casual game stands on for the length of a visit: its pages, its save and its services, reached as <c>Host.Save</c> and so on.
/// A game derives its own from it and puts that on the PortraitStage of its scene.
/// </summary>
public abstract class Host : Component
{
    const float LongestInit = 10, SecondsBetweenSaves = 1, ReactionSeconds = 0.5f;

    readonly List<BaseModule> modList = [];
    ClientConfig config = null!;
    GameSave save = null!;
    UIMod menu = null!, tip = null!;
    float mainTimeScale, escapeCounts; // the latter from then on
    bool isOver;

    /// <summary>The host of the game that is being visited, or null.</summary>
    public static Host? Ins { get => field.OrNull(); private set; }

    public static bool IsInited => Ins is { Inited: true };

    /// <summary>The game's pages.</summary>
    public static UIMod Menu => Ins!.menu;

    /// <summary>What lies over all pages, such as a question or a tutorial.</summary>
    public static UIMod Tip => Ins!.tip;

    public static GameSave Save => Ins!.save;
    public static ClientConfig Config => Ins!.config;
    public static NativeModule Native => Find<NativeModule>();
    public static EventModule Event => Find<EventModule>();
    public static AdsModule Ads => Find<AdsModule>();
    public static AnalytcsModule Analytcs => Find<AnalytcsModule>();
    public static LoginModule Login => Find<LoginModule>();
    public static IAPModule IAP => Find<IAPModule>();
    public static NotificationModule Notification => Find<NotificationModule>();
    public static WordFilterModule WordFilter => Find<WordFilterModule>();

    [NotASetting] public bool Inited { get; private set; }

    public abstract GameCenterRankingType Game { get; }

    /// <summary>A module of the shell or of the game.</summary>
    public static T Find<T>() where T : BaseModule
    {
        foreach (var module in Ins!.modList) if (module is T found) return found;
        throw new InvalidOperationException($"{Ins.Game} has no {typeof(T).Name}");
    }

    /// <summary>Passes over an Escape of the next moment.</summary>
    public static void MissEscape() => Ins!.escapeCounts = RealTime.time + ReactionSeconds;

    /// <summary>Leads back to the city.</summary>
    public static void OnReturnClick()
    {
        Save.Flush();
        Client.GameCenter.LeaveGame();
    }

    /// <summary>Begins the visit anew.</summary>
    public static void RestartGame() => GameUIInterface.LoadScene(ModGameCenter.SceneOf(Ins!.Game));

    /// <summary>
    /// The one place where goods that were paid with money are given, whether they were bought just now or before a break.
    /// </summary>
    protected internal virtual void Grant(int item, int amount) => throw new NotSupportedException($"{Game} sells nothing");

    protected abstract ClientConfig LoadConfig();

    /// <summary>The modules in the order in which they start. A game adds its own behind these.</summary>
    protected virtual IEnumerable<BaseModule> CreateModules() =>
    [
        new NativeModule(), new EventModule(), new AdsModule(CreateAdManager()), new AnalytcsModule(), new LoginModule(), new IAPModule(),
        new NotificationModule(), new WordFilterModule(),
    ];

    protected virtual AdManager CreateAdManager() => new();

    /// <summary>Opens the first page; all modules are ready.</summary>
    protected abstract void Open();

    protected sealed override void OnStart()
    {
        if (!Client.IsInited || Client.GameCenter.Playing != Game) return; // somebody just looks at the place
        Ins = this;
        mainTimeScale = Time.Scale;
        menu = FindStack("Menu");
        tip = FindStack("Tip");
        LoadTexts();
        config = LoadConfig();
        save = new(Game);
        Every(SecondsBetweenSaves, save.Flush);
        Node.GetBelow<AudioManager>()!.Init();
        Listen();
        modList.AddRange(CreateModules());
        Run(Init());
    }

    protected sealed override void OnFrame()
    {
        if (!Inited) return;
        foreach (var module in modList) module.Update();
    }

    protected sealed override void OnDestroy()
    {
        if (!ReferenceEquals(Ins, this)) return;
        EndVisit();
        LocalizedDict.UnLoad();
        Ins = null;
        Time.Scale = mainTimeScale;
    }

    UIMod FindStack(string name)
    {
        var stack = Node.Find(name)!.Get<UIMod>()!;
        stack.Folder = $"{Game}";
        return stack;
    }

    void LoadTexts()
    {
        Localization.Init(LanguageEnum.zh_CN);
        LString.Load_VekoText();
        LString.Load_ScriptText($"{Game}");
        LString.Load_UIPrefabText($"{Game}");
    }

    IEnumerator<Wait> Init()
    {
        Log.Info("客户端开始初始化");
        foreach (var module in modList)
        {
            bool isDone = false;
            double giveUp = Time.RealNow + LongestInit;
            module.Init(() => isDone = true);
            while (!isDone && Time.RealNow < giveUp) yield return Wait.Frame;
            if (!isDone) Log.Error($"[Shell] {module.GetType().Name} doesn't answer; the game starts without waiting for it");
        }
        Client.CloseTables();
        foreach (var module in modList) module.Ready();
        Log.Info("客户端初始化结束");
        Inited = true;
        Open();
    }

    void EndVisit()
    {
        if (isOver) return;
        isOver = true;
        StopListening();
        menu.TellAll(static part => part.OnVisitEnd());
        foreach (var module in modList) module.End();
        Inited = false;
        save.Flush();
    }

    void Listen()
    {
        var app = World.Get<AppEvents>();
        World.SceneEnding.Add(EndVisit);
        app.Quitting += EndVisit;
        app.Paused += OnPaused;
        app.Resumed += OnResumed;
        app.FocusChanged += OnFocusChanged;
        UI.Input.OnBack += OnBackKey;
        Client.EventMgr.AddListener(EventEnum.System_Logout, OnLogout);
    }

    void StopListening()
    {
        var app = World.Get<AppEvents>();
        World.SceneEnding.Remove(EndVisit);
        app.Quitting -= EndVisit;
        app.Paused -= OnPaused;
        app.Resumed -= OnResumed;
        app.FocusChanged -= OnFocusChanged;
        UI.Input.OnBack = (UI.Input.OnBack - OnBackKey)!;
        Client.EventMgr.RemoveListener(EventEnum.System_Logout, OnLogout);
    }

    void OnPaused() => TellPause(true);

    void OnResumed() => TellPause(false);

    // A window that is put away loses the keyboard, too.
    void OnFocusChanged(bool hasFocus)
    {
        foreach (var pages in (UIMod[])[menu, tip]) pages.TellAll(part => part.OnPlayerAway(!hasFocus));
    }

    void TellPause(bool isPaused)
    {
        if (Inited) foreach (var module in modList) module.OnAppPause(isPaused);
        save.Flush();
    }

    void OnBackKey()
    {
        var uppermost = World.Get<UiSystem>().VisualAt(menu.Node.Rect!.OnScreen.Center);
        bool isCovered = uppermost != null && uppermost.Node.GetAbove<UIMod>() == null; // by clouds, a video or a fade
        if (Inited && !isCovered && RealTime.time >= escapeCounts) (tip.Top ?? menu.Top)?.Page?.OnBackKey();
    }

    // The next scene takes a while to load, and meanwhile there is no player.
    void OnLogout(EventEnum happening, object[] args)
    {
        EndVisit();
        Node.Destroy();
    }
}
