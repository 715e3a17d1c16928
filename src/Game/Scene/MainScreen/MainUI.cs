namespace GameUI;

/// <summary>What lies over the city while no other menu is open; every way back ends here.</summary>
public sealed class MainUI : DialogUI
{
    public const string ITEM_NAME = "UI/Dialog/MainMenu/MainMidTopBoard";

    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_MainMenu_Main,
        [ITEM_NAME, TopBoard.ITEM_NAME, ChatButtonBoard.ITEM_NAME, "UI/Dialog/MainMenu/TopRightBoard"]) { SortIndex = 0 };

    public CommonRedPoint redPoint = null!;
    public TopMidButton drawer = null!;
    bool isShow; // the question whether to quit

    public static MainUI? instance { get => field.OrNull(); private set; }

    /// <summary>Whether the player stands on it with nothing open over it.</summary>
    public static bool IsBare =>
        UI.Dialog is { CurrentMenu: UIType.Dialog_MainMenu_Main, CurrentDialog: UIType.None } && UI.Load.CurrentLoad == UIType.None;

    public static void Show() => UI.Dialog.ShowUI<MainUI>(ThisInfo);

    public override void SetData()
    {
        SystemBroadcastTip.Show();
        Client.Login.ShowFloatView(true);
    }

    public void ShowQuit()
    {
        if (IsBare) AskToQuit();
        Client.DailyTask.RefreshFindProcessTask();
    }

    // Who is on their way wants to stay where they are, and not to leave the game.
    void GoBack()
    {
        if (UI.Input.HasEndedWords) return;
        if (Client.Scene.IsOnErrand || Client.RingTask.AutoPlay || StoryRoad.IsOn)
        {
            Client.RingTask.AutoPlay = false;
            Client.Scene.GiveUp();
        }
        else if (IsBare && drawer.IsOpened) drawer.Put(isOut: false);
        else if (!UI.EventMgr.IsAboutToGreet) ShowQuit();
    }

    void AskToQuit()
    {
        Client.Login.Quit(isSeenTo =>
        {
            if (isSeenTo || isShow) return;
            isShow = true;
            NoticeTip.Show(NoticeTipData.Quit(() => isShow = false));
        });
    }

    protected override void OnCreate() => instance = this;
    protected override void OnStart() => After(0.5f, MainEntry.TellHomeless);

    protected override void OnEnable()
    {
        redPoint.SetData(Client.Player.NotifyMark);
        UI.Input.OnBack += GoBack;
        GameUIInterface.ShowMainUIHUD();
    }

    // A new rank waits here until the player has nothing else before their eyes.
    protected override void OnFrame()
    {
        if (Client.Player.HasShowReward || !UI.Unasked.IsCalm || !MainUICamera.instance.IsTouchEnabled) return;
        Client.Player.HasShowReward = true;
        UI.Unasked.Open(AdvancedLevelupDialog.Show);
    }

    protected override void OnDisable()
    {
        UI.Input.OnBack = (UI.Input.OnBack - GoBack)!;
        GameUIInterface.HideMainUIHUD();
    }

    protected override void OnDestroy()
    {
        if (ReferenceEquals(instance, this)) instance = null;
    }
}
