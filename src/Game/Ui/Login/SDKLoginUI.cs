/*
 * Sets up the channel's sign-in screen and may go on without a press. SetData first settles which
 * buttons are there, then either hands over waiting third-party arguments or signs in again by the
 * account's name, through the same methods that VistorLogin and AccountLogin offer. IsLogout in
 * Client.Login holds the second way back.
 */
using OrvPlugin.Login;

namespace GameUI;

/// <summary>Signing in through the channel.</summary>
public sealed class SDKLoginUI : LoadUI
{
    static readonly BaseUIInfo info = new(UIType.Load_SDKLogin, ["UI/Load/HomePage", "UI/Load/SDKLogin"]);

    public UiRect goAccount { get; set; } = null!;
    public Node goVistor { get; set; } = null!;
    public Label txtAccount { get; set; } = null!;
    public Label txtTip { get; set; } = null!;

    public static void Show() => UI.Load.ShowUI<SDKLoginUI>(info);

    public override void SetData()
    {
        var login = Client.Login;
        bool hasVisitors = SDKManager.IsSupport("VistorLogin");
        goVistor.Active = hasVisitors;
        if (!hasVisitors) goAccount.AnchoredPosition = goAccount.AnchoredPosition with { X = 0 };
        txtAccount.Text = Client.Config.GetValue("AccountLoginLabel", "账号登陆");
        txtTip.Text = Client.Config.GetValue("AccountLoginTip", "");
        txtTip.Node.Parent!.Active = txtTip.Text != "";
        if (login.IsChangerUser && login.ThirdLoginArgs != "")
        {
            // Cleared before the call, so a later SetData doesn't hand over the same arguments
            // again.
            login.IsChangerUser = false;
            login.ThirdLogin(login.ThirdLoginArgs);
        }
        else if (!login.IsLogout) SignInAgain(hasVisitors, login.Info.Account ?? "");
        // A logout holds back just this one SetData.
        login.IsLogout = false;
    }

    public void VistorLogin()
    {
        Client.Login.IsLogout = false;
        Client.Login.QuickLogin();
    }

    public void AccountLogin()
    {
        Client.Login.IsLogout = false;
        Client.Login.Login(LoginType.Self);
    }

    void SignInAgain(bool hasVisitors, string account)
    {
        // An empty account with visitors supported starts nothing and leaves the choice to the
        // player; without visitors it goes to AccountLogin.
        if (hasVisitors && account.Contains("游客")) VistorLogin();
        else if (!hasVisitors || account != "") AccountLogin();
    }
}
