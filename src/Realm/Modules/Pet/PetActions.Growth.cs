using static Realm.Modules.PetRows;

namespace Realm.Modules;

// Feeding, washing, refining and learning.
sealed partial class PetActions
{
    const int MostAtOnce = 1000;

    public ExpPotionReply UseExpPotion(int petID, int index, int amount)
    {
        var pet = Find(petID, index);
        Check(pet.Exp < Tables.All<PetRows.PetLevel>()[^1].Exp, "当前经验值已满!");
        var potion = Tables.All<Item>().First(static item => item.ItemType == ItemType.PetExpPotion);
        int left = Eat(potion, amount);
        AddExp(pet, (long)potion.ItemParam!.Value * amount);
        return new(pet.Exp, left, pet.Level);
    }

    public PotionReply UseEnergyPotion(int petID, int index, int itemID, int amount)
    {
        var pet = Find(petID, index);
        var tonic = FindItem(itemID, ItemType.PetStaPotion);
        var energy = OpenEnergy(pet);
        Check(energy.NowValue < energy.Max, "当前活力值已满!");
        int left = Eat(tonic, amount);
        energy.Change(tonic.ItemParam!.Value * amount);
        Show(pet);
        return new(energy.Value, energy.RestoreStart, left);
    }

    /// <summary>Brings an aptitude nearer to its most; gives it, and the pills that are left.</summary>
    public JArray UseQualityPotion(int petID, int index, int amount, int qualityType)
    {
        var pet = FindTame(petID, index);
        Check(OwnedPet.Aptitudes.Contains((QualityType)qualityType), "请选择资质!");
        var quality = pet[(QualityType)qualityType];
        Check(!quality.IsFull, "资质值已达上限，无需使用!");
        int left = Eat(Tables.All<Item>().First(static item => item.ItemType == ItemType.PetQuality), amount);
        for (; amount > 0; amount--) quality.Value += DrawMisc("QualityPotion");
        Show(pet);
        return [quality.Json.Copy(), left];
    }

    /// <summary>Raises the most of an aptitude, or the growth itself; gives it, and the fruits that are left.</summary>
    public JArray UseQualityUpperPotion(int petID, int index, int amount, int itemID)
    {
        var pet = FindTame(petID, index);
        var fruit = FindItem(itemID, ItemType.PetQualityLimit);
        var type = (QualityType)itemID;
        var quality = pet[type];
        int left = Eat(fruit, amount);
        Check((quality.Upper += amount) <= Misc("QualityPotionUseUpper"), "资质丸使用已达上限!");
        Check(type != QualityType.Growth || !quality.IsFull, "当前成长值已达上限!");
        if (type == QualityType.Growth) quality.Value += fruit.ItemParam!.Value * amount / 100.0;
        else quality.MaxValue += fruit.ItemParam!.Value * amount;
        Show(pet);
        return [quality.Json.Copy(), left];
    }

    /// <summary>Draws anew and keeps the result beside the pet.</summary>
    public PetWashingReply Washing(int petID, int index, int type)
    {
        var option = (WashingOption)type;
        Check(Enum.IsDefined(option), "没有这种洗炼方式");
        var pet = option == WashingOption.None ? Find(petID, index) : FindTame(petID, index);
        int locks = PayForWashing(pet, option);

        var result = new OwnedPet(Portray(pet));
        if (option == WashingOption.None && pet.PetStatus != PetStatus.Mutation) result.PetStatus = DrawTameStatus();
        if (option != WashingOption.SkillOnly) DrawQualities(result);
        if (option != WashingOption.QualityOnly) DrawSkills(result);
        result.Json["Option"] = type;
        pet.Json["WashData"] = result.Json;
        pet.WashingCount++;
        State.FirstWashed = true;
        return new(result.Json.Copy().AsObject(), Bag.AmountOf(ItemType.WashingPotion), locks);
    }

    /// <summary>Gives the pet with what was drawn. What wasn't washed stays as it is now, also when it has grown since.</summary>
    public JArray SaveWashing(int petID, int index)
    {
        var pet = Find(petID, index);
        var result = pet.Json["WashData"] is JObject json ? new OwnedPet(json) : throw Refusal.Because("没有可保存的洗炼结果");
        var option = (WashingOption)result.Json["Option"].AsInt();
        pet.PetStatus = result.PetStatus;
        if (option != WashingOption.QualityOnly) pet.Skill = result.Skill;
        if (option != WashingOption.SkillOnly)
            for (var type = QualityType.Life; type <= QualityType.Growth; type++) pet.Json[$"{type}"] = result[type].Json.Copy();
        pet.Json.Remove("WashData");
        Show(pet);
        return [pet.Json.Copy()];
    }

