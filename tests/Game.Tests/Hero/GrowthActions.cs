using Realm.Actions;
using Realm.Modules;

namespace Game.Tests.Hero;

/// <summary>Takes from a player what makes them strong, one kind after the other.</summary>
sealed class GrowthActions : ModuleActions
{
    const int Owl = 8108, Vase = 1006, HighestRank = 7;

    /// <summary>Gives what the test account lacks, and the kinds of growth that its heroes have, the latest first.</summary>
    public JArray Complete(int frame, int title, int[] combos)
    {
        Me.Profile.FrameID = frame;
        Me.Profile.TitleID = title;
        My<ArtifactActions>().SetMain(Vase, 1);
        foreach (int combo in combos) Me["ComboSkill"][combo] = new JObject { ["ID"] = combo, ["Level"] = 5, ["Exp"] = 0 };
        var pet = My<PetActions>().Add(Owl, PetStatus.Normal);
        Me["Campaign"]["Pet"] = new JObject { ["ID"] = pet.ID, ["Index"] = pet.Index };
        foreach (var hero in Me["Hero"].Where(static hero => hero["Rank"].AsInt() == HighestRank))
        {
            hero["Rank"] = HighestRank - 1; // the highest has no meridians to fill
            hero["Meridian"] = new JObject { ["Level"] = 5 };
        }
        return [JArray.From(Me["Hero"][My<TeamActions>().UsualHeroes[0].AsInt()].AsObject().Reverse(), static kind => kind.Name)];
    }

    /// <summary>Has all heroes begin anew in one kind of growth.</summary>
    public void TakeFromHeroes(string kind)
    {
        foreach (var hero in Me["Hero"])
        {
            hero[kind] = hero[kind] is JInt ? 1 : null;
            hero["Exp"] = 0; // or it would bring back the levels
        }
    }

    public void TakeFromPlayer(string section, string kind) => Me[section].Remove(kind);
    public void TakeItem(int item) => Bag.Take(item, Bag.AmountOf(item));

    /// <summary>The player as others meet them.</summary>
    public JArray Show() => [My<TeamActions>().Show()];
}
