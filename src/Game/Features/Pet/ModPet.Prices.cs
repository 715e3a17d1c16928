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

    static int Misc(string key) => Client.System.GetMiscValue<int>($"Pet.{key}");
}
