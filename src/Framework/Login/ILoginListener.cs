using OrvPlugin.Common;

namespace OrvPlugin.Login;

/// <summary>Carries out what the account service asks for and hears how it ends.</summary>
public interface ILoginListener
{
    void OnLoginInit(bool isSuccess);
    void OnLogin(LoginType type);
    void OnLoginSuccess(LoginInfo loginInfo);
    void OnLoginFail(ErrorCode code);
    void OnLogout();
    void OnBind(bool isSuccess, bool isNew);
    void OnChangeUser();
    void OnOpenUserCenter();
    void OnShowFloatView(bool isShow);

    /// <summary>The player wants to leave; next hears whether the device sees to it.</summary>
    void OnQuit(Action<bool>? next);

    void OnLoginServer(int type);
    void OnHome();
}
