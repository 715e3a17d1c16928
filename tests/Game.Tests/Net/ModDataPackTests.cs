/*
 * Tests how Client.DataPack orders, repeats and drops requests when answers fail, are late or get
 * lost with the connection. The constructor builds a host with just the needed modules and
 * connects it to a ScriptedServer, whose OnRequest decides the fate of each request. Ask and
 * Report queue work, and Until steps the world, without which nothing proceeds. The outcome is
 * read from Sent for the server's side, and from heard, notices and waiting for the player's.
 * Tests often lower TimeOut to provoke a loss and raise it to 20 before the part that must
 * succeed.
 */
using System.Diagnostics;
using App;
using OrvPlugin.Common;
using OrvPlugin.Http;
using OrvPlugin.Login;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;
using OrvPlugin.Tests;

namespace Game.Tests.Net;

public sealed class ModDataPackTests : IDisposable
{
    readonly RealThreads threads = new(); // since this server may never answer
    readonly World world = new();
    readonly ScriptedServer server = new();
    readonly Replaced replaced = new();
    readonly List<string> heard = [];
    readonly List<NoticeTipData> notices = [];
    /// <summary>
    /// ShowWaiting raises waiting and CloseWaiting lowers it, so 0 at the end means that the calls
    /// were balanced; mostWaiting keeps the peak.
    /// </summary>
    int waiting, mostWaiting;

    public ModDataPackTests()
    {
        replaced.Method(typeof(NoticeTip), "Show", args => notices.Add((NoticeTipData)args[0]));
        replaced.Method(typeof(TextTip), "Show", args => heard.Add($"toast {args[0]}"));
        replaced.Method(typeof(ModNetwork), "ShowWaiting", _ => mostWaiting = Math.Max(mostWaiting, ++waiting));
        replaced.Method(typeof(ModNetwork), "CloseWaiting", _ => waiting--);
        replaced.Method(typeof(ModLogin), "Logout", _ => { heard.Add("logout"); Client.DataPack.ClearPack(); });
        replaced.Method(typeof(ModSystem), "SyncAll", _ => heard.Add("sync"));
        replaced.Method(typeof(ModSystem), "DeviceActive", _ => { });
        replaced.Method(typeof(ModConfig), "InitConfig", _ => { });
        replaced.Method(typeof(ModUpdate), "DoUpdate", _ => { });
        replaced.Method(typeof(InternalLogin), "OnLoginInit", _ => { });
        replaced.Method(typeof(LoginListener), "OnChangeUser", _ => heard.Add("change user"));
        LoginManager.Ins.InitLogin(new(), new Node("Login").Add<InternalLogin>(), false);

        // The host stays inactive until all modules are on it and the methods above are replaced,
        // so no module starts half set up.
        var host = new Node("Host", active: false);
        Type[] modules =
            [typeof(ModEventManager), typeof(ModConfig), typeof(ModSystem), typeof(ModNetwork), typeof(ModLogin), typeof(ModDataPack)];
        foreach (var module in modules) host.Add(module);
        host.Add<Client>(c => c.ModuleClasses = modules);
        host.Active = true;
        KnownServices.Add(server.SocketUrl);
        // UUID, UserID and Token come back as the parameters of ReConnect, as in
        // [12,"7","sesame"].
        Client.Network.NowServer = new() { UUID = "12", URL = server.SocketUrl };
        (Client.Login.Info.UserID, Client.Login.Info.Token) = (7, "sesame");
        // Short, so that a test which drops the line soon gets a new one.
        WebSocketPack.Ins.ReconnectInterval = 0.02f;
        Client.DataPack.InitPack();
    }

    public void Dispose()
    {
        world.Dispose();
        server.Dispose();
        replaced.Dispose();
        threads.Dispose();
    }

