namespace GameClient;

/// <summary>A skill at a level: what it is worth there, and what it does to a fighter's attributes.</summary>
public class BuffInfo(SkillData data, int level)
{
    public BuffInfo(SkillData data) : this(data, 1) { }

    public BuffInfo(int skillID) : this(Client.Skill.Find(skillID), 1) { }

    /// <summary>Reads {"ID", "Level"}.</summary>
    public BuffInfo(JObject json) : this(Client.Skill.Find(json["ID"].AsInt()), json["Level"].AsInt()) { }

    public SkillData Data { get; set; } = data;
    public int Level { get; set; } = level;

    /// <summary>An effect parameter at this level; null when it has none there.</summary>
    public virtual float? GetEffectParam(int index) => Data.GetEffectParam(index, Level);

    public int GetEffectParamCount() => Data.GetEffectParamCount();

    /// <summary>The skill's text at this level.</summary>
    public string GetDescription() => Data.Describe(GetEffectParam);

    /// <summary>Changes a fighter's attributes as the skill says; battle skills leave them alone.</summary>
    public void ApplySkillAttr(ref PrimaryAttr attr, ref ExtraBuff buff)
    {
        if (Data.IsGameSkill || Data.Keywords.Length == 0 || GetEffectParam(0) is not { } value) return;
        foreach (var keyword in Data.Keywords) keyword.Apply(value, ref attr, ref buff);
    }
}
