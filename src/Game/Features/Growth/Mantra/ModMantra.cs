using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModMantra Mantra => Find<ModMantra>();
}

/// <summary>A mantra with the skills that it teaches.</summary>
public sealed class MantraData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string Name { get; } = row.GetValue<string>("Name");
    public string Description { get; } = row.GetValue<string>("Description");
    public List<SkillData> Buffs { get; } = [.. row.Integers("Buffs").Select(Client.Skill.Find)];
}

/// <summary>What a level of mantras and of their skills takes.</summary>
public sealed class MantraLevelData(SqlReader row)
{
    public int Level { get; } = row.GetValue<int>("Level");

    /// <summary>The experience since level 0 at which a mantra completes it.</summary>
    public int MantraExp { get; } = row.GetValue<int>("MantraExp");

    /// <summary>The soul stones that raise a skill to the next.</summary>
    public int BuffLevel { get; } = row.GetValue<int>("BuffLevel");

    /// <summary>The gems that raise a mantra to the next.</summary>
    public int GemCost { get; } = row.GetValue<int>("GemCost");
}

/// <summary>The mantras, which are the same for all heroes.</summary>
public sealed class ModMantra : ClientModule
{
    public OrderedDictionary<int, MantraData> MantraDatas { get; } = [];
    public SortedList<int, MantraLevelData> MantraLevelDatas { get; } = [];

    /// <summary>The mantra of this number, or null.</summary>
    public MantraData? this[int id] => GetMantraData(id);
    public MantraData? GetMantraData(int id) => MantraDatas.GetValueOrDefault(id);

    public IEnumerator<MantraData> GetEnumerator() => MantraDatas.Values.GetEnumerator();
    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("Hero.Mantra");
    public MantraLevelData? GetLevelData(int level) => MantraLevelDatas.GetValueOrDefault(level);
    public SortedList<int, MantraLevelData> GetIntensifyData() => MantraLevelDatas;

    /// <summary>How many levels there are; the first is 0.</summary>
    public int GetMantranMaxLevel() => MantraLevelDatas.Count;

    public override void InitData(DbAccess db)
    {
        db.ReadTable("Mantra", "ID", MantraDatas, static row => new(row));
        db.ReadTable("MantraLevel", "Level", MantraLevelDatas, static row => new(row));
    }

    public override void ResetData()
    {
        MantraDatas.Clear();
        MantraLevelDatas.Clear();
    }
}
