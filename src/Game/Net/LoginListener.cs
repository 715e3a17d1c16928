using OrvPlugin.Login;

namespace GameClient;

/// <summary>What signing in through the game's own accounts and through a channel have in common.</summary>
public abstract class LoginListener : Component, ILoginListener
{
    public virtual void OnLoginInit(bool isSuccess) => throw new NotImplementedException();
    public virtual void OnLogin(LoginType type) => throw new NotImplementedException();
    public virtual void OnLoginSuccess(LoginInfo loginInfo) => throw new NotImplementedException();
    public virtual void OnLoginFail(ErrorCode code) => throw new NotImplementedException();
    public virtual void OnLogout() => throw new NotImplementedException();
    public virtual void OnBind(bool isSuccess, bool isNew) => throw new NotImplementedException();
    public virtual void OnChangeUser() => throw new NotImplementedException();
    public virtual void OnOpenUserCenter() => throw new NotImplementedException();
    public virtual void OnShowFloatView(bool isShow) => throw new NotImplementedException();
    public virtual void OnQuit(Action<bool>? next) => throw new NotImplementedException();
    public virtual void OnLoginServer(int type) => throw new NotImplementedException();
    public virtual void OnHome() => throw new NotImplementedException();
}

/// <summary>Signs in with the game's own accounts.</summary>
public sealed class InternalLogin : LoginListener;

/// <summary>Signs in through the channel that distributes this edition.</summary>
public sealed class SDKLogin : LoginListener;
