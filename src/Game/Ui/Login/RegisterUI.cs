using OrvPlugin.Login;

namespace GameUI;

/// <summary>A new account.</summary>
public sealed class RegisterUI : SignInUI
{
    static readonly BaseUIInfo info = new(UIType.Load_Register, [Frame, "UI/Load/Register"]);

    string? typedBefore;
    string typedPassword = "";

    public TextField inpCheckPassword { get; set; } = null!;

    /// <summary>Whether the visitor who has played on this device gets the new name, and goes on with it.</summary>
    public Node goKeep { get; set; } = null!;
    public Toggle togKeep { get; set; } = null!;
    public Label labKeep { get; set; } = null!;

    static KnownAccount? Visitor => Array.Find(KnownAccount.All, static account => account.IsVisitor);

    /// <summary>The login page gets back what was typed there.</summary>
    public static void Show(string? typedBefore = null, string typedPassword = "") => UI.Load.ShowUI<RegisterUI>(info, screen =>
    {
        screen.typedBefore = typedBefore;
        screen.typedPassword = typedPassword;
    });

    public override void SetData()
    {
        MoveTitle(aside: true);
        togCheck.On = Client.Login.Info.IsAgreeAgreement;
        goKeep.Active = togKeep.On = Visitor is not null;
        if (Visitor is { } visitor) labKeep.Text = $"保留{Label.Escape(visitor.Name)}的英雄和进度";
    }

    public void Register()
    {
        string account = inpAccount.Text;
        string password = inpPassword.Text;
        if (!Begin(MistakeIn(account, password, inpCheckPassword.Text))) return;
        bool isTest = Client.Config.IsTestAccount(account); // that one begins with everything
        if (Visitor is not { } visitor) Client.Login.Register(account, password);
        else if (togKeep.On && !isTest) Client.Login.Register(account, password, visitor);
        else AskForSecond(visitor, account, isTest, () => Client.Login.Register(account, password));
    }

    /// <summary>Goes back to the login, which then waits: whoever wanted a new account didn't ask for the saved one.</summary>
    public void ShowLogin()
    {
        Client.Login.IsLogout = true;
        LoginUI.Show(typedBefore ?? Client.Login.Info.Account, null, typedPassword);
    }

    static void AskForSecond(KnownAccount visitor, string account, bool isTest, Action register)
    {
        string known = Label.Escape(visitor.Name), kind = isTest ? "测试账号，一开始就什么都有" : "另一个账号，从头开始";
        NoticeTip.Show(new($"“{Label.Escape(account)}”是{kind}。\n{known}的英雄和进度不会带过去。\n\n{known}仍在登录页上，随时可以回去。",
            2, "另开新号", "再想想", register, null));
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
