using System.Globalization;
using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A skill as the game data describe it.</summary>
public class SkillData
{
    readonly List<float?> effectParamsA = [], effectParamsB = [];

    /// <summary>Reads a row of the table "HeroSkill".</summary>
    public SkillData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Icon = row.Sprite("Icon");
        Description = row.GetValue<string>("Description");
        MaxLevel = row.GetValue<int>("MaxLevel");
        (UpgradeGoldCost_a, UpgradeGoldCost_b) = row.Integers("UpgradeGoldCost") is [var first, var growth, ..]
            ? (first, growth) : throw new FormatException($"UpgradeGoldCost of the skill {ID} has to be two numbers");
        switch (row.Numbers("CDTime"))
        {
            case [var time]: CDTime = time; break;
            case [var time, var damping]:
                CDTime = time;
                CDTimeDamping = damping;
                break;
            default: Log.Error($"技能参数个数错误：{Name}{ID}"); break;
        }
        Initiative = row.GetValue<bool>("Initiative");
        IsGameSkill = row.GetValue<bool>("IsGameSkill");
        IsShowInGame = row.GetValue<bool>("IsShowInGame");
        Prefab = row.GetValue<string>("Prefab");
        PEarnings = row.GetValue<float>("PEarnings");
        MEarnings = row.GetValue<float>("MEarnings");
        foreach (string entry in row.GetValue<string>("EffectParam").Split('_')) AddEffectParam(entry, row);
    }

    SkillData() { }

    public int ID { get; }
    public string Name { get; } = "";
    public SpriteData Icon { get; } = new();

    /// <summary>Its text, where "$1" stands for the first effect parameter.</summary>
    public string Description { get; } = "";

    public int MaxLevel { get; }

    /// <summary>The gold for the first level-up, and how much more each further one costs.</summary>
    public int UpgradeGoldCost_a { get; }
    public int UpgradeGoldCost_b { get; }

    /// <summary>The cooldown in seconds, and how it changes with each level.</summary>
    public float CDTime { get; internal set; }
    public float CDTimeDamping { get; internal set; }

    /// <summary>Whether it is used, and doesn't work by itself.</summary>
    public bool Initiative { get; }

    /// <summary>Whether it works in battles only and leaves the hero's attributes alone.</summary>
    public bool IsGameSkill { get; }

    /// <summary>Whether battles show its picture when the player has it as a bonus.</summary>
    public bool IsShowInGame { get; }

    /// <summary>What a battle creates for it; for passive skills what they do to the attributes.</summary>
    public string Prefab { get; set; } = "";

    /// <summary>How much of the physical and of the magic attack goes into it.</summary>
    public float PEarnings { get; }
    public float MEarnings { get; }

    /// <summary>Whether it stands for no skill.</summary>
    public bool IsNullSkill => ID == 0;

    internal AttributeKeyword[] Keywords => field ??= AttributeKeyword.Parse(Prefab);

    /// <summary>Makes the skill that stands for none.</summary>
    public static SkillData CreateDefault() => new();

    public int GetEffectParamCount() => effectParamsA.Count;

    /// <summary>An effect parameter at a level; null when it has none there.</summary>
    public float? GetEffectParam(int index, int level) => index >= effectParamsA.Count ? null
        : effectParamsA[index] + effectParamsB[index] * (Math.Max(1, Math.Min(level, MaxLevel)) - 1);

    /// <summary>Its text at a level.</summary>
    public string GetDescription(int level = 1) => Describe(index => GetEffectParam(index, level));

    internal string Describe(Func<int, float?> effectParam)
    {
        string text = Description;
        for (int i = 1; i <= GetEffectParamCount(); i++)
            text = text.Replace($"${i}", (effectParam(i - 1) ?? 0).ToString("0.##", CultureInfo.InvariantCulture));
        return text;
    }

    void AddEffectParam(string entry, SqlReader row)
    {
        if (entry.Length == 0)
        {
            effectParamsA.Add(null);
            effectParamsB.Add(null);
            return;
        }
        string[] parts = entry.Split('|');
        if (parts.Length != 2) Log.Error($"SkillParam incorrect! ID={ID} Param={row.GetValue<string>("EffectParam")}");
        effectParamsA.Add(float.Parse(parts[0], CultureInfo.InvariantCulture));
        effectParamsB.Add(float.Parse(parts[1], CultureInfo.InvariantCulture));
    }
}
