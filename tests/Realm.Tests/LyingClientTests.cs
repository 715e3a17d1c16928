using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;

namespace Realm.Tests;

/// <summary>What no game of ours would send.</summary>
public sealed class LyingClientTests : IDisposable
{
    readonly TestRealm realm = new();

    [Theory]
    [InlineData("POST", "Origin", "https://example.org", HttpStatusCode.Forbidden)]
    [InlineData("POST", "Host", "example.org", HttpStatusCode.Forbidden)]
    [InlineData("GET", "Referer", "https://example.org", HttpStatusCode.NotFound)] // browsers send no origin with it
    public async Task PagesInABrowserAreTurnedAway(string method, string header, string value, HttpStatusCode answer)
    {
        using var http = new HttpClient();
        using var request = new HttpRequestMessage(new(method), realm.Address + "/account?a=quick_login");
        request.Headers.Add(header, value);
        request.Content = new FormUrlEncodedContent([]);
        using var reply = await http.SendAsync(request);
        Assert.Equal(answer, reply.StatusCode);
    }

    [Fact]
    public async Task GuessingAPasswordIsSlow()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        for (int i = 0; i < 5; i++) await game.SignIn("login", "Wukong", $"guess{i}");
        Assert.Equal("密码错误次数过多，请稍后再试", (await game.SignIn("login", "Wukong", "secret"))["error"]["info"].AsString());

        realm.Clock.Time += TimeSpan.FromSeconds(30);
        Assert.Equal(0, (await game.SignIn("login", "Wukong", "secret"))["code"].AsInt());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // when no device is known yet, and only the realm's key tells one from another
    public async Task ForeignGuessesKeepNobodyOut(bool isFirstSinceTheStart)
    {
        using var game = new TestGame { Address = realm.Address };
        await game.SignIn("register", "Wukong", "secret", ("dvID", "home"));
        if (isFirstSinceTheStart) Restart();
        (string, string) own = isFirstSinceTheStart ? ("key", realm.Key) : ("dvID", "home");
        for (int i = 0; i < 9; i++) await game.SignIn("login", "Wukong", $"guess{i}", ("dvID", "elsewhere"), ("key", "guessed"));
        Assert.Equal(0, (await game.SignIn("login", "Wukong", "secret", own))["code"].AsInt());
        for (int i = 0; i < 9; i++) await game.SignIn("login", "Wukong", $"guess{i}", own);
        Assert.NotEqual(0, (await game.SignIn("login", "Wukong", "secret", own))["code"].AsInt());

        void Restart()
        {
            realm.Stop();
            realm.Start();
            game.Address = realm.Address;
        }
    }

    [Fact]
    public async Task WhoeverSendsAheadHoldsUpNobody()
    {
        const int Strangers = 40, Requests = 5;
        using var game = await TestGame.Play(realm, "Wukong");
        using var done = new CancellationTokenSource();
        int answered = 0;
        Task Flood(int stranger) => SendAhead(() => Interlocked.Increment(ref answered), done.Token);
        var strangers = Enumerable.Range(0, Strangers).Select(Flood).ToArray();
        while (answered < Strangers) await Task.Delay(1);
        int before = answered;
        for (int i = 0; i < Requests; i++) await game.Ask("Probe", "Gold");
        int meanwhile = (answered - before) / Requests;
        done.Cancel();
        await Task.WhenAll(strangers);
        Assert.InRange(meanwhile, 0, 50 * Strangers); // for each of the player's
    }

    /// <summary>A stranger who doesn't wait for answers before the next request.</summary>
    async Task SendAhead(Action onAnswered, CancellationToken done)
    {
        using var socket = new ClientWebSocket();
        await socket.ConnectAsync(new(realm.Address.Replace("http", "ws")), default);
        byte[] request = """{"id":1,"M":"Probe","A":"Gold"}"""u8.ToArray();
        await Task.WhenAll(
            Repeat(() => socket.SendAsync(request, WebSocketMessageType.Text, true, done)),
            Repeat(async () =>
            {
                await socket.ReceiveAsync(new byte[4096], done);
                onAnswered();
            }));

        async Task Repeat(Func<Task> step)
        {
            try
            {
                while (true)
                {
                    await step();
                    await Task.Yield(); // the player's game has its turn here, too
                }
            }
            catch (Exception end) when (end is OperationCanceledException or WebSocketException) { }
        }
    }

