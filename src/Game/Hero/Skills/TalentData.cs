using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A talent as the game data describe it: what it adds to a hero's attributes, as amounts and in percent.</summary>
public sealed class TalentData
{
    /// <summary>The one that stands for no talent.</summary>
    public TalentData() { }

    /// <summary>Reads a row of the table "HeroTalent".</summary>
    public TalentData(SqlReader row)
    {
        ID = row.GetValue<int>("ID");
        Name = row.GetValue<string>("Name");
        Icon = row.Sprite("Icon");
        (BaseAttr, PercentAttr) = row.PrimaryAttrs(AttributeCells.Kind);
        (BaseBuff, PercentBuff) = row.ExtraBuffs(AttributeCells.Kind);
    }

    public int ID { get; }
    public string Name { get; } = "";
    public SpriteData Icon { get; } = new();
    public PrimaryAttr BaseAttr { get; }
    public PrimaryAttr PercentAttr { get; }
    public ExtraBuff BaseBuff { get; }
    public ExtraBuff PercentBuff { get; }
}

/// <summary>What a level of talents of one quality is worth and takes.</summary>
public sealed class TalentLevelData(SqlReader row)
{
    public int Rating { get; } = row.GetValue<int>("Rating");
    public int Level { get; } = row.GetValue<int>("Level");

    /// <summary>The factors of quality and level.</summary>
    public float RkRatio { get; } = row.Numbers("Rkratio")[0];
    public float LvRatio { get; } = row.Numbers("Lvratio")[0];

    /// <summary>The soul material for the next level, and all spent until here.</summary>
    public int Upgrade { get; } = row.GetValue<int>("Upgrade");
    public int Total { get; } = row.GetValue<int>("Total");

    public SpriteData Frame { get; } = row.Sprite("Frame");
}
