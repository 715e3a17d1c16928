/*
 * Turns bag items into worn equipment and moves amulets between the player's store and a pet.
 * Amulets lie under Me["Amulet"] by kind, then index. AddAmulet puts one in and TakeAmulet takes
 * one out, for wearing as well as for merging. Merging also keeps two counters in State, which
 * grant luck after enough tries.
 */
using static Realm.Modules.PetRows;

namespace Realm.Modules;

// Equipment and amulets. What a pet wore before is gone.
sealed partial class PetActions
{
    const int SunAmulet = 41303, RainbowAmulet = 41304;

    /// <summary>Gives the piece's item, and how many of it are left.</summary>
    public JArray Equipment(int petID, int index, int equipID)
    {
        var pet = Find(petID, index);
        // The caller names equipment by equipID, which the item carries in ItemParam. The bag
        // counts by the item's own ID, while the pet keeps equipID.
        var item = Array.Find(Tables.All<Item>(), item => item.ItemType == ItemType.PetEquip && item.ItemParam == equipID);
        Check(item is not null, "装备不存在");
        Check(pet.Equipment != equipID, "已穿戴该装备");
        Bag.Take(item.ID, 1);
        pet.Equipment = equipID;
        Show(pet);
        return [item.ID, Bag.AmountOf(item.ID)];
    }

    /// <summary>Gives the amulet.</summary>
    public JArray EquipAmulet(int petID, int index, int amuletID, int amuletIndex)
    {
        var pet = Find(petID, index);
        pet.Json["Amulet"] = TakeAmulet(amuletID, amuletIndex);
        Show(pet);
        return [pet.Json["Amulet"].Copy()];
    }

    /// <summary>Makes one of several.</summary>
    [Feature("Pet")]
    public AmuletReply SynthesisAmulet(JArray indexes, int amuletID)
    {
        var recipe = Array.Find(Tables.All<PetRows.AmuletMerge>(), row => row.ID == amuletID && row.Count == indexes.Count);
        Check(recipe is not null, "合成素材不足！");
        // Each amulet leaves the store as it is named, so an index listed twice finds nothing at
        // its second turn and fails the check.
        foreach (var index in indexes) TakeAmulet(amuletID, index.OptInt(0));
        Bag.Take(ItemType.Gold, recipe.Gold);

        var state = State;
        bool isBetter = Happens(recipe.Probability), isSenior = false;
        if (amuletID == SunAmulet)
        {
            // The counter rises even after a lucky draw, since |= evaluates both sides, and either
            // success resets it. If Amulet3 were 10, nine misses would make the tenth merge sure,
            // turning 41303 into 41304.
            isBetter |= ++state.AmuletThree >= Misc("Amulet3");
            if (isBetter) state.AmuletThree = 0;
        }
        if (amuletID == RainbowAmulet)
        {
            // The counter alone decides this, and it grants senior skills; the step to the next
            // kind is left to the recipe's chance.
            isSenior = ++state.AmuletFour >= Misc("Amulet4");
            if (isSenior) state.AmuletFour = 0;
        }
        var made = AddAmulet(isBetter ? amuletID + 1 : amuletID, isSenior);
        return new(made.AsObject(), state.AmuletThree, state.AmuletFour, Bag.AmountOf(ItemType.Gold), made["Index"].AsInt());
    }

    /// <summary>Gives the unworn amulets of a kind by their indexes.</summary>
    public JArray GetAmuletInfo(int amuletID) => [Me["Amulet"][amuletID].OptObject().Copy()];

    /// <summary>Gives the player new amulets, each with as many skills as its kind has.</summary>
    [Receives(ItemType.RewardAmulet)]
    internal JArray Receive(Item item, int amount) =>
        [item.ID, amount, new JArray(Enumerable.Range(0, amount).Select(_ => AddAmulet(item.ID, isSenior: false)))];

    JToken AddAmulet(int id, bool isSenior)
    {
        var amulets = Me["Amulet"].OpenObject(id);
        int index = amulets.FreeIndex();
        // Only rating 1 passes for a senior amulet. Otherwise ratings up to 1 do, so a plain one
        // may hold senior skills too.
        int[] skills = DrawCommonSkills(Tables.Find<Amulet>(id)!.SkillCount, skill => isSenior ? skill.IsSenior : skill.IsCommon);
        amulets[index] = new JObject { ["ID"] = id, ["Index"] = index, ["Skill"] = new JArray(skills.Select(static s => (JToken)s)) };
        return amulets[index].Copy();
    }

    JToken TakeAmulet(int id, int index)
    {
        var kind = Me["Amulet"][id].OptObject();
        Check(kind[index] is JObject, "当前背包不存在此物品");
        var amulet = kind[index].Copy();
        kind.Remove($"{index}");
        return amulet;
    }
}
