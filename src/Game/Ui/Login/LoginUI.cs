using OrvPlugin.Focus;
using OrvPlugin.Login;
using OrvPlugin.ScriptHost;

namespace GameUI;

/// <summary>Signing in with name and password. A player who is known on this device is signed in at once.</summary>
public sealed class LoginUI : SignInUI
{
    const string ChannelWithoutAutomaticLogin = "810003";
    const float Patience = 1.2f;

    static readonly BaseUIInfo info = new(UIType.Load_Login, [Frame, "UI/Load/Login"]);

    string last = "";

    public Node goForgetPassword { get; set; } = null!;
    public Label txtQuickLogin { get; set; } = null!;

    /// <summary>The other accounts that this device remembers.</summary>
    public Node goOthers { get; set; } = null!;
    public LoopListContent lopOthers { get; set; } = null!;

    public static void Show(string? account, string? password, string typedPassword = "") =>
        UI.Load.ShowUI<LoginUI>(info, screen => screen.SetData(account, password, typedPassword));

    /// <param name="password">The credential serves for signing in at once and is never shown.</param>
    public void SetData(string? account, string? password, string typedPassword = "")
    {
        goForgetPassword.Active = Client.Config.GetValue("HideForgetPassword", "false") == "false";
        ShowKnownAccounts();
        inpAccount.Text = account ?? "";
        inpPassword.Text = typedPassword;
        togCheck.On = Client.Login.Info.IsAgreeAgreement;
        bool isAutomatic = SDKManager.GetChannelID() != ChannelWithoutAutomaticLogin && !Client.Login.IsLogout
            && !string.IsNullOrEmpty(account) && !Client.Login.NeedsCard;
        Entrance.Delay = isAutomatic && togCheck.On ? Patience : 0; // mostly the next screen comes first
        Entrance.ResetToStart();
        Entrance.PlayForward();
        MoveTitle(aside: true, Entrance.Delay);
        if (isAutomatic) Login(password ?? "", Client.Login.LoginUnasked);
    }

    /// <summary>Visitors have never had a password, so they sign in without one.</summary>
    public void Login()
    {
        var visitor = Array.Find(KnownAccount.All, known => known.IsVisitor && known.Name == inpAccount.Text);
        if (visitor is null || inpPassword.Text != "") Login(inpPassword.Text, Client.Login.Login);
        else Login(visitor);
    }

    public void QuickLogin()
    {
        if (!Begin(null)) return;
        if (last.Length > 0) Client.Login.QuickLogin();
        else Client.Login.BecomeVisitor(); // as the button says, though another window may have saved an account since
    }

    /// <summary>Signs in with another account that this device remembers.</summary>
    public void Login(KnownAccount account)
    {
        if (Begin(null)) Client.Login.Login(account);
    }

    /// <summary>Who has agreed here needn't do so again there.</summary>
    public void ShowRegister()
    {
        Client.Login.Info.IsAgreeAgreement = togCheck.On;
        RegisterUI.Show(inpAccount.Text, inpPassword.Text);
    }

    public void ForgetPassword() => Client.Login.ForgetPassword();

    protected override void OnEnable()
    {
        LoginManager.Ins.VisitorsFound += ShowKnownAccounts;
        LoginManager.Ins.Refused += AskAgain;
    }

    protected override void OnDisable()
    {
        LoginManager.Ins.VisitorsFound -= ShowKnownAccounts;
        LoginManager.Ins.Refused -= AskAgain;
    }

    void AskAgain()
    {
        inpPassword.Text = "";
        if (FocusManager.Ins.Enable) FocusManager.Ins.FocusDelayed(inpPassword.Get<FocusItem>());
        else World.Get<UiSystem>().Editing = inpPassword;
    }

    void ShowKnownAccounts()
    {
        string before = last;
        last = Client.Login.Info.Account ?? "";
        if (inpAccount.Text == before) inpAccount.Text = last; // else somebody has typed there
        txtQuickLogin.Text = last.Length > 0 ? $"直接进入：{Label.Escape(last)}" : "不注册，先试玩";
        bool hasNoPassword = Array.Exists(KnownAccount.All, known => known.IsVisitor && known.Name == last);
        txtQuickLogin.Node.GetOrAdd<FocusItem>().FirstFocus = hasNoPassword;
        var others = KnownAccount.All.Where(account => account.Name != last).ToList();
        goOthers.Active = others.Count > 0;
        if (others.Count > 0) lopOthers.setData(others);
    }

    void Login(string password, Action<string, string> login)
    {
        if (Begin(inpAccount.Text == "" ? "请输入账号" : password == "" ? "请输入密码" : null)) login(inpAccount.Text, password);
    }
}

/// <summary>An account that this device remembers; a press signs in with it.</summary>
[NotForScripts]
public sealed class KnownAccountItem : ListItem<KnownAccount>
{
    public Label labName { get; set; } = null!;

    public override void RefreshData() => labName.Text = Label.Escape(Info.Name);
    public void Choose() => UI.Load.GetBaseUI<LoginUI>(UIType.Load_Login)!.Login(Info);
}
