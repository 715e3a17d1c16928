namespace GameUI;

/// <summary>
/// Shows by itself what game events call for, from the entering of a server to the logout.
/// Features add to it with a <see cref="UIListener"/> or a <see cref="MainPopup"/> of their own.
/// </summary>
public sealed class UIEventManager : Component
{
    static readonly Type[] listenerKinds = Subclasses.Of<UIListener>(), popupKinds = Subclasses.Of<MainPopup>();

    const float CalmSeconds = 1, MostSecondsToGreet = 20, DoubleClickSeconds = 0.4f, LongestFrame = 0.1f;

    readonly List<UIListener> listeners = [];
    float sincePress = float.PositiveInfinity, sinceShown;
    double entered;
    bool isHeldBack;
    YieldingDialog? yielding;
    UIType unasked; // the dialog that has opened by itself

    [NotASetting] public bool IsRegistered { get; private set; }

    /// <summary>Whether the list of activities has arrived, on which the pop-ups depend.</summary>
    [NotASetting] public bool ActivityInited { get; set; }

    /// <summary>Whether the player has just come in, and the back key may be meant for the pop-ups that are about to open.</summary>
    public bool IsAboutToGreet => IsRegistered && !ActivityInited && Time.RealNow - entered < MostSecondsToGreet;

    /// <summary>The activities' board opens by itself once in a run of the game; no logout forgets that.</summary>
    [NotASetting] public bool hasShowActivity { get; set; }

    /// <summary>
    /// Whether something has opened by itself in this login, be it before the game. Nothing else that can wait for the next does so then.
    /// </summary>
    [NotASetting] public bool HasGreeted { get; private set; }

    /// <summary>Those who could greet the player; empty once somebody has.</summary>
    public List<MainPopup> Popups { get; } = [];

    /// <summary>
    /// Whether a dialog may open by itself: the player is on the bare main screen with nothing else going on, is on no way to somebody,
    /// and has pressed nothing just now.
    /// </summary>
    public bool IsCalm => IsIdle && !IsBusy;

    /// <summary>Whether the dialog on top has opened by itself just now, and takes no press yet.</summary>
    public bool IsYielding => yielding is { IsDestroyed: false };

    /// <summary>Raised when the main screen has become bare and no pop-up is due.</summary>
    public event Action? Quiet;

    /// <summary>Begins to listen, once the player is in the game.</summary>
    public void RegisterListener()
    {
        if (IsRegistered) return;
        IsRegistered = true;
        entered = Time.RealNow;
        MainLockFuncController.ShowNewFuncList.Clear();
        UI.Dialog.OnShow += NoteShown;
        UI.Dialog.OnShow += OnShowMenuAudio;
        UI.Dialog.OnShow += OnChangeMenu;
        UI.Dialog.OnBack += OnChangeMenu;
        LoadingBar.Finished += ShowAnnouncement;
        Client.EventMgr.OnGetNewHero += GetHeroBoard.Show;
        Client.EventMgr.OnGetNewMount += GetMountBoard.Show;
        if (!HasGreeted) Popups.AddRange(Make<MainPopup>(popupKinds).OrderBy(static popup => popup.Turn));
        listeners.AddRange(Make<UIListener>(listenerKinds));
        foreach (var listener in listeners) listener.Register();
    }

    public void UnRegisterListener()
    {
        HasGreeted = false;
        if (!IsRegistered) return;
        IsRegistered = false;
        UI.Dialog.OnShow -= NoteShown;
        UI.Dialog.OnShow -= OnShowMenuAudio;
        UI.Dialog.OnShow -= OnChangeMenu;
        UI.Dialog.OnBack -= OnChangeMenu;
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
        MainLockFuncController.ShowNewFuncList.Clear();
        NewFuncTipDialog.ShowNewFuncList.Clear();
        UIInfo.Reset();
        UI.Interface.ForgetBattle();
    }

    /// <summary>Opens a dialog for which the player hasn't asked. A press at this moment still reaches what it was meant for.</summary>
    public void OpenUnasked(Action show)
    {
        if (Open(show) is { } opened) yielding = opened.Node.Parent!.Add<YieldingDialog>();
    }

