using static Realm.Modules.PetRows;

namespace Realm.Modules;

// Eggs, and how a pet's gifts are drawn.
sealed partial class PetActions
{
    /// <summary>Gives the one egg that every player gets, as item rows.</summary>
    public JArray GetFreeEgg()
    {
        Check(!State.HasGotFreeEgg, "您已经领取过了");
        State.HasGotFreeEgg = true;
        Bag.Give(ItemType.PetEgg, 1);
        return [Bag.Rows];
    }

    /// <summary>Gives the egg in the nest, and how many of its kind are left.</summary>
    [Feature("Pet")]
    public JArray StartHatch(int eggID)
    {
        Check(State.Json["PetEgg"] is not JObject, "已有宠物蛋正在孵化");
        Bag.Take(FindItem(eggID, ItemType.PetEgg).ID, 1);
        State.Json["PetEgg"] = new JObject { ["ID"] = eggID, ["StartTime"] = Now };
        return [State.Json["PetEgg"].Copy(), Bag.AmountOf(eggID)];
    }

    public HatchedReply FinishHatch(int eggID, bool isImmediately)
    {
        var state = State;
        Check(state.Json.Get("PetEgg.ID").GetInt() == eggID, "没有正在孵化的宠物蛋");
        Check(PetCount < Misc("OrignGirdCount") + state.BuyPetBag, "宠物栏位已满");
        long left = Math.Max(0, state.Json.Get("PetEgg.StartTime").AsLong() + Privileges.PetHatchTime - Now);
        Check(isImmediately || left == 0, "宠物蛋还没有孵好");
        if (state.FirstHatch) Bag.Take(ItemType.Gold, Misc("HatchCost"), (int)(left / 60));

        var type = Happens(Tables.Find<Item>(eggID)!.ItemParam ?? 0) ? PetType.Senior : PetType.Normal;
        var kind = Array.Find(Tables.All<Pet>(), pet => pet.OwnEgg == eggID)
            ?? Draw(Array.FindAll(Tables.All<Pet>(), pet => pet.Type == type), static pet => pet.EggWeight);
        var hatched = Add(kind.ID, state.FirstHatch && Happens(Misc("WildChance")) ? PetStatus.Wild : DrawTameStatus());
        state.Json.Remove("PetEgg");
        state.FirstHatch = true;
        return new(hatched.Json.Copy().AsObject(), Bag.AmountOf(ItemType.Gold), state.LockPet.Copy().AsArray());
    }

    /// <summary>Gives the player a new pet of a kind.</summary>
    internal OwnedPet Add(int petID, PetStatus status)
    {
        var copies = Me["Pet"].OpenObject(petID);
        var pet = new OwnedPet(new())
        {
            ID = petID, Index = NewIndex(), Level = 1, PetSex = Random.Next(2), PetStatus = status, Energy = Misc("Energy"),
        };
        DrawQualities(pet);
        DrawSkills(pet);
        copies[pet.Index] = pet.Json;
        if (!State.LockPet.Any(known => known.AsInt() == petID)) State.LockPet.Add(petID);
        return pet;
    }

    /// <summary>
    /// An index that no pet has ever had: teams, wounds and devices remember pets by it, also those that are gone. Pets used to take the
    /// smallest free one, which was never above the number of places.
    /// </summary>
    int NewIndex() => State.LastIndex = Math.Max(State.LastIndex, Misc("OrignGirdCount") + Misc("MostBoughtGrids")) + 1;

    PetStatus DrawTameStatus() => Happens(Misc("MutationChance")) ? PetStatus.Mutation : PetStatus.Normal;

    void DrawQualities(OwnedPet pet)
    {
        var kind = Tables.Find<Pet>(pet.ID)!;
        double bonus = pet.PetStatus == PetStatus.Mutation ? 1 + Tables.Real("Pet.MutationSection") : 1;
        for (var type = QualityType.Life; type <= QualityType.Growth; type++)
        {
            int digits = type == QualityType.Growth ? 2 : 0;
            var quality = pet[type];
            quality.MaxValue = Math.Round(DrawIn(kind.RangeOf(type)) * bonus, digits);
            quality.Value = Math.Round(quality.MaxValue * DrawMisc("BornPercent") / 100, digits);
            quality.Upper = 0;
        }
    }

    // Each skill of its kind may be there, and one of any other.
    void DrawSkills(OwnedPet pet)
    {
        var inborn = Tables.Find<Pet>(pet.ID)!.Skill_ID.OfType<int>().Where(_ => Happens(Misc("InbornSkillChance")));
        pet.Skill = [.. inborn.Union(DrawCommonSkills(1, static skill => skill.IsCommon)).Take(Misc("MostSkills"))];
    }

    int[] DrawCommonSkills(int count, Func<PetSkill, bool> isAllowed)
    {
        int[] skills = [.. Tables.All<PetSkill>().Where(isAllowed).Select(static skill => skill.PetSkillID)];
        Random.Shuffle(skills);
        return skills[..count];
    }

    int DrawMisc(string key) => (int)Math.Round(DrawIn(Tables.Text($"Pet.{key}")));

    /// <summary>A number between the first and the last of "800|1000|1250".</summary>
    double DrawIn(string range)
    {
        double[] marks = range.Numbers<double>();
        return double.Lerp(marks[0], marks[^1], Random.NextDouble());
    }
}
