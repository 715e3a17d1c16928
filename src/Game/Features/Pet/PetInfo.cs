using OrvPlugin.UI;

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
    /// <summary>What players read where a wild pet can't be raised yet.</summary>
    public const string NotTamed = "野生宠物需先洗炼驯服";

    /// <summary>A pet to look at before washing is decided.</summary>
    public PetInfo() { }

    /// <summary>Reads a pet as the player's document and teams hold it.</summary>
    public PetInfo(JObject json)
    {
        Data = Client.Pet.PetDatas[json["ID"].OptInt(0)].Clone();
        Index = json["Index"].OptInt(0);
        if (json["Name"].GetString() is { Length: > 0 } name) Data.Name = name;
        Rating = new(this, Kind.DefaultRating);
        ChangeNameCount = json["ChangeNameCount"].OptInt(0);
        Sex = json["PetSex"].OptEnum(PetSex.Female);
        UpdateInfo(json);
    }

    public override bool IsPet => true;

    /// <summary>What the game data say of its kind, with its own name and aptitudes.</summary>
    public PetData Kind => (PetData)Data;

    public bool IsSenior => Kind.PetType == PetType.Senior;
    public bool IsWild => Status == PetStatus.Wild;

    /// <summary>Whether it follows the player through the city.</summary>
    public bool IsFollowing => Client.Me.FollowPet == this;

    public int Energy_Max { get; private set; }
    public int ChangeNameCount { get; set; }
    public int WashingCount { get; set; }
    public PetSex Sex { get; set; }

    /// <summary>Tells apart pets of one kind; both numbers together name it.</summary>
    public int Index { get; set; }
    public string Identity => $"{Data.ID}{Index}";

    public override float ConquestLife { get => GetConquestLife(Identity); set => SetConquestLife(Identity, value); }
    public override float ConquestEnemyLife { get => GetConquestEnemyLife(Identity); set => SetConquestEnemyLife(Identity, value); }

    public PetStatus Status { get; set; }

    /// <summary>In the frame of its own rating, which has no steps such as heroes' "+1".</summary>
    public override HeroIcon GetIcon()
    {
        var icon = base.GetIcon();
        icon.RatingSuffix = "";
        icon.Frame = new() { AtlasName = AtlasManager.UIAtlasName, SpriteName = UIData.HeroFrameName + (int)GetPetRating() };
        return icon;
    }

    /// <summary>What the last washing has drawn, or null. <see cref="GetWashed"/> adds what it has left as it is.</summary>
    public PetWashingData? WashingData { get; private set; }

    /// <summary>What it wears, 0 for nothing.</summary>
    public int EquipmentId { get; set; }

    /// <summary>Whether it was set free or used up; the teams that still hold it let it go.</summary>
    public bool IsGone { get; internal set; }
    public PetEnergy PetEnergy { get; private set; } = null!;

    /// <summary>Its own numbers, as teams write them.</summary>
    public new JObject ToJson() => new() { ["ID"] = Data.ID, ["Index"] = Index };

    /// <summary>Takes the pet's part of a reply.</summary>
    public void UpdateInfo(JObject json)
    {
        Level = new PetLevel(json["Level"].OptInt(1), json["Exp"].OptInt(0));
        Status = json["PetStatus"].OptEnum(PetStatus.Wild);
        bool isMutated = Status == PetStatus.Mutation;
        (Data.Prefab, Data.Icon) = isMutated ? (Kind.ModelName + "_m", Kind.MutationIcon) : (Kind.ModelName, Kind.NormalIcon);
        EquipmentId = json["Equipment"].OptInt(0);
        Energy_Max = json["Energy"].OptInt(0);
        WashingCount = json["WashingCount"].OptInt(0);
        for (var quality = QualityType.Life; quality <= QualityType.Growth; quality++)
        {
            var value = json[quality.ToString()].OptObject();
            SetQuality(value["Value"].OptFloat(0), value["MaxValue"].OptFloat(0), value["Upper"].OptInt(0), quality);
        }
        UpdateSkillList(json["Skill"].GetArray());
        UpdateAmuletinfo(json["Amulet"].GetObject());
        UpdateWashData(json["WashData"].GetObject());
        PetEnergy = new(Energy_Max, Client.Pet.PetRestoreTime);
        PetEnergy.Init(json["PetEnergy"].OptObject());
    }

    public void UpdateWashData(JObject? json)
    {
        WashingData = json is null ? null : new(json, Data.ID);
        if (WashingData is { } drawn) AddTheRest(drawn);
    }

    /// <summary>What saving the last washing would make of it now; null when there is nothing to save.</summary>
    public PetInfo? GetWashed()
    {
        if (WashingData is not { IsSave: false } drawn) return null;
        AddTheRest(drawn);
        return drawn.petInfo;
    }

    /// <summary>Orders pets, the highest level first.</summary>
    public virtual int CompareTo(object? other) =>
        other is not PetInfo pet ? 0 : pet.Level.Level != Level.Level ? pet.Level.Level.CompareTo(Level.Level)
            : pet.PetBattlePoint.CompareTo(PetBattlePoint);

    // What wasn't washed stays as it is, also when it has grown since.
    void AddTheRest(PetWashingData drawn)
    {
        var pet = drawn.petInfo;
        pet.Data.Name = Data.Name;
        if (drawn.Option == WashingOption.QualityOnly) pet.learned = learned;
        if (drawn.Option == WashingOption.SkillOnly)
            for (var quality = QualityType.Life; quality <= QualityType.Growth; quality++)
            {
                var (value, most, upper) = GetQuality(quality);
                pet.SetQuality(value, most, upper, quality);
            }
        pet.Wear(AmuletInfo);
    }
}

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
        OnChange += static (old, now) => Client.EventMgr.Send(new PetEnergyChanged(old, now));
}

/// <summary>What washing has drawn for a pet.</summary>
public sealed class PetWashingData
{
    public PetWashingData(JObject json, int petID)
    {
        IsSave = json["IsSave"].OptBool(false);
        Option = json["Option"].OptEnum(WashingOption.None);
        petInfo = new() { Data = Client.Pet.PetDatas[petID].Clone() };
        petInfo.UpdateInfo(json);
    }

    /// <summary>Whether the pet has taken it.</summary>
    public bool IsSave { get; set; }
    public WashingOption Option { get; }
    public PetInfo petInfo { get; }
}
