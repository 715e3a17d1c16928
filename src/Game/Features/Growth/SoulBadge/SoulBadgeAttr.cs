using System.Globalization;

namespace GameClient;

/// <summary>The attributes that soul badges raise.</summary>
public enum SoulBadgeAttrType { Life, PArmor, MArmor, PAttack, MAttack, ExtraDamage, ExtraDeDamage, ExtraLife }

/// <summary>A line about an attribute of a badge, as screens show it.</summary>
public interface IBadgeAttributeDescInfo
{
    string? GetName();
    string GetCurValue();

    /// <summary>Null at the highest level.</summary>
    string? GetNextLevelValue();
    bool IsUnlock();
    int UnlockLevel();

    /// <summary>Whether the value is an amount and no percentage.</summary>
    bool IsFixed();

    /// <summary>Whether it comes at certain levels only.</summary>
    bool IsExtra();
}

/// <summary>The line of one attribute: at the badge's level, or at the level that brings it.</summary>
public sealed class SoulBadgeAttr : IBadgeAttributeDescInfo
{
    public SoulBadgeAttr(int level, bool isFixed, SoulBadgeAttrType attrType)
    {
        Level = level;
        this.isFixed = isFixed;
        AttrType = attrType;
    }

    public SoulBadgeAttr(SoulBadgeInfo badge, int level, SoulBadgeAttrType attrType) : this(level, false, attrType) => info = badge;

    public SoulBadgeAttrType AttrType { get; }
    public int Level { get; }
    public bool isFixed { get; set; }
    public SoulBadgeInfo? info { get; set; }

    /// <summary>Only the one of its own type counts.</summary>
    public float Life, PArmor, MArmor, PAttack, MAttack, ExtraDamage, ExtraDeDamage, ExtraLife;

    public string? GetName() => AttrType switch
    {
        SoulBadgeAttrType.Life => "基础生命",
        SoulBadgeAttrType.PArmor => "物理护甲",
        SoulBadgeAttrType.MArmor => "法术护甲",
        SoulBadgeAttrType.PAttack => "物理攻击",
        SoulBadgeAttrType.MAttack => "法术攻击",
        SoulBadgeAttrType.ExtraDamage => "额外增伤",
        SoulBadgeAttrType.ExtraDeDamage => "额外减伤",
        SoulBadgeAttrType.ExtraLife => "额外生命值",
        _ => null,
    };

    public string GetCurValue() => Write(Value);
    public string? GetNextLevelValue() =>
        info is not null && Client.SoulBadge.GetData(info.CareerId, Level + 1) is { } next ? Write(next.GetNextLevelValue(AttrType)) : null;
    public bool IsUnlock() => info is not null && info.Level >= Level;
    public int UnlockLevel() => Level;
    public bool IsFixed() => isFixed;
    public bool IsExtra() => AttrType >= SoulBadgeAttrType.ExtraDamage;

    /// <summary>Takes what a level of badges adds to its attribute: the amount, or else the percentage.</summary>
    public void SetValue(SoulBadgeData data)
    {
        var (amount, percent) = data.GetValue(AttrType);
        isFixed = amount > 0;
        Value = isFixed ? amount : percent;
    }

    /// <summary>A line for another badge with the same extra values.</summary>
    public SoulBadgeAttr Clone() =>
        new(Level, isFixed, AttrType) { ExtraLife = ExtraLife, ExtraDamage = ExtraDamage, ExtraDeDamage = ExtraDeDamage };

    /// <summary>The value of its own type.</summary>
    internal ref float Value
    {
        get
        {
            switch (AttrType)
            {
                case SoulBadgeAttrType.Life: return ref Life;
                case SoulBadgeAttrType.PArmor: return ref PArmor;
                case SoulBadgeAttrType.MArmor: return ref MArmor;
                case SoulBadgeAttrType.PAttack: return ref PAttack;
                case SoulBadgeAttrType.MAttack: return ref MAttack;
                case SoulBadgeAttrType.ExtraDamage: return ref ExtraDamage;
                case SoulBadgeAttrType.ExtraDeDamage: return ref ExtraDeDamage;
                default: return ref ExtraLife;
            }
        }
    }

    static string Write(float value) => value.ToString(CultureInfo.InvariantCulture);
}
