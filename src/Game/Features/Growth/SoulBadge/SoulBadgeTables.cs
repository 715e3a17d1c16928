using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>All that a soul badge adds at one of its levels.</summary>
public sealed class SoulBadgeData
{
    /// <summary>Reads a row of the table "SoulBadge".</summary>
    public SoulBadgeData(SqlReader row)
    {
        BadgeType = row.GetValue<int>("BadgeType");
        Level = row.GetValue<int>("Level");
        Name = row.GetValue<string>("Name");
        Icon = row.Sprite("Icon");
        (BaseAttr, PercentAttr) = row.PrimaryAttrs(AttributeCells.Kind, 5);
        var (life, lifePercent) = AttributeCells.Kind(row, "ExtraLife");
        SpecialBaseAttr = new() { Life = life };
        SpecialPercentAttr = new() { Life = lifePercent };
        var (damage, damagePercent) = AttributeCells.Kind(row, "ExtraDamage");
        var (deDamage, deDamagePercent) = AttributeCells.Kind(row, "ExtraDeDamage");
        SpecialBaseBuff = new() { ExtraDamage = damage, ExtraDeDamage = deDamage };
        SpecialPercentBuff = new() { ExtraDamage = damagePercent, ExtraDeDamage = deDamagePercent };
    }

    /// <summary>1 to 3, by the hero's career.</summary>
    public int BadgeType { get; }
    public int Level { get; }
    public string Name { get; }
    public SpriteData Icon { get; }
    public PrimaryAttr BaseAttr { get; }
    public PrimaryAttr PercentAttr { get; }

    /// <summary>What comes on top of everything else.</summary>
    public PrimaryAttr SpecialBaseAttr { get; }
    public PrimaryAttr SpecialPercentAttr { get; }
    public ExtraBuff SpecialBaseBuff { get; }
    public ExtraBuff SpecialPercentBuff { get; }

    /// <summary>The value of one attribute, whether amount or percentage.</summary>
    public float GetNextLevelValue(SoulBadgeAttrType attrType) =>
        GetValue(attrType) is var (amount, percent) && amount > 0 ? amount : percent;

    /// <summary>What it adds to one attribute: an amount, or else a percentage.</summary>
    internal (float Amount, float Percent) GetValue(SoulBadgeAttrType attrType) => attrType switch
    {
        SoulBadgeAttrType.Life => (BaseAttr.Life, PercentAttr.Life),
        SoulBadgeAttrType.PArmor => (BaseAttr.PArmor, PercentAttr.PArmor),
        SoulBadgeAttrType.MArmor => (BaseAttr.MArmor, PercentAttr.MArmor),
        SoulBadgeAttrType.PAttack => (BaseAttr.PAttack, PercentAttr.PAttack),
        SoulBadgeAttrType.MAttack => (BaseAttr.MAttack, PercentAttr.MAttack),
        SoulBadgeAttrType.ExtraDamage => (SpecialBaseBuff.ExtraDamage, SpecialPercentBuff.ExtraDamage),
        SoulBadgeAttrType.ExtraDeDamage => (SpecialBaseBuff.ExtraDeDamage, SpecialPercentBuff.ExtraDeDamage),
        SoulBadgeAttrType.ExtraLife => (SpecialBaseAttr.Life, SpecialPercentAttr.Life),
        _ => default,
    };
}

/// <summary>What raising soul badges to a level takes.</summary>
public sealed class SoulBadgeMaterial(SqlReader row)
{
    public const int MaterialNumber = 2;

    public int Level { get; } = row.GetValue<int>("Level");
    public int GoldAmount { get; } = row.GetValue<int>("Gold");
    public List<ItemAmount> Materials { get; } = row.ItemAmounts("ItemID_{0}", "ItemAmount_{0}", 1, MaterialNumber);
}
