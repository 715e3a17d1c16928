namespace GameUI;

/// <summary>
/// Shows by itself what game events call for, from the entering of a server to the logout.
/// Features add to it with a <see cref="UIListener"/> or a <see cref="MainPopup"/> of their own.
/// </summary>
public sealed class UIEventManager : Component
{
    static readonly Type[] listenerKinds = Subclasses.Of<UIListener>(), popupKinds = Subclasses.Of<MainPopup>();

    const float MostSecondsToGreet = 20;

    readonly List<UIListener> listeners = [];
    double entered;
    bool isHeldBack;

    [NotASetting] public bool IsRegistered { get; private set; }

    /// <summary>Whether the list of activities has arrived, on which the pop-ups depend.</summary>
    [NotASetting] public bool ActivityInited { get; set; }

    /// <summary>Whether the player has just come in, and the back key may be meant for the pop-ups that are about to open.</summary>
    public bool IsAboutToGreet => IsRegistered && !ActivityInited && Time.RealNow - entered < MostSecondsToGreet;

    /// <summary>The activities' board opens by itself once in a run of the game; no logout forgets that.</summary>
    [NotASetting] public bool hasShowActivity { get; set; }

    /// <summary>Whether something has greeted the player in this login. Questions that can wait for the next one do so then.</summary>
    [NotASetting] public bool HasGreeted { get; private set; }

    /// <summary>Those who may still greet the player in this login.</summary>
    public List<MainPopup> Popups { get; } = [];

    /// <summary>Raised when the main screen has become bare and no pop-up is due.</summary>
    public event Action? Quiet;

    /// <summary>Begins to listen, once the player is in the game.</summary>
    public void RegisterListener()
    {
        if (IsRegistered) return;
        IsRegistered = true;
        entered = Time.RealNow;
        MainLockFuncController.ShowNewFuncList.Clear();
        UI.Unasked.Watch();
        UI.Dialog.OnShow += OnShow;
        UI.Dialog.OnBack += OnChange;
        LoadingBar.Finished += ShowAnnouncement;
        Client.EventMgr.OnGetNewHero += GetHeroBoard.Show;
        Client.EventMgr.OnGetNewMount += GetMountBoard.Show;
        Popups.AddRange(Make<MainPopup>(popupKinds).Where(static popup => HasTeam || popup.GreetsNewcomers)
            .OrderBy(static popup => popup.Turn));
        listeners.AddRange(Make<UIListener>(listenerKinds));
        foreach (var listener in listeners) listener.Register();
    }

    public void UnRegisterListener()
    {
        HasGreeted = false;
        if (!IsRegistered) return;
        IsRegistered = false;
        UI.Unasked.Rest();
        UI.Dialog.OnShow -= OnShow;
        UI.Dialog.OnBack -= OnChange;
        LoadingBar.Finished -= ShowAnnouncement;
        Client.EventMgr.OnGetNewHero -= GetHeroBoard.Show;
        Client.EventMgr.OnGetNewMount -= GetMountBoard.Show;
        foreach (var listener in listeners) listener.UnRegister();
        listeners.Clear();
        Popups.Clear();
        isHeldBack = false;
    }

    /// <summary>Ends everything, as at a logout.</summary>
    public void Reset()
    {
        UnRegisterListener();
        ActivityInited = false;
        UI.Interface.ForgetBattle();
        ForgetPlayer();
    }

    /// <summary>Has nobody else greet the player in this login.</summary>
    public void EndGreeting()
    {
        HasGreeted = true;
        Popups.Clear();
    }

    /// <summary>Opens the first pop-up that is due, if the player is on the bare main screen with nothing else going on.</summary>
    public void ShowAnnouncement() => ShowNext(followsDialog: false);

    // Who closes a dialog isn't pressing anything in the city.
    void ShowNext(bool followsDialog) => UI.Dialog.AfterChange(() =>
    {
        isHeldBack = false;
        if (!ActivityInited || UIInfo.IsFirstStart || !UnaskedDialogs.HasRoom) return;
        if (Client.FuncMgr.FuncConfig["IgnorePopups"].OptBool(false)) Popups.Clear();
        while (HasTeam && MainUI.IsBare && Popups.Find(static popup => !popup.IsKnown || popup.MayGreet) is { } next)
        {
            if (!next.IsKnown) break;
            isHeldBack = UI.Unasked.HasToWait;
            if (isHeldBack) return;
            Popups.Remove(next);
            if (followsDialog) UI.Unasked.OpenAtOnce(next.Show);
            else UI.Unasked.Open(next.Show);
            if (MainUI.IsBare) continue; // it had nothing to show
            next.NoteSeen();
            HasGreeted = true;
        }
        if (MainUI.IsBare) Quiet?.Invoke();
    });

    protected override void OnFrame()
    {
        if (isHeldBack && !UI.Unasked.HasToWait) ShowAnnouncement();
    }

    protected override void OnDestroy()
    {
        LoadingBar.Finished -= ShowAnnouncement;
        ForgetPlayer(); // or the next world would present what this one has opened, and take no press meanwhile
    }

    static void ForgetPlayer()
    {
        MainLockFuncController.ShowNewFuncList.Clear();
        NewFuncTipDialog.ShowNewFuncList.Clear();
        UIInfo.Reset();
        FightPrepareBoard.FightClass = FightPrepareClass.None;
    }

    // Until then the story alone has the player's ear.
    static bool HasTeam => Client.Me.MyHerosCount >= Client.Game.OpenTeamPlaces;

    static IEnumerable<T> Make<T>(Type[] kinds) => kinds.Select(static kind => (T)Activator.CreateInstance(kind)!);

    void OnShow(UIStack last, UIStack now)
    {
        foreach (var popup in Popups.FindAll(popup => popup.Dialog == now.Dialog))
        {
            popup.NoteSeen();
            Popups.Remove(popup);
        }
        OnChange(last, now);
    }

    void OnChange(UIStack last, UIStack now) => ShowNext(followsDialog: last.Dialog != UIType.None);
}
