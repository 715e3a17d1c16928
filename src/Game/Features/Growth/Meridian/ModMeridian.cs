using System.Numerics;
using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModMeridian Meridian => Find<ModMeridian>();
}

/// <summary>A point of the meridians of a rank: what filling it takes, and where the map shows it.</summary>
public sealed class MeridianData
{
    /// <summary>Reads a row of the table "Meridian".</summary>
    public MeridianData(SqlReader row)
    {
        Rank = row.GetValue<int>("Rank");
        Level = row.GetValue<int>("Level");
        UpgradeStone = row.GetValue<int>("UpgradeStone");
        name = row.GetValue<string>("Name");
        float[] place = row.GetValue<string>("Position").Replace("\"", "").Numbers<float>(',');
        pos = new(place[0], place[1]);
        isRight = row.GetValue<int>("IsRight") == 1;
    }

    public int Rank { get; }

    /// <summary>1 to 9.</summary>
    public int Level { get; }
    public int UpgradeStone { get; }
    public string name { get; }
    public Vector2 pos { get; }

    /// <summary>Whether the name stands to the right.</summary>
    public bool isRight { get; }
}

/// <summary>The meridians of every rank, and what they add to heroes of each kind.</summary>
public sealed class ModMeridian : ClientModule
{
    readonly Dictionary<(int ID, int Level), MeridianAttr> attrsList = [];
    readonly Dictionary<(int Rank, int Level), MeridianData> meridianDatas = [];
    readonly MeridianAttr nullAttr = new();

    /// <summary>The feature that lets players fill meridians.</summary>
    public SystemFunc? GetUpgradeFunc() => Client.FuncMgr.GetFunc("Hero.UpgradeMeridian");

    /// <summary>"3-2"</summary>
    public string GetMeridianDataName(int rank, int level) => $"{rank}-{level}";

    /// <summary>What a level adds to heroes of a kind; null when there is no such level.</summary>
    public MeridianAttr? GetMeridianAttr(int meridianAttrID, int level) =>
        level == 0 ? nullAttr : attrsList.GetValueOrDefault((meridianAttrID, level));

    /// <summary>A point of a rank's meridians, or of those that a hero shows; null when there is none.</summary>
    public MeridianData? GetMeridianData(int rank, int level) => meridianDatas.GetValueOrDefault((rank, level));
    public MeridianData? GetMeridianData(HeroInfo heroInfo, int level) =>
        GetMeridianData(heroInfo.Rank.IsMaxRank ? heroInfo.Rank - 1 : heroInfo.Rank, level);
    public MeridianData? GetMeridianData(HeroInfo heroInfo) => GetMeridianData(heroInfo, heroInfo.Meridian!.MeridianLevel);

    /// <summary>All points of a rank, up to the first gap.</summary>
    public List<MeridianData> GetMeridianItems(int rank)
    {
        var points = new List<MeridianData>();
        while (points.Count < MeridianInfo.MaxLevel && GetMeridianData(rank, points.Count + 1) is { } point) points.Add(point);
        return points;
    }

    /// <summary>The last level of a rank; 0 when it has none.</summary>
    public int LastLevelMeridian(int rank)
    {
        int level = MeridianInfo.MaxLevel;
        while (level > 0 && GetMeridianData(rank, level) is null) level--;
        return level;
    }

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("MeridianAttr"); row.Read();)
            attrsList.Add((row.GetValue<int>("ID"), row.GetValue<int>("Level")), new(row));
        for (var row = db.ReadFullTable("Meridian"); row.Read();)
        {
            var data = new MeridianData(row);
            meridianDatas.Add((data.Rank, data.Level), data);
        }
    }

    public override void ResetData()
    {
        attrsList.Clear();
        meridianDatas.Clear();
    }
}
