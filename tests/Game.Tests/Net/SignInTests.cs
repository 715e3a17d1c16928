/*
 * Plays the way from the login screen to the game and back: account service, list of servers,
 * configuration, then the sign-in on the game server. GameStart supplies the web pages, the server
 * and the device, and records what the player sees, what is logged and what is saved. Open stops
 * at the login screen and SignIn at the door, where a server is chosen but not yet entered.
 * Answers must be set before the step that asks for them. Many tests end by checking that
 * game.Waiting is back at zero, so that no request leaves the player blocked.
 */
using OrvPlugin.Common;
using OrvPlugin.Login;

namespace Game.Tests.Net;

public sealed class SignInTests : IDisposable
{
    /// <summary>
    /// Token and password both contain "secret", so one search through logs and saved settings
    /// finds either of them.
    /// </summary>
    const string Account =
        """
        {"code":0,"result":{"userID":7,"token":"tok-secret","userType":1,"account":"lihua","password":"cred-secret","is_bindcard":true,
        "age":30}}
        """;
    readonly GameStart game = new();

    public SignInTests() => game.Answer("update", """{"code":0,"Type":0}""");

    public void Dispose() => game.Dispose();

    /// <summary>
    /// With three dollar signs only triple braces are filled in, which leaves the braces of the
    /// JSON as they are. Refused(1, "x") gives {"code":9,"error":{"type":1,"info":"x"}}.
    /// </summary>
    static string Refused(int type, string info) => $$$"""{"code":9,"error":{"type":{{{type}}},"info":"{{{info}}}"}}""";

    /// <summary>
    /// Both entries lead to the port of the test server and share one status. The default last
    /// picks the second entry, and only that one carries a tag.
    /// </summary>
    string Servers(string last = "2", string status = "2") => $$$"""
        {"code":0,"result":{"last":"{{{last}}}","notice":{},"servers":[
        {"id":"1","uuid":"11","name":"青云","ip":"127.0.0.1","port":"{{{new Uri(game.Server.WebUrl).Port}}}","status":{{{status}}}},
        {"id":"2","uuid":"12","name":"紫霄","ip":"127.0.0.1","port":"{{{new Uri(game.Server.WebUrl).Port}}}","status":{{{status}}},
        "tag":"新区|荐"}]}}
        """;

    void Open()
    {
        game.Begin();
        game.UntilSeen("login as");
    }

    void SignIn()
    {
        Open();
        game.Answer("account", Account);
        game.Answer("gate", Servers());
        Client.Login.Login("lihua", "sesame");
        game.UntilSeen("door");
    }

    [Fact]
    public void ANewPlayerGetsIntoTheGameAndOutAgain()
    {
        int registered = 0;
        Open();
        Client.EventMgr.AddSysListener(EventEnum.AccountRegistration, (_, _) => registered++);

        game.Answer("account", Refused(1, "账号已存在"));
        Client.Login.Register("lihua", "sesame1");
        game.UntilSeen("toast 账号已存在");
        // A refusal raises no registration event, ends the waiting and leaves no account behind.
        Assert.Equal((0, 0, null), (registered, game.Waiting, Client.Login.Info.Account));
        // The typed password leaves the game as its MD5 hash, not as text.
        Assert.Equal("dvID=d1&spID=0&osID=1&account=lihua&password=" + OrvPlugin.Security.MD5Util.GetMD5("sesame1") +
            "&access=ChannelID&ptype=1&vID=1&source=UserSource", game.Forms("account").Single());

        game.Answer("account", Account);
        game.Answer("gate", Servers());
        Client.Login.Register("lihua", "sesame1");
        game.UntilSeen("door");
        // A fresh LoginInfo reads the saved settings, so this proves that the account was stored
        // and not just held in memory.
        Assert.Equal((1, "lihua"), (registered, new LoginInfo().Account));
        Assert.Equal("userID=7&token=tok-secret&osID=1&access=ChannelID&vID=1&limit=1", game.Forms("gate").Single());
        Assert.Equal(("紫霄", "新区|荐"), (Client.Network.NowServer!.Name, Client.Network.NowServer.Tag));
        // A server that is sent without a tag gets this text.
        Assert.Equal("待冠名", Client.Network.ServerList[0].Tag);

        bool? entered = null;
        game.Answer("config", """{"Code":0,"Data":{"IgnoreScript":true}}""");
        // Login gets the player's document, and other System requests get a number.
        game.Server.OnRequest = static (line, request) =>
        {
            // What the features ask afterwards stays unanswered.
            if (request.M == "System") line.Succeed(request, request.A == "Login" ? Documents.NewPlayer() : 1_700_000_000L);
        };
        Client.Network.DoEnterGame(done => entered = done);
        game.Until(() => entered is not null);
        game.Step(2);
        Assert.Equal((true, true, true), (entered, Client.IsInited, Client.Ins.IgnoreScript));
        // The first value is the uuid of the chosen server, sent as a number, while the user's id
        // goes as text.
        Assert.Equal("""[12,"7","tok-secret",1,"ChannelID",1]""", game.Server.Requests.First().P!.ToString());
        Assert.Equal("紫霄", Client.Network.ServerNames["2"]);
        Assert.Contains("\"Type\":2,\"Server_Id\":\"12\"", game.Device.Told.Single(t => t.StartsWith("SubmitRoleData")));

        Client.Login.Logout();
        game.UntilSeen("loading 注销账户中...");
        game.UntilSeen("login as lihua");
        // Logging out also forgets the chosen server, so the next login has to fetch the list
        // again.
        Assert.Equal((true, false, null), (Client.Login.IsLogout, Client.IsInited, Client.Network.NowServer));

        // Somebody who reads the log or the saved settings learns nothing.
        Assert.DoesNotContain(game.Logged, l => l.Contains("secret") || l.Contains("sesame"));
        // The account could be read back through LoginInfo above, so it is stored, but not in
        // plain text in either a key or a value.
        Assert.DoesNotContain(game.Saved, s => (s.Key + s.Value).Contains("lihua") || s.Value.Contains("secret"));
    }

