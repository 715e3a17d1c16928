using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>What players read before they enter: only whether something happened to their accounts.</summary>
sealed class NoticeService(RealmState realm)
{
    const int DamageID = 1;

    /// <summary>The notices that the game doesn't have yet, and null for those it should forget.</summary>
    public JObject List(IFormCollection form)
    {
        var notices = new JObject();
        if (JToken.OptParse(form["data"], null) is JArray held)
            foreach (var notice in held.OfType<JArray>().Where(notice => notice.Count > 0))
                if (notice[0].OptString() is { Length: > 0 } id) notices[id] = null;
        if (realm.Database.Damage is { } damage)
            notices[DamageID] = new JObject { ["id"] = DamageID, ["version"] = 1, ["title"] = "存档说明", ["content"] = damage, ["sort"] = 0 };
        return notices;
    }
}
