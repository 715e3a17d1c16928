namespace GameUI;

/// <summary>
/// What all screens before the game have around them: its name, the version, the account, and the way out with the back key.
/// </summary>
public sealed class HomePage : BaseItem
{
    public Label txtUID { get; set; } = null!;
    public Label txtVersion { get; set; } = null!;

    /// <summary>Leads the game's name from the middle to the side.</summary>
    public TimedMotion TitleAside { get; set; } = null!;

    public override void ShowItem(Action? onDone = null)
    {
        base.ShowItem(onDone);
        MoveTitle(false);
        var config = Client.Config;
        txtVersion.Text = $"版本：{Client.Update.CurrentVersion} ({config.Channel},{config.Platform},{Environment.Version})";
    }

    /// <summary>Has the game's name make room for a board beside it, or brings it back to the middle.</summary>
    public void MoveTitle(bool aside, float delay = 0)
    {
        TitleAside.Delay = delay;
        TitleAside.Play(aside);
    }

    /// <summary>Asks whether to quit, unless the device sees to that itself or another question waits.</summary>
    public void Quit()
    {
        if (UI.Load.CurrentLoad is UIType.Load_EnterServer or UIType.Load_Login or UIType.Load_SDKLogin)
            Client.Login.Quit(isSeenTo => { if (!isSeenTo && !UI.Tip.ShowList.Contains(UIType.Tip_Notice)) AskToQuit(); });
    }

    protected override void OnStart()
    {
        Client.EventMgr.AddSysListener(EventEnum.System_Login, ShowAccount);
        Client.EventMgr.AddSysListener(EventEnum.System_Logout, ForgetAccount);
        UI.Input.OnBack += Quit;
    }

    protected override void OnDestroy()
    {
        if (Client.Ins == null) return;
        Client.EventMgr.RemoveSysListener(EventEnum.System_Login, ShowAccount);
        Client.EventMgr.RemoveSysListener(EventEnum.System_Logout, ForgetAccount);
        UI.Input.OnBack = (UI.Input.OnBack - Quit)!;
    }

    void AskToQuit() => NoticeTip.Show(NoticeTipData.Quit());

    void ShowAccount(EventEnum what, object[] arguments) => txtUID.Text = $"账号：{Client.Login.Info.UserID} ({Client.Config.Environment})";
    void ForgetAccount(EventEnum what, object[] arguments) => txtUID.Text = "";
}
