using Engine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;
using Realm.Sockets;

namespace Realm.Services;

/// <summary>Listens on this machine alone: forms go to the service of their path, sockets to the game server.</summary>
sealed class WebServer : IDisposable
{
    const int LongestForm = 64 * 1024;

    readonly RealmOptions options;
    readonly RealmState realm;
    readonly GameServer game;
    readonly Dictionary<string, Func<HttpRequest, IFormCollection, Task<JObject>>> pages;
    readonly Lines lines = new();
    readonly CancellationTokenSource ending = new();
    readonly WebApplication application;

    public WebServer(RealmOptions options, int port)
    {
        this.options = options;
        realm = new(options);
        game = new(realm, new ActionTable(options.Actions));
        Accounts = new(realm);
        pages = ListAccountPages();
        foreach (var (path, page) in ListPages()) pages.Add(path, (request, form) => Task.FromResult(page(request, form)));
        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(System.Net.IPAddress.Loopback, port, at => at.Use(next => line => lines.Serve(line, next)));
            kestrel.Limits.MaxRequestBodySize = LongestForm;
        });
        builder.Services.Configure<SocketTransportOptions>(static sockets => sockets.CreateBoundListenSocket = SharedPort.Bind);
        builder.Services.AddSingleton<IHostLifetime, GameLifetime>();
        application = builder.Build();
        application.UseWebSockets();
        application.Run(Serve);
        try
        {
            Task.Run(() => application.StartAsync()).GetAwaiter().GetResult();
            Address = application.Urls.First();
            _ = realm.Database; // if it can't be opened, the start has failed
            Task.Run(DecipherTables);
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public string Address { get; }

    public AccountService Accounts { get; }

    public void Dispose()
    {
        ending.Cancel();
        Task.Run(async () => await application.DisposeAsync()).GetAwaiter().GetResult();
        realm.Dispose();
    }

    /// <summary>Or whoever signs in first would wait for that. Should it fail, they are told.</summary>
    void DecipherTables()
    {
        lock (realm.Gate)
            if (!ending.IsCancellationRequested) _ = realm.Calendar;
    }

    // These wait for their turn to check a password.
    Dictionary<string, Func<HttpRequest, IFormCollection, Task<JObject>>> ListAccountPages()
    {
        var pass = new PassService(realm, Accounts);
        return new()
        {
            ["/account"] = async (request, form) => Succeed(await Accounts.Answer(request, form)),
            ["/ucenter/user/login_with_username"] = (_, form) => pass.Login(form),
            ["/ucenter/user/login_with_visitor"] = (_, form) => pass.LoginAsVisitor(form),
            ["/ucenter/user/register_with_username"] = (_, form) => pass.Register(form),
            ["/ucenter/user/bind_card"] = (_, form) => pass.BindCard(form),
        };
    }

    Dictionary<string, Func<HttpRequest, IFormCollection, JObject>> ListPages()
    {
        var gate = new GateService(realm);
        var notices = new NoticeService(realm);
        var orders = new OrderService(realm);
        var adverts = new HouseAdvertService(realm);
        return new()
        {
            ["/gate"] = (request, form) => Succeed(gate.ListServers(request, form)),
            ["/notice"] = (_, form) => Succeed(notices.List(form)),
            ["/config"] = (_, _) => gate.Configure(),
            ["/update"] = (_, form) => UpdateService.Check(form),
            ["/hotfix"] = (_, form) => UpdateService.ListScripts(form),
            ["/order"] = (_, form) => orders.Check(form),
            ["/purse"] = (_, form) => Succeed(orders.PayFromTestPurse(form)),
            ["/api/Adv/get_adv"] = adverts.Next,
            ["/api/Adv/get_adv_reward"] = (_, form) => adverts.Reward(form),
            ["/mark"] = (_, _) => new(), // there is only one server to remember
            ["/device"] = (_, _) => new(), // nobody counts the devices
        };
    }

    async Task Serve(HttpContext context)
    {
        if (IsFromWebPage(context.Request)) context.Response.StatusCode = StatusCodes.Status403Forbidden;
        else if (context.WebSockets.IsWebSocketRequest)
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            var connection = new Connection(socket, options.MessageKey, ending.Token);
            context.Features.Get<Lines.Line>()!.Connection = connection;
            await game.Serve(connection);
        }
        else if (context.Request.Path == "/pack" && IsForm(context.Request) && await ReadForm(context.Request) is { } batch)
            await context.Response.WriteAsync(game.AnswerBatch(batch, options.MessageKey), ending.Token);
        else if (pages.TryGetValue(context.Request.Path, out var page) && IsForm(context.Request))
        {
            var answer = await ReadForm(context.Request) is { } form
                ? await Answer(page, context.Request, form)
                : Fail(Refusal.WrongRequest("The form can't be read").Code);
            await Send("application/json", answer.ToString());
        }
        else if (HttpMethods.IsPost(context.Request.Method) && GameCenterService.Serves(context.Request))
            await Send("application/json", (await new GameCenterService(realm).Answer(context.Request, ending.Token)).ToString());
        else if (HttpMethods.IsGet(context.Request.Method) && WebPages.Find(context.Request) is { } text) await Send("text/html", text);
        else context.Response.StatusCode = StatusCodes.Status404NotFound;

        Task Send(string kind, string content)
        {
            context.Response.ContentType = $"{kind}; charset=utf-8";
            return context.Response.WriteAsync(content, ending.Token);
        }
    }

    // Any page in the player's browser can reach this port. Browsers name the page that sends; games name none. A page that has turned
    // its own host name into this address still sends that name.
    static bool IsFromWebPage(HttpRequest request) =>
        request.Headers.Origin.Count > 0 || request.Host.Host is not ("127.0.0.1" or "localhost");

    // What changes anything has to be posted: with a GET a browser doesn't name the page, not even when its script calls it a form.
    static bool IsForm(HttpRequest request) => HttpMethods.IsPost(request.Method) && request.HasFormContentType;

    async Task<IFormCollection?> ReadForm(HttpRequest request)
    {
        try { return await request.ReadFormAsync(ending.Token); }
        catch (Exception fault) when (fault is InvalidDataException or IOException) { return null; }
    }

    static async Task<JObject> Answer(Func<HttpRequest, IFormCollection, Task<JObject>> page, HttpRequest request, IFormCollection form)
    {
        try { return await page(request, form); }
        catch (Refusal refusal) { return Fail(refusal.Code); }
        catch (Exception fault)
        {
            Log.Exception($"[Realm] {request.Path} failed", fault);
            return Fail(Refusal.Fault(fault));
        }
    }

    static JObject Succeed(JObject result) => new() { ["code"] = 0, ["result"] = result };

    static JObject Fail(ErrorCode code) =>
        new() { ["code"] = code.Code, ["error"] = new JObject { ["type"] = (int)code.Type, ["info"] = code.Info, ["desc"] = code.Desc } };

    /// <summary>The game decides when the services end; without it they would catch the keys that end the program.</summary>
    sealed class GameLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellation) => Task.CompletedTask;
        public Task StopAsync(CancellationToken cancellation) => Task.CompletedTask;
    }
}