    /// <summary>
    /// The cases are a refusal with its own message, a page that is not JSON, and a success whose
    /// result cannot be used.
    /// </summary>
    [Theory]
    [InlineData("""{"code":3,"error":{"type":1,"info":"用户名或密码错误"}}""", "toast 用户名或密码错误")]
    [InlineData("<html>502</html>", "toast 未知错误信息")]
    [InlineData("""{"code":0,"result":{"userID":7,"account":"<b>x</b>"}}""", "toast 通信数据异常，请稍后再试！")]
    [Logs("reply is malformed")]
    public void AFailedLoginLeavesTheSavedAccountAlone(string answer, string expected)
    {
        // A good login comes first, so that there is a saved account which the failed one could
        // spoil.
        SignIn();
        game.Answer("account", answer);
        Client.Login.Login("somebody", "else");
        game.UntilSeen(expected);
        var saved = new LoginInfo();
        // What is saved is the password that the service returned, not the "sesame" that was
        // typed.
        Assert.Equal(("lihua", "cred-secret", 0, "tok-secret"), (saved.Account, saved.Password, game.Waiting, Client.Login.Info.Token));

        game.Answer("account", Account);
        Client.Login.Login(saved.Account!, saved.Password!);
        game.UntilSeen("door");
        // A saved password goes out as it is; hashing it like a typed one would send something the
        // service did not issue.
        Assert.Contains("&password=cred-secret&", game.Forms("account")[^1]);
    }

    [Fact]
    [Logs("ErrorCode:9")]
    public void WhoCannotGetInOnTheWayToNewGameDataStandsAtTheDoor()
    {
        SignIn();
        // EnterAnew asks for the servers again. Whether that is refused or the chosen server is
        // closed, the player must end at the door and not on an empty screen.
        game.Answer("gate", Refused(1, "服务器忙"));
        Client.Login.EnterAnew();
        game.UntilSeen("toast 服务器忙");
        game.UntilSeen("door");

        game.Answer("gate", Servers(status: "4")); // under repair
        Client.Login.EnterAnew();
        game.UntilSeen("door");
    }

    [Fact]
    public void AReplyThatComesAfterALogoutIsDropped()
    {
        Open();
        using var answered = new ManualResetEventSlim();
        // The reply is held back until the logout has begun. The handler must run off the test's
        // thread, or its wait would block the very call that releases it.
        game.Answer("account", _ => { answered.Wait(); return Account; });
        Client.Login.Login("lihua", "sesame");
        Client.Login.Logout();
        answered.Set();
        game.UntilSeen("toast 已登出！");
        // The late reply was a success, so an account saved here would mean that it was still
        // acted upon.
        Assert.Null(new LoginInfo().Account);
    }

