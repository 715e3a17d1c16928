/*
 * Runs the WebSocketPack client against a ScriptedServer and checks its queue, numbering,
 * timeouts, reconnecting, encryption, pushed messages and logging. Each test gets a new server and
 * a Caller connected to it. It scripts the server through OnRequest, queues requests with Ask, and
 * steps the world with Until or UntilHeard until the outcome shows up in Heard. OnRequest runs on
 * the server's threads, while the client moves on as the test steps frames, so a test has to wait
 * for a condition before it changes the script or a timeout.
 */
using Engine;
using OrvPlugin.Common;
using OrvPlugin.Data.Json;
using OrvPlugin.Pack;
using OrvPlugin.Security;

namespace OrvPlugin.Tests.Pack;

/// <summary>
/// The client is a singleton, so the tests that use it share one collection, which xUnit does not
/// run in parallel.
/// </summary>
[Collection(nameof(Pack))]
public sealed class WebSocketPackTests : IDisposable
{
    readonly ScriptedServer server = new();
    readonly Caller game;

    public WebSocketPackTests() => game = new(server);

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    /// <summary>
    /// Number and action of what reached the server, such as "0A", whether it was answered or not.
    /// </summary>
    string[] Sent => [.. server.Requests.Select(r => $"{r.id}{r.A}")];

    [Fact]
    public void RequestsGoOneByOneAndWaitingOnesWhenReleased()
    {
        int under = 0, most = 0;
        server.OnRequest = (line, request) =>
        {
            // Counts the handlers running at once; the short sleep gives an overlap time to show.
            most = Math.Max(most, Interlocked.Increment(ref under));
            Thread.Sleep(5);
            Interlocked.Decrement(ref under);
            line.Succeed(request, [.. request.P!]);
        };
        var a = game.Ask("A");
        game.Ask("W", waits: true);
        game.Ask("B");
        game.UntilHeard("B 0");
        Assert.Equal(["0A", "1B"], Sent);
        Assert.Equal("A", a.Msg[0].AsString());

        game.Ask("C");
        game.Ask("D");
        game.Ask("X", waits: true);
        Assert.Equal("X", game.Pack.Find(p => p.A == "X")?.A);
        // This is heard while W is still held, so the group does not wait for W either.
        game.Pack.AddBatchCallback(_ => game.Heard.Add("all"));
        game.Pack.RemoveAll(p => p.A is "D" or "X");
        game.UntilHeard("all"); // nobody waits for what was dropped
        game.Pack.AddAllWait();
        game.UntilHeard("W 0");
        // Numbers follow the order of sending: W was asked second but goes out fourth, as 3, and
        // the dropped D and X use up none.
        Assert.Equal(["0A", "1B", "2C", "3W"], Sent);
        Assert.Equal(1, most);
    }

    [Fact]
    public void WhatCanWaitLetsAPressGoFirst()
    {
        // All five requests are asked without a frame in between, so they compete in the same
        // queue.
        foreach (string action in new[] { "A", "B", "C" }) game.Ask(action, canWait: true);
        game.Ask("P");
        game.Ask("Q");
        game.Pack.AddBatchCallback(_ => game.Heard.Add("the presses"));
        game.Pack.AddBatchCallback(_ => game.Heard.Add("all"), canWait: true);
        game.UntilHeard("all");
        Assert.Equal(["P", "Q", "A", "B", "C"], server.Requests.Select(static request => request.A));
        // The first entry, "connected", is cut off. The group added without canWait ends after P
        // and Q, the other after all five.
        Assert.Equal(["P 0", "Q 0", "the presses", "A 0", "B 0", "C 0", "all"], game.Heard[1..]);
    }

