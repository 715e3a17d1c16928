namespace GameClient;

/// <summary>A hero's own piece of exclusive equipment.</summary>
public sealed class ExclusiveEquipInfo
{
    /// <summary>Reads {"ID", "Level", "Exp", "Break"}.</summary>
    public ExclusiveEquipInfo(JObject json)
    {
        int id = json["ID"].OptInt(0);
        if (Client.Exclusive[id] is not { } data)
        {
            Log.Error($"不存在此武器! ID:{id}");
            return;
        }
        Data = data;
        Time = json["Break"].OptInt(0);
        Level = new(json["Level"].OptInt(0), json["Exp"].OptInt(0), Time, id);
    }

    /// <summary>What the game data say of it; null when they don't know it, and then nothing else is there.</summary>
    public ExclusiveEquipData Data { get; } = null!;
    public ExclusiveEquipLevel Level { get; } = null!;

    /// <summary>How often it was broken through.</summary>
    public int Time { get; set; }
    public bool CanBreak => Time < Data.BreakTime;

    public SkillData SkillData => Data.ExclusiveSkillData;

    /// <summary>What it adds at its level.</summary>
    public PrimaryAttr Attr => Data.Attr + Data.SubAttr * Level.Level;
    public ExtraBuff Buff => Data.Buff + Data.SubBuff * Level.Level;

    public void CalculateAttr(PrimaryAttr basic, PrimaryAttr extra, int level, out PrimaryAttr final) => final = basic + extra * level;
    public void CalculateExtraBuff(ExtraBuff basic, ExtraBuff extra, int level, out ExtraBuff final) => final = basic + extra * level;
}

/// <summary>Its level; each break lets it get further.</summary>
public sealed class ExclusiveEquipLevel(int level, int exp, int breakTime, int equipID) : LevelModel(level, exp)
{
    public int ID { get; } = equipID;
    public int BreakTime { get; set; } = breakTime;

    public override int MinLevel => 0;
    public override int MaxLevel => LimitAfter(BreakTime);

    /// <summary>The highest level after one more break.</summary>
    public int NextMaxLevel => LimitAfter(BreakTime + 1);

    /// <summary>What the next level takes.</summary>
    public List<ItemAmount> Consume => Client.Exclusive.ExclusiveLevelDatas[Level].Consume;

    public override int GetExpByLevel(int level) => Client.Exclusive.ExclusiveLevelDatas.GetValueOrDefault(level)?.Exp ?? 0;

    int LimitAfter(int breaks) => Client.Exclusive[ID]!.BasicLevelLimit + Client.Exclusive[ID]!.LevelLimit[breaks];
}