    /// <summary>
    /// Number and action of each request in order of arrival. A number that occurs twice, as in
    /// 1Use, 2ReConnect, 1Use, is the same request sent again; a new number is a new request.
    /// </summary>
    string[] Sent => [.. server.Requests.Select(r => $"{r.id}{r.A}")];

    /// <summary>
    /// The callback notes the action with its code, so "Use 0" is a success and "Use 7" an error 7.
    /// A request in the background neither shows a waiting mark nor bothers the player with errors.
    /// </summary>
    PackItem Ask(string action, string module = "Bag", bool inBackground = false)
    {
        var pack = new PackItem
        {
            M = module, A = action, NotShowWating = inBackground, CallBack = p => heard.Add($"{action} {p.RetCode.Code}")
        };
        Client.DataPack.AddPack(pack);
        return pack;
    }

    void Until(Func<bool> isSo) => world.StepUntil(isSo, () => $"heard: {string.Join(", ", heard)}");

    void UntilHeard(string what) => Until(() => heard.Contains(what));

    [Theory]
    [InlineData(ErrorCodeType.Tip, "toast 满了,Use 7", null)]
    [InlineData(ErrorCodeType.Notify, "Use 7", "确定")]
    [InlineData(ErrorCodeType.Logout, "logout,Use 7", "确定")]
    public void AnErrorIsShownAsItsTypeSays(ErrorCodeType type, string expected, string? button)
    {
        server.OnRequest = (line, request) => line.Fail(request, 7, type, "满了");
        Ask("Use");
        UntilHeard("Use 7");
        // The order counts: a toast or a logout comes before the callback of the request.
        Assert.Equal(expected, string.Join(",", heard));
        Assert.Equal(button, notices.SingleOrDefault()?.OkText);
        // For a Tip there are no notices and this holds trivially; the line above has already made
        // sure of that.
        Assert.All(notices, n => Assert.Equal(("满了", 1), (n.Content, n.ButtonCount)));
        Assert.Equal(0, waiting);

        heard.Clear();
        notices.Clear();
        // The Logout case has cleared the packs, and without a new InitPack the next request would
        // fail at once.
        Client.DataPack.InitPack();
        Ask("Count", inBackground: true);
        UntilHeard("Count 7");
        Assert.Equal(["Count 7"], heard);
        Assert.Empty(notices);
    }

    [Fact]
    public void ThePlayerMayTryAgainUntilItWorks()
    {
        server.OnRequest = (_, _) => { };
        Ask("Use");
        Ask("Count", inBackground: true);
        // Two were asked but only one arrives, since the next request waits for the answer to the
        // one before.
        Until(() => server.Requests.Count == 1);
        WebSocketPack.Ins.TimeOut = 0.1f;
        Until(() => notices.Count == 1);
        Assert.Equal(("重试", "退出", 0), (notices[0].OkText, notices[0].NoText, waiting));
        UntilHeard("Count 1001"); // nobody is asked, so it has to be told

        server.OnRequest = (line, request) => line.Succeed(request);
        WebSocketPack.Ins.TimeOut = 20;
        notices[0].OkAction!();
        UntilHeard("Use 0");
        // A second press on the same notice must not send Use a third time, which the two entries
        // 0Use in Sent confirm.
        notices[0].OkAction!();
        Ask("Next");
        UntilHeard("Next 0");
        Assert.Equal(["0Use", "1Count", "0Use", "2Next"], Sent);
        Assert.Equal(["Count 1001", "Use 0", "Next 0"], heard);
    }

