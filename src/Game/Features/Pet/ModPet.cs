using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModPet Pet => Find<ModPet>();
}

/// <summary>All pets of the game data, and the player's with their eggs, equipment and amulets.</summary>
public sealed partial class ModPet : ClientModule
{
    public const string UIAlasName = "UI_Atlas_Menu";
    public const string PetAtlasName = "UI_Atlas_Pet";

    // Skills borrow the frames of items' qualities.
    const int NoFrame = 0, NormalFrame = 1, SeniorFrame = 4, ExclusiveFrame = 5;

    public OrderedDictionary<int, PetData> PetDatas { get; } = [];
    public OrderedDictionary<int, PetSkillData> SkillDatas { get; } = [];
    public List<PetSkillData> NormalSKillDatas { get; } = [];
    public List<PetSkillData> SeniorSkillDatas { get; } = [];
    public OrderedDictionary<int, PetEquipData> PetEquipDatas { get; } = [];

    /// <summary>The experience since level 1 at which each level is complete.</summary>
    public SortedList<int, int> PetLevels { get; } = [];
    public int PetMaxLevel => PetLevels.Count == 0 ? 0 : PetLevels.Keys[^1];

    public OrderedDictionary<int, AmuletData> AmuletDatas { get; } = [];

    /// <summary>How amulets are made into better ones; screens go by the order.</summary>
    public List<AmuletMerge> AmuletMerges { get; } = [];

    /// <summary>The pet of this number, or null.</summary>
    public PetData? this[int petID] => PetDatas.GetValueOrDefault(petID);

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Pet");

    /// <summary>A pet skill by its own number, and by that of the skill; null when there is none.</summary>
    public SkillData? GetSkill(int petSkillID) => SkillDatas.GetValueOrDefault(petSkillID)?.SkillData;
    public PetSkillData? GetPetSkill(int skillID) => SkillDatas.Values.FirstOrDefault(skill => skill.SkillData.ID == skillID);

    /// <summary>The skills that suit a pet.</summary>
    public List<PetSkillData> GetRecommendSkills(PetData petData) =>
        [.. SkillDatas.Values.Where(skill => skill.RecommendType == petData.RecommendType)];

    /// <summary>The frame for a skill's number; below 0 for no skill.</summary>
    public SpriteData GetPetSkillIconSpriteByData(int skillID) =>
        Frame(skillID < 0 ? NoFrame : GetPetSkill(skillID)?.Rating switch { 0 => NormalFrame, 1 => SeniorFrame, _ => ExclusiveFrame });

    /// <summary>The frame for a grade.</summary>
    public SpriteData GetPetSkillIconSprite(int rating) =>
        Frame(rating switch { 0 => NormalFrame, 1 => SeniorFrame, 2 => ExclusiveFrame, _ => NoFrame });

    public override void InitData(DbAccess db)
    {
        db.ReadTable("PetSkill", "PetSkillID", SkillDatas, static row => new(row));
        NormalSKillDatas.AddRange(SkillDatas.Values.Where(static skill => skill.Rating == 0));
        SeniorSkillDatas.AddRange(SkillDatas.Values.Where(static skill => skill.Rating == 1));
        db.ReadTable("Pet", "ID", PetDatas, static row => new(row));
        db.ReadTable("PetEquip", "ID", PetEquipDatas, static row => new(row));
        db.ReadTable("PetLevel", "Level", PetLevels, static row => row.GetValue<int>("Exp"));
        db.ReadTable("Amulet", "ID", AmuletDatas, static row => new(row));
        for (var row = db.ReadFullTable("AmuletMerge"); row.Read();) AmuletMerges.Add(new(row));
    }

    public override void ResetData()
    {
        PetDatas.Clear();
        SkillDatas.Clear();
        NormalSKillDatas.Clear();
        SeniorSkillDatas.Clear();
        PetEquipDatas.Clear();
        PetLevels.Clear();
        AmuletDatas.Clear();
        AmuletMerges.Clear();
    }

    public override void ResetInfo()
    {
        PetInfos.Clear();
        PetEquipInfos.Clear();
        AmuletInfos.Clear();
        CurrentHatchID = 0;
        HatchStartTime = 0;
    }

    static SpriteData Frame(int number) => new() { AtlasName = UIAlasName, SpriteName = UIData.RuneStoneFrameName + number };
}
