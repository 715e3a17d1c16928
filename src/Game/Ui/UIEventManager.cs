namespace GameUI;

/// <summary>Shows by itself what game events call for, from the entering of a server to the logout.</summary>
public sealed class UIEventManager : Component
{
    [NotASetting] public bool IsRegistered { get; private set; }

    /// <summary>Begins to listen, once the player is in the game.</summary>
    public void RegisterListener()
    {
        if (IsRegistered) return;
        IsRegistered = true;
        NewFuncTipDialog.ShowNewFuncList.Clear();
        UI.Dialog.OnShow += OnShowMenuAudio;
        Client.EventMgr.OnGetNewHero += ShowNewHero;
        Client.EventMgr.OnGetNewMount += ShowNewMount;
        Client.EventMgr.AddListener(EventEnum.System_NewFuncUnlocked, UnlockNewFunc);
        Client.EventMgr.AddListener(EventEnum.Player_VIPLevelUp, OnVIPLevelUp);
    }

    public void UnRegisterListener()
    {
        if (!IsRegistered) return;
        IsRegistered = false;
        UI.Dialog.OnShow -= OnShowMenuAudio;
        Client.EventMgr.OnGetNewHero -= ShowNewHero;
        Client.EventMgr.OnGetNewMount -= ShowNewMount;
        Client.EventMgr.RemoveListener(EventEnum.System_NewFuncUnlocked, UnlockNewFunc);
        Client.EventMgr.RemoveListener(EventEnum.Player_VIPLevelUp, OnVIPLevelUp);
    }

    /// <summary>Ends everything, as at a logout.</summary>
    public void Reset()
    {
        UnRegisterListener();
        NewFuncTipDialog.ShowNewFuncList.Clear();
        UIInfo.Reset();
    }

    // New features are announced on the main menu with nothing open over it, so after whatever opened them, such as a level-up.
    protected override void OnFrame()
    {
        if (IsRegistered && NewFuncTipDialog.ShowNewFuncList.Count > 0
            && UI.Dialog is { CurrentMenu: UIType.Dialog_MainMenu_Main, CurrentDialog: UIType.None })
            NewFuncTipDialog.Show();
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

    static void ShowNewHero(HeroData hero, ItemAmount? item) => Screens.Open("GetHeroBoard", hero, item);
    static void ShowNewMount(MountData mount, ItemAmount? item) => Screens.Open("GetMountBoard", mount, item);

    static void UnlockNewFunc(EventEnum eventType, object[] args)
    {
        if (Client.IsInited && args is [SystemFunc func]) NewFuncTipDialog.ShowNewFuncList.Add(func);
    }

    /// <summary>Claims the present of the new level; levels without one are passed over.</summary>
    static void OnVIPLevelUp(EventEnum eventType, object[] args)
    {
        int level = Client.Me.VIPLevel;
        if (!Client.IsInited || Client.VIP.GetVipPackageState(level) != VIPPackageState.CanReveive) return;
        Client.VIP.VIPPackage[level].GetPackage((_, _) =>
        {
            Client.Me.VIPPackageState[level] = true;
            Screens.Open("VIPUpDialog", level);
        });
    }
}