    [Fact]
    public void WhatThePlayerHasNotDecidedYetGoesOutFirstWithANewConnection()
    {
        Client.Ins.Inited = true;
        Ask("Login", "System");
        UntilHeard("Login 0");
        server.OnRequest = static (_, _) => { };
        WebSocketPack.Ins.TimeOut = 0.1f;
        Ask("Use");
        Until(() => notices.Count == 1);
        // The player has not chosen yet, so Use is still open when the line drops.
        Assert.False(notices[0].IsSettled!());
        server.OnRequest = static (line, request) => line.Succeed(request);
        WebSocketPack.Ins.TimeOut = 20;
        server.Lines.Last().Drop();
        // Next is asked only when the client has noticed the loss, so that it has to queue behind
        // ReConnect and the open Use.
        Until(() => !Client.DataPack.Inited);
        Ask("Next");
        UntilHeard("Next 0");
        // The new connection has sent Use without the player, which settles the notice; a press
        // that comes too late then does nothing.
        Assert.True(notices[0].IsSettled!());
        notices[0].OkAction!(); // pressed in the same frame
        Ask("Last");
        UntilHeard("Last 0");
        Assert.Equal(["0Login", "1Use", "2ReConnect", "1Use", "3Next", "4Last"], Sent);
    }

    [Fact]
    public void ADecisionAfterALogoutSendsNothing()
    {
        server.OnRequest = (line, request) => line.Fail(request, 1003, ErrorCodeType.Retry, "忙");
        Ask("Use");
        Until(() => notices.Count == 1);
        notices[0].NoAction!();
        notices[0].OkAction!();
        // Nothing is expected to happen, so there is no condition to wait for; 50 frames give a
        // wrong request the time to show up.
        for (int i = 0; i < 50; i++) world.Step(0.01f);
        // The callback of Use is not heard: after a logout the request is dropped and not reported
        // as failed.
        Assert.Equal(["logout"], heard);
        Assert.Equal(["0Use"], Sent);
    }

    [Fact]
    public void ALateRequestAfterALogoutFailsAtOnce()
    {
        Client.DataPack.ClearPack();
        Ask("Late");
        for (int i = 0; i < 50; i++) world.Step(0.01f);
        Assert.Equal([$"Late {ErrorCode.IS_LOGOUT.Code}"], heard);
        // The request fails without even opening a connection.
        Assert.Empty(server.Lines);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatWaitsGoesOutWhenTheGameIsPutAsideOrEnds(bool ends)
    {
        Ask("A");
        UntilHeard("A 0");
        // NotAutoSend keeps Drink in the queue, so only the event below can send it.
        Client.DataPack.AddPack(new() { M = "Bag", A = "Drink", NotAutoSend = true });
        if (ends) LocalGame.Close(world);
        else world.Get<AppEvents>().Feed(minimized: true, focused: false);
        // At the end of the game, Close itself must have sent the request, so there is nothing
        // left to wait for; the world can only be stepped on in the other case.
        Until(() => ends || Sent.Length == 2);
        Assert.Equal(["0A", "1Drink"], Sent);
    }

    [Fact]
    public void TheEndWaitsForAnAnswerButNotForLong()
    {
        Ask("A");
        UntilHeard("A 0");
        // A has been answered, so the line is open, and B is the one request whose answer never
        // comes.
        server.OnRequest = (_, _) => { };
        Ask("B");
        var watch = Stopwatch.StartNew();
        LocalGame.Close(world);
        Assert.InRange(watch.Elapsed.TotalSeconds, 1.9, 60); // a busy machine
    }

    [Fact]
    public void ARequestThatIsLostWithItsConnectionIsNotOvertaken()
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        server.OnRequest = (line, _) =>
        {
            // The next handler is set before the line drops, or the new connection could still
            // meet the one that drops it.
            server.OnRequest = static (next, request) => next.Succeed(request);
            line.Drop();
        };
        Ask("Older");
        Ask("Newer");
        UntilHeard("Newer 0");
        // Older goes out again under its number 1, after ReConnect has taken number 2, and Newer
        // still comes after it.
        Assert.Equal(["0Login", "1Older", "2ReConnect", "1Older", "3Newer"], Sent);
        Assert.Equal(0, waiting);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatALongLossHasHeldUpIsDoneInTheOrderInWhichItWasAsked(bool arePressed)
    {
        LoseTheLineFor("Melt", "Cast", "Wear");
        Until(() => notices.Count == 2);
        WebSocketPack.Ins.TimeOut = 20;
        // Pressing or ignoring the notices must make no difference to the order.
        if (arePressed) notices.ForEach(static notice => notice.OkAction!());
        server.OnRequest = static (line, request) => line.Succeed(request);
        // The server answers again before it lets anyone in, so the first ReConnect already
        // succeeds.
        server.Refuses = false;
        UntilHeard("Wear 0");
        Assert.Equal(["0Login", "1Melt", "2ReConnect", "1Melt", "3Cast", "4Wear"], Sent);
    }

    [Fact]
    public void WhoSpeaksIsToldFirstAlsoAtTheSecondAttempt()
    {
        LoseTheLineFor("Melt");
        Until(() => notices.Count == 1);
        WebSocketPack.Ins.TimeOut = 20;
        server.Refuses = false;
        // Login, Melt and the first ReConnect have arrived. The long TimeOut kept ReConnect from
        // expiring before that; the short one now lets it expire without an answer.
        Until(() => Sent.Length == 3);
        WebSocketPack.Ins.TimeOut = 0.1f;
        Until(() => notices.Count == 2);
        WebSocketPack.Ins.TimeOut = 20;
        server.OnRequest = static (line, request) => line.Succeed(request);
        // Only the notice about Melt is pressed. Melt still can't go out until ReConnect has been
        // repeated, under its number 2, and answered.
        notices[0].OkAction!();
        UntilHeard("Melt 0");
        Assert.Equal(["0Login", "1Melt", "2ReConnect", "2ReConnect", "1Melt"], Sent);
    }

    /// <summary>The first of these gets to the server, which then can't be reached, and later says nothing.</summary>
    void LoseTheLineFor(params string[] actions)
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        server.OnRequest = (line, _) =>
        {
            server.OnRequest = static (_, _) => { };
            // Refusing starts before the drop, so that no new connection slips in between.
            server.Refuses = true;
            line.Drop();
        };
        foreach (string action in actions) Ask(action);
        Until(() => !Client.DataPack.Inited);
        // Lowered only after the loss is noticed, so that Login and the first request are not cut
        // short by it.
        WebSocketPack.Ins.TimeOut = 0.1f;
    }

