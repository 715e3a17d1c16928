namespace GameClient;

public enum PetSex { Female, Male }

public enum PetStatus { Normal, Mutation, Wild }

/// <summary>What can be raised in a pet, by the numbers of the potions for it.</summary>
public enum QualityType { None = 0, Life = 41202, PAttack, PArmor, MAttack, MArmor, AttackRate, Growth }

/// <summary>How good a pet is, by its battle power.</summary>
public enum PetRating { None = 0, C = 2, B = 4, A = 9, S = 11, R = 12 }

/// <summary>A pet that a player owns; in teams and icons it stands for a hero.</summary>
public partial class PetInfo : HeroInfo, IComparable
{
    /// <summary>A pet to look at before washing is decided.</summary>
    public PetInfo() { }

    /// <summary>Reads a pet as the player's document and teams hold it.</summary>
    public PetInfo(JObject json) => throw new NotImplementedException();

    public override bool IsPet => true;

    /// <summary>The most that each aptitude can become.</summary>
    public float Life_Max, PAttack_Max, PArmor_Max, MAttack_Max, MArmor_Max, AttackRate_Max;

    /// <summary>How many potions have raised the most.</summary>
    public int Life_UseQualityPotionCount, PAttack_UseQualityPotionCount, PArmor_UseQualityPotionCount, MAttack_UseQualityPotionCount,
        MArmor_UseQualityPotionCount, AttackRate_UseQualityPotionCount, Growth_UseQualityPotionCount;

    public int Energy_Max { get; private set; }
    public float Growth_Max { get; private set; }
    public float Growth { get; private set; }
    public int ChangeNameCount { get; set; }
    public int WashingCount { get; set; }
    public PetSex Sex { get; set; }

    /// <summary>Tells apart pets of one kind; both numbers together name it.</summary>
    public int Index { get; set; }
    public string Identity => $"{Data.ID}{Index}";

    public PetStatus Status { get; set; }

    /// <summary>What the last washing would make of it, or null.</summary>
    public PetWashingData? WashingData { get; private set; }

    /// <summary>The pet skills' numbers, in the order of the skills.</summary>
    public List<int> PetSkillIDs { get; } = [];

    /// <summary>What it wears, 0 for nothing.</summary>
    public int EquipmentId { get; set; }
    public AmuletInfo? AmuletInfo { get; private set; }
    public PetEnergy PetEnergy { get; private set; } = null!;

    /// <summary>Its own numbers, as teams write them.</summary>
    public new JObject ToJson() => new() { ["ID"] = Data.ID, ["Index"] = Index };

    /// <summary>Takes the pet's part of a reply.</summary>
    public void UpdateInfo(JObject json) => throw new NotImplementedException();
    public void UpdateSkillList(JArray? skills) => throw new NotImplementedException();
    public void UpdateWashData(JObject? json) => throw new NotImplementedException();
    public void UpdateAmuletinfo(JObject? json) => throw new NotImplementedException();

    /// <summary>Adds the amulet's skills that it doesn't have itself.</summary>
    public void SetAmuletSkills() => throw new NotImplementedException();

    /// <summary>Orders pets, the highest level first.</summary>
    public virtual int CompareTo(object? other) => throw new NotImplementedException();
}

/// <summary>The level of a pet.</summary>
public sealed class PetLevel(int level, int exp) : HeroLevel(level, exp)
{
    public override int MaxLevel => Client.Pet.PetMaxLevel;

    public override int GetExpByLevel(int level)
    {
        if (Client.Pet.PetLevels.TryGetValue(level, out int exp)) return exp;
        Log.Error($"Pet level {level} not exist!");
        return 0;
    }
}

/// <summary>What a pet spends; it comes back by itself.</summary>
public sealed class PetEnergy : AutoRestoreValue
{
    public PetEnergy(int maxValue, int restoreTime) : base(true, maxValue, restoreTime) =>
        OnChange += static (old, now) => Client.EventMgr.SendEvent(EventEnum.Pet_EnergyChange, [old, now]);
}

/// <summary>What washing would make of a pet.</summary>
public sealed class PetWashingData
{
    public PetWashingData(JObject json, int petID, AmuletInfo? amulet) => throw new NotImplementedException();

    /// <summary>Whether the pet has taken it.</summary>
    public bool IsSave { get; set; }
    public PetInfo petInfo { get; }
}
