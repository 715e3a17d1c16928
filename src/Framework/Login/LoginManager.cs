using Engine;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Http;
using OrvPlugin.ScriptHost;

namespace OrvPlugin.Login;

/// <summary>Speaks to the account service: registers, signs in, binds an ID card. The listener hears the outcome.</summary>
public sealed partial class LoginManager
{
    LoginInfo loginInfo = new();
    ILoginListener? loginListener;
    bool isLogEnable;

    public static LoginManager Ins { get; } = new();

    /// <summary>Says whether the player has logged out, so that late replies are dropped.</summary>
    public Func<bool>? IsLogout { get; set; }

    /// <summary>A new account was made.</summary>
    public event Action? Registered;

    /// <summary>The service has refused a name and password.</summary>
    public event Action? Refused;

    /// <summary>This device remembers other accounts than before.</summary>
    public event Action? VisitorsFound;

    public event Action? VisitorSignedIn;

    /// <summary>The account has an ID card, from before or from now on.</summary>
    public event Action? CardBound;

    // The service expects the fields of a form in their order.
    HttpForm Device => new() { { "dvID", loginInfo.DeviceID }, { "spID", loginInfo.SubPackID }, { "osID", loginInfo.Platform } };
    HttpForm Edition => new() { { "ptype", loginInfo.PType }, { "vID", loginInfo.VersionCode } };
    KeyValuePair<string, string> Access => new("access", loginInfo.Channel);
    KeyValuePair<string, string> Source => new("source", loginInfo.UserSource);

    /// <summary>Begins a new round of signing in.</summary>
    public void InitLogin(LoginInfo loginInfo, ILoginListener loginListener, bool isLogEnable)
    {
        this.loginInfo = loginInfo;
        this.loginListener = loginListener;
        this.isLogEnable = isLogEnable;
        KnownAccount.TakeOver(loginInfo);
        Note("InitLogin!");
        loginListener.OnLoginInit(true);
    }

    public void Register(string account, string password)
    {
        Note("Register URL=" + loginInfo.LoginURL_Register);
        SignIn(loginInfo.LoginURL_Register, AccountForm(account, loginInfo.GetCredential(password)), isRegistration: true);
    }

    /// <summary>Gives a visitor's account, with everything in it, a name and a password.</summary>
    [NotForScripts]
    public void Register(string account, string password, KnownAccount visitor)
    {
        Note("NameVisitor URL=" + loginInfo.LoginURL_NameVisitor);
        HttpForm form = [.. AccountForm(account, loginInfo.GetCredential(password)), new("visitor", visitor.Name)];
        form.Add("visitorPassword", visitor.Password);
        SignIn(loginInfo.LoginURL_NameVisitor, form, isRegistration: true, () => KnownAccount.Forget(visitor.Name));
    }

    public void Login(string account, string password) => Login(AccountForm(account, loginInfo.GetCredential(password)));

    /// <summary>Signs in although nobody has pressed for it. Refused while another window plays this account.</summary>
    [NotForScripts]
    public void LoginUnasked(string account, string password) =>
        Login([.. AccountForm(account, loginInfo.GetCredential(password)), new("unasked", "1")]);

    /// <summary>Signs in with an account that this device remembers.</summary>
    [NotForScripts]
    public void Login(KnownAccount account) => Login(AccountForm(account.Name, account.Password));

    /// <summary>Looks for the accounts of visitors who have played here and whom this device has forgotten.</summary>
    public void FindVisitors()
    {
        var asked = loginInfo;
        string known = string.Join(',', KnownAccount.All.Select(static account => account.Name));
        HttpForm form = [.. Device, new("known", known), new("pass", PassAccount.Username)];
        HttpManager.SimplePost(asked.LoginURL_FindVisitors, form, (error, transfer) =>
        {
            var found = JObject.OptParse(transfer.Text)["result"].OptObject();
            if (error is null && asked == loginInfo) OnVisitorsFound(found["accounts"].OptArray(), found["gone"].OptArray());
        });
    }

    public void Login(LoginType type)
    {
        Note("Type =" + type);
        loginListener?.OnLogin(type);
    }

    /// <summary>Signs in as a visitor.</summary>
    public void QuickLogin()
    {
        Note("QuickLogin URL=" + loginInfo.LoginURL_QuickLogin);
        SignIn(loginInfo.LoginURL_QuickLogin, [.. Device, Access, .. Edition, Source]);
    }

    /// <summary>Signs in with what an outside service has given to the device.</summary>
    public void ThirdLogin(string args)
    {
        Note("ThirdLogin URL=" + loginInfo.LoginURL_ThirdLogin);
        SignIn(loginInfo.LoginURL_ThirdLogin, ThirdForm(args));
    }

    /// <summary>Ties an outside account to the player's own.</summary>
    public void ThirdBind(string args)
    {
        Note("ThirdBind URL=" + loginInfo.LoginURL_ThirdLogin);
        var asked = loginInfo;
        HttpManager.SimplePost(asked.LoginURL_ThirdLogin, ThirdForm(args), (error, transfer) => OnThirdBind(asked, error, transfer));
    }

    /// <summary>Ties the player's real name and ID card to the account.</summary>
    public void BindCard(string cardName, string cardID, Action<ErrorCode> callback)
    {
        Note("BindCard URL=" + loginInfo.LoginURL_BindCard);
        HttpForm form =
        [
            .. Device, new("account", loginInfo.Account ?? ""), new("password", loginInfo.Password ?? ""), Access, .. Edition,
            new("cardID", cardID), new("cardName", cardName), Source,
        ];
        var asked = loginInfo;
        HttpManager.SimplePost(asked.LoginURL_BindCard, form, (error, transfer) => callback(OnBindCard(asked, error, transfer)));
    }

    public void ChangeUser()
    {
        Note("ChangeUser!");
        loginListener?.OnChangeUser();
    }

    public void Logout()
    {
        Note("Logout!");
        loginListener?.OnLogout();
    }

    public void Home()
    {
        Note("Home!");
        loginListener?.OnHome();
    }

    public void OpenUserCenter()
    {
        Note("OpenUserCenter!");
        loginListener?.OnOpenUserCenter();
    }

    public void ShowFloatView(bool isShow)
    {
        Note("ShowFloatView!");
        loginListener?.OnShowFloatView(isShow);
    }

    public void LoginServer(int type)
    {
        Note("LoginServer!");
        loginListener?.OnLoginServer(type);
    }

    public void Quit(Action<bool>? next)
    {
        Note("Quit!");
        if (loginListener is null) next?.Invoke(false);
        else loginListener.OnQuit(next);
    }

    /// <summary>Opens the page on which a player gets a new password.</summary>
    public void ForgetPassword()
    {
        Note("ForgetPassword!");
        OwnServices.Browse(loginInfo.LoginURL_ForgetPassword);
    }

    void Login(HttpForm form)
    {
        Note("Login URL=" + loginInfo.LoginURL_Login);
        SignIn(loginInfo.LoginURL_Login, form);
    }

    HttpForm AccountForm(string account, string credential) =>
        [.. Device, new("account", account), new("password", credential), Access, .. Edition, Source];

    HttpForm ThirdForm(string args) => [Access, .. Device, .. Edition, new("args", args), Source];

    void Note(string what)
    {
        if (isLogEnable) Log.Info("[Login] " + what);
    }
}