    [Fact]
    public void MessagesCanBeEnciphered()
    {
        // The source of keys is static, so the finally block has to put it back for other tests.
        var before = CipherKeys.Source;
        try
        {
            CipherKeys.Source = name => name == "PackKey" ? new("0123456789abcdef", "fedcba9876543210") : null;
            game.Connect(server, isEncrypt: true);
            // The server can't read the request, which is the point; it answers in the same cipher.
            server.OnRequest = (line, _) =>
                line.Send(AESUtil.Encrypt("""{"M":"System","A":"OnPackResponse","P":[0,[0,["好"]]]}""", "0123456789abcdef",
                    "fedcba9876543210"));
            var pack = game.Ask("A");
            game.UntilHeard("A 0");
            Assert.Equal("好", pack.Msg[0].AsString());
            // The enciphered text does not parse as JSON, so the server falls back to number -1
            // and an empty action.
            Assert.Equal(["-1"], Sent);
        }
        finally { CipherKeys.Source = before; }
    }

    [Fact]
    public void ALossBeforeOrAfterARequestCostsNothing()
    {
        for (int losses = 0; losses < 3; losses++)
        {
            game.Ask($"R{losses}");
            game.UntilHeard($"R{losses} 0");
            // The answer has already been heard, so the line breaks between two requests and none
            // is under way.
            server.Lines.Last().Drop();
            game.Until(() => game.Heard.Count(h => h == "closed") > losses);
        }
        game.Until(() => game.Pack.IsAlive); // again, without being asked
        // The numbers run on across new connections instead of starting again at 0.
        Assert.Equal(["0R0", "1R1", "2R2"], Sent);
    }

    [Fact]
    [Logs("Pack with ID 0 not found")]
    public void ALossDuringARequestFailsItAndTheNextTryKeepsItsNumber()
    {
        server.OnRequest = (line, _) => line.Drop();
        game.HoldsBack = true;
        var pack = game.Ask("A");
        game.UntilHeard("closed");
        // Zero lets the request expire at once. The limit is raised again afterwards, or the next
        // try would expire too.
        game.Pack.TimeOut = 0;
        game.UntilHeard("A held back 1001");
        game.Pack.TimeOut = 20;
        Assert.DoesNotContain("A 1001", game.Heard);

        // Answers twice on purpose; the second reply causes the expected log line about ID 0.
        server.OnRequest = (line, request) => { line.Succeed(request); line.Succeed(request); };
        // The same object goes to the head of the queue as a further try, so it keeps number 0 and
        // the server sees "0A" twice.
        game.Pack.AddPack(pack, true, true);
        game.UntilHeard("A 0");
        game.Idle();
        Assert.Equal(["0A", "0A"], Sent);
        Assert.Single(game.Heard, "A 0"); // the second reply finds nobody
    }

    [Fact]
    public void WhatHasNoAnswerGoesAgainBeforeTheServerForgetsIt()
    {
        server.OnRequest = static (_, _) => { };
        game.HoldsBack = true;
        var pack = game.Ask("A");
        // The request must have reached the server before the limit drops to zero, or it could
        // fail without ever being sent.
        game.Until(() => Sent.Length == 1);
        game.Pack.TimeOut = 0;
        game.UntilHeard("A held back 1001");
        game.Pack.TimeOut = 20;
        game.HoldsBack = false;
        game.Pack.Postpone(pack);
        server.OnRequest = static (line, request) => line.Succeed(request);
        for (int others = 0; others < 31; others++) game.Ask("B");
        game.Pack.AddPack(new() { M = "System", A = "ReConnect" });
        game.Ask("B");
        game.Pack.AddBatchCallback(_ => game.Heard.Add("all"));
        game.UntilHeard("all");
        // Entry 0 is A's first try and entries 1 to 30 are 1B to 30B, so the slice starts at 31B.
        // A then returns under its old number 0, after ReConnect but ahead of the last B.
        Assert.Equal(["31B", "32ReConnect", "0A", "33B"], Sent[31..]); // the server has to know first who speaks
    }

