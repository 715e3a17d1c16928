/*
 * Runs one overlay page that switches between the views of the account pass. Show stores the
 * callback, lets the caller adjust the page and then opens the view asked for. The login methods
 * check their input and give VKPassLogin the callback made by Ask, which keeps the data in
 * loginData and either closes the page or moves on to card binding. OnUIClose hands loginData
 * over, so leaving without binding a card still reports the login, and null means nobody signed
 * in.
 */
using System.Text.RegularExpressions;
using OrvPlugin.Login;
using OrvPlugin.QR;
using OrvPlugin.ScriptHost;

namespace Shell;

/// <summary>
/// The values index the views array in ShowUI, so both orders must stay the same; UserAgreement,
/// the first, has no view there.
/// </summary>
public enum VKPassUIType { UserAgreement, Login, Register, FindPassword, BindCard, About }

/// <summary>The page of the account pass, with a view for each <see cref="VKPassUIType"/>.</summary>
[NotForScripts]
public sealed class VKPassUI : UIBehaviour
{
    const string RegUser = "^[a-zA-Z0-9_]{6,16}$", RegPassword = "^[A-Za-z0-9+=-_.,<>?]{6,16}$";

    public Node goLogin = null!, goRegister = null!, goFindPassword = null!, goBindCard = null!, goAbout = null!;
    public Node goFindPasswordButton = null!, goArgeementTip = null!, goFeedBackBtn = null!;
    public TextField inpLoginUserName = null!, inpLoginPassword = null!, inpRegisterUserName = null!, inpRegisterPassword = null!,
        inpRegisterCheck = null!, inpCardName = null!, inpCardID = null!;
    public Toggle togLoginCheck = null!, togRegiserCheck = null!;
    public Picture imgQRCode = null!;
    public Label txtTip = null!, txtVersion = null!;

    Action<JObject?>? OnLogin;
    JObject? loginData;

    /// <summary>The first callback hears once, when the page goes, who has signed in; the second may adjust the page.</summary>
    public static void Show(string appId, Action<JObject?>? onLogin, VKPassUIType uiType, Action<VKPassUI>? onCallBack = null)
    {
        VKPassLogin.SetAppID(appId);
        Host.Menu.Overlay<VKPassUI>(["UI/AlphaBGBlock", "UI/VKPass"], page =>
        {
            page.OnLogin = onLogin;
            // Runs before SetData, which then overwrites the texts and nodes it sets itself.
            // HideFeedBackBtn works from here because SetData leaves that button alone.
            onCallBack?.Invoke(page);
            page.SetData(uiType);
        });
    }

    public override void OnUIClose() => OnLogin?.Invoke(loginData);

    public void HideFeedBackBtn() => goFeedBackBtn.Active = false;

    public void ShowLogin() => ShowUI(VKPassUIType.Login);
    public void ShowRegister() => ShowUI(VKPassUIType.Register);

    /// <summary>Visitors needn't agree to anything yet.</summary>
    public void DoQuickLogin() => VKPassLogin.QuickLogin(Ask());

    public void DoLogin()
    {
        string name = inpLoginUserName.Text, password = inpLoginPassword.Text;
        if (Passes((togLoginCheck.On, "UI_VKPASSUI_DOCHECK"), (name != "", "UI_VKPASSUI_DOLOGIN"),
            (password != "", "UI_VKPASSUI_DOLOGIN_1")))
            VKPassLogin.Login(name, password, Ask());
    }

    public void DoRegister()
    {
        string name = inpRegisterUserName.Text, password = inpRegisterPassword.Text, again = inpRegisterCheck.Text;
        // Passes shows only the first unmet check, so this order decides the hint: an empty name
        // is reported as empty, not as breaking the pattern.
        bool isInOrder = Passes(
            (togRegiserCheck.On, "UI_VKPASSUI_DOCHECK"), (name != "", "UI_VKPASSUI_DOLOGIN"), (password != "", "UI_VKPASSUI_DOLOGIN_1"),
            (again != "", "UI_VKPASSUI_DOREGISTER"), (Regex.IsMatch(name, RegUser), "UI_VKPASSUI_DOREGISTER_1"),
            (Regex.IsMatch(password, RegPassword), "UI_VKPASSUI_DOREGISTER_2"), (password == again, "UI_VKPASSUI_DOREGISTER_3"));
        if (isInOrder) VKPassLogin.Register(name, password, Ask());
    }

