/*
 * Each request of the login goes to the device through SDKManager if IsSupport says that the
 * channel offers it, and otherwise to the game's own login, a tip or nothing. Results come back
 * through OnResult, where only a changed user is handled apart from the base class.
 */
namespace GameClient;

/// <summary>Signs in through the channel that distributes this edition. What it doesn't offer, the game does itself.</summary>
public sealed class SDKLogin : LoginListener
{
    public override void OnLoginInit(bool isSuccess) => SDKLoginUI.Show();

    public override void OnLogout()
    {
        if (SDKManager.IsLogined() && SDKManager.IsSupport("Logout")) SDKManager.Logout();
        else Client.Login.DoLogout();
    }

    public override void OnChangeUser()
    {
        // The way out is OnLogout, which asks again for itself: a channel with "Logout" but no
        // "ChangeUser" still signs the player out through the channel.
        if (SDKManager.IsLogined() && SDKManager.IsSupport("ChangeUser")) SDKManager.ChangeUser();
        else OnLogout();
    }

    public override void OnBind(bool isSuccess, bool isNew) => SDKManager.OnBind(isSuccess, isNew);

    public override void OnOpenUserCenter()
    {
        if (SDKManager.IsSupport("OpenUserCenter")) SDKManager.OpenUserCenter();
        else TextTip.Show("当前不支持打开用户中心！");
    }

    public override void OnShowFloatView(bool isShow)
    {
        // Unlike the user center, a missing float view is passed over without a tip.
        if (SDKManager.IsSupport("ShowFloatView")) SDKManager.ShowFloatView(isShow);
    }

    public override void OnQuit(Action<bool>? next)
    {
        Client.Login.LoginServer(3);
        base.OnQuit(next);
    }

    protected override string Success => "SDKLogin Success";
    protected override string Failure(ErrorCode code) => $"SDKLogin Fail Code:{code.Code}  Desc{code.Desc}";
    protected override string RoleName(MeInfo me) => me.GetNickName();

    protected override void OnResult(UserResultCode code, string text)
    {
        if (code != UserResultCode.ChangeUserSuccess)
        {
            base.OnResult(code, text);
            return;
        }
        // The base class doesn't see this result, so the waiting mark is closed here. That does no
        // harm where none is shown, as the count stops at 0.
        Client.Network.CloseWaiting();
        Client.Login.DoChangeUser(text);
    }
}
