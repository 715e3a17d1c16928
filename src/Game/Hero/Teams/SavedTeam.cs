using OrvPlugin.Security;

namespace GameClient;

/// <summary>
/// A team of the player's that is kept on this device under a setting's name, as [[hero or null, ...], [pet, its index]].
/// </summary>
static class SavedTeam
{
    public static void Save(string setting, TeamInfo team)
    {
        JArray pet = team.PetInfo is { } own ? [own.Data.ID, own.Index] : [];
        SettingsAES.SetString(KeyOf(setting), new JArray { new JArray(team.GetIDList()), pet }.ToString());
    }

    /// <summary>
    /// An old one may be another account's: those whom the player doesn't have are left out, and those who have no place yet.
    /// </summary>
    public static TeamInfo Load(string setting)
    {
        var (heroes, pet) = Read(setting);
        var own = heroes.Where(static id => id is { } hero && Client.Me.GetMyHero(hero) is not null);
        var team = new TeamInfo();
        team.LoadHero([.. own.Take(Client.Game.OpenTeamPlaces)]);
        team.LoadPet(pet);
        return team;
    }

    public static (List<int?> Heroes, PetInfo? Pet) Read(string setting)
    {
        string? kept = SettingsAES.GetString(KeyOf(setting)) ?? SettingsAES.GetString(setting);
        if (JArray.OptParse(kept) is not [JArray heroes, JArray pet]) return ([], null);
        return (heroes.ToList(static id => id.GetInt()),
            pet is [JInt id, JInt index] ? Client.Pet.GetPetInfo(id.AsInt(), index.AsInt()) : null);
    }

    // Earlier versions kept one for all accounts, under the setting's name alone.
    static string KeyOf(string setting) => $"{setting}{Client.Me.PlayerID}{Client.Network.NowServer?.UUID}";
}
