/*
 * Computes a pet's attributes, battle power and rating from its level, growth and aptitudes. The
 * current aptitudes live in Data, while their maxima, the potion counts and the growth are fields
 * here; SetQuality and GetQuality join the three values under one QualityType. UpdateInfo fills
 * them all through SetQuality, so the results mean little before it has run. ProtoAttr feeds
 * BaseAttrBuff, which adds equipment, and that feeds FightAttrBuff, which adds the artifact; each
 * is computed anew on every read.
 */
namespace GameClient;

// Its aptitudes, and what they make of its attributes and battle power.
public partial class PetInfo
{
    /// <summary>The most that each aptitude can become.</summary>
    public float Life_Max, PAttack_Max, PArmor_Max, MAttack_Max, MArmor_Max, AttackRate_Max;

    /// <summary>How many potions have raised the most.</summary>
    public int Life_UseQualityPotionCount, PAttack_UseQualityPotionCount, PArmor_UseQualityPotionCount, MAttack_UseQualityPotionCount,
        MArmor_UseQualityPotionCount, AttackRate_UseQualityPotionCount, Growth_UseQualityPotionCount;

    /// <summary>How much it gains with each level, and the most of that.</summary>
    public float Growth, Growth_Max;

    public override PrimaryAttr ProtoAttr
    {
        get
        {
            int level = Level;
            // A float, because the divisions below would otherwise drop fractions: at level 3, 9 /
            // 10 would give 0.
            float square = level * level;
            // Life at level 1 with growth 1 and aptitude 3000 is 6.1 from the aptitude plus 160
            // from growth. For AttackRate growth shrinks the divisor: 1600 at growth 1, 1400 at
            // growth 2.
            return new()
            {
                Life = square / 3 * (Data.Life_a + (7 * level - 7)) * 0.0061f + Growth * (50 * level + 50) * 1.6f,
                PArmor = Armor(Data.PArmor_a),
                MArmor = Armor(Data.MArmor_a),
                PAttack = Attack(Data.PAttack_a),
                MAttack = Attack(Data.MAttack_a),
                MoveSpeed = Data.MoveSpeed,
                AttackRate = Data.AttackRate / (1800 - 200 * Growth),
            };

            // At level 10 with growth 1 and aptitude 1500 this gives about 30 from the aptitude
            // and 28.8 from growth.
            float Armor(float aptitude) => square / 10 * (aptitude + (level - 1) * 0.01f) * 0.002f + Growth * (level + 8) * 1.6f;
            float Attack(float aptitude) => square / 11 * (aptitude + (50 * level - 50)) * 0.0013f + Growth * (level + 50) * 1.6f;
        }
    }

    /// <summary>The same with what it wears.</summary>
    public override AttrBuff BaseAttrBuff =>
        new(Client.Pet.PetEquipDatas.GetValueOrDefault(EquipmentId) is { } equip ? ProtoAttr * (1 + equip.Attr / 100) : ProtoAttr, 0);

    public override AttrBuff FightAttrBuff
    {
        get
        {
            var buff = Kind.Buff;
            buff.PCritical *= Level;
            buff.MCritical *= Level;
            buff.CriticalLv *= Level;
            buff.Dodge *= Level;
            buff.DeDamage *= Level;
            // Equipment is already counted in BaseAttrBuff, so only the artifact is added here,
            // and the equipment's percentage doesn't raise it.
            return new(Artifact is null ? BaseAttrBuff.Attr : BaseAttrBuff.Attr + Artifact.Attr, buff);
        }
    }

    /// <summary>Its battle power.</summary>
    public int PetBattlePoint
    {
        get
        {
            // GetPetRating turns this 0 into PetRating.None.
            if (Status == PetStatus.Wild) return 0;
            float most = Life_Max + PAttack_Max + PArmor_Max + MAttack_Max + MArmor_Max + AttackRate_Max;
            float aptitudes = Data.Life_a + Data.PAttack_a + Data.PArmor_a + Data.MAttack_a + Data.MArmor_a + Data.AttackRate;
            float power = 1000 * Growth;
            power += 0.15f * most + 0.1f * aptitudes;
            power += Energy_Max;
            // PetSkillIDs holds the exclusive skill and the amulet's as well, so changing the
            // amulet changes the power. AddSkill admits only numbers found in SkillDatas, which is
            // why the lookup needs no check.
            int normal = PetSkillIDs.Count(static skill => Client.Pet.SkillDatas[skill].Rating == 0);
            int best = PetSkillIDs.Count(static skill => Client.Pet.SkillDatas[skill].Rating == 3);
            power += 100 * normal;
            // Ratings other than 0 and 3 count 200 each: skills rated 0, 1 and 3 add 100 + 200 +
            // 300 = 600.
            power += 200 * (PetSkillIDs.Count - normal - best);
            // The cast drops the fraction, so 7999.9 becomes 7999 and is still rated S.
            return (int)(power + 300 * best);
        }
    }

