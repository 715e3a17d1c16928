namespace Realm.Modules;

/// <summary>Pets, and what belongs to them.</summary>
sealed class PetActions : ModuleActions
{
    const int SeniorRating = 1; // better skills belong to single kinds of pets

    /// <summary>Gives the one egg that every player gets, as item rows.</summary>
    public JArray GetFreeEgg()
    {
        Check(!Me["PetInfo"]["HasGotFreeEgg"].OptBool(false), "您已经领取过了");
        Me["PetInfo"]["HasGotFreeEgg"] = true;
        Bag.Give(ItemType.PetEgg, 1);
        return [Bag.Rows];
    }

    /// <summary>Gives the player new amulets, each with as many skills as its kind has.</summary>
    [Receives(ItemType.RewardAmulet)]
    internal JArray Receive(Item item, int amount)
    {
        var data = Tables.Find<Amulet>(item.ID)!;
        int[] skills =
            [.. Tables.All<PetSkill>().Where(static skill => skill.Rating <= SeniorRating).Select(static skill => skill.PetSkillID)];
        var amulets = Me["Amulet"].OpenObject(data.ID);
        var added = new JArray();
        for (; amount > 0; amount--)
        {
            int index = amulets.FreeIndex();
            Random.Shuffle(skills);
            amulets[index] = new JObject
            {
                ["ID"] = data.ID, ["Index"] = index,
                ["Skill"] = new JArray(skills.Take(data.SkillCount).Select(static skill => (JToken)skill))
            };
            added.Add(amulets[index].Copy());
        }
        return [item.ID, added.Count, added];
    }

    sealed record Amulet(int ID, int SkillCount);
    sealed record PetSkill(int PetSkillID, int Rating);
}
