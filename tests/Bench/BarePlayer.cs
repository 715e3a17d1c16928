/*
 * Signs an account in over HTTP, then starts the game's web socket and logs in there with the user
 * id and token from the reply. Every request over the socket goes through Ask, which steps a
 * private world until the answer's callback has run, so requests go out one at a time and the
 * constructor returns only once the login has succeeded.
 */
using Engine;
using OrvPlugin.Data.Json;
using OrvPlugin.Http;
using OrvPlugin.Pack;
using OrvPlugin.Pack.Socket;
using OrvPlugin.Tests;

namespace Bench;

/// <summary>A player who has signed in, with the game's transport and nothing else of it.</summary>
sealed class BarePlayer : IWebSocketPackListener, IDisposable
{
    readonly World world = new();

    /// <param name="way">"register" or "login".</param>
    public BarePlayer(string way)
    {
        const string address = OwnServices.Address;
        var form = new FormUrlEncodedContent([new("account", "Wukong"), new("password", "sesame1")]);
        string reply = OwnServices.Client.PostAsync($"{address}/account?c=Player&a={way}", form).Result.Content.ReadAsStringAsync().Result;
        var account = JObject.Parse(reply)!["result"];
        KnownServices.Add(address);
        WebSocketPack.Ins.Init(new() { PackURL = address.Replace("http", "ws") }, this);
        Ask("System", "Login", [1, account["userID"].ToString()!, account["token"], 1, "local", 1]);
    }

    public void AskAll(int count) { while (count-- > 0) Ask("System", "TimeStamp", []); }

    public void Ask(string module, string action, JArray parameters)
    {
        PackItem? reply = null;
        WebSocketPack.Ins.AddPack(new() { M = module, A = action, P = parameters, CallBack = pack => reply = pack });
        world.StepUntil(() => reply is not null, () => action);
        // A refusal throws, so whatever follows an Ask can count on its success.
        if (!reply!.Success) throw new InvalidOperationException($"{action} was refused: {reply.RetCode.Info}");
    }

    public void OnConnected() { }
    public void OnClose() { }
    public void OnDisconnected(string info) { }
    public void OnRequest(PackItem pack) { }
    public bool OnResponse(int index, PackItem pack) => false;
    public void Dispose() => world.Dispose();
}
