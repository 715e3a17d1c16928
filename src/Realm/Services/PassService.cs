using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>The account pass of the casual games: the game's own accounts, answered as {"code": 0, "data"} or {"code", "msg"}.</summary>
sealed class PassService(RealmState realm, AccountService accounts)
{
    // Tokens of its own, one for each account: the game's are few, and these would push out the one that is playing. They go by the
    // accounts' numbers, since visitors may take a name meanwhile.
    readonly ConcurrentDictionary<int, string> tokens = new();

    public JObject Login(IFormCollection form) =>
        Answer(() => SignIn(accounts.Authenticate($"{form["username"]}", $"{form["pwd"]}").ID, $"{form["pwd"]}"));

    public JObject Register(IFormCollection form) => Answer(() => SignIn(accounts.Register($"{form["username"]}", $"{form["pwd"]}")));

    public JObject LoginAsVisitor() => Answer(() => SignIn(accounts.AddVisitor()));

    public JObject BindCard(IFormCollection form) => Answer(() =>
    {
        string digest = Credential.Digest($"{form["token"]}");
        int id = tokens.FirstOrDefault(pair => pair.Value == digest).Key;
        return accounts.BindCard(Find(id) ?? throw Refusal.Because("登录已失效，请重新登录！"), $"{form["cardname"]}", $"{form["cardid"]}");
    });

    JObject SignIn(JObject added) => SignIn(added["userID"].AsInt(), added["password"].AsString());

    JObject SignIn(int id, string password)
    {
        var account = Find(id)!;
        string token = Credential.Create();
        tokens[id] = Credential.Digest(token);
        return new()
        {
            ["username"] = account.Name, ["password"] = password, ["open_id"] = $"{account.ID}", ["token"] = token,
            ["id_card"] = account.Birthday is not null,
        };
    }

    Account? Find(int id)
    {
        lock (realm.Gate) return realm.Accounts.Find(id);
    }

    static JObject Answer(Func<JObject> data)
    {
        try { return new() { ["code"] = 0, ["data"] = data() }; }
        catch (Refusal refusal) { return new() { ["code"] = refusal.Code.Code, ["msg"] = refusal.Code.Info }; }
    }
}
