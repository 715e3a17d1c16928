using Microsoft.AspNetCore.Http;

namespace Realm.Services;

/// <summary>What players read before they enter: the rows of the table "Notice" that are on, and what happened to their accounts.</summary>
sealed class NoticeService(RealmState realm)
{
    const int DamageID = 1;

    /// <summary>The notices that the game doesn't have yet, and null for those it should forget.</summary>
    public JObject List(IFormCollection form)
    {
        lock (realm.Gate) return Versions.Changes(JArray.OptParse(form["data"], null) ?? [], Notices(), "id", "version");
    }

    IEnumerable<JObject> Notices()
    {
        if (realm.Database.Damage is { } damage) yield return Describe(DamageID, NoticeType.Text, "存档说明", damage, 0);
        if (realm.SkipsGreetings) yield break;
        foreach (var (place, row) in realm.Tables.All<Notice>().Index())
            if (row.When.At(realm.Now) is not null) yield return Describe(row.ID, row.Type, row.Title, row.Content, place + 1);
    }

    static JObject Describe(int id, NoticeType type, string title, string content, int place) =>
        new() { ["id"] = id, ["type"] = (int)type, ["title"] = title, ["content"] = content, ["sort"] = place };

    sealed record Notice(int ID, NoticeType Type, Schedule When, string Title, string Content);
}
