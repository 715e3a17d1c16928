/*
 * Answers the casual games' order and feedback calls. Serves tells whether a path is in the table
 * of actions; Answer looks up the action there, unpacks the body, and has Do run it. The body is
 * read before Do takes the realm's gate, so a slow sender keeps nobody waiting. Failures other
 * than cancellation become an "E" reply.
 */
using System.IO.Compression;
using System.Text;
using Engine;
using Microsoft.AspNetCore.Http;
using Realm.Modules;

namespace Realm.Services;

/// <summary>The casual games' service: it takes {"P": parameters}, deflated, and answers {"P": result} or {"E": why not}.</summary>
sealed class GameCenterService(RealmState realm)
{
    const int LongestBody = 4096; // unpacked

    /// <summary>
    /// Paths match exactly, case included. Each action runs under the gate with a store made for
    /// that one call.
    /// </summary>
    static readonly Dictionary<string, Func<CasualStore, JObject, JToken>> actions = new()
    {
        ["/api/order/getlist"] = static (store, _) => new JArray(store.Products.Select(static product => product.ToJson())),
        ["/api/order/createorder"] = static (store, p) => store.CreateOrder(p["id"].OptInt(0), p["count"].OptInt(0)),
        ["/api/order/getpayresult"] = static (store, _) => store.ListPaid(),
        ["/api/order/finish"] = static (store, p) => store.Finish(p["orders"].OptArray()),
        ["/api/order/holds"] = static (store, p) => store.Holds(p["id"].OptInt(0)),
        ["/api/feedback/redpoint"] = static (_, _) => false, // nobody writes answers here
    };

    public static bool Serves(HttpRequest request) => actions.ContainsKey(request.Path);

    public async Task<JObject> Answer(HttpRequest request)
    {
        try { return new() { ["P"] = Do(actions[request.Path], await Read(request)) }; }
        catch (Refusal refusal) { return new() { ["E"] = refusal.Code.Info }; }
        catch (Exception fault) when (fault is not OperationCanceledException)
        {
            Log.Exception($"[Realm] {request.Path} failed", fault);
            return new() { ["E"] = Refusal.Fault(fault).Info };
        }
    }

    JToken Do(Func<CasualStore, JObject, JToken> action, JObject p)
    {
        lock (realm.Gate)
        {
            // Throws before any request is opened, so without a valid token no player is loaded.
            var account = realm.Accounts.Identify(p["uid"].OptString(), p["token"].OptString());
            var request = new Request(realm);
            JToken result = null!;
            request.Do(() =>
            {
                var player = request.OpenPlayer(account.ID) ?? throw Refusal.Because("玩家不存在");
                result = action(new(player, request, p["appId"].OptString()), p);
            });
            return result;
        }
    }

    static async Task<JObject> Read(HttpRequest request)
    {
        byte[] body = new byte[LongestBody];
        try
        {
            await using var unpacker = new DeflateStream(request.Body, CompressionMode.Decompress, leaveOpen: true);
            // A single read may bring only part of the body, so this goes on until the buffer is
            // full or the stream ends. However far a small body would swell, no more than 4096
            // bytes are kept.
            int length = await unpacker.ReadAtLeastAsync(body, body.Length, throwOnEndOfStream: false);
            if (JObject.OptParse(Encoding.UTF8.GetString(body, 0, length))["P"] is JObject parameters) return parameters;
        }
        catch (Exception fault) when (fault is InvalidDataException or IOException) { }
        // Reached when unpacking fails and also when "P" is missing or isn't an object.
        throw Refusal.WrongRequest("The body can't be read");
    }
}