    /// <summary>Uses up another pet to raise all aptitudes; gives the pet.</summary>
    public JArray Refine(int petID, int index, int materialID, int materialIndex)
    {
        var pet = FindTame(petID, index);
        var material = FindTame(materialID, materialIndex);
        Check(!pet.Is(material.Json), "不能选择自己!");
        Check(!IsFollowing(material), "无法炼化已跟随宠物");
        Check(Math.Min(pet.Level, material.Level) >= Misc("SwallowLevel"), $"宠物需要大于{Misc("SwallowLevel")}级");
        Check(OwnedPet.Aptitudes.Any(type => !pet[type].IsFull), "资质值已达上限，无需炼化!");
        foreach (var type in OwnedPet.Aptitudes) pet[type].Value += DrawMisc("Refine");
        Discard(material);
        Show(pet);
        return [pet.Json.Copy()];
    }

    /// <summary>The more a pet has learned, the likelier a new skill takes an old one's place. Gives its skills and the gold.</summary>
    public JArray LearnSkill(int petID, int index, int petSkillID)
    {
        var pet = FindTame(petID, index);
        var skill = Tables.Find<PetSkill>(petSkillID);
        Check(skill is { IsCommon: true }, "该技能无法学习");
        int[] known = pet.Skill;
        Check(!known.Contains(petSkillID), "此技能已学会");
        Bag.Take(ItemType.Gold, Misc(skill.IsSenior ? "StudySeniorSkill" : "StudySkill"));
        int place = Random.Next(Misc("MostSkills"));
        if (place < known.Length) known[place] = petSkillID;
        pet.Skill = place < known.Length ? known : [.. known, petSkillID];
        Show(pet);
        return [pet.Json["Skill"].Copy(), Bag.AmountOf(ItemType.Gold)];
    }

    internal void AddExp(OwnedPet pet, long exp)
    {
        int[] completeAt = Array.ConvertAll(Tables.All<PetRows.PetLevel>(), static level => level.Exp);
        (pet.Level, pet.Exp) = Levels.Rise((pet.Level, pet.Exp), exp, completeAt, completeAt.Length);
        Show(pet);
    }

    /// <summary>Only to be looked at: an entry that this left behind would be missing in the copies that others see.</summary>
    internal RestoringValue EnergyOf(OwnedPet pet) => EnergyIn(pet.Json["PetEnergy"] as JObject ?? new(), pet);

    RestoringValue OpenEnergy(OwnedPet pet) => EnergyIn(pet.Json.OpenObject("PetEnergy"), pet);

    RestoringValue EnergyIn(JObject json, OwnedPet pet) => new(json, pet.Energy, Privileges.PetRestoreTime, Now, canOverflow: true);

    /// <summary>Takes a battle's toll of a pet's energy, as far as it has any, and gives what is left.</summary>
    internal RestoringValue Tire(OwnedPet pet, bool hasFallen)
    {
        var energy = OpenEnergy(pet);
        energy.Change(-Math.Min(energy.NowValue, Tables.Number(hasFallen ? "Campaign.PetDeadEnergy" : "Campaign.PetEnergy")));
        Show(pet);
        return energy;
    }

    /// <summary>Takes food from the bag and gives what is left of it.</summary>
    int Eat(Item food, int amount)
    {
        Check(amount is > 0 and <= MostAtOnce, "数量有误");
        return Bag.Take(food.ID, amount)[1].AsInt();
    }

    /// <summary>Gives what is left of the goods that this way of washing takes.</summary>
    int PayForWashing(OwnedPet pet, WashingOption option)
    {
        bool isDear = pet.PetStatus == PetStatus.Mutation
            || option == WashingOption.None && Tables.Find<Pet>(pet.ID)!.Type == PetType.Senior;
        string grade = isDear ? "Mutation" : "";
        var paid = option switch
        {
            WashingOption.QualityOnly => Bag.Take(ItemType.PetQualityLock, Misc($"{grade}QualityLock")),
            WashingOption.SkillOnly => Bag.Take(ItemType.PetSkillLock, Misc($"{grade}SkillLock")),
            _ => Bag.Take(ItemType.WashingPotion, Misc($"{grade}WashingPropConsume") - Privileges.PetWashingPotionReduce),
        };
        return paid[1].AsInt();
    }
}