    public void DoFindPassword()
    {
        if (Host.Config.TVMode) ShowUI(VKPassUIType.FindPassword);
        else Host.Native.OpenNativeView(VKPassLogin.FindPassword());
    }

    public void DoBindCard()
    {
        string name = inpCardName.Text, card = inpCardID.Text;
        if (BindCardUI.MistakeIn(name, card, Host.Config.TVMode) is { } mistake)
        {
            CommonTip.Show(mistake);
            return;
        }
        WaitTip.Show();
        VKPassLogin.BindCard(name, card, isBound =>
        {
            WaitTip.Hide();
            // On failure VKPassLogin has already shown the reason, and the page stays open for
            // another try. The page may also have gone while the request ran.
            if (!isBound || IsDestroyed) return;
            CommonTip.Show("实名注册成功");
            CloseByItself();
        });
    }

    public void DoFeedBack() => Host.Native.OpenNativeView(Host.Config.FeedbackURL);
    public void DoTerms() => Host.Native.OpenNativeView(VKPassLogin.TERMS_URL);
    public void DoPrivacy() => Host.Native.OpenNativeView(VKPassLogin.PRIVACY_URL);

    void SetData(VKPassUIType uiType)
    {
        var config = Host.Config;
        bool isOwnEdition = !config.TypeName.Contains("base") && !config.TypeName.Contains("google");
        goFindPasswordButton.Active = config.SupportQRCode && isOwnEdition;
        goArgeementTip.Active = isOwnEdition;
        txtTip.Text = config.TVMode ? VKPassLogin.LoginTip : "";
        txtVersion.Text = $"v{config.Version}\n<size=15>灯火西行 版权所有 {TimeUtil.Now.Year}</size>";
        inpLoginUserName.Text = PassAccount.Username;
        ShowUI(uiType);
    }

    void ShowUI(VKPassUIType type)
    {
        // Each change of view sets both boxes back to the stored agreement, so a tick is lost
        // unless Ask has saved it.
        togLoginCheck.On = togRegiserCheck.On = PassAccount.UserAgree;
        Node?[] views = [null, goLogin, goRegister, goFindPassword, goBindCard, goAbout];
        // For UserAgreement the chosen entry is null, which no real view equals, so all of them
        // are hidden.
        foreach (var view in views) view?.Active = view == views[(int)type];
        if (type == VKPassUIType.BindCard) PassAccount.LastCardDay = TimeUtil.TodayStamp; // once a day is enough
        if (type == VKPassUIType.FindPassword)
            imgQRCode.Image = QRGenerator.EncodeString(VKPassLogin.FindPassword());
    }

    /// <summary>Whether all is as it should be; else the text of the first thing that isn't is shown.</summary>
    static bool Passes(params (bool IsMet, string Key)[] checks)
    {
        // When all checks are met, FirstOrDefault gives a default tuple whose Key is null, and
        // that means success.
        if (checks.FirstOrDefault(static check => !check.IsMet).Key is not { } key) return true;
        CommonTip.Show(key.ToLocalized());
        return false;
    }

    /// <summary>Begins to wait for a login; gives what hears its end.</summary>
    Action<JObject?> Ask()
    {
        // A tick in either box is enough, and this only ever turns the stored agreement on: a
        // visitor's login with no tick leaves it as it was.
        PassAccount.UserAgree |= togLoginCheck.On || togRegiserCheck.On;
        WaitTip.Show();
        return data =>
        {
            WaitTip.Hide();
            if (data is null || IsDestroyed) return;
            loginData = data;
            // RequestCallback has set isBindCard from the same reply before this runs, so it
            // belongs to the account just signed in.
            if (VKPassLogin.isBindCard) CloseByItself();
            else ShowUI(VKPassUIType.BindCard);
        };
    }
}
