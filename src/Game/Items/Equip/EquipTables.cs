using OrvPlugin.Data.SQLite;

namespace GameClient;

/// <summary>A kind of equipment; each has its place on a hero.</summary>
public sealed class EquipType
{
    public EquipType(int id, string name)
    {
        ID = id;
        Name = name;
    }

    /// <summary>Reads a row of the table "EquipType".</summary>
    public EquipType(SqlReader row) : this(row.GetValue<int>("ID"), row.GetValue<string>("Name"))
    {
        EqIndex = row.GetValue<int>("EqIndex");
        Defuse = row.GetValue<float>("Defuse");
    }

    public int ID { get; }
    public string Name { get; }

    /// <summary>The place, 0 to 5.</summary>
    public int EqIndex { get; }

    /// <summary>How much its kind counts in the experience it gives to another piece.</summary>
    public float Defuse { get; }
}

/// <summary>A quality of equipment.</summary>
public sealed class EquipRating(SqlReader row)
{
    public int Rating { get; } = row.GetValue<int>("Rating");
    public string Name { get; } = row.GetValue<string>("Name");

    /// <summary>The stones of the next quality that it takes to get there.</summary>
    public int RankUpdate { get; } = row.GetValue<int>("RankUpdate");

    /// <summary>How much it counts in the experience that a piece gives to another.</summary>
    public float defuse { get; } = row.GetValue<float>("Defuse");

    /// <summary>Whether no piece can be raised to it.</summary>
    public bool LockUpgrade { get; } = row.GetValue<bool>("LockUpgrade");
}

/// <summary>Where equipment comes from.</summary>
public sealed class EquipDropData(SqlReader row)
{
    public int ID { get; } = row.GetValue<int>("ID");
    public string DropDesc { get; } = row.GetValue<string>("DropDesc");

    /// <summary>Why it can't be made.</summary>
    public string NoBuildDesc { get; } = row.GetValue<string>("NoBuildDesc");
    public bool CanBuild { get; } = row.GetValue<bool>("CanBuild");

    /// <summary>Pictures of the places, and where their buttons lead; up to 3 those are dungeons.</summary>
    public List<int> DropIcon { get; } = [.. row.Integers("DropIcon")];
    public List<int> MoveType { get; } = [.. row.Integers("MoveType")];
    public List<int> MoveTypeNotDungeon => MoveType.FindAll(static type => type > 3);
}

/// <summary>What a piece is worth at one of its qualities.</summary>
public sealed class EquipRatingAttr(SqlReader row)
{
    public int GearScore { get; } = row.GetValue<int>("GearScore");
    public PrimaryAttr Attr { get; } = new(row);
    public ExtraBuff Buff { get; } = new(row);
}

/// <summary>What it takes to intensify a piece of some quality at one of its levels.</summary>
public sealed class EquipLevelData(SqlReader row)
{
    /// <summary>The experience since level 0 at which the level is complete.</summary>
    public int Exp { get; } = row.GetValue<int>("Exp");

    /// <summary>The stones for breaking through to the next.</summary>
    public int BreakJade { get; } = row.GetValue<int>("BreakJade");
}