    [Fact]
    public void RequestsWaitForAServerThatComesBack()
    {
        game.Ask("A");
        game.UntilHeard("A 0");
        // High enough that the client does not give up while the server is down.
        game.Pack.ReconnectTry = 1000;
        server.Stop();
        game.UntilHeard("closed");
        game.HoldsBack = true;
        game.Pack.TimeOut = 0.2f;
        game.Ask("B");
        game.Ask("C");
        game.UntilHeard("B held back 1001");
        game.Idle();
        // Only the request at the head is reported; C stays quiet behind it.
        Assert.DoesNotContain("C held back 1001", game.Heard);

        server.Start();
        game.Pack.TimeOut = 20;
        game.Ask("D");
        game.UntilHeard("D 0");
        // B was reported as failed and never queued again by the test, yet it still goes out in
        // its old place once the server is back.
        Assert.Equal(["0A", "1B", "2C", "3D"], Sent);
        Assert.Single(game.Heard, "B 0");
    }

    [Theory, InlineData(false), InlineData(true)]
    public void ALongLossIsToldOnceAndNotAgainAtOnceToWhoTriesAgain(bool isUnderWay)
    {
        // In one case the server refuses from the start; in the other it takes the first request
        // and then breaks off, so A is lost while under way.
        server.Refuses = !isUnderWay;
        server.OnRequest = (line, _) =>
        {
            server.Refuses = true;
            line.Drop();
        };
        game.HoldsBack = true;
        game.Pack.ReconnectTry = 1000;
        PackItem[] asked = [game.Ask("A"), game.Ask("B"), game.Ask("C")];
        game.UntilHeard("closed");
        // Moves A back by 200, B by 199 and C by 198, so A remains the one that has waited
        // longest.
        foreach (var (i, pack) in asked.Index()) pack.StartTime -= 200 - i; // all have waited far too long
        game.UntilHeard("A held back 1001");
        game.Idle();
        game.Pack.AddPack(asked[0], true, isTry: true);
        game.Idle();
        // One report stands for the whole loss: B and C add none, and neither does A after it is
        // queued again.
        Assert.Single(game.Heard, static outcome => outcome.EndsWith("1001"));
    }

    [Fact]
    public void AfterManyFailedAttemptsTheRequestUnderWayFailsAndTheNextOneBeginsAnew()
    {
        game.Pack.ReconnectTry = 3;
        // Refusing has to come before the drop, or a quick reconnect could still get in.
        server.OnRequest = (line, _) => { server.Refuses = true; line.Drop(); };
        game.Ask("A");
        game.UntilHeard("A 1001"); // long before its time is over
        // The first loss and three failed attempts make four. The count staying at four after the
        // idle frames shows that the client has stopped trying.
        Assert.Equal(4, game.Heard.Count(h => h == "closed"));
        game.Idle();
        Assert.Equal(4, game.Heard.Count(h => h == "closed"));

        server.Refuses = false;
        server.OnRequest = (line, request) => line.Succeed(request);
        // A new request is enough to make the client connect again.
        game.Ask("B");
        game.UntilHeard("B 0");
    }

    [Fact]
    public void WithoutAnybodyToTryAgainAFailedRequestIsOver()
    {
        server.Refuses = true;
        game.Pack.TimeOut = 0.1f;
        game.Pack.ReconnectTry = 1; // it gives up before the time is over
        game.Ask("A");
        game.UntilHeard("A 1001");
        server.Refuses = false;
        game.Pack.TimeOut = 20;
        game.Ask("B");
        game.UntilHeard("B 0");
        // HoldsBack is off, so A's callback ends it for good. It never reached the server, and B
        // gets number 0.
        Assert.Equal(["0B"], Sent);
    }

    [Fact]
    public void ARequestThatGoesBackToTheHeadAfterEachFailureHidesNoOther()
    {
        server.Refuses = true;
        game.Pack.TimeOut = 0.1f;
        var stubborn = game.Ask("A");
        // A puts itself back at the head on each failure, and B must still get its own timeout
        // behind it.
        stubborn.OnDone = _ => game.Pack.AddPack(stubborn, first: true);
        game.Ask("B");
        game.UntilHeard("B 1001");
    }

