using OrvPlugin.Security;

namespace GameClient;

/// <summary>A team that is kept on this device under a setting's name, as [[hero or null, ...], [pet, its index]].</summary>
static class SavedTeam
{
    public static void Save(string setting, TeamInfo team)
    {
        JArray pet = team.PetInfo is { } own ? [own.Data.ID, own.Index] : [];
        SettingsAES.SetString(setting, new JArray { new JArray(team.GetIDList()), pet }.ToString());
    }

    /// <summary>It may be another account's: those whom the player doesn't have are left out, and those who have no place yet.</summary>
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
        if (JArray.OptParse(SettingsAES.GetString(setting)) is not [JArray heroes, JArray pet]) return ([], null);
        return (heroes.ToList(static id => id.GetInt()),
            pet is [JInt id, JInt index] ? Client.Pet.GetPetInfo(id.AsInt(), index.AsInt()) : null);
    }
}
