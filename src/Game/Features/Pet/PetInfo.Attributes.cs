namespace GameClient;

// Its aptitudes, and what they make of its attributes and battle power.
public partial class PetInfo
{
    public override PrimaryAttr ProtoAttr => throw new NotImplementedException();
    public override AttrBuff BaseAttrBuff => throw new NotImplementedException();
    public override AttrBuff FightAttrBuff => throw new NotImplementedException();

    /// <summary>Its battle power, and how good that is.</summary>
    public int PetBattlePoint => throw new NotImplementedException();
    public PetRating GetPetRating() => throw new NotImplementedException();

    /// <summary>Sets an aptitude or the growth.</summary>
    public void SetQuality(float value, float maxValue, int upper, QualityType qualityType) => throw new NotImplementedException();
    public int GetUseQualityPotionCount(QualityType qualityType) => throw new NotImplementedException();
    public bool QualityIsMax(QualityType qualityType) => throw new NotImplementedException();

    /// <summary>For each aptitude, whether the second pet's is better.</summary>
    public List<bool> CalculateAttributeIsRecommanded(PetInfo a, PetInfo b) => throw new NotImplementedException();
}
