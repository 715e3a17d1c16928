using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModVIP VIP => Find<ModVIP>();
}

public enum VIPPackageState { NoPackage, NeedVIPLevel, AlreadyReceived, CanReveive }

/// <summary>What VIP levels bring.</summary>
public sealed class ModVIP : ClientModule
{
    public SortedList<int, VIPLevelData> VIPList { get; } = [];
    public SortedList<int, VIPPackage> VIPPackage { get; } = [];

    /// <summary>Levels begin at 0.</summary>
    public int MaxLevel => VIPList.Count - 1;

    /// <summary>Whether the player can have the present of a level.</summary>
    public VIPPackageState GetVipPackageState(int vipLevel) =>
        !VIPPackage.TryGetValue(vipLevel, out var package) ? VIPPackageState.NoPackage
            : Client.Me.VIPLevel < package.VipLevel ? VIPPackageState.NeedVIPLevel
            : Client.Me.VIPPackageState.GetValueOrDefault(vipLevel) ? VIPPackageState.AlreadyReceived : VIPPackageState.CanReveive;

    /// <summary>Whether a present waits among these levels. Who rises by several at once is only given that of the last.</summary>
    public bool HasPresent(int from, int to) =>
        VIPPackage.Keys.Any(level => level >= from && level <= to && GetVipPackageState(level) == VIPPackageState.CanReveive);

    /// <summary>The first level that allows more of something than the player's own, or null when none does.</summary>
    public int? LevelWithMore(Func<VIPLevelData, int> limit)
    {
        int own = limit(Client.Me.VIPLevel.Data);
        return VIPList.Where(row => limit(row.Value) > own).Select(static row => (int?)row.Key).FirstOrDefault();
    }

    /// <summary>The first thing in a level's present, or null when it has none.</summary>
    public ItemAmount? GetShowcase(int vipLevel) => VIPPackage.GetValueOrDefault(vipLevel)?.Items.FirstOrDefault();

    public override void InitData(DbAccess db)
    {
        db.ReadTable("VIP", "VipLevel", VIPList, static row => new(row));
        db.ReadTable("VipPackage", "VipLevel", VIPPackage, static row => new(row));
    }

    public override void ResetData()
    {
        VIPList.Clear();
        VIPPackage.Clear();
    }
}

/// <summary>A player's VIP level; its experience are the gems ever paid for.</summary>
public sealed class VIPLevel(int level, int paidGem) : LevelModel(level, paidGem)
{
    public override int MinLevel => 0;
    public override int MaxLevel => Client.VIP.MaxLevel;
    public int PaidGem => Exp;
    public int NextLevelPaidGem => NextLevelExp;
    public VIPLevelData Data => Client.VIP.VIPList.Reached(Level);

    public override int GetExpByLevel(int level) => level >= MaxLevel ? 0 : Client.VIP.VIPList[level].PaidGem;
}
