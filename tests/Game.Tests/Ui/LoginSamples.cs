/*
 * Opens the login screens with made-up contents so that they can be looked at. Methods marked
 * SampleOf show a single screen, while those marked Sheet lead a Studio through several and take a
 * picture after each. Both lean on two helpers that change the shared Client: AfterLogout sets the
 * logout flag before showing, and FillServers replaces the server list.
 */
using OrvPlugin.Login;
using OrvPlugin.Tests;

namespace Game.Tests.Ui;

static class LoginSamples
{
    const string LongName = "烽火连三月家书抵万金";

    [SampleOf(typeof(UpdateUI))] static void Update() => UpdateUI.Show("下载资源:62.25%(12/128)", 0.62f);
    [SampleOf(typeof(LoginUI))] static void Login() => LoginUI.Show("Abcdefghijklmno", "");

    [SampleOf(typeof(QRCodeDialog))] static void Code() =>
        QRCodeDialog.Show("https://example.com/account?c=Index&a=index&token=0123456789abcdef");

    [SampleOf(typeof(TypingTip))]
    static void Typing()
    {
        // A second call finds the node and its parts again instead of piling up new ones.
        var written = UI.Tip.Node.Find("Written") ?? new Node("Written", UI.Tip.Node);
        written.GetOrAdd<UiRect>();
        var field = written.GetOrAdd<TextField>();
        field.Text = "Wukong_2";
        TypingTip.Show(field);
    }

    [SampleOf(typeof(RegisterUI))] static void Registration() => RegisterUI.Show();
    [SampleOf(typeof(SDKLoginUI))] static void Channel() => AfterLogout(SDKLoginUI.Show);
    [SampleOf(typeof(ChooseLoginUI))] static void Choice() => AfterLogout(ChooseLoginUI.Show);

    [SampleOf(typeof(EnterServer))]
    static void Door()
    {
        FillServers();
        EnterServer.Show();
    }

    [SampleOf(typeof(ServerList))]
    static void Servers()
    {
        FillServers();
        UI.Load.ShowUI<ServerList>(BaseUIInfo.Get(UIType.Load_SelectServer)!);
    }

    [Sheet]
    static void BeforeTheGame(Studio studio)
    {
        studio.SignIn();
        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY);
        // Login goes through AfterLogout here because its own sample doesn't; Door and Servers
        // fill the list themselves before showing.
        foreach (var show in new Action[] { () => AfterLogout(Login), static () => RegisterUI.Show(), Door, Servers })
        {
            show();
            studio.Run(2);
            studio.Shoot();
        }
    }

    /// <summary>A device that remembers several accounts, a visitor's among them, and what is asked before there is another.</summary>
    [Sheet]
    static void SeveralAccounts(Studio studio)
    {
        studio.SignIn();
        GameUIInterface.LoadScene(UISceneName.SCENE_EMPTY);
        LoginManager.Ins.QuickLogin();
        // Signing in has left one account, the visitor makes two and Wukong three. The counts
        // serve as the signal that an answer has come.
        studio.World.StepUntil(static () => KnownAccount.All.Length == 2, static () => "no visitor came");
        LoginManager.Ins.Register("Wukong", "sesame1");
        studio.World.StepUntil(static () => KnownAccount.All.Length == 3, static () => "no second account came");
        studio.Run(2); // the servers come, and the door with them
        Client.Login.Info.IsAgreeAgreement = true;
        AfterLogout(static () => LoginUI.Show("Wukong", ""));
        studio.Run(2);
        studio.Shoot();
        RegisterUI.Show();
        studio.Run(2);
        studio.Shoot();
        var screen = UI.Load.GetBaseUI<RegisterUI>(UIType.Load_Register)!;
        (screen.inpAccount.Text, screen.togKeep.On) = ("Bajie", false);
        // Both fields get the same password, as RegisterUI reports two different ones as a mistake
        // and the next step wouldn't be reached.
        screen.inpPassword.Text = screen.inpCheckPassword.Text = "sesame1";
        screen.Register();
        studio.Run(2);
        studio.Shoot();
    }

    // Else these screens sign in at once.
    static void AfterLogout(Action show)
    {
        Client.Login.IsLogout = true;
        show();
    }

    static void FillServers()
    {
        var network = Client.Network;
        // Door and Servers run one after the other in a sheet; without clearing, the second would
        // show 250 servers.
        network.ServerList.Clear();
        for (int i = 0; i < 125; i++)
            network.ServerList.Add(new()
            {
                ID = (i + 1).ToString(), UUID = "1", Name = i % 3 == 0 ? LongName : "青云", Tag = i % 2 == 0 ? "狂欢新区|荐" : "待冠名",
                State = (ServerState)(i % 4 + 1), Index = i, MeInfo = i % 5 == 0 ? new(8001, 100, i % 2 * 12, Client.Icon[8001]) : null,
            });
        // Entry 120 is divisible by 2, 3, 4 and 5, so the chosen server has the long name, the
        // two-part tag, state 1 and a MeInfo.
        network.LastServer = network.NowServer = network.ServerList[120];
    }
}
