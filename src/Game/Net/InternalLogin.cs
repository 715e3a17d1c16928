/*
 * Fills in what LoginListener leaves open for the game's own accounts: a sign-in screen that
 * starts with the known account and password unless a config flag holds it back, the user center
 * and the log's wording.
 */
namespace GameClient;

/// <summary>Signs in with the game's own accounts.</summary>
public sealed class InternalLogin : LoginListener
{
    public override void OnLoginInit(bool isSuccess)
    {
        if (!Client.Config.IsInReview) LoginUI.Show(Client.Login.Info.Account, Client.Login.Info.Password);
    }

    public override void OnOpenUserCenter()
    {
        Log.Info("[Client] Open UserCenter!");
        ShowUserCenter();
    }

    protected override string Success => "Login Success!";
    protected override string Failure(ErrorCode code) => $"Login Fail: {code.Desc}";
    protected override string RoleName(MeInfo me) => me.Nickname.Length > 0 ? me.Nickname : "无";
}
