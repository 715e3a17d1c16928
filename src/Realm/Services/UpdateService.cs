using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>The realm comes with the game, so there is never anything newer.</summary>
static class UpdateService
{
    public static JObject Check(IFormCollection form)
    {
        var told = JObject.OptParse(form["Data"]);
        return new()
        {
            ["code"] = 0, ["Type"] = 0, ["Version"] = told["Version"].OptInt(0), ["PatchVersion"] = told["PatchVersion"].OptInt(0)
        };
    }

    /// <summary>Takes back every script that a game still has from elsewhere.</summary>
    public static JObject ListScripts(IFormCollection form)
    {
        var scripts = new JObject();
        foreach (string id in JObject.OptParse(form["data"]).Keys) scripts[id] = null;
        return scripts;
    }
}