    /// <summary>How good that is.</summary>
    public PetRating GetPetRating() => PetBattlePoint switch
    {
        > 7999 => PetRating.R,
        > 5999 => PetRating.S,
        > 5599 => PetRating.A,
        > 5199 => PetRating.B,
        < 1 => PetRating.None,
        _ => PetRating.C,
    };

    /// <summary>Sets an aptitude or the growth.</summary>
    public void SetQuality(float value, float maxValue, int upper, QualityType qualityType)
    {
        var quality = (value, maxValue, upper);
        // Aptitudes are written into Data, so it must be the pet's own clone; a shared PetDatas
        // entry would change for the whole kind. Types not listed, such as None, change nothing.
        switch (qualityType)
        {
            case QualityType.Life: (Data.Life_a, Life_Max, Life_UseQualityPotionCount) = quality; break;
            case QualityType.PAttack: (Data.PAttack_a, PAttack_Max, PAttack_UseQualityPotionCount) = quality; break;
            case QualityType.PArmor: (Data.PArmor_a, PArmor_Max, PArmor_UseQualityPotionCount) = quality; break;
            case QualityType.MAttack: (Data.MAttack_a, MAttack_Max, MAttack_UseQualityPotionCount) = quality; break;
            case QualityType.MArmor: (Data.MArmor_a, MArmor_Max, MArmor_UseQualityPotionCount) = quality; break;
            case QualityType.AttackRate: (Data.AttackRate, AttackRate_Max, AttackRate_UseQualityPotionCount) = quality; break;
            case QualityType.Growth: (Growth, Growth_Max, Growth_UseQualityPotionCount) = quality; break;
        }
    }

    /// <summary>An aptitude with the most that it can become and how many potions have raised that.</summary>
    public (float Value, float Most, int Upper) GetQuality(QualityType qualityType) => qualityType switch
    {
        QualityType.Life => (Data.Life_a, Life_Max, Life_UseQualityPotionCount),
        QualityType.PAttack => (Data.PAttack_a, PAttack_Max, PAttack_UseQualityPotionCount),
        QualityType.PArmor => (Data.PArmor_a, PArmor_Max, PArmor_UseQualityPotionCount),
        QualityType.MAttack => (Data.MAttack_a, MAttack_Max, MAttack_UseQualityPotionCount),
        QualityType.MArmor => (Data.MArmor_a, MArmor_Max, MArmor_UseQualityPotionCount),
        QualityType.AttackRate => (Data.AttackRate, AttackRate_Max, AttackRate_UseQualityPotionCount),
        QualityType.Growth => (Growth, Growth_Max, Growth_UseQualityPotionCount),
        _ => default,
    };

    public int GetUseQualityPotionCount(QualityType qualityType) => GetQuality(qualityType).Upper;
    /// <summary>
    /// The range check matters because GetQuality returns zeros for other types, and 0 &gt;= 0
    /// would report them as full.
    /// </summary>
    public bool QualityIsMax(QualityType qualityType) => qualityType is >= QualityType.Life and <= QualityType.Growth
        && GetQuality(qualityType) is var (value, most, _) && value >= most;

    /// <summary>For each aptitude, whether the second pet's is better.</summary>
    public List<bool> CalculateAttributeIsRecommanded(PetInfo a, PetInfo b)
    {
        // Gets six entries in the order of QualityType, from Life at index 0 to AttackRate at
        // index 5; Growth isn't compared.
        var better = new List<bool>();
        for (var quality = QualityType.Life; quality <= QualityType.AttackRate; quality++)
            better.Add(b.IsBetterIn(quality, a));
        return better;
    }

    /// <summary>Whether it has more of an aptitude than another pet; what that can become counts more than what it is.</summary>
    public bool IsBetterIn(QualityType quality, PetInfo other)
    {
        // A tie is false both ways, so neither of two equal pets is better.
        return Score(this) > Score(other);

        double Score(PetInfo pet)
        {
            var (value, most, _) = pet.GetQuality(quality);
            // 1000 of at most 1500 scores 400 + 900 = 1300 and beats 1200 of at most 1300, which
            // scores 480 + 780 = 1260.
            return 0.4 * value + 0.6 * most;
        }
    }
}
