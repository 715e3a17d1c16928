/*
 * Carries the results of signing in to Client.Login, whichever way they arrive. The game's own
 * login calls OnLoginSuccess or OnLoginFail directly, while a device sends a text to
 * _UserCallback, which reads the code and passes it to OnResult. OnStart registers that callback,
 * so the device has no receiver here before it has run. Subclasses supply the wording and the
 * first screen, and can override most reactions.
 */
using OrvPlugin.Login;

namespace GameClient;

/// <summary>What signing in through the game's own accounts and through a channel have in common.</summary>
public abstract class LoginListener : Component, ILoginListener
{
    const int ChannelLoginFailed = 3016;

    /// <summary>Opens the screen on which players sign in.</summary>
    public abstract void OnLoginInit(bool isSuccess);

    public void OnLogin(LoginType type) => SDKManager.Login(new() { ["Type"] = (int)type });

    public void OnLoginSuccess(LoginInfo loginInfo)
    {
        Log.Info($"[Client] {Success} UserID: {loginInfo.UserID}");
        Client.Login.DoLoginSuccess(loginInfo);
    }

    public void OnLoginFail(ErrorCode code)
    {
        Client.Network.CloseWaiting();
        Log.Info($"[Client] {Failure(code)}");
        // Only the Notify type waits for the player to confirm; other types pass as a short tip.
        if (code.Type == ErrorCodeType.Notify) NoticeTip.Show(new(code.Info, 1, "确定", null)); // takes time to read
        else TextTip.Show(code.Info);
    }

    public virtual void OnLogout() => Client.Login.DoLogout();
    public virtual void OnBind(bool isSuccess, bool isNew) { }
    /// <summary>
    /// Goes through the virtual OnLogout, so a subclass that overrides that changes both.
    /// </summary>
    public virtual void OnChangeUser() => OnLogout();
    public abstract void OnOpenUserCenter();
    public virtual void OnShowFloatView(bool isShow) { }

    /// <summary>
    /// Tells next whether the device was asked to quit; false leaves the quitting to the caller.
    /// </summary>
    public virtual void OnQuit(Action<bool>? next)
    {
        bool isSupported = SDKManager.IsSupport("Quit");
        if (isSupported) SDKManager.Quit();
        next?.Invoke(isSupported);
    }

    public void OnLoginServer(int type)
    {
        // Without a known role there is nothing to report, and Client.Me is read only after this
        // check.
        if (!RoleData.IsKnown || !SDKManager.IsSupport("OnLoginServer")) return;
        var role = RoleData.Get(type);
        role["Role_Name"] = RoleName(Client.Me);
        SDKManager.OnLoginServer(role);
    }

    public void OnHome()
    {
        if (SDKManager.IsSupport("Home")) SDKManager.Home();
    }

    /// <summary>Hears from the device. What it says of a login that succeeded lets its reader in, so that is never logged.</summary>
    public void _UserCallback(string msg)
    {
        var code = DeviceMessage.Read<UserResultCode>(msg, out string text);
        // A further code whose text could let its reader in must be added here, or the next line
        // logs that text.
        bool isSecret = code is UserResultCode.LoginSuccess or UserResultCode.ChangeUserSuccess or UserResultCode.BindAccount;
        Log.Info($"[Client] SDKLogin UserCallback code={code}{(isSecret ? "" : $", msg={text}")}");
        OnResult(code, text);
    }

    /// <summary>
    /// The device finds the method by the node's name, so the node must keep the name it has now.
    /// </summary>
    protected override void OnStart() => SDKManager.SetUserCallback(Node.Name, nameof(_UserCallback));

    /// <summary>What the log says of a login.</summary>
    protected abstract string Success { get; }
    protected abstract string Failure(ErrorCode code);

    /// <summary>What the device calls the character.</summary>
    protected abstract string RoleName(MeInfo me);

    /// <summary>
    /// Codes without a case, ChangeUserSuccess among them, do nothing here; a subclass can override
    /// this to handle them.
    /// </summary>
    protected virtual void OnResult(UserResultCode code, string text)
    {
        switch (code)
        {
            case UserResultCode.LoginSuccess:
                Client.Network.CloseWaiting();
                Client.Login.ThirdLogin(text);
                break;
            case UserResultCode.LoginFailed:
                // Takes the same path as a failure of the game's own login; being of type Retry,
                // it shows as a tip.
                OnLoginFail(new(ChannelLoginFailed, ErrorCodeType.Retry, "登陆失败，请重新尝试登陆！", null));
                break;
            case UserResultCode.LogoutSuccess:
                // Calls DoLogout directly, so an override of OnLogout doesn't run when the device
                // reports the logout.
                Client.Login.DoLogout();
                break;
            case UserResultCode.EnterUserCenter:
                ShowUserCenter();
                break;
            case UserResultCode.BindAccount:
                Client.Login.ThirdBind(text);
                break;
        }
    }

    /// <summary>Opens the account's page.</summary>
    [OrvPlugin.ScriptHost.NotForScripts]
    protected static void ShowUserCenter() => WebPage.Open(Client.Login.Info.LoginURL_UserCenter);
}