    [Fact]
    [Logs("not found!", "format error", "RPC Error")]
    public void LateAndWrongRepliesChangeNothing()
    {
        PackItem? late = null;
        server.OnRequest = (line, request) => late = request;
        game.Ask("A");
        // Expiring A before the server has seen it would leave no late reply to send.
        game.Until(() => late is not null);
        game.Pack.TimeOut = 0;
        game.UntilHeard("A 1001");
        game.Pack.TimeOut = 20;
        server.OnRequest = (line, request) =>
        {
            line.Succeed(late!, "late");
            foreach (string text in new[]
            {
                "{", "[]", "{\"M\":1,\"A\":\"x\",\"P\":[]}", "{\"M\":\"System\",\"A\":\"OnPackResponse\"}",
                "{\"M\":\"No\",\"A\":\"One\",\"P\":[]}"
            }) line.Send(text);
            // This one carries B's own number but no array, and must not finish B; the correct
            // reply that follows does.
            line.Push("System", "OnPackResponse", [request.id, "no array"]);
            line.Succeed(request, "right");
        };
        var pack = game.Ask("B");
        game.UntilHeard("B 0");
        Assert.Equal("right", pack.Msg[0].AsString());
    }

    [Fact]
    public void WhatAnOldConnectionSaysIsNotHeard()
    {
        // Keeps the client from reconnecting by itself before the test calls Connect.
        game.Pack.ReconnectInterval = 20;
        game.Ask("A");
        game.UntilHeard("A 0");
        server.Lines.Last().Push("Mail", "OnNewMail", []);
        server.Lines.Last().Drop();
        Thread.Sleep(100); // both have arrived, but no frame has looked at them
        game.Connect(server);
        game.Pack.RegisterRPC("Mail.OnNewMail", _ => game.Heard.Add("mail"));
        game.Ask("B");
        game.UntilHeard("B 0");
        // Neither "closed" nor "mail" appears, so what the old line left behind was discarded,
        // although the handler was registered before any frame ran.
        Assert.Equal(["connected", "A 0", "connected", "B 0"], game.Heard);
    }

    [Fact]
    public void WhatAnOldConnectionSaysDoesNotMeanThatTheNextOneIsOpen()
    {
        game.Ask("A");
        game.UntilHeard("A 0");
        // Serve looks at Pages before it accepts a socket, so this entry keeps the new handshake
        // pending until the request is aborted.
        server.Pages["game"] = static context => Task.Delay(Timeout.Infinite, context.RequestAborted); // lets nobody in
        game.Connect(server);
        game.Ask("B");
        // The news here is the end of the old line, and the new one must still count as under way
        // afterwards.
        Assert.True(game.Pack.AwaitNews(TimeSpan.FromMinutes(1)), "The old one never ends");
        Assert.True(game.Pack.IsUnderWay);
    }

    [Fact]
    [Logs("RPC Error")]
    public void TheServersOwnMessagesReachTheirHandlers()
    {
        game.Pack.RegisterRPC("Mail.OnNewMail", args => game.Heard.Add($"mail {args}"));
        game.Pack.RegisterRPC("Mail.Bad", _ => throw new InvalidOperationException());
        game.Ask("A");
        game.UntilHeard("A 0");
        var line = server.Lines.Last();
        // The handler throws, which is logged, and the messages behind it are still delivered.
        line.Push("Mail", "Bad", []);
        line.Push("Mail", "OnNewMail", [7]);
        line.Push("System", "OnLogout", []);
        line.Push("System", "OnLogout", [new JNull()]);
        line.Push("System", "OnLogout", ["再见"]);
        game.UntilHeard("logout 再见");
        // The two logouts without a text bring a single default message between them. The slice
        // skips "connected" and "A 0".
        Assert.Equal(["mail [7]", "logout 您与服务器已断开连接！", "logout 再见"], game.Heard[2..]);
    }

