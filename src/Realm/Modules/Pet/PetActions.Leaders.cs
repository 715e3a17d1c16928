using static Realm.Modules.PetRows;

namespace Realm.Modules;

// The board of the strongest pets: one for each player.
sealed partial class PetActions
{
    const int MostLeaders = 50;

    /// <summary>Enters a pet. What the game tells of its power counts only as far as the pet bears it out.</summary>
    public void SaveBattlePoint(int petID, int index, int battlePoint)
    {
        var pet = Find(petID, index);
        Check(battlePoint >= 0, "数量有误");
        Board.Enter(Me.ID, Math.Min(battlePoint, PowerOf(pet)));
        Me["_RankedPet"]["Pet"] = Portray(pet);
    }

    /// <summary>Gives {"Player", "Pet"} for each, the strongest first.</summary>
    public JArray GetPetLeaderboard() =>
    [
        JArray.From(Board.Places.Take(MostLeaders), entry => new JObject
        {
            ["Player"] = ProfileOf(entry.ID),
            ["Pet"] = (Residents.Find(entry.ID)?.Pet?.Json ?? Request.LookAt(entry.ID)["_RankedPet"]["Pet"]).Copy(),
        }),
    ];

    Ranking Board => OpenRanking("PetPowers", resident => resident.Pet is { } pet ? PowerOf(pet) : 0);

    // As PetInfo.PetBattlePoint, rounded up.
    int PowerOf(OwnedPet pet)
    {
        if (pet.PetStatus == PetStatus.Wild) return 0;
        var skills = pet.Skill.Union(pet.Json.Get("Amulet.Skill").OptArray().Select(static skill => skill.AsInt()));
        if (Tables.Find<Pet>(pet.ID)!.ExclusiveSkill is { } own) skills = skills.Append(own);
        return (int)Math.Ceiling(1000 * pet[QualityType.Growth].Value + pet.Energy
            + OwnedPet.Aptitudes.Sum(type => 0.15 * pet[type].MaxValue + 0.1 * pet[type].Value)
            + skills.Sum(skill => Tables.Find<PetSkill>(skill)?.Rating switch { null => 0, 0 => 100, 3 => 300, _ => 200 }));
    }
}
