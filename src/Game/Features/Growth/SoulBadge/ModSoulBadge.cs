using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModSoulBadge SoulBadge => Find<ModSoulBadge>();
}

/// <summary>The soul badges: their levels by type, and what the levels take.</summary>
public sealed class ModSoulBadge : ClientModule
{
    /// <summary>How many extra attributes a badge's page shows.</summary>
    public const int ExtraAttrNumber = 5;

    const int LastBadgeType = 3; // all further careers share it
    const int ReachedAttrNumber = 3; // so many of the lines lie behind the badge's level, the others before it

    // A level counts for the first of them that it raises.
    static readonly SoulBadgeAttrType[] extraAttrs =
        [SoulBadgeAttrType.ExtraLife, SoulBadgeAttrType.ExtraDamage, SoulBadgeAttrType.ExtraDeDamage];

    public Dictionary<int, SortedList<int, SoulBadgeData>> SoulBadgeDatas { get; } = [];
    public SortedList<int, SoulBadgeMaterial> Materials { get; } = [];

    /// <summary>The extra attributes of each type by the levels that bring them.</summary>
    public Dictionary<int, List<SoulBadgeAttr>> SoulBadgeAttrs { get; } = [];

    public int MaxLevel { get; private set; }

    /// <summary>A level of the badge for a career; level 0 looks like 1. Null when there is none.</summary>
    public SoulBadgeData? GetData(int careerId, int level) =>
        SoulBadgeDatas.GetValueOrDefault(Math.Min(careerId, LastBadgeType))?.GetValueOrDefault(Math.Max(level, 1));

    public SoulBadgeMaterial? GetUpdradeMaterial(int nextLevel) => Materials.GetValueOrDefault(nextLevel);

    /// <summary>The lines of extra attributes around a badge's level.</summary>
    public List<IBadgeAttributeDescInfo> GetExtraAttr(SoulBadgeInfo badge)
    {
        var all = SoulBadgeAttrs.GetValueOrDefault(Math.Min(badge.CareerId, LastBadgeType)) ?? [];
        int first = all.Count(attr => attr.Level <= badge.Level) - ReachedAttrNumber;
        first = Math.Clamp(first, 0, Math.Max(0, all.Count - ExtraAttrNumber));
        return [.. all.Skip(first).Take(ExtraAttrNumber).Select(attr =>
        {
            var line = attr.Clone();
            line.info = badge;
            return line;
        })];
    }

    public SystemFunc? GetFunc() => Client.FuncMgr.GetFunc("HeroBadge");

    public override void InitData(DbAccess db)
    {
        for (var row = db.ReadFullTable("SoulBadge"); row.Read();)
        {
            var data = new SoulBadgeData(row);
            if (!SoulBadgeDatas.TryGetValue(data.BadgeType, out var levels)) SoulBadgeDatas.Add(data.BadgeType, levels = []);
            levels.Add(data.Level, data);
            MaxLevel = Math.Max(MaxLevel, data.Level);
        }
        db.ReadTable("SoulBadgeLevel", "Level", Materials, static row => new(row));
        foreach (var (type, levels) in SoulBadgeDatas)
            SoulBadgeAttrs.Add(type,
                [.. levels.Values.Select(data => FindExtraAttr(data, levels.GetValueOrDefault(data.Level - 1))).OfType<SoulBadgeAttr>()]);
    }

    public override void ResetData()
    {
        SoulBadgeDatas.Clear();
        Materials.Clear();
        SoulBadgeAttrs.Clear();
        MaxLevel = 0;
    }

    /// <summary>The extra attribute that a level raises; null when it raises none.</summary>
    static SoulBadgeAttr? FindExtraAttr(SoulBadgeData data, SoulBadgeData? before)
    {
        foreach (var type in extraAttrs)
        {
            var (amount, percent) = data.GetValue(type);
            var (oldAmount, oldPercent) = before?.GetValue(type) ?? default;
            if (amount <= oldAmount && percent <= oldPercent) continue;
            bool isFixed = amount > oldAmount;
            var attr = new SoulBadgeAttr(data.Level, isFixed, type);
            attr.Value = isFixed ? amount : percent;
            return attr;
        }
        return null;
    }
}
