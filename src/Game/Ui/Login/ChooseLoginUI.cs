/*
 * Offers the ways to sign in, or passes the choice over: SetData signs in at once with a saved
 * account and password, and arranges the buttons only when it can't.
 */
using OrvPlugin.Login;

namespace GameUI;

/// <summary>The choice among several ways to sign in.</summary>
public sealed class ChooseLoginUI : LoadUI
{
    static readonly BaseUIInfo info = new(UIType.Load_ChooseLogin, ["UI/Load/HomePage", "UI/Load/ChooseLogin"]);

    public Node appleBtn { get; set; } = null!;
    public Node otherBtn { get; set; } = null!;
    public Node goOther { get; set; } = null!;

    public static void Show() => UI.Load.ShowUI<ChooseLoginUI>(info);

    public override void SetData()
    {
        var account = Client.Login.Info;
        // After a logout the saved pair is left alone, or the player would be signed straight back
        // in.
        if (Client.Login.IsLogout || string.IsNullOrEmpty(account.Account) || string.IsNullOrEmpty(account.Password))
        {
            appleBtn.Active = false;
            ShowOther();
        }
        else Client.Login.Login(account.Account, account.Password);
    }

    public void ShowOther()
    {
        otherBtn.Active = false;
        goOther.Active = true;
    }
    public void LoginByFacebook() => Client.Login.Login(LoginType.Facebook);
    public void LoginByGoogle() => Client.Login.Login(LoginType.Google);
    public void LoginByApple() => Client.Login.Login(LoginType.Apple);
    /// <summary>
    /// After a logout LoginUI only fills in the saved name; the password isn't shown there.
    /// </summary>
    public void LoginByAccount() => LoginUI.Show(Client.Login.Info.Account, Client.Login.Info.Password);
}
