namespace Realm.Modules;

// The search for new friends.
sealed partial class FriendActions
{
    const int MostFound = 10;

    /// <summary>Gives the profiles of those whose number or name fits; for no text, of strangers near the player's level.</summary>
    public JArray Find(string text)
    {
        string name = Letters.Seen(text);
        return [JArray.From((name.Length > 0 ? Matching(name) : Recommended()).Take(MostFound), found => ProfileOf(found.ID))];
    }

    IEnumerable<Listed> Matching(string text) => Everybody()
        .Where(player => $"{player.ID}" == text || player.Nickname.Contains(text, StringComparison.OrdinalIgnoreCase))
        .OrderByDescending(player => $"{player.ID}" == text).ThenBy(static player => player.Nickname.Length);

    /// <summary>Who plays right now comes first.</summary>
    IEnumerable<Listed> Recommended() => Everybody()
        .Where(player => player.ID != Me.ID && Friends[player.ID].IsNone && !Blocks($"{player.ID}"))
        .OrderByDescending(player => IsOnline(player.ID))
        .ThenBy(player => Math.Abs(player.Level - Me.Profile.Level) + Random.Next(Tables.Number("Friend.LevelSpread")));

    // Read without opening their documents, which would stay in memory.
    IEnumerable<Listed> Everybody() => base.Request.Realm.Database
        .Query("SELECT owner, content ->> 'Nickname', content ->> 'Level' FROM document WHERE section = 'Player'", static row =>
            new Listed(row.GetInt32(0), row.GetString(1), row.GetInt32(2)))
        .Where(player => !IsResident(player.ID))
        .Concat(Residents.All.Select(static resident => new Listed(resident.ID, resident.Nickname, resident.Level)));

    sealed record Listed(int ID, string Nickname, int Level);
}
