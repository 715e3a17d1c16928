using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>Shows the way to the game server, of which there is only this one.</summary>
sealed class GateService(RealmState realm)
{
    /// <summary>The server's number, as the game names it when it signs in.</summary>
    public const int ServerID = 1;

    const int Smooth = 2; // how busy it is

    /// <summary>The list of servers for a signed-in account.</summary>
    public JObject ListServers(HttpRequest http, IFormCollection form)
    {
        var server = new JObject
        {
            ["id"] = ServerID.ToString(),
            ["uuid"] = ServerID.ToString(),
            ["name"] = "本机世界",
            ["ip"] = http.Host.Host,
            ["port"] = http.Host.Port.ToString(),
            ["tag"] = "单机",
            ["status"] = Smooth,
        };
        lock (realm.Gate)
        {
            var account = realm.Accounts.Identify(form["userID"], form["token"]);
            realm.Sessions.RenewTables(); // with a mistake in the last ones, nobody would come as far as the login
            var request = new Request(realm);
            request.Do(() => { if (request.OpenPlayer(account.ID) is { } player) server["MeInfo"] = Describe(player.Profile); });
        }
        return new() { ["last"] = server["id"], ["servers"] = new JArray { server }, ["notice"] = new JObject() };
    }

    /// <summary>Which features are switched on.</summary>
    public JObject Configure()
    {
        var switches = new JObject();
        if (realm.SkipsGuide) switches["IgnoreScript"] = true;
        if (realm.SkipsGreetings) switches["IgnorePopups"] = true;
        return new() { ["Code"] = 0, ["Data"] = switches, ["Msg"] = "" };
    }

    // Before the player is in, the game doesn't know its pictures by their numbers.
    JObject Describe(Profile profile)
    {
        var shown = new JObject { ["AvatarID"] = profile.AvatarID, ["Level"] = profile.Level, ["VipLevel"] = profile.VipLevel };
        if (realm.Tables.Find<Icon>(profile.AvatarID) is { } icon) shown["Avatar"] = new JArray { icon.AtlasName, icon.SpriteName };
        return shown;
    }

    sealed record Icon(int ID, string AtlasName, string SpriteName);
}
