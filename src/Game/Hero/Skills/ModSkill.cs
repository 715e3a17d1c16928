using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModSkill Skill => Find<ModSkill>();
}

/// <summary>All skills of the game data, and those that heroes have together.</summary>
public sealed partial class ModSkill : ClientModule
{
    readonly OrderedDictionary<int, SkillData> skillList = [];
    readonly OrderedDictionary<int, ComboSkillData> comboSkillDatas = [];
    readonly SortedList<int, ComboSkillLevelData> comboSkillLevelDatas = [];

    /// <summary>Stands for a missing skill.</summary>
    public SkillData NullSkill { get; } = SkillData.CreateDefault();

    /// <summary>The skill of this number, or null.</summary>
    public SkillData? this[int skillID] => skillList.GetValueOrDefault(skillID);

    /// <summary>The skill of this number; <see cref="NullSkill"/>, and a line in the log, when there is none.</summary>
    public SkillData Find(int skillID)
    {
        if (skillList.TryGetValue(skillID, out var skill)) return skill;
        if (skillID != 0) Log.Error($"Skill {skillID} not exist!");
        return NullSkill;
    }

    public IEnumerator<SkillData> GetEnumerator() => skillList.Values.GetEnumerator();

    /// <summary>The feature that lets players raise skills.</summary>
    public SystemFunc? GetUpgradeFunc() => Client.FuncMgr.GetFunc("Hero.UpgradeSkill");

    public override void InitData(DbAccess db)
    {
        db.ReadTable("HeroSkill", "ID", skillList, static row => new(row));
        db.ReadTable("ComboSkillLevel", "Level", comboSkillLevelDatas, static row => new(row));
        db.ReadTable("ComboSkill", "ID", comboSkillDatas, static row => new(row));
    }

    public override void ResetData()
    {
        skillList.Clear();
        comboSkillDatas.Clear();
        comboSkillLevelDatas.Clear();
    }
}
