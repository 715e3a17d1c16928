namespace GameUI;

/// <summary>A new account.</summary>
public sealed class RegisterUI : SignInUI
{
    static readonly BaseUIInfo info = new(UIType.Load_Register, [Frame, "UI/Load/Register"]);

    public TextField inpCheckPassword { get; set; } = null!;

    public static void Show() => UI.Load.ShowUI<RegisterUI>(info);

    public override void SetData()
    {
        MoveTitleAside();
        togCheck.On = Client.Login.Info.IsAgreeAgreement;
    }

    public void Register()
    {
        var (account, password) = (inpAccount.Text, inpPassword.Text);
        if (Begin(MistakeIn(account, password, inpCheckPassword.Text))) Client.Login.Register(account, password);
    }

    /// <summary>Goes back to the login, which then waits: whoever wanted a new account didn't ask for the saved one.</summary>
    public void ShowLogin()
    {
        Client.Login.IsLogout = true;
        LoginUI.Show(Client.Login.Info.Account, Client.Login.Info.Password);
    }

    /// <summary>What is wrong with the wishes for a new account, or null.</summary>
    public static string? MistakeIn(string account, string password, string repeated) =>
        account == "" ? "请输入账号" :
        account.Length < 3 ? "您输入的用户名太短" :
        account.Length > 15 ? "您输入的用户名太长" :
        !account.All(char.IsAsciiLetterOrDigit) ? "您输入的用户名含有非法字符" :
        password == "" ? "请输入密码" :
        password.Length < 6 ? "您输入的密码太短" :
        password.Length > 20 ? "您输入的密码太长" :
        !password.All(char.IsAsciiLetterOrDigit) ? "您输入的密码含有非法字符" :
        password != repeated ? "两次输入密码不一致" : null;
}
