/*
 * Plays the part of the game's client: forms go to the web pages through Post, and requests go
 * over a WebSocket through Ask. SignIn comes first, as it brings the ID and token that Enter and
 * ReConnect send. Ask waits for its answer and sets aside whatever the server tells in between,
 * which Hear then gives in the order it came. One call at a time is expected, since the socket,
 * the queue and the numbering are shared without a lock.
 */
using System.Net.WebSockets;
using System.Text;
using OrvPlugin.Data.Json;
using OrvPlugin.Http;

namespace Realm.Tests;

/// <summary>How a request ended: 0 and a result, or another code with the text that the player reads.</summary>
sealed record Reply(int Code, string Info, int Type, JArray Result);

/// <summary>One player's game, as far as the services see it.</summary>
sealed partial class TestGame : IDisposable
{
    /// <summary>
    /// Outlives the connection: what wasn't heard before a new Connect is still given first by
    /// Hear.
    /// </summary>
    readonly Queue<JObject> heard = [];
    ClientWebSocket socket = new();
    /// <summary>
    /// The number of the next request. Enter starts again from 0, while ReConnect goes on counting,
    /// so after a login and two requests it sends 3.
    /// </summary>
    int number;

    public string ID { get; private set; } = "";
    public string Token { get; set; } = "";
    public JObject Document { get; private set; } = new();

    /// <summary>
    /// Throws if the HTTP status isn't a success; a refusal inside the JSON is left to the caller.
    /// </summary>
    public async Task<JObject> Post(string page, params (string Name, string Value)[] form)
    {
        var fields = form.Select(field => KeyValuePair.Create(field.Name, field.Value));
        using var reply = await OwnServices.Client.PostAsync(OwnServices.Address + page, new FormUrlEncodedContent(fields));
        return JObject.Parse(await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync())!;
    }

    /// <summary>Asks the account service for a login or a registration.</summary>
    public async Task<JObject> SignIn(string action, string name = "", string password = "", params (string, string)[] more)
    {
        var reply = await Post($"/account?c=Player&a={action}", [("account", name), ("password", password), .. more]);
        // A refused login has no token, so ID and Token keep their former values and the player
        // can go on with them.
        if (reply["result"] is JObject account && account["token"].IsString)
            (ID, Token) = (account["userID"].ToString()!, account["token"].AsString());
        return reply;
    }

    public async Task<Reply> Enter()
    {
        await Connect();
        number = 0;
        var reply = await Ask("System", "Login", 1, ID, Token, 1, "local", 1);
        // Replaced by a successful login alone. To see what later requests have changed, a test
        // has to enter again.
        if (reply.Code == 0) Document = reply.Result[0].AsObject();
        return reply;
    }

    public async Task<Reply> ReConnect()
    {
        await Connect();
        return await Ask("System", "ReConnect", 1, ID, Token);
    }

    public async Task Connect()
    {
        socket.Dispose();
        // A ClientWebSocket can connect just once, so each connection needs a new one.
        socket = new();
        // Turns http into ws, and https into wss. The shared client is handed over so that the
        // socket takes the same way to the services as the forms do.
        await socket.ConnectAsync(new(OwnServices.Address.Replace("http", "ws")), OwnServices.Client, default);
    }

    public Task<Reply> Ask(string module, string action, params JToken[] parameters) => Ask(number++, module, action, parameters);

    /// <summary>
    /// With a number of the caller's choice, which leaves the counter as it is; a test can so
    /// repeat or skip one.
    /// </summary>
    public async Task<Reply> Ask(int id, string module, string action, params JToken[] parameters)
    {
        await Send(id, module, action, parameters);
        while (true)
        {
            var message = await Receive();
            if (message["A"].AsString() != "OnPackResponse")
            {
                heard.Enqueue(message);
                continue;
            }
            // Fails if an answer to an earlier Send is still unread, since that one arrives first.
            Assert.Equal(id, message["P"][0].AsInt());
            var reply = message["P"][1].AsArray();
            // Success comes as [0, result], a failure as [code, [type, text]].
            return reply[0].AsInt() == 0
                ? new(0, "", 0, reply[1].AsArray())
                : new(reply[0].AsInt(), reply[1][1].AsString(), reply[1][0].AsInt(), []);
        }
    }

    public Task Send(int id, string module, string action, params JToken[] parameters) =>
        SendText(new JObject { ["id"] = id, ["M"] = module, ["A"] = action, ["P"] = new JArray(parameters) }.ToString());

    /// <summary>
    /// Sends the text as it is, so that it needn't be a proper request.
    /// </summary>
    public Task SendText(string text) => socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, default);

    /// <summary>The next thing that the server tells by itself.</summary>
    public async Task<JObject> Hear() => heard.TryDequeue(out var message) ? message : await Receive();

    /// <summary>The line is cut without a word.</summary>
    public void Lose() => socket.Abort();

    public void Dispose() => socket.Dispose();

    async Task<JObject> Receive()
    {
        // One limit for the whole message; when it runs out, the wait ends with a cancellation
        // instead of hanging the test run.
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(60));
        var bytes = new MemoryStream();
        byte[] part = new byte[65536];
        WebSocketReceiveResult read;
        do
        {
            read = await socket.ReceiveAsync(part, limit.Token);
            // Makes an orderly close look like a broken line, so callers have one kind of
            // exception to expect.
            if (read.MessageType == WebSocketMessageType.Close) throw new WebSocketException("closed");
            bytes.Write(part, 0, read.Count);
        }
        while (!read.EndOfMessage);
        // Decoded only when complete, since a character of several bytes may be split between two
        // parts.
        return JObject.Parse(Encoding.UTF8.GetString(bytes.ToArray()))!;
    }
}