    [Fact]
    public void WhoBindsACardWaitsForTheAnswer()
    {
        SignIn();
        game.Answer("account", """{"code":0,"result":{"age":30}}""");
        ErrorCode? outcome = null;
        Client.Login.BindCard("李华", "11010119900307123X", result => outcome = result);
        // The wait starts within the call itself and ends with the answer.
        Assert.Equal(1, game.Waiting);
        game.Until(() => outcome is not null);
        Assert.Equal((ErrorCode.SUCCESS, 0), (outcome, game.Waiting));
    }

    [Fact]
    public void ACardThatIsBoundAfterALogoutIsNotTheNextPlayers()
    {
        SignIn();
        using var answered = new ManualResetEventSlim();
        game.Answer("account", _ => { answered.Wait(); return """{"code":0,"result":{"age":30}}"""; });
        ErrorCode? outcome = null;
        Client.Login.BindCard("李华", "11010119900307123X", result => outcome = result);
        Client.Login.Logout();
        // The logout has to be complete before the reply is let go, so that the reply meets the
        // state of the next player.
        game.UntilSeen("login as lihua");
        answered.Set();
        game.Until(() => outcome is not null);
        // The caller is still told, with IS_LOGOUT, and the card is not marked as bound on the
        // emptied login info.
        Assert.Equal((ErrorCode.IS_LOGOUT, false), (outcome, Client.Login.Info.IsBindCard));
    }

    [Fact]
    public void VisitorsAreWarnedAndAsked()
    {
        Open();
        // Turns the account into a visitor without a bound card.
        game.Answer("account", Account.Replace("\"is_bindcard\":true", "\"antiAddict\":1,\"visitor\":1"));
        game.Answer("gate", Servers());
        Client.Login.QuickLogin();
        // Nothing is posted until the player has confirmed the warning; the form sent afterwards
        // has neither account nor password.
        Assert.Empty(game.Forms("account"));
        game.Press("继续");
        game.UntilSeen("bind card");
        game.UntilSeen("door");
        Assert.Equal("dvID=d1&spID=0&osID=1&access=ChannelID&ptype=1&vID=1&source=UserSource", game.Forms("account").Single());
        Assert.True(Client.Login.Info.IsVisitor);
        // The request to bind a card appears at login and again on entering a server.
        GameUI.EnterServer.DoEnter();
        game.UntilSeen("bind card");
    }

    [Theory]
    [InlineData("<html>502</html>", "toast 通信数据异常，请稍后再试！")]
    [InlineData("""{"code":0,"result":{"first":{}}}""", null)] // a bad entry costs itself alone
    [Logs("ErrorCode:", "Notice")]
    public void NoticesThatCannotBeReadKeepNobodyOut(string answer, string? expected)
    {
        Open();
        game.Answer("account", Account);
        game.Answer("gate", Servers());
        game.Answer("notice", answer);
        Client.Login.Login("lihua", "sesame");
        // With one bad entry the player is told nothing, so there is no message to wait for.
        if (expected is not null) game.UntilSeen(expected);
        game.UntilSeen("door");
        Assert.Equal(0, game.Waiting);
    }

    [Fact]
    public void ThePlayerCanQuitBeforeAnyLogin()
    {
        Open();
        // Null stands for no callback yet, which keeps it apart from the false that is expected.
        // Without a player there is no role data to submit either.
        bool? isSeenTo = null;
        Client.Login.Quit(seenTo => isSeenTo = seenTo);
        Assert.Equal(false, isSeenTo);
        Assert.DoesNotContain(game.Device.Told, t => t.StartsWith("SubmitRoleData"));
    }

    [Fact]
    [Logs("ErrorCode:", "The list of servers is malformed")]
    public void TheListOfServersCanFailAndBeAskedForAgain()
    {
        SignIn();
        var heard = new List<bool>();
        // Removing the page makes the request itself fail. The retries then meet an unusable uuid,
        // since "twelve" is not a number, and a refusal.
        game.Server.Pages.TryRemove("gate", out _);
        Client.Network.QueryServer(heard.Add);
        game.UntilSeen("notice 网络访问异常");
        game.Answer("gate", Servers().Replace("\"12\"", "\"twelve\""));
        game.Press("重试");
        game.UntilSeen("notice 通信数据异常");
        game.Answer("gate", Refused(1, "稍等"));
        game.Press("重试");
        game.UntilSeen("toast 稍等");
        game.Answer("gate", Servers(last: "gone", status: "4"));
        Client.Network.QueryServer(heard.Add);
        game.Until(() => heard.Count == 2);
        // The first query calls back once, with false after the refusal, although it was retried
        // twice; the second query gives true.
        Assert.Equal([false, true], heard);
        Assert.DoesNotContain("limit", game.Forms("gate")[^1]);
        // The id "gone" matches no server, so the last one in the list is taken.
        Assert.Same(Client.Network.ServerList[^1], Client.Network.LastServer);

        Client.Network.DoEnterGame(null);
        game.UntilSeen("toast 当前服务器正在维护中");
        // Entering without a server ends in a message, just as entering one under maintenance
        // does.
        Client.Network.NowServer = null;
        Client.Network.DoEnterGame(null);
        game.UntilSeen("toast 当前无服务器，无法进入！");
    }

