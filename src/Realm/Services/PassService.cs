using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>The account pass of the casual games: the game's own accounts, answered as {"code": 0, "data"} or {"code", "msg"}.</summary>
sealed class PassService(RealmState realm, AccountService accounts)
{
    // Tokens of its own, one for each account: the game's are few, and these would push out the one that is playing.
    readonly ConcurrentDictionary<string, string> tokens = new();

    public Task<JObject> Login(IFormCollection form) => Answer(async () =>
        SignIn((await accounts.Authenticate($"{form["username"]}", $"{form["pwd"]}")).Name, $"{form["pwd"]}"));

    public Task<JObject> Register(IFormCollection form) =>
        Answer(async () => SignIn(await accounts.Register($"{form["username"]}", $"{form["pwd"]}")));

    public Task<JObject> LoginAsVisitor() => Answer(async () => SignIn(await accounts.AddVisitor()));

    public Task<JObject> BindCard(IFormCollection form) => Answer(async () =>
    {
        string digest = Credential.Digest($"{form["token"]}");
        string name = tokens.FirstOrDefault(pair => pair.Value == digest).Key ?? throw Refusal.Because("登录已失效，请重新登录！");
        return accounts.BindCard(Find(name), $"{form["cardname"]}", $"{form["cardid"]}");
    });

    JObject SignIn(JObject added) => SignIn(added["account"].AsString(), added["password"].AsString());

    JObject SignIn(string name, string password)
    {
        var account = Find(name);
        string token = Credential.Create();
        tokens[account.Name] = Credential.Digest(token);
        return new()
        {
            ["username"] = account.Name, ["password"] = password, ["open_id"] = $"{account.ID}", ["token"] = token,
            ["id_card"] = account.Birthday is not null,
        };
    }

    Account Find(string name)
    {
        lock (realm.Gate) return realm.Accounts.Find(name)!;
    }

    static async Task<JObject> Answer(Func<Task<JObject>> data)
    {
        try { return new() { ["code"] = 0, ["data"] = await data() }; }
        catch (Refusal refusal) { return new() { ["code"] = refusal.Code.Code, ["msg"] = refusal.Code.Info }; }
    }
}
