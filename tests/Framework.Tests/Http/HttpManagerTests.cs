/*
 * Sends requests through HttpManager to a scripted local server and checks what its callbacks are
 * told. Callbacks add a line to heard, and Until steps the world until enough lines are there, so
 * a request that never answers would keep a test from going on. Pages must be set before they are
 * asked for.
 */
using Engine;
using Microsoft.AspNetCore.Http;
using OrvPlugin.Http;

namespace OrvPlugin.Tests.Http;

public sealed class HttpManagerTests : IDisposable
{
    readonly World world = new();
    readonly ScriptedServer server = new();
    readonly List<string> heard = [];

    /// <summary>
    /// Forms are refused for services that are not known, so the server has to be added before any
    /// test posts to it.
    /// </summary>
    public HttpManagerTests() => KnownServices.Add(server.WebUrl);

    public void Dispose()
    {
        world.Dispose();
        server.Dispose();
    }

    OnHttpResponse Hear(string who) => (error, transfer) => heard.Add($"{who}: {error ?? transfer.Text}");

    void Until(int count) => world.StepUntil(() => heard.Count >= count);

    [Fact]
    public void AFormArrivesAsItWasWritten()
    {
        server.Pages["login"] = async context =>
        {
            using var body = new StreamReader(context.Request.Body);
            await context.Response.WriteAsync(await body.ReadToEndAsync());
        };
        // The key user occurs twice and both values arrive in the order written, the number as
        // text. A space becomes + and & becomes %26, so neither can be taken for a separator.
        HttpManager.SimplePost(server.WebUrl + "login", new() { { "user", 7 }, { "name", "李 & 白" }, { "user", "8" } }, Hear("login"));
        Until(1);
        Assert.Equal(["login: user=7&name=%E6%9D%8E+%26+%E7%99%BD&user=8"], heard);
    }

    /// <summary>Pictures come from anywhere, but what a form says is for the services alone.</summary>
    [Fact]
    public void AFormGoesToNobodyElse()
    {
        using var stranger = new ScriptedServer();
        int forms = 0;
        stranger.Pages["login"] = context =>
        {
            // The error alone would not prove that nothing was sent, so the server counts the
            // posts it receives. The plain get to the same page shows that it could be reached.
            if (context.Request.Method == "POST") forms++;
            return context.Response.WriteAsync("fine");
        };
        HttpManager.SimplePost(stranger.WebUrl + "login", new() { { "token", "x" } }, (error, _) => heard.Add(error!));
        HttpManager.SimpleGet(stranger.WebUrl + "login", Hear("picture"));
        Until(2);
        // Sorted, because either answer may come first.
        Assert.Equal(["Forms go to known services only", "picture: fine"], heard.Order());
        Assert.Equal(0, forms);
    }

    [Fact]
    public void ADownloadTellsHowFarItIs()
    {
        var progress = new List<float>();
        using var half = new SemaphoreSlim(0);
        server.Pages["patch"] = async context =>
        {
            context.Response.ContentLength = 200_000;
            await context.Response.Body.WriteAsync(new byte[100_000]);
            await context.Response.Body.FlushAsync();
            // The second half is held back until the client has reported exactly 100,000 of
            // 200,000, or 0.5. A client that told its progress only at the end would never get
            // there.
            await half.WaitAsync();
            await context.Response.Body.WriteAsync(new byte[100_000]);
        };
        int length = 0;
        HttpManager.Get(server.WebUrl + "patch", (error, transfer) => { length = transfer.Bytes.Length; heard.Add("done"); },
            value => { if (value == 0.5f && !progress.Contains(value)) half.Release(); progress.Add(value); }, -1);
        Until(1);
        Assert.Equal(200_000, length);
        Assert.Equal((0.5f, 1), (progress.Find(p => p is > 0 and < 1 && p >= 0.5f), progress[^1]));
        Assert.Equal(progress.Order(), progress);
    }

    [Fact]
    public void FailuresAreToldOnceAndTheNextRequestCanBeginRightThere()
    {
        server.Pages["never"] = context => Task.Delay(Timeout.Infinite, context.RequestAborted);
        server.Pages["broken"] = context => { context.Abort(); return Task.CompletedTask; };
        server.Pages["fine"] = context => context.Response.WriteAsync("fine");
        int errors = 0;
        // Adds a line even if the error is empty, so that Until ends and the count of errors shows
        // what is missing.
        OnHttpResponse count = (error, _) => { if (error is { Length: > 0 }) errors++; heard.Add("failed"); };
        HttpManager.SimpleGet(server.WebUrl + "missing", count);
        HttpManager.SimpleGet(server.WebUrl + "broken", count);
        HttpManager.SimplePost("http://example.com/login", new() { { "token", "x" } }, count);
        HttpManager.SimpleGet("nonsense", count);
        Until(4);
        Assert.Equal(4, errors);

        heard.Clear();
        // The page never answers, so the limit of 0.1 ends the request. The next one begins inside
        // this callback, which must not disturb it.
        HttpManager.Get(server.WebUrl + "never", (error, _) =>
        {
            heard.Add(error!);
            HttpManager.SimpleGet(server.WebUrl + "fine", Hear("next"));
        }, null, 0.1f);
        Until(2);
        // These extra steps give a second report of the same failure the chance to show up in
        // heard.
        for (int i = 0; i < 20; i++) world.Step(0.001f);
        Assert.Equal(["TimeOut", "next: fine"], heard);

        server.Stop();
        HttpManager.SimpleGet(server.WebUrl + "fine", count);
        // Two lines are left from before, so the refused connection is the third.
        Until(3);
        Assert.Equal(5, errors);
        server.Start();
        HttpManager.SimpleGet(server.WebUrl + "fine", Hear("again"));
        Until(4);
        Assert.Equal("again: fine", heard[^1]);
    }
}
