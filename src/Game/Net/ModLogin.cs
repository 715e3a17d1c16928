using OrvPlugin.Login;

namespace GameClient;

public sealed partial class Client
{
    public static ModLogin Login => Find<ModLogin>();
}

/// <summary>Signs the player in and out, whichever accounts this edition uses.</summary>
public sealed class ModLogin : ClientModule
{
    /// <summary>The pages with terms, privacy policy and customer service.</summary>
    public const string TERMS_URL = "", PRIVACY_URL = "", FEEDBACK_URL = "";

    [NotASetting] public LoginInfo Info { get; set; } = new();

    /// <summary>The player has logged out, so the login screens wait for them.</summary>
    [NotASetting] public bool IsLogout { get; set; }

    /// <summary>Another user is about to sign in.</summary>
    [NotASetting] public bool IsChangerUser { get; set; }

    [NotASetting] public string ThirdLoginArgs { get; set; } = "";

    /// <summary>Opens the login, once everything is up to date.</summary>
    public void InitLogin() => throw new NotImplementedException();

    public void Register(string account, string password) => throw new NotImplementedException();
    public void Login(string account, string password) => throw new NotImplementedException();
    public void Login(LoginType type) => throw new NotImplementedException();

    /// <summary>Signs in as a visitor, or with the saved account.</summary>
    public void QuickLogin() => throw new NotImplementedException();

    public void ThirdLogin(string args) => throw new NotImplementedException();
    public void ThirdBind(string args) => throw new NotImplementedException();
    public void BindCard(string cardName, string cardID, Action<ErrorCode> callback) => throw new NotImplementedException();
    public void Logout() => throw new NotImplementedException();
    public void ChangeUser() => throw new NotImplementedException();
    public void OpenUserCenter() => throw new NotImplementedException();
    public void ForgetPassword() => throw new NotImplementedException();
    public void LoginServer(int type) => throw new NotImplementedException();
    public void ShowFloatView(bool isShow) => throw new NotImplementedException();
    public void Quit(Action<bool>? next) => throw new NotImplementedException();
    public void Home() => throw new NotImplementedException();

    /// <summary>Goes on after a login that succeeded.</summary>
    public void DoLoginSuccess(LoginInfo loginInfo) => throw new NotImplementedException();

    /// <summary>Brings the game back to the login screen.</summary>
    public void DoLogout() => throw new NotImplementedException();

    /// <summary>Another user signed in on the device.</summary>
    public void DoChangeUser(string args) => throw new NotImplementedException();
}