    [Fact]
    public async Task ManyRegistrationsAtOnceHoldUpNoPlayer()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        var strangers = Enumerable.Range(0, 64).Select(async number =>
        {
            using var stranger = new TestGame { Address = realm.Address };
            return (await stranger.SignIn("register", $"Stranger{number}", "secret"))["code"].AsInt();
        }).ToArray();
        for (int i = 0; i < 20; i++) await game.Ask("Probe", "Gold");
        Assert.Equal(0, (await game.SignIn("login", "Wukong", "secret"))["code"].AsInt());
        Assert.Contains(strangers, static stranger => !stranger.IsCompleted); // the player didn't have to wait for them all
        int[] codes = await Task.WhenAll(strangers);
        Assert.InRange(codes.Count(static code => code == 0), 10, 40); // the others are told that too many ask
        Assert.Equal(0, (await game.SignIn("register", "Bajie", "secret"))["code"].AsInt());
    }

    [Fact]
    public async Task ManyLoginsOfNewAccountsHoldUpNoOlderOne()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        List<JToken> visitors = [];
        for (int i = 0; i < 4; i++) visitors.Add((await game.SignIn("quick_login"))["result"]);
        var strangers = Enumerable.Range(0, 20).Select(async i =>
        {
            using var stranger = new TestGame { Address = realm.Address };
            await stranger.SignIn("login", visitors[i % 4]["account"].AsString(), visitors[i % 4]["password"].AsString());
        }).ToArray();
        await strangers[0];
        Assert.Equal(0, (await game.SignIn("login", "Wukong", "secret"))["code"].AsInt());
        Assert.Contains(strangers, static stranger => !stranger.IsCompleted);
        await Task.WhenAll(strangers);
    }

    [Fact]
    public async Task WhoeverOpensLineAfterLineKeepsNobodyOut()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        var strangers = Enumerable.Range(0, 1500).Select(_ => new TcpClient("127.0.0.1", new Uri(realm.Address).Port)).ToList();
        Assert.True(strangers[0].Client.Poll(TimeSpan.FromSeconds(10), SelectMode.SelectRead)); // its end can be read
        using var next = await TestGame.Play(realm, "Bajie");
        Assert.Equal(0, (await game.Ask("Probe", "Spend", 1)).Code);
        strangers.ForEach(static stranger => stranger.Dispose());
    }

    [Fact]
    public async Task WhoeverIsNotSignedInFillsNoMemory()
    {
        using var game = new TestGame { Address = realm.Address };
        await game.Post("/notice", ("token", "first"));
        long before = GC.GetTotalMemory(forceFullCollection: true);
        for (int i = 0; i < 400; i++) await game.Post("/notice", ("token", $"{i}" + new string('x', 60_000)));
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true) - before, long.MinValue, 20_000_000); // and not 48 MB more

        await game.Connect();
        await Assert.ThrowsAnyAsync<WebSocketException>(() => game.Ask("System", "Login", new string('x', 100_000)));
    }

    [Fact]
    public async Task BrokenAndHugeFormsAreAnsweredPlainly()
    {
        using var game = new TestGame { Address = realm.Address };
        Assert.Equal(0, (await game.Post("/notice", ("data", "[[],[[]],[null]]")))["code"].AsInt());
        Assert.Equal("请求无效", (await game.Post("/order", ("orders", new string('1', 70_000))))["error"]["info"].AsString());

        using var http = new HttpClient();
        using var broken = new StringContent("--", null, "multipart/form-data");
        using var reply = await http.PostAsync(realm.Address + "/notice", broken);
        Assert.Contains("请求无效", JObject.Parse(await reply.Content.ReadAsStringAsync())!["error"]["info"].AsString());
    }

    [Fact]
    public async Task WhatIsKeptUnreadIsBounded()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        var nested = JToken.Parse(new string('[', 990) + new string(']', 990))!;
        var wide = new JArray(Enumerable.Range(0, 900).Select(number => (JToken)number));
        foreach (var value in new JToken[] { nested, wide, new string('x', 1001) })
            Assert.Equal("请求无效", (await game.Ask("Task", "SetTaskStat", "Count", value)).Info);
        Assert.Equal("请求无效", (await game.Ask("System", "SetScriptValue", "Guide." + new string('x', 101), 1)).Info);

        for (int i = 0; i < 1000; i++) Assert.Equal(0, (await game.Ask("Task", "SetTaskStat", $"Count{i}", 1)).Code);
        Assert.Equal("请求无效", (await game.Ask("Task", "SetTaskStat", "Another", 1)).Info);
        Assert.Equal(0, (await game.Ask("Task", "SetTaskStat", "Count0", 2)).Code);
        Assert.Equal(0, (await game.Enter()).Code);
    }

    [Theory]
    [InlineData(0x200B), InlineData(0x202E), InlineData(0x3164), InlineData(0xE0041)]
    public async Task NamesHoldNothingUnseen(int letter)
    {
        using var game = await TestGame.Play(realm, "Wukong");
        Assert.Equal("昵称中含有无法显示的字符", (await game.Ask("Player", "ChangeName", "悟" + char.ConvertFromUtf32(letter) + "空")).Info);
    }

    [Fact]
    public async Task OpeningSeveralOrdersDoesNotPassALimit()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        async Task<string> Order() => (await game.Ask("Pay", "RequestOrder", 2, 2)).Result[0].AsString();
        string first = await Order(), second = await Order();

        Assert.NotEqual(0, await PayTests.Pay(game, first));
        Assert.Equal(0, await PayTests.Pay(game, second));
        Assert.Equal("已达到购买上限", (await game.Ask("Pay", "RequestOrder", 2, 1)).Info); // though the goods aren't fetched yet
    }

    [Fact]
    public async Task OtherUsersOfTheComputerCannotReadTheAccounts()
    {
        using var game = await TestGame.Play(realm, "Wukong");
        if (OperatingSystem.IsWindows()) return;
        foreach (string name in new[] { "realm.db", "realm.db-wal" })
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(realm.Folder, name)));
    }

    public void Dispose() => realm.Dispose();
}
