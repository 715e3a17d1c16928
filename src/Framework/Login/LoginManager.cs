using OrvPlugin.Common;

namespace OrvPlugin.Login;

/// <summary>Speaks to the account service: registers, signs in, binds an ID card. The listener hears the outcome.</summary>
public sealed class LoginManager
{
    public static LoginManager Ins { get; } = new();

    /// <summary>Says whether the player has logged out, so that late replies are dropped.</summary>
    public Func<bool>? IsLogout { get; set; }

    /// <summary>A new account was made.</summary>
    public event Action? Registered { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>A visitor has signed in.</summary>
    public event Action? VisitorSignedIn { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    /// <summary>The account has an ID card, from before or from now on.</summary>
    public event Action? CardBound { add => throw new NotImplementedException(); remove => throw new NotImplementedException(); }

    public void InitLogin(LoginInfo loginInfo, ILoginListener loginListener, bool isLogEnable) => throw new NotImplementedException();
    public void Register(string account, string password) => throw new NotImplementedException();
    public void Login(string account, string password) => throw new NotImplementedException();
    public void Login(LoginType type) => throw new NotImplementedException();

    /// <summary>Signs in as a visitor.</summary>
    public void QuickLogin() => throw new NotImplementedException();

    /// <summary>Signs in with what an outside service has given to the device.</summary>
    public void ThirdLogin(string args) => throw new NotImplementedException();

    public void ThirdBind(string args) => throw new NotImplementedException();
    public void BindCard(string cardName, string cardID, Action<ErrorCode> callback) => throw new NotImplementedException();
    public void ChangeUser() => throw new NotImplementedException();
    public void Logout() => throw new NotImplementedException();
    public void Home() => throw new NotImplementedException();
    public void OpenUserCenter() => throw new NotImplementedException();
    public void ShowFloatView(bool isShow) => throw new NotImplementedException();
    public void LoginServer(int type) => throw new NotImplementedException();
    public void Quit(Action<bool>? next) => throw new NotImplementedException();
    public void ForgetPassword() => throw new NotImplementedException();
}