    /// <summary>
    /// Closes a dialog for a click beside it. If it has opened by itself, a button that lies there hears the click: whoever meant that
    /// may never have seen the dialog.
    /// </summary>
    public void CloseBeside(DialogUI dialog)
    {
        bool isClick = World.Get<Input>().WasReleased(PointerButton.Left); // or else it was the back key
        if (isClick && sinceShown < DoubleClickSeconds) return; // the second click mustn't close what the first has opened
        var meant = isClick && dialog.Info.Type == unasked ? FindButtonBehind(dialog) : null;
        if (meant != null) sincePress = 0; // nothing else opens by itself before what this opens
        dialog.CloseScreen();
        if (meant != null) World.Get<UiSystem>().Click(meant);
    }

    /// <summary>Says that the player has been greeted.</summary>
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
        if (!ActivityInited || UIInfo.IsFirstStart || !IsIdle) return;
        if (Client.FuncMgr.FuncConfig["IgnorePopups"].OptBool(false)) Popups.Clear();
        while (HasTeam && MainUI.IsBare && Popups.Find(static popup => !popup.IsKnown || popup.IsDue) is { } next)
        {
            if (!next.IsKnown) break;
            isHeldBack = IsBusy;
            if (isHeldBack) return;
            Popups.Remove(next);
            if (followsDialog) Open(next.Show);
            else OpenUnasked(next.Show);
            if (!MainUI.IsBare) EndGreeting();
        }
        if (MainUI.IsBare) Quiet?.Invoke();
    });

    // A press counts only on the bare main screen: what has waited for the end of a dialog opens at once.
    protected override void OnFrame()
    {
        sinceShown += MathF.Min(Time.RealDelta, LongestFrame);
        if (!MainUI.IsBare) sincePress = float.PositiveInfinity;
        else if (World.Get<Input>().IsDown(PointerButton.Left)) sincePress = 0;
        else sincePress += Time.RealDelta;
        if (isHeldBack && !IsBusy) ShowAnnouncement();
    }

    /// <summary>Opens a dialog for which the player hasn't asked, if one opens at once.</summary>
    DialogUI? Open(Action show)
    {
        var before = UI.Dialog.CurrentStack;
        ModDataPack.Unasked(show);
        if (UI.Dialog is not { CurrentDialog: not UIType.None, CurrentScreen: { } opened } || UI.Dialog.CurrentStack == before) return null;
        unasked = opened.Info.Type;
        return opened;
    }

    /// <summary>What the pointer has just clicked through a dialog.</summary>
    Node? FindButtonBehind(DialogUI dialog)
    {
        var ui = World.Get<UiSystem>();
        return ui.VisualAt(ui.Pointer.Position, below: dialog.Node.GetAbove<Canvas>())?.Node.GetAbove<Button>()?.Node;
    }

    protected override void OnDestroy()
    {
        LoadingBar.Finished -= ShowAnnouncement;
        MainLockFuncController.ShowNewFuncList.Clear(); // or the next world would present them, and take no press meanwhile
    }

    // Until then the story alone has the player's ear.
    static bool HasTeam => Client.Me.MyHerosCount >= Client.Game.OpenTeamPlaces;

    static bool IsIdle => MainUI.IsBare && UI.Help.CurrentHelp == UIType.None && !Client.Script.IsScriptRunning;

    bool IsBusy => sincePress < CalmSeconds || NoticeTip.IsAsking || WaitingTip.IsShown || Client.Scene.IsOnErrand;

    static IEnumerable<T> Make<T>(Type[] kinds) => kinds.Select(static kind => (T)Activator.CreateInstance(kind)!);

    void NoteShown(UIStack last, UIStack now)
    {
        sinceShown = 0;
        Popups.RemoveAll(popup => popup.Dialog == now.Dialog);
    }

    void OnChangeMenu(UIStack last, UIStack now)
    {
        if (!UI.Dialog.HasDialogType(unasked)) unasked = UIType.None; // the player may open the same one
        ShowNext(followsDialog: last.Dialog != UIType.None);
    }

    static void OnShowMenuAudio(UIStack last, UIStack now)
    {
        var sound = now.Dialog switch
        {
            UIType.Dialog_Task or UIType.Dialog_DailyTask or UIType.Dialog_MailList => AudioName.Audio_Open_Normal,
            not UIType.None => AudioName.None,
            _ => now.Menu switch
            {
                UIType.Menu_TrialEquipmeng or UIType.Menu_TrialSupply => AudioName.Audio_Open_Trial,
                UIType.Menu_Package => AudioName.Audio_Open_Bag,
                UIType.Menu_Store => AudioName.Audio_Open_Store,
                _ => AudioName.None,
            },
        };
        if (sound != AudioName.None) AudioController.Instance?.SetAudio(sound);
    }
}
