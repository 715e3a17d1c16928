using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>What players read before they enter: the rows of the table "Notice" that are on, and what happened to their accounts.</summary>
sealed class NoticeService(RealmState realm)
{
    const int DamageID = 1;

    readonly HashSet<string> greeted = []; // the logins, by their tokens

    /// <summary>
    /// The notices that the game doesn't have yet, and null for those it should forget. The first question of a login is the game's own:
    /// it brings what has come up since the player was here last. Whoever wants to read the others asks again.
    /// </summary>
    public JObject List(IFormCollection form)
    {
        lock (realm.Gate)
        {
            string token = $"{form["token"]}";
            var account = realm.Accounts.FindByToken(form["userID"], token);
            long? since = account is not null && greeted.Add(token) ? LastVisit(account.ID) : null;
            return Versions.Changes(JArray.OptParse(form["data"], null) ?? [], Notices(since), "id", "version");
        }
    }

    IEnumerable<JObject> Notices(long? since)
    {
        if (realm.Database.Damage is { } damage) yield return Describe(DamageID, NoticeType.Text, "存档说明", damage, 0);
        if (realm.SkipsGreetings) yield break;
        foreach (var (place, row) in realm.Tables.All<Notice>().Index())
        {
            bool isNew = since is null || row.When.At(since.Value) is null;
            if (isNew && row.When.At(realm.Now) is not null) yield return Describe(row.ID, row.Type, row.Title, row.Content, place + 1);
        }
    }

    /// <summary>Now for whoever comes for the first time: all is new to them, and they have a game to see.</summary>
    long LastVisit(int id) => realm.HasPlayer(id) && realm.Open(id) is Player { LastSeen: > 0 } player ? player.LastSeen : realm.Now;

    static JObject Describe(int id, NoticeType type, string title, string content, int place) =>
        new() { ["id"] = id, ["type"] = (int)type, ["title"] = title, ["content"] = content, ["sort"] = place };

    sealed record Notice(int ID, NoticeType Type, Schedule When, string Title, string Content);
}
