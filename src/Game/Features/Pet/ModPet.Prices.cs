namespace GameClient;

// The prices and limits of pets in the game data.
public sealed partial class ModPet
{
    public int OriginGirdCount => Misc("OrignGirdCount");

    /// <summary>How much better mutated pets are.</summary>
    public float MutationGrowth => Client.System.GetMiscValue<float>("Pet.MutationSection");

    /// <summary>The price of every minute that an egg hatches sooner.</summary>
    public int HatchCost => Misc("HatchCost");

    /// <summary>The price of a new name, how it grows with each, and where that ends.</summary>
    public int ChangeNameCost => Misc("ChangeName");
    public float ChangeNameGrowth => Client.System.GetMiscValue<float>("Pet.ChangeNameGrowth");
    public int ChangeNameMax => Misc("ChangeNameMax");

    /// <summary>The potions for washing a pet, and the locks for keeping its aptitudes or its skills.</summary>
    public int WashingPotionConsume => Misc("WashingPropConsume") - Client.Me.VIPLevel.Data.PetWashingPotionReduce;
    public int MutationWashingPotionConsume => Misc("MutationWashingPropConsume") - Client.Me.VIPLevel.Data.PetWashingPotionReduce;
    public int SkillLockConsume => Misc("SkillLock");
    public int MutationSkillLockConsume => Misc("MutationSkillLock");
    public int QualityLockConsume => Misc("QualityLock");
    public int MutationQualityLockConsume => Misc("MutationQualityLock");

    /// <summary>The gold for learning a skill.</summary>
    public int StudySkillConsume => Misc("StudySkill");
    public int StudySeniorSkillConsume => Misc("StudySeniorSkill");

    /// <summary>Where a better amulet comes for sure.</summary>
    public int PetAmulet3Upper => Misc("Amulet3");
    public int PetAmulet4Upper => Misc("Amulet4");

    /// <summary>Whether one more place can be bought.</summary>
    public bool CanBuyGrid => TotalBuyGridCount < Misc("MostBoughtGrids");

    /// <summary>The price of one more place: in gold, null when no more are sold for it, and in gems.</summary>
    public int? GridGoldCost => GoldBuyGridCount < Misc("OpenGridByGoldTimes") ? Misc("OpenGridByGold") : null;
    public int GridGemCost => PetRules.GrowPrice(Misc("OpenGridByGem"), Client.System.GetMiscValue<float>("Pet.BuyGirdGrowth") / 100,
        TotalBuyGridCount - GoldBuyGridCount, Misc("BuyGirdMaxGem"));

    /// <summary>From which level pets are refined, and how many golden fruits each aptitude takes.</summary>
    public int SwallowLevel => Misc("SwallowLevel");
    public int QualityPotionUseUpper => Misc("QualityPotionUseUpper");

    public int GetRenameCost(PetInfo pet) => PetRules.GrowPrice(ChangeNameCost, ChangeNameGrowth, pet.ChangeNameCount, ChangeNameMax);

    public (ItemData Item, int Amount) GetWashingCost(PetInfo pet, WashingOption option)
    {
        bool isMutated = pet.Status == PetStatus.Mutation;
        var (kind, amount) = option switch
        {
            WashingOption.QualityOnly => (ItemType.PetQualityLock, isMutated ? MutationQualityLockConsume : QualityLockConsume),
            WashingOption.SkillOnly => (ItemType.PetSkillLock, isMutated ? MutationSkillLockConsume : SkillLockConsume),
            _ => (ItemType.WashingPotion, isMutated || pet.IsSenior ? MutationWashingPotionConsume : WashingPotionConsume),
        };
        return (Client.Item.FindItemByType(kind)!, amount);
    }

    public int GetLearningCost(PetSkillData skill) => skill.Rating == 0 ? StudySkillConsume : StudySeniorSkillConsume;

    static int Misc(string key) => Client.System.GetMiscValue<int>($"Pet.{key}");
}
