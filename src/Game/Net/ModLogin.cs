using OrvPlugin.Http;
using OrvPlugin.Login;
using OrvPlugin.ScriptHost;
using OrvPlugin.UI;

namespace GameClient;

public sealed partial class Client
{
    public static ModLogin Login => Find<ModLogin>();
}

/// <summary>Signs the player in and out, whichever accounts this edition uses.</summary>
public sealed partial class ModLogin : ClientModule
{
    LoginListener? loginListener;

    /// <summary>The pages with terms, privacy policy and customer service.</summary>
    public static string TERMS_URL => Client.Config.TermsURL;
    public static string PRIVACY_URL => Client.Config.PrivacyURL;
    public static string FEEDBACK_URL => Client.Config.FeedbackURL;

    [NotASetting] public LoginInfo Info { get; set; } = new();

    /// <summary>The player has logged out, so the login screens wait for them.</summary>
    [NotASetting] public bool IsLogout { get; set; }

    /// <summary>Another user is about to sign in.</summary>
    [NotASetting] public bool IsChangerUser { get; set; }

    [NotASetting] public string ThirdLoginArgs { get; set; } = "";

    /// <summary>Whether the rules for minors keep the player out until an ID card has shown their age.</summary>
    public bool NeedsCard => !Client.Config.IsThirdLogin && Info is { AntiAddict: true, IsBindCard: false };

    /// <summary>Opens the login, once everything is up to date.</summary>
    public void InitLogin()
    {
        var config = Client.Config;
        var played = Info;
        Info = new()
        {
            LoginURL = config.LoginURL,
            Platform = config.Platform,
            Channel = config.Channel,
            DeviceID = config.DeviceID,
            SubPackID = config.SubPackID,
            PType = config.PType,
            VersionCode = config.VersionCode,
            UserSource = config.UserSource,
        };
        Info.StayWith(played);
        loginListener = config.IsThirdLogin ? Node.GetOrAdd<SDKLogin>() : Node.GetOrAdd<InternalLogin>();
        AtlasManager.Init();
        LoginManager.Ins.InitLogin(Info, loginListener, config.IsLogEnable);
        if (OwnServices.Has(config.LoginURL) && !config.IsThirdLogin) LoginManager.Ins.FindVisitors();
        if (!config.IsInReview || config.IsThirdLogin) return;
        // Whoever reviews the game for a store has no account.
        Client.Network.ShowWaiting();
        if (string.IsNullOrEmpty(Info.Account)) LoginManager.Ins.QuickLogin();
        else LoginManager.Ins.Login(Info.Account, Info.Password ?? "");
    }

    /// <summary>Opens the screen with which this edition's players sign in.</summary>
    public void ShowLogin() => loginListener?.OnLoginInit(true);

    [NotForScripts]
    public void Register(string account, string password)
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.Register(account, password);
    }

    /// <summary>Names the account of a visitor, who then plays on with it.</summary>
    [NotForScripts]
    public void Register(string account, string password, KnownAccount visitor)
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.Register(account, password, visitor);
    }

    /// <summary>Signs in with an account that this device remembers.</summary>
    [NotForScripts]
    public void Login(KnownAccount account)
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.Login(account);
    }

    /// <summary>Signs in with what the player typed, or with the saved account and <see cref="LoginInfo.Password"/>.</summary>
    [NotForScripts]
    public void Login(string account, string password)
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.Login(account, password);
    }

    /// <summary>Signs in with the saved account when the game opens. Refused while another window plays it.</summary>
    [NotForScripts]
    public void LoginUnasked(string account, string password)
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.LoginUnasked(account, password);
    }

    public void Login(LoginType type)
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.Login(type);
    }

    /// <summary>Signs in as a visitor, or with the saved account.</summary>
    public void QuickLogin()
    {
        if (Info.Account is { Length: > 0 } account) Login(account, Info.Password ?? "");
        else BecomeVisitor();
    }

    /// <summary>Asks whether to sign in as a new visitor.</summary>
    public void BecomeVisitor() => NoticeTip.Show(NoticeTipData.Loss("使用快速登录在删除游戏后会造成数据丢失，是否继续？", static () =>
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.QuickLogin();
    }, "继续"));

    public void ThirdLogin(string args)
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.ThirdLogin(args);
    }

    public void BindCard(string cardName, string cardID, Action<ErrorCode> callback)
    {
        Client.Network.ShowWaiting();
        LoginManager.Ins.BindCard(cardName, cardID, result =>
        {
            if (result != ErrorCode.IS_LOGOUT) Client.Network.CloseWaiting(); // or the logout has closed it
            callback(result);
        });
    }

    public void ThirdBind(string args) => LoginManager.Ins.ThirdBind(args);
    public void Logout() => LoginManager.Ins.Logout();
    public void ChangeUser() => NoticeTip.Show(new("是否确定切换用户？", LoginManager.Ins.ChangeUser));
    public void OpenUserCenter() => LoginManager.Ins.OpenUserCenter();

    /// <summary>Opens the page on which a player gets a new password.</summary>
    public void ForgetPassword()
    {
        if (Client.Config.IsTVMode) WebPage.Open(Info.LoginURL_ForgetPassword);
        else LoginManager.Ins.ForgetPassword();
    }

    /// <summary>Tells the channel of the player's character: 0 signed in at a server, 1 named, 2 level-up, 3 quits.</summary>
    public void LoginServer(int type) => LoginManager.Ins.LoginServer(type);

    public void ShowFloatView(bool isShow) => LoginManager.Ins.ShowFloatView(isShow);
    public string UserAgreement() => TERMS_URL;

    /// <summary>Leaves the game; next hears whether the device sees to it, or else the player has to be asked.</summary>
    public void Quit(Action<bool>? next)
    {
        if (RoleData.IsKnown) SDKManager.SubmitRoleData(RoleData.Get(4));
        LoginManager.Ins.Quit(next);
    }

    public void Home() => LoginManager.Ins.Home();
}
