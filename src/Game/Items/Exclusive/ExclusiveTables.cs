using OrvPlugin.Data.SQLite;
using OrvPlugin.UI;

namespace GameClient;

/// <summary>A piece of equipment made for one hero alone.</summary>
public sealed class ExclusiveEquipData
{
    /// <summary>Reads a row of the table "ExclusiveEquipment".</summary>
    public ExclusiveEquipData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        HeroID = row.GetValue<int>("HeroID");
        Name = row.GetValue<string>("Name");
        Icon = row.Sprite("Icon");
        BigIcon = row.Sprite("BigIcon");
        Description = row.GetValue<string>("Description");
        BasicLevelLimit = row.GetValue<int>("BasicLevelLimit");
        BreakTime = row.GetValue<int>("BreakTime");
        LevelLimit = [.. row.Integers("LevelLimit")];
        ExclusiveSkillID = row.GetValue<int>("ExclusiveSkillID");
        ExclusiveSkillData = Client.Exclusive.ExclusiveSkillDatas[ExclusiveSkillID];
        (Attr, SubAttr) = row.PrimaryAttrs(AttributeCells.Pair);
        (Buff, SubBuff) = row.ExtraBuffs(AttributeCells.Pair);
    }

    public int ID { get; }
    public int HeroID { get; }
    public string Name { get; }
    public SpriteData Icon { get; }
    public SpriteData BigIcon { get; }

    /// <summary>The weapon as its hero holds it.</summary>
    public Image Weapon => Portrait.OfWeapon(Client.Hero[HeroID]!.Model);
    public string Description { get; }

    /// <summary>The highest level at first, and how much more there is after each break.</summary>
    public int BasicLevelLimit { get; }
    public List<int> LevelLimit { get; }

    /// <summary>How often it can be broken through.</summary>
    public int BreakTime { get; }

    /// <summary>The skill that takes the place of one of the hero's.</summary>
    public int ExclusiveSkillID { get; }
    public SkillData ExclusiveSkillData { get; }

    /// <summary>What it adds at level 0, and how much more with each level.</summary>
    public PrimaryAttr Attr { get; }
    public PrimaryAttr SubAttr { get; }
    public ExtraBuff Buff { get; }
    public ExtraBuff SubBuff { get; }
}

/// <summary>The better form of a hero's skill; its number is that of the skill whose place it takes.</summary>
public sealed class ExclusiveSkillData(SqlReader row) : SkillData(row)
{
    /// <summary>Its own number.</summary>
    public int ExclusiveID { get; } = row.GetValue<int>("SkillID");
}

/// <summary>What raising exclusive equipment by a level takes.</summary>
public sealed class ExclusiveLevelData(SqlReader row)
{
    public int Level { get; } = row.GetValue<int>("Level");

    /// <summary>The experience since level 0 at which it is complete.</summary>
    public int Exp { get; } = row.GetValue<int>("Exp");
    public List<ItemAmount> Consume { get; } = row.ItemAmounts("Item{0}_ID", "Item{0}_Amount", 1, 2);
}

/// <summary>What forging exclusive equipment takes, or breaking it through once more.</summary>
public sealed class ExclusiveBreakData(SqlReader row)
{
    public int EquipID { get; } = row.GetValue<int>("ID");

    /// <summary>0 for forging, then the count of the break.</summary>
    public int Time { get; } = row.GetValue<int>("Time");
    public List<ItemAmount> Materials { get; } = row.ItemAmounts("MatItem{0}_ID", "MatItem{0}_Amount", 1, 4);
}