    [Fact]
    public void AReportThatWasRefusedIsSentAgainAsThingsStandByThen()
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        server.OnRequest = (line, request) => line.Fail(request, 7, ErrorCodeType.Tip, "忙");
        Report("Wins", 1);
        // Met once DataPack holds a report that has already been sent, so the next Wins is told
        // while the refused one waits.
        Until(() => Client.DataPack.FindPack(static pack => pack.SendTimes > 0) is not null);
        server.OnRequest = static (line, request) => line.Succeed(request);
        Report("Wins", 2);
        Report("Losses", 5);
        UntilHeard("Wins True");
        // Skip leaves out Login. The refused report is not repeated with its old value 1: the
        // newer value 2 takes its place, and Losses, which was not refused, goes ahead of it.
        Assert.Equal(["""["Wins",1]""", """["Losses",5]""", """["Wins",2]"""], server.Requests.Skip(1).Select(static r => $"{r.P}"));
    }

    [Fact]
    public void WhatIsLostInTheBackgroundIsSentAgainUnderItsNumber()
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        server.OnRequest = static (_, _) => { };
        WebSocketPack.Ins.TimeOut = 0.1f;
        Ask("Count", inBackground: true);
        Until(() => Client.DataPack.FindPack(static pack => pack.SendTimes > 0) is not null);
        server.OnRequest = static (line, request) => line.Succeed(request);
        WebSocketPack.Ins.TimeOut = 20;
        UntilHeard("Count 0");
        // A plain request is repeated as it was, under number 1, so the server can recognise it;
        // the player is not asked.
        Assert.Equal(["0Login", "1Count", "1Count"], Sent);
    }

    [Fact]
    public void AReportThatWasRefusedDoesNotOvertakeANewerOne()
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        Action? refuse = null;
        // The refusal is kept back as an action, so the test can report a second value while the
        // first is still on its way.
        server.OnRequest = (line, request) => refuse = () => line.Fail(request, 7, ErrorCodeType.Tip, "忙");
        Report("Wins", 1);
        Until(() => refuse is not null);
        Report("Wins", 2);
        server.OnRequest = static (line, request) => line.Succeed(request);
        refuse!();
        UntilHeard("Wins True");
        // An empty queue shows that the refused report was dropped in favour of the newer one and
        // not put back beside it.
        Assert.Null(Client.DataPack.FindPack(static _ => true));
        Assert.Equal(["""["Wins",1]""", """["Wins",2]"""], server.Requests.Skip(1).Select(static r => $"{r.P}"));
    }

    [Fact]
    public void TheLatestReportArrivesLastAlsoAfterALoss()
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        Action? letIn = null;
        server.OnRequest = (lost, _) =>
        {
            // The first request on the new line is held until letIn is called, so Wins 3 is
            // reported while the connection is up but not yet let in.
            server.OnRequest = (line, request) => letIn = () => line.Succeed(request);
            lost.Drop();
        };
        Report("Wins", 1);
        Until(() => !Client.DataPack.Inited);
        Report("Wins", 2);
        Until(() => letIn is not null);
        server.OnRequest = static (line, request) => line.Succeed(request);
        Report("Wins", 3);
        letIn!();
        Until(() => Client.DataPack is { IsSending: false } && Client.DataPack.FindPack(static _ => true) is null);
        // Only the last request is compared; how many reports went before it is left open.
        Assert.Equal("""["Wins",3]""", $"{server.Requests.Last().P}");
    }

    [Fact]
    public void AReportWithoutAnAnswerGoesOnAsANewOne()
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        server.OnRequest = static (_, _) => { };
        WebSocketPack.Ins.TimeOut = 0.1f;
        Report("Wins", 1);
        Until(() => Client.DataPack.FindPack(static pack => pack.SendTimes > 0) is not null);
        server.OnRequest = static (line, request) => line.Succeed(request);
        WebSocketPack.Ins.TimeOut = 20;
        Report("Wins", 2);
        UntilHeard("Wins True");
        // Unlike a plain request in the background, a report carries a new value by now and so
        // needs a new number.
        Assert.Equal(["0Login", "1Count", "2Count"], Sent); // the server may have done the first, and would only say so again
        Assert.Equal("""["Wins",2]""", $"{server.Requests.Last().P}");
    }

    [Fact]
    public void AReportThatWaitsForItsTurnAgainIsNotOvertaken()
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        server.OnRequest = (line, request) => line.Fail(request, 7, ErrorCodeType.Tip, "忙");
        // With canWait the refused report is set aside until AddAllWait puts it back into the
        // queue.
        ModDataPack.Unasked(() => Report("Wins", 1), canWait: true);
        Until(() => Client.DataPack.FindPack(static pack => pack.SendTimes > 0) is not null);
        Action? answer = null;
        server.OnRequest = (line, request) => answer = () => line.Succeed(request);
        Ask("Use");
        Until(() => answer is not null);
        // Use is still unanswered here, so the old report is back in the queue but can't leave
        // before Wins 2 replaces it.
        Client.DataPack.AddAllWait();
        Report("Wins", 2);
        server.OnRequest = static (line, request) => line.Succeed(request);
        answer!();
        UntilHeard("Wins True");
        Assert.Equal("""["Wins",2]""", $"{server.Requests.Last().P}");
        // Login, Wins 1, Use and Wins 2: a fifth would mean that the old report had gone out as
        // well.
        Assert.Equal(4, server.Requests.Count);
    }

    [Fact]
    public void AReportOfYesterdayThatIsRefusedTodayIsLetBe()
    {
        Ask("Login", "System");
        UntilHeard("Login 0");
        Action? refuse = null;
        server.OnRequest = (line, request) => refuse = () => line.Fail(request, 7, ErrorCodeType.Tip, "忙");
        Report("Wins", 1);
        Until(() => refuse is not null);
        // The report is on its way at this moment, so the refusal that follows must not bring it
        // back.
        Client.DataPack.RemovePack(static pack => pack.A == "Count"); // as when a day ends
        refuse!();
        Until(() => !Client.DataPack.IsSending);
        Assert.Null(Client.DataPack.FindPack(static _ => true));
    }

    [Fact]
    public void OfReportsOnOneTeamOnlyTheLastIsSent()
    {
        Tell([1, 2], 10);
        Tell([1, 3], 20);
        Tell([1, 2], 30);
        Until(() => server.Requests.Count == 2);
        // Reports are told apart by the heroes, compared by content: the third call replaces 10 by
        // 30 although it brings a new array, and keeps its place ahead of team [1,3].
        Assert.Equal(["[[1,2],30,null]", "[[1,3],20,null]"], server.Requests.Select(static request => $"{request.P}"));

        static void Tell(JArray heroes, int power) =>
            Client.DataPack.Report(new() { M = "Mine", A = "SyncInfo", P = [heroes, power, null] }, subject: 1);
    }

    /// <summary>
    /// Reports with the same key replace each other while they wait, and OnDone notes for example
    /// "Wins True".
    /// </summary>
    void Report(string key, int value) => Client.DataPack.Report(new()
    {
        M = "Task", A = "Count", P = [key, value], OnDone = isDone => heard.Add($"{key} {isDone}"),
    });

    [Fact]
    public void AfterALossTheServerIsToldFirstWhoSpeaks()
    {
        Client.Ins.Inited = true;
        Ask("Login", "System");
        UntilHeard("Login 0");
        server.Lines.Last().Drop();
        Until(() => !Client.DataPack.Inited);
        Ask("A");
        Ask("B");
        UntilHeard("B 0");
        Assert.Equal(["0Login", "1ReConnect", "2A", "3B"], Sent);
        Assert.Equal("""[12,"7","sesame"]""", server.Requests.ElementAt(1).P!.ToString());
        // The sync follows the accepted ReConnect and comes before the answers to A and B,
        // although both were asked earlier.
        Assert.Equal(["Login 0", "sync", "A 0", "B 0"], heard);
        // A and B each opened a waiting mark while the line was down, hence a peak of 2, and both
        // were closed again.
        Assert.Equal((0, 2), (waiting, mostWaiting));

        server.OnRequest = (line, request) => line.Fail(request, 9, ErrorCodeType.Tip, "过期");
        server.Lines.Last().Drop();
        // Nothing is asked after this drop: the client connects again by itself, and a refused
        // ReConnect ends in a logout.
        UntilHeard("logout");
        Assert.Equal(["toast 过期", "logout"], heard[4..]);
        Assert.Equal(["4ReConnect"], Sent[4..]);
    }

    [Theory]
    [InlineData("维护", "logout")]
    [InlineData("根据国家防沉迷通知的相关要求，由于您是未成年人，当前时间无法进入游戏。", "logout,change user")]
    public void TheServerCanLogThePlayerOut(string text, string expected)
    {
        Ask("A");
        UntilHeard("A 0");
        server.OnRequest = (_, _) => { };
        // B stays unanswered, so the logout arrives in the middle of a request.
        Ask("B");
        server.Lines.Last().Push("System", "OnLogout", [text]);
        Until(() => notices.Count == 1);
        notices[0].OkAction?.Invoke();
        Assert.Equal((text, 1, false), (notices[0].Content, notices[0].ButtonCount, Client.DataPack.Inited));
        // B is never heard of again, and only the text about minors leads on to a change of user
        // after the button.
        Assert.Equal("A 0," + expected, string.Join(",", heard));
    }
}
