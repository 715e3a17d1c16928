using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModTalent Talent => Find<ModTalent>();
}

/// <summary>All talents of the game data.</summary>
public sealed class ModTalent : ClientModule
{
    readonly OrderedDictionary<int, TalentData> talentList = [];
    readonly Dictionary<(int Rating, int Level), TalentLevelData> levels = [];

    /// <summary>Stands for a missing talent.</summary>
    public TalentData NullTalent { get; } = new();

    /// <summary>The gems that one talent lock costs.</summary>
    public int TalentLockPrice => Client.System.GetMiscValue<int>("Talent.LockPrice");

    /// <summary>The soul material that a new draw costs for each talent.</summary>
    public int ResetCostPowderAmount => Client.System.GetMiscValue<int>("Talent.Refresh_k");

    /// <summary>How much of what was spent on a talent comes back when it is replaced.</summary>
    public float ResetReturnPowderRate => Client.System.GetMiscValue<float>("Talent.Return_a");

    /// <summary>The soul material in talents for which a soul stone comes when they are given back.</summary>
    public int StoneCost => Client.System.GetMiscValue<int>("Talent.StoneCost");

    /// <summary>The talent of this number, or null.</summary>
    public TalentData? this[int talentID] => talentList.GetValueOrDefault(talentID);

    /// <summary>The talent of this number; <see cref="NullTalent"/>, and a line in the log, when there is none.</summary>
    public TalentData Find(int talentID)
    {
        if (talentList.TryGetValue(talentID, out var talent)) return talent;
        if (talentID != 0) Log.Error($"Talent {talentID} not exist!");
        return NullTalent;
    }

    public IEnumerator<TalentData> GetEnumerator() => talentList.Values.GetEnumerator();

    public TalentLevelData? GetLevelData(int rating, int level) => levels.GetValueOrDefault((rating, level));

    /// <summary>The feature that lets players raise talents.</summary>
    public SystemFunc? GetUpgradeFunc() => Client.FuncMgr.GetFunc("Hero.UpgradeTalent");

    public override void InitData(DbAccess db)
    {
        db.ReadTable("HeroTalent", "ID", talentList, static row => new(row));
        for (var row = db.ReadFullTable("TalentLevel"); row.Read();)
        {
            var level = new TalentLevelData(row);
            levels.Add((level.Rating, level.Level), level);
        }
    }

    public override void ResetData()
    {
        talentList.Clear();
        levels.Clear();
    }
}
