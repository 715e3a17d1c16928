using OrvPlugin.Login;
using OrvPlugin.UI;

namespace GameClient;

// What follows when somebody has signed in or out.
public sealed partial class ModLogin
{
    /// <summary>Goes on after a login that succeeded.</summary>
    public void DoLoginSuccess(LoginInfo loginInfo)
    {
        Client.Network.CloseWaiting();
        Client.EventMgr.SendEvent(EventEnum.System_Login, []);
        Info = loginInfo;
        if (NeedsCard) BindCardUI.Show(); // others needn't tell who they are
        Client.Network.QueryServer();
    }

    /// <summary>Brings the game back to the login screen.</summary>
    public void DoLogout()
    {
        IsLogout = !IsChangerUser;
        EndGame();
        GameUIInterface.LoadSceneAsync(UISceneName.SCENE_EMPTY);
        Client.Config.Channel = SDKManager.GetChannelID();
        LoadingBar.Show("注销账户中...", () => Client.Update.DoUpdate(null));
    }

    /// <summary>Leads out of the game and in again, through the same server's door, to meet new game data.</summary>
    public void EnterAnew()
    {
        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY); // whoever lives in the city still needs the old data
        EndGame();
        LoadingBar.Show(Client.Ins.LoadTipInfo, 0, false, null);
        Client.Network.QueryServer(static isKnown =>
        {
            if (isKnown && Client.Network.NowServer is { State: not ServerState.Repairing }) EnterServer.DoEnter();
            else EnterServer.Show();
        });
    }

    /// <summary>Another user signed in on the device.</summary>
    public void DoChangeUser(string args)
    {
        IsChangerUser = true;
        ThirdLoginArgs = args;
        if (IsLogout) ThirdLogin(args);
        else DoLogout();
    }

    protected override void OnCreate()
    {
        var account = LoginManager.Ins;
        account.IsLogout = () => IsLogout;
        account.Registered += TellRegistered;
        account.VisitorSignedIn += TellVisitor;
        account.CardBound += TellCard;
    }

    protected override void OnDestroy()
    {
        var account = LoginManager.Ins;
        account.IsLogout = null;
        account.Registered -= TellRegistered;
        account.VisitorSignedIn -= TellVisitor;
        account.CardBound -= TellCard;
    }

    void EndGame()
    {
        ShowFloatView(false);
        UI.EventMgr.Reset();
        Client.EventMgr.SendEvent(EventEnum.System_Logout, []);
        Client.Ins.Reset();
        UI.Ins.ResetUI();
        AtlasManager.Reset();
    }

    static void TellRegistered() => Client.EventMgr.SendEvent(EventEnum.AccountRegistration, []);
    static void TellVisitor() => Client.EventMgr.SendEvent(EventEnum.Login_Visitor, []);
    static void TellCard() => Client.EventMgr.SendEvent(EventEnum.Login_BindCard, []);
}
