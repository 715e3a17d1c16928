/*
 * Makes five heroes strong and sets them as the campaign team, then gives the player a pet, a
 * mount and an artifact to go along. Fill calls RaiseTeam once the profile has its highest level
 * and the heroes are owned, since growth is reckoned from that level and written into heroes found
 * by ID. ChooseCompanions reads the level too, and is left out when the realm skips travels.
 */
using Realm.Modules;

namespace Realm.Players;

// Who fights, and who goes along.
sealed partial class TestPlayer
{
    const int Pet = 8109, Mount = 60006, Artifact = 1001;
    const int AdvancedLevel = HeroGrowth.CompleteFrom - 1; // equipment is intensified as far as it goes; the next has better

    static readonly int[] team = [8006, 8026, 8028, 8024, 8025]; // a guard, a healer, and three who attack, each in a way of their own

    void RaiseTeam()
    {
        foreach (int id in team)
        {
            var hero = heroes.Find(id);
            var growth = HeroGrowth.AtPace(id, player.Profile.Level, tables, AdvancedLevel);
            growth.WriteTo(hero);
            growth.WriteMantrasAndBadge(hero);
            foreach (var talent in hero.Talent) talent["Rating"] = tables.All<HeroRows.TalentLevel>()[^1].Rating;
            for (int place = 0; place < hero.History.Count; place++) hero.History[place] = true;
            Forge(hero);
        }
        new CampaignProgress(player, tables).Team = JArray.From(team, static id => id);
    }

    void Forge(OwnedHero hero)
    {
        var weapon = tables.All<Rows.ExclusiveEquipment>().First(weapon => weapon.HeroID == hero.ID);
        // With a basic limit of 20, BreakTime 2 and the limits 0, 10, 20, this gives 20 + 20 = 40.
        int level = weapon.BasicLevelLimit + weapon.LevelLimit.Numbers<int>()[weapon.BreakTime];
        hero.Exclusive["ID"] = weapon.ID;
        hero.Exclusive["Break"] = weapon.BreakTime;
        hero.Exclusive["Level"] = level;
        // Level 40 takes the Exp of row 39, so a row must exist for the level below.
        hero.Exclusive["Exp"] = tables.Find<Rows.ExclusiveLevel>(level - 1)!.Exp;
    }

    void ChooseCompanions()
    {
        var pet = My<PetActions>().Add(Pet, PetStatus.Normal);
        int level = tables.Find<ResidentRows.Pace>(player.Profile.Level)!.Pet;
        My<PetActions>().AddExp(pet, tables.Find<PetRows.PetLevel>(level - 1)!.Exp);
        My<PetActions>().Follow(pet.ID, pet.Index);
        player["PetInfo"]["FirstHatch"] = true; // it came out of an egg as well
        new CampaignProgress(player, tables).Pet = new JObject { ["ID"] = pet.ID, ["Index"] = pet.Index };

        My<MountActions>().Follow(Mount);

        var artifact = player["Artifact"][Artifact]["1"];
        // With fewer than two rows the artifact's level and experience stay as they are.
        if (tables.All<Rows.ArtifactLevel>() is [.., var before, var last])
        {
            artifact["Level"] = last.Level;
            artifact["Exp"] = before.Exp;
        }
        My<ArtifactActions>().SetMain(Artifact, 1);
    }
}
