namespace GameClient;

/// <summary>The player's own of the skills that heroes have together.</summary>
public sealed class ComboSkillInfo
{
    public ComboSkillInfo(ComboSkillData data, int level, int exp)
    {
        Data = data;
        Skill = new(null, data.Skill, 0) { Level = level };
        Level = new(data.GetHeroDatas(), level, exp);
        Level.OnLevelChange += (_, now) => Skill.Level = now;
    }

    public ComboSkillInfo(int comboID, int level, int exp)
        : this(Client.Skill.GetComboSkillData(comboID) ?? throw new KeyNotFoundException($"ComboSkill {comboID} not exist!"),
            level, exp) { }

    /// <summary>Reads {"Level", "Exp"}; the name of the member is the skill's number.</summary>
    public ComboSkillInfo(JObject json) : this(int.Parse(json.Name!), json["Level"].AsInt(), json["Exp"].AsInt()) { }

    public ComboSkillData Data { get; }

    /// <summary>What it does; always at the level of <see cref="Level"/>.</summary>
    public SkillInfo Skill { get; }

    public ComboSkillLevel Level { get; }

    /// <summary>Begins a choice of soul stones to raise it with.</summary>
    public ComboSkillIntensifier GetIntensifier() => new(this);
}

/// <summary>How far such a skill is; its heroes limit how far it can get.</summary>
public sealed class ComboSkillLevel(List<HeroData> heros, int level, int exp) : LevelModel(level, exp)
{
    readonly List<HeroData> heroList = heros;
    int _maxLevel = 1;

    /// <summary>How far its heroes let it get by now. Looked up each time, so that nothing has to listen to heroes.</summary>
    public override int MaxLevel
    {
        get
        {
            RefreshMaxLv(0, 0);
            return _maxLevel;
        }
    }

    /// <summary>What the next level takes; null at the last.</summary>
    public ComboSkillLevelData? NextLevelData => IsLastLevel ? null : Client.Skill.GetIntensifyData().GetValueOrDefault(Level + 1);
    public bool IsFinalMaxLevel => NextLevelData is null && IsMaxLevel;

    /// <summary>"3级", and what comes next: "4级" or "满级".</summary>
    public string DisplayNowLevel => $"{Level}级";
    public string DisplayNextLevel => IsLastLevel ? "满级" : $"{Level + 1}级";

    bool IsLastLevel => Level >= Client.Skill.GetIntensifyData().Count;

    public override int GetExpByLevel(int level)
    {
        if (Client.Skill.GetIntensifyData().TryGetValue(level, out var data)) return data.Exp;
        Log.Error($"ComboSkill level {level} not exist!");
        return 0;
    }

    /// <summary>Looks how far its heroes let it get. The limit never sinks.</summary>
    public void RefreshMaxLv(int old, int now)
    {
        foreach (var (level, data) in Client.Skill.GetIntensifyData())
        {
            if (!data.CanUpgrade(heroList)) break;
            _maxLevel = level;
        }
    }
}
