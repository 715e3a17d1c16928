using Game;
using OrvPlugin.Focus;

namespace GameUI;

/// <summary>Lies over a battle that stands still; from here it goes on or is given up.</summary>
public sealed class PauseDialog : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Dialog_Pause, [BackGroundNoClick, "UI/Dialog/Common/PauseDialog"]);

    public Label labLevelName = null!, labAgain = null!;
    public Picture sprLeader = null!;
    public Node goGiveUp = null!;

    public static void Show() => UI.Dialog.ShowUI<PauseDialog>(ThisInfo);

    public override void SetData()
    {
        labLevelName.Text = Client.Game.MapData is { MapName: not "" } level ? level.MapName : "且歇片刻";
        sprLeader.Show((Hero.currentControledHero?.c.heroInfo ?? Client.Game.GameInfo.Team?.Leader)?.GetIcon().Content);
        if (Client.Game.MapInfo is not ExpTowerInfo { IsRun: true }) return;
        labAgain.Text = "收手下塔"; // which settles a run: it can neither be tried again nor lost by leaving
        goGiveUp.Active = false;
    }

    public override void ShowUI()
    {
        base.ShowUI();
        AudioController.Instance?.PauseBKMusic();
    }

    public override void HideUI()
    {
        base.HideUI();
        AudioController.Instance?.SetBKMusic(UIType.None);
    }

    public void GiveUp() => NoticeTip.Show(NoticeTipData.Loss(Client.Game.MapInfo!.GiveUpQuestion, () =>
    {
        CloseScreen();
        Client.Game.Surrender();
    }));
}

/// <summary>Stops the battle; the back key clicks it.</summary>
public sealed class PauseButton : Component, IClickable
{
    /// <summary>Shown where the battle can't be stopped.</summary>
    public Node? goLocked;

    static bool canShow => Client.Game.MapData is not CampaignData { CampaignType: CampaignType.Guild };

    public void OnClick(Pointer pointer)
    {
        if (canShow) Pause();
        else TextTip.Show("当前模式不可暂停！");
    }

    protected override void OnCreate() => Node.GetOrAdd<FocusCancelItem>();
    protected override void OnDisable() => World.Get<AppEvents>().Resumed -= OnBackInFront;

    protected override void OnEnable()
    {
        World.Get<AppEvents>().Resumed += OnBackInFront;
        this.SetLocked(!canShow, goLocked);
    }

    // Neither behind the loading screen nor between the end and its report, which would never come; nor in the dark, which would stay.
    static void Pause()
    {
        if (MainUICameraFade.Ins is { IsSeen: true } || ScreenFade.Ins is { IsSeen: true }) return;
        if (GameManager.ins is not { gameStarted: true, gameIsOver: false } battle) return;
        battle.PauseGame();
        PauseDialog.Show();
    }

    static void OnBackInFront()
    {
        bool isInterrupted = UI.Help.CurrentHelp != UIType.None || UI.Dialog.HasDialogType(UIType.Dialog_Pause);
        if (!isInterrupted && canShow && Client.Game.Mode is GameMode.Campaign or GameMode.Trial) Pause();
    }
}

/// <summary>Lets the battle go on and closes the dialog that it is on; the back key clicks it.</summary>
public sealed class ContinueButton : Component, IClickable
{
    public void OnClick(Pointer pointer)
    {
        GameManager.ins?.ResumeGame();
        Node.GetAbove<BaseUI>()!.CloseScreen();
    }

    protected override void OnCreate() => Node.GetOrAdd<FocusCancelItem>();
}