    [Fact]
    [Logs("Callback exception")]
    public void AGroupIsDoneWhenItsLastRequestIs()
    {
        server.OnRequest = (line, request) =>
        {
            if (request.A == "B") line.Fail(request, 7, ErrorCodeType.Tip, "满了");
            else line.Succeed(request);
        };
        // Nothing is queued yet, so this group is done at once and successful, even before the
        // connection opens.
        game.Pack.AddBatchCallback(success => game.Heard.Add($"nothing {success}"));
        // Added after the callback that notes the outcome, so "A 0" is heard first, and then the
        // exception turns A's group to False.
        game.Ask("A").CallBack += _ => throw new InvalidOperationException("a feature's fault");
        game.Pack.AddBatchCallback(success => game.Heard.Add($"A {success}"));
        game.Ask("B");
        game.Ask("C");
        game.Pack.AddBatchCallback(success => game.Heard.Add($"all {success}"));
        game.UntilHeard("all False");
        // A group covers what was queued when it was added: A's ends before B is answered. B's
        // failure makes the last one False although C succeeds.
        Assert.Equal(["nothing True", "connected", "A 0", "A False", "B 7", "C 0", "all False"], game.Heard);
    }

    [Fact]
    public void ResettingForgetsEverything()
    {
        game.Ask("A");
        game.UntilHeard("A 0");
        server.OnRequest = (_, _) => { };
        game.Ask("B");
        game.Ask("C");
        // Makes sure that the reset comes while B is being sent and C is still queued.
        game.Until(() => game.Pack.IsSending);
        game.Pack.ResetClient();
        game.Until(() => !server.Lines.Last().IsOpen);
        game.Idle();
        // Neither request reports a failure, and the closing is not announced.
        Assert.Equal(["connected", "A 0"], game.Heard);

        server.OnRequest = (line, request) => line.Succeed(request);
        game.Ask("D");
        game.UntilHeard("D 0");
        // The reset also restarts the numbering, so D is 0 again.
        Assert.Equal("0D", Sent.Last());
    }

    [Fact]
    [Logs("format error", "ID 99 not found", "RPC Error", "Callback exception")]
    public void TheLogHoldsNoSecrets()
    {
        // The Caller passes the same word as its token, so a logged token would be noticed too.
        const string secret = "sesame";
        var lines = new List<string>();
        void Hear(LogLevel level, string line) { lock (lines) lines.Add(line); }
        // The event is static; left attached, the handler would go on collecting lines from other
        // tests.
        Log.Written += Hear;
        try
        {
            game.Connect(server, isLogEnable: true);
            server.OnRequest = (line, request) =>
            {
                // The JSON is cut short before its last brackets, so it cannot be parsed although
                // it contains the word. The next two fail on an unknown number and on a number
                // that is text.
                line.Send($$"""{"M":"System","A":"OnPackResponse","P":[{{request.id}},[0,[{"Name":"{{secret}}"}]]""");
                line.Push("System", "OnPackResponse", [99, new JArray { 0, secret }]);
                line.Push("System", "OnPackResponse", ["x", secret]);
                line.Succeed(request, secret);
            };
            // The callback throws once the good reply arrives, which gives the fourth of the
            // expected log lines.
            var login = new PackItem { M = "System", A = "Login", P = [secret], CallBack = _ => throw new InvalidOperationException() };
            game.Pack.AddPack(login);
            game.Until(() => login.IsAnswered);
            Assert.Equal(4,
                lines.Count(l =>
                    l.Contains("format error") || l.Contains("not found") || l.Contains("RPC Error") || l.Contains("Callback exception")));
            Assert.DoesNotContain(lines, l => l.Contains(secret));
        }
        finally { Log.Written -= Hear; }
    }
}
