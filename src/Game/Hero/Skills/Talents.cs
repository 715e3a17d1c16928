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

public enum TalentUpgradeState { MaxLevel, SoulStoneFull, NoSoulStone, CanUpgrade }

/// <summary>One of a hero's three talents.</summary>
public sealed class TalentInfo(HeroInfo hero, TalentData data, int rating, int index)
{
    public TalentInfo(HeroInfo hero, int talentID, int rating, int index) : this(hero, Client.Talent.Find(talentID), rating, index) { }

    public HeroInfo Hero { get; } = hero;

    /// <summary>Its place, 0 to 2.</summary>
    public int Index { get; internal set; } = index;

    public TalentData Data { get; } = data;

    /// <summary>Its quality.</summary>
    public int Rating { get; } = rating;

    /// <summary>0 while it is locked.</summary>
    public int Level { get; private set; }

    public NotifyMark? NotifyMark { get; private set; }
    public bool Unlocked => Data.ID != 0 && Level > 0;
    public TalentLevelData? LevelData => Client.Talent.GetLevelData(Rating, Level);

    /// <summary>How far the hero's rank lets it get.</summary>
    public int MaxLevel => Hero.Rank.Data.TalentMaxLevel;
    public bool IsMaxLevel => Level >= MaxLevel;
    public int UpgradeSoulStoneCost => LevelData?.Upgrade ?? 0;
    public bool CanUpgrade => GetUpgradeState() == TalentUpgradeState.CanUpgrade;

    /// <summary>What it adds at its quality and level.</summary>
    public PrimaryAttr BaseAttr => throw new NotImplementedException();
    public PrimaryAttr PercentAttr => throw new NotImplementedException();
    public ExtraBuff BaseBuff => throw new NotImplementedException();
    public ExtraBuff PercentBuff => throw new NotImplementedException();

    /// <summary>The soul material that comes back when it is replaced.</summary>
    public int ResetReturnPowder => throw new NotImplementedException();

    /// <summary>What it adds, in one line.</summary>
    public string attrName => throw new NotImplementedException();

    /// <summary>Whether it keeps a red dot.</summary>
    public bool NotifyEnabled { get => NotifyMark is not null; set => throw new NotImplementedException(); }

    /// <summary>Sets the level, as far as the hero's rank allows.</summary>
    public void SetLevel(int level) => throw new NotImplementedException();

    /// <summary>Lowers the level to what the hero's rank allows.</summary>
    public void CheckLevel() => throw new NotImplementedException();

    public TalentUpgradeState GetUpgradeState() => throw new NotImplementedException();
    public void Upgrade(Action<bool>? onDone) => throw new NotImplementedException();

    /// <summary>What it adds, with its numbers in a color.</summary>
    public string GetDetail(string baseColor) => throw new NotImplementedException();

    /// <summary>Lights or puts out its red dot.</summary>
    public void CheckModify() => throw new NotImplementedException();
}
