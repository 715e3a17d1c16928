namespace Realm.Modules;

// The search for new friends.
sealed partial class FriendActions
{
    const int MostFound = 10;

    /// <summary>Gives the profiles of those whose number or name fits; for no text, of strangers near the player's level.</summary>
    public JArray Find(string text)
    {
        var all = base.Request.Realm.Database.Query("SELECT content FROM document WHERE section = 'Player'", static row =>
            new Profile(JObject.Parse(row.GetString(0))!));
        var found = text.Length > 0 ? Matching(all, text) : Recommended(all);
        return [new JArray(found.Take(MostFound).Select(profile => ProfileOf(profile.ID)))];
    }

    static IEnumerable<Profile> Matching(IEnumerable<Profile> all, string text) => all
        .Where(profile => profile.ID == text || profile.Nickname.Contains(text, StringComparison.OrdinalIgnoreCase))
        .OrderByDescending(profile => profile.ID == text).ThenBy(static profile => profile.Nickname.Length);

    IEnumerable<Profile> Recommended(IEnumerable<Profile> all) => all
        .Where(profile => profile.ID != MyID && Friends[profile.ID].IsNone && !Blocks(profile.ID))
        .OrderBy(profile => Math.Abs(profile.Level - Me.Profile.Level) + Random.Next(Tables.Number("Friend.LevelSpread")));
}
