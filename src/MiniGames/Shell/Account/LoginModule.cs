using OrvPlugin.Login;

namespace Shell;

/// <summary>
/// Who plays. The main game's login is enough for everything; an account pass that this device remembers is signed in alongside,
/// and the start never waits for that.
/// </summary>
public sealed class LoginModule : BaseModule
{
    /// <summary>{"type", "appid", "openid", "token"} of the account pass, or null.</summary>
    [OrvPlugin.ScriptHost.NotForScripts] public JObject? LoginData { get; private set; }

    public bool UseVeko => Host.Config.UseVeko || PassAccount.Username != "";

    public override void Init(Action cb)
    {
        Host.Native.RegisterEvent(NativeModule.LogoutEvent, _ => LoginData = null);
        cb();
    }

    public override void Ready()
    {
        if (!UseVeko) return;
        VKPassLogin.SetAppID(Host.Config.VekoAppID);
        VKPassLogin.AutoLogin(data =>
        {
            if (IsOver) return;
            LoginData = data;
            bool isBound = VKPassLogin.isBindCard || Client.Login.Info.IsBindCard;
            if (data is not null && !isBound && TimeUtil.IsOver(PassAccount.LastCardDay))
                VKPassUI.Show(Host.Config.VekoAppID, null, VKPassUIType.BindCard);
        });
    }

    /// <summary>Lets the player sign in with an account pass; where none is used, the answer comes at once.</summary>
    public void Login(Action<JObject?> cb)
    {
        if (UseVeko) VKPassUI.Show(Host.Config.VekoAppID, data => cb(LoginData = data), VKPassUIType.Login);
        else cb(new() { ["type"] = "test" });
    }

    public void Logout() => Host.Native.Logout();

    public void OpenUserCenter()
    {
        if (!UseVeko) return;
        VKPassLogin.SetAppID(Host.Config.VekoAppID);
        VKPassLogin.OpenUserCenter();
    }
}
