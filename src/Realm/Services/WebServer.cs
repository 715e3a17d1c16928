/*
 * Runs a local HTTP server on a Unix socket or a named pipe and shares one RealmState among all
 * that answers there. Serve turns a web socket into a Connection for the GameServer and gives
 * other requests to Answer, which tries the game centre, the readable pages, the batch of game
 * requests and at last the table of form services. The constructor returns only once the server
 * listens and both database and game data are loaded. Dispose ends the sockets first, then the
 * server, and the realm they use last.
 */
using Engine;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using Microsoft.Extensions.Hosting;
using Realm.Sockets;

namespace Realm.Services;

/// <summary>Listens to this user's games alone: forms go to the service of their path, sockets to the game server.</summary>
sealed class WebServer : IDisposable
{
    /// <summary>
    /// A form with a value beyond 65,536 makes ReadFormAsync throw InvalidDataException, which
    /// ReadForm turns into null.
    /// </summary>
    static readonly FormOptions bounds = new() { ValueLengthLimit = 64 * 1024 };
    static readonly TimeSpan longestFarewell = TimeSpan.FromSeconds(2);

    readonly RealmOptions options;
    readonly RealmState realm;
    readonly GameServer game;
    readonly Dictionary<string, Func<HttpRequest, IFormCollection, JObject>> pages;
    /// <summary>
    /// One token for all that may wait long: the open sockets, a page on show and the deciphering
    /// that hasn't begun.
    /// </summary>
    readonly CancellationTokenSource ending = new();
    readonly WebApplication application;

    /// <param name="place">A socket's path, or on Windows a pipe's name.</param>
    public WebServer(RealmOptions options, string place)
    {
        this.options = options;
        realm = new(options);
        game = new(realm, new ActionTable(options.Actions));
        Accounts = new(realm);
        // Comes after realm and Accounts, since the services made there take both.
        pages = ListPages();
        application = EmbeddedServer.Make(kestrel =>
        {
            if (OperatingSystem.IsWindows()) kestrel.ListenNamedPipe(place);
            else kestrel.ListenUnixSocket(place);
        });
        // Has to stand before Run, which ends the pipeline; otherwise Serve would see no request
        // as a web socket's.
        application.UseWebSockets();
        application.Run(Serve);
        try
        {
            var deciphering = Task.Run(DecipherTables);
            // On a pool thread, so that blocking here can't deadlock with a synchronization
            // context of the caller.
            Task.Run(() => application.StartAsync()).GetAwaiter().GetResult();
            _ = realm.Database; // if it can't be opened, the start has failed
            deciphering.GetAwaiter().GetResult(); // the same holds for the game data
        }
        catch
        {
            // A constructor that throws leaves the caller nothing to dispose, so the listener and
            // the realm are released here.
            Dispose();
            throw;
        }
    }

    public AccountService Accounts { get; }

    public int ToldTo(int player) => game.ToldTo(player);

    public void Dispose()
    {
        ending.Cancel(); // what was asked on a line comes again on the next one
        // Sockets must be cancelled by now: their requests last as long as the connection, and the
        // stop would wait for them until its two seconds are over.
        Task.Run(EndWhenAnswered).GetAwaiter().GetResult();
        realm.Dispose();
    }

    /// <summary>Forms don't come again, so that those that have begun are still answered.</summary>
    async Task EndWhenAnswered()
    {
        await application.StopAsync(longestFarewell);
        await application.DisposeAsync();
    }

    /// <summary>Or whoever signs in first would wait for that.</summary>
    void DecipherTables()
    {
        // Asks for the calendar only to have it loaded. The token is checked once the gate is
        // held, so that a start that failed meanwhile doesn't begin this work.
        lock (realm.Gate)
            if (!ending.IsCancellationRequested) _ = realm.Calendar;
    }

    /// <summary>
    /// Keys are whole paths with their leading slash. Entries within Succeed get the envelope of
    /// code and result; the others give an object that is sent as it is. The services are made once
    /// and serve all requests.
    /// </summary>
    Dictionary<string, Func<HttpRequest, IFormCollection, JObject>> ListPages()
    {
        var gate = new GateService(realm);
        var notices = new NoticeService(realm);
        var orders = new OrderService(realm);
        var pass = new PassService(realm, Accounts);
        var adverts = new HouseAdvertService(realm);
        return new()
        {
            ["/account"] = (request, form) => Succeed(Accounts.Answer(request, form)),
            ["/gate"] = (request, form) => Succeed(gate.ListServers(request, form)),
            ["/notice"] = (_, form) => Succeed(notices.List(form)),
            ["/config"] = (_, _) => gate.Configure(),
            ["/update"] = (_, form) => UpdateService.Check(form),
            ["/hotfix"] = (_, form) => UpdateService.ListScripts(form),
            ["/order"] = (_, form) => orders.Check(form),
            ["/purse"] = (_, form) => Succeed(orders.PayFromTestPurse(form)),
            ["/ucenter/user/login_with_username"] = (_, form) => pass.Login(form),
            ["/ucenter/user/login_with_visitor"] = (_, _) => pass.LoginAsVisitor(),
            ["/ucenter/user/register_with_username"] = (_, form) => pass.Register(form),
            ["/ucenter/user/bind_card"] = (_, form) => pass.BindCard(form),
            ["/api/Adv/get_adv"] = adverts.Next,
            ["/api/Adv/get_adv_reward"] = (_, form) => adverts.Reward(form),
            ["/mark"] = (_, _) => new(), // there is only one server to remember
            ["/device"] = (_, _) => new(), // nobody counts the devices
        };
    }

    async Task Serve(HttpContext context)
    {
        if (context.WebSockets.IsWebSocketRequest)
        {
            using var socket = await context.WebSockets.AcceptWebSocketAsync();
            // The socket is disposed when this returns, so nothing may use the connection later.
            await game.Serve(new(socket, options.MessageKey, ending.Token));
        }
        else if (await Answer(context.Request) is { } answer) await context.Response.WriteAsync(answer);
        else context.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    /// <summary>Null when there is no such page.</summary>
    async Task<string?> Answer(HttpRequest request)
    {
        if (GameCenterService.Serves(request)) return $"{await new GameCenterService(realm).Answer(request)}";
        // GET answers with the plain text itself. Other methods hand the HTML to LentPort and
        // answer with the string that it gives.
        if (WebPages.Find(request) is { } shown)
            return HttpMethods.IsGet(request.Method) ? shown.Text : await LentPort.Show(shown.ForBrowsers, ending.Token);
        if (!request.HasFormContentType) return null;
        // An unreadable form still gets a JSON answer with an error code, whereas null would
        // become a 404.
        if (await ReadForm(request) is not { } form) return $"{Fail(Refusal.WrongRequest("The form can't be read").Code)}";
        // Not in the table, since its reply is a finished text, encrypted when there is a key, and
        // no JObject.
        if (request.Path == "/pack") return game.AnswerBatch(form, options.MessageKey);
        return pages.TryGetValue(request.Path, out var page) ? $"{Answer(page, request, form)}" : null;
    }

    async Task<IFormCollection?> ReadForm(HttpRequest request)
    {
        try { return await request.ReadFormAsync(bounds); }
        catch (Exception fault) when (fault is InvalidDataException or IOException) { return null; }
    }

    /// <summary>
    /// Turns failures into answers: a Refusal is an expected outcome and isn't logged, anything
    /// else is. Either way the game gets JSON with a code.
    /// </summary>
    static JObject Answer(Func<HttpRequest, IFormCollection, JObject> page, HttpRequest request, IFormCollection form)
    {
        try { return page(request, form); }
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
}
