/*
 * Carries what a Resident works out from its row and the day over into the player document that
 * holds it. BringUpToDate decides whether anything is due and then has the profile, the heroes
 * with their team, and the companions written in turn. A document that is already as far as its
 * resident is left untouched.
 */
namespace Realm.Modules;

/// <summary>
/// Writes a resident into its document when that is opened. What features have put there besides stays.
/// </summary>
static class ResidentDocument
{
    /// <summary>
    /// Shares of the residents who ride or walk a pet. They are compared with a luck that is fixed
    /// for each resident, so whoever does so keeps doing it.
    /// </summary>
    const double Riders = 0.3, PetWalkers = 0.5;

    public static void BringUpToDate(Player player, Resident resident, Request request)
    {
        var profile = player.Profile;
        var tables = request.Realm.Tables;
        // Both levels count together: a profile at 60 + 3 is left alone until the resident stands
        // at 60 + 4. An empty ID marks a new document, which is written whatever its level.
        if (profile.ID != "" && profile.Level + profile.AdvancedLevel >= resident.Level + resident.AdvancedLevel) return;
        if (profile.ID == "")
        {
            profile.ID = $"{resident.ID}";
            profile.CreateAt = request.Now;
        }
        WriteProfile(profile, resident, tables);
        WriteHeroes(player, resident, tables);
        WriteCompanions(player, resident);
    }

    static void WriteProfile(Profile profile, Resident resident, GameTables tables)
    {
        profile.Nickname = resident.Nickname;
        profile.Role = resident.Role;
        // The stored avatar goes in as well, because ChooseAvatar keeps it as long as it suits the
        // resident.
        profile.AvatarID = resident.ChooseAvatar(profile.AvatarID);
        profile.Level = resident.Level;
        // Taken from the row one level below; 0 where there is none.
        profile.Exp = tables.Find<PlayerRows.Player>(resident.Level - 1)?.Exp ?? 0;
        profile.VipLevel = resident.VipLevel;
        profile.VipPaidGem = tables.Find<PlayerRows.VIP>(profile.VipLevel - 1)?.PaidGem ?? 0;
        profile.BattlePower = resident.Power;
        if (resident.AdvancedLevel > 0)
        {
            profile.AdvancedLevel = resident.AdvancedLevel;
            profile.AdvancedExp = PlayerLevel.AdvancedExpOf(resident.AdvancedLevel - 1, tables.Real);
        }

        // All honors within the resident's score add their frames to the choice, but the name is
        // the last one in table order that has any.
        var honors = tables.All<PlayerRows.Achieve>().Where(honor => honor.NeedScore <= AchieveActions.ScoreOf(resident)).ToArray();
        if (resident.Luck("Honor") < 0.4 && honors.LastOrDefault(static honor => honor.Name is not null) is { } name)
            profile.AchieveNameID = name.ID;
        // The default frame makes sure that the list is never empty. Luck 0.6 with 4 frames gives
        // index 2.
        int[] frames = [tables.Number("Player.DefaultFrame"), .. honors.Select(static honor => honor.Frame).OfType<int>()];
        profile.FrameID = frames[(int)(resident.Luck("Frame") * frames.Length)];
    }

    static void WriteHeroes(Player player, Resident resident, GameTables tables)
    {
        var heroes = new Heroes(player, tables);
        // Heroes that the document has are updated and missing ones added before the team names
        // them.
        foreach (var growth in resident.Heroes) growth.WriteTo(heroes[growth.ID] ?? heroes.Add(growth.ID));
        new CampaignProgress(player, tables).Team = JArray.From(resident.Team, static hero => hero.ID);
    }

    static void WriteCompanions(Player player, Resident resident)
    {
        if (resident.Pet is { } pet)
        {
            // The resident keeps its pet object for later readers, so the document gets copies; a
            // shared one would change along with the document.
            player["Pet"].OpenObject(pet.ID)[pet.Index] = pet.Json.Copy();
            player["Campaign"]["Pet"] = new JObject { ["ID"] = pet.ID, ["Index"] = pet.Index };
            if (resident.Luck("Walks") < PetWalkers) player["Player"]["FollowPet"] = pet.Json.Copy();
        }
        if (resident.Artifact is { } artifact)
        {
            player["Artifact"].OpenObject(artifact["ID"].AsInt())[artifact["Index"].AsInt()] = artifact.Copy();
            player["Player"]["Artifact"] = artifact.Copy();
        }
        if (resident.Mount is { } mount)
        {
            // Each reading of Mount builds a new object, so this one can go in as it is; only the
            // second place needs a copy.
            player["Mount"][mount["ID"].AsInt()] = mount;
            if (resident.Luck("Rides") < Riders) player["Player"]["FollowMount"] = mount.Copy();
        }
    }
}