    [Fact]
    [Logs("登录已失效")]
    public void AServerThatSendsThePlayerAwayLetsTheLogoutRunToItsEnd()
    {
        SignIn();
        game.Answer("config", """{"Code":0,"Data":{}}""");
        // Whatever the game asks first is answered by an order to log out.
        game.Server.OnRequest = static (line, request) => line.Fail(request, 9, OrvPlugin.Common.ErrorCodeType.Logout, "登录已失效");
        var screens = new List<string>();
        using var replaced = new Replaced();
        // Records a direct jump to the login screen, which would cut the logout short. The login
        // screen that follows the logout does not pass through this method, so the list stays
        // empty.
        replaced.Method(typeof(ModLogin), nameof(ModLogin.ShowLogin), _ => screens.Add("login at once"));
        GameUI.EnterServer.DoEnter();
        game.UntilSeen("loading 注销账户中...");
        game.UntilSeen("login as lihua");
        Assert.Empty(screens);
    }

    [Fact]
    [Logs("The start failed")]
    public void AStartThatFailedCanBeTriedAgainOnTheSameServer()
    {
        SignIn();
        // Three tries in a row: the configuration is refused, the sign-in succeeds without a
        // document, and then everything is right. The callback must stay silent until the last, or
        // the wait for entered would end too early.
        game.Answer("config", """{"Code":5,"Msg":"配置维护"}""");
        bool? entered = null;
        Client.Network.DoEnterGame(done => entered = done);
        game.UntilSeen("notice 配置维护");
        game.Answer("config", """{"Code":0,"Data":{}}""");
        game.Server.OnRequest = static (line, request) => line.Succeed(request); // without the player's document
        game.Press("重试");
        game.UntilSeen("notice 客户端初始化异常！");
        // The third argument names a channel, which ends up in Config.Channel.
        game.Server.OnRequest = static (line, request) => line.Succeed(request, request.A == "Login" ? Documents.NewPlayer() : 1L, "other");
        game.Press("重试");
        game.Until(() => entered is not null);
        Assert.Equal((true, "12", "other", 2),
            (entered, Client.Network.NowServer!.UUID, Client.Config.Channel, Client.Network.ServerNames.Count));
    }

    [Fact]
    public void TheChannelSignsInAndSwitchesUsers()
    {
        // With these two abilities the game leaves the login to the channel and shows no account
        // form of its own.
        game.Device.Supports.UnionWith(["Login", "ChangeUser"]);
        game.Begin();
        game.UntilSeen("login at the channel");
        game.Step(1);
        Assert.Contains("SetUserCallback Host _UserCallback", game.Device.Told);
        game.Answer("account", Account.Replace("\"is_bindcard\":true", "\"is_bindcard\":false"));
        game.Answer("gate", Servers());

        Client.Login.Login(LoginType.Self);
        Assert.Contains("""Login {"Type":0}""", game.Device.Told);
        // Plays the channel's part by calling the callback registered above. A failure must leave
        // nothing waiting.
        DeviceMessage.Send("Host._UserCallback", (int)UserResultCode.LoginFailed, "");
        Assert.Equal(0, game.Waiting);
        game.UntilSeen("toast 登陆失败");
        DeviceMessage.Send("Host._UserCallback", (int)UserResultCode.LoginSuccess, "args-secret");
        game.UntilSeen("door");
        // The channel's arguments take the place of account and password.
        Assert.Equal("access=ChannelID&dvID=d1&spID=0&osID=1&ptype=1&vID=1&args=args-secret&source=UserSource",
            game.Forms("account").Single());

        DeviceMessage.Send("Host._UserCallback", (int)UserResultCode.ChangeUserSuccess, "next-secret");
        game.UntilSeen("login at the channel");
        // Switching users returns to the login screen without counting as a logout, and keeps the
        // new arguments for the next login.
        Assert.Equal((false, true, "next-secret"), (Client.Login.IsLogout, Client.Login.IsChangerUser, Client.Login.ThirdLoginArgs));
        Assert.DoesNotContain(game.Logged, l => l.Contains("secret"));
    }
}
