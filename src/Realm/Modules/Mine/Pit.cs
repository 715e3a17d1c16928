namespace Realm.Modules;

/// <summary>One mine as it is kept, under the names that <see cref="GameClient.MineInfo"/> reads. A free one has no holder.</summary>
sealed class Pit(JObject json, GameTables tables) : Record(json)
{
    public int ID { get => Get(0); set => Set(value); }
    public int Holder { get => Get(0); set => Set(value); }
    public long StartTime { get => Get(0L); set => Set(value); }
    public long EndTime { get => Get(0L); set => Set(value); }
    public long LastRewardTime { get => Get(0L); set => Set(value); }
    public long ProtectTime { get => Get(0L); set => Set(value); }
    public int ProtectCount { get => Get(0); set => Set(value); }

    /// <summary>When the last battle over it began, and whose it is.</summary>
    public long LockTime { get => Get(0L); set => Set(value); }
    public int Raider { get => Get(0); set => Set(value); }

    public int RobCount { get => Get(0); set => Set(value); }

    /// <summary>When a resident next comes: to move in while it is free, with a team while a player holds it.</summary>
    public long NextVisit { get => Get(0L); set => Set(value); }

    public MineRows.MineMap Place => tables.Find<MineRows.MineMap>(ID)!;
    public MineRows.Mine Kind => tables.Find<MineRows.Mine>(Place.Level)!;
    public bool IsFree => Holder == 0;
    public long SafeUntil => Math.Max(ProtectTime, StartTime + Kind.SafeTime);

    /// <summary>From when what lies in it is counted.</summary>
    public long Since => LastRewardTime != 0 ? LastRewardTime : StartTime;

    public MineYield YieldAt(long time) =>
        new(MineYield.CountAt(time, Since, EndTime, Kind.Output), Kind.Share, RobCount);

    /// <summary>Lost battles are never reported, so only others wait until one must be over.</summary>
    public bool IsLockedFor(int player, long time) =>
        LockTime != 0 && Raider != player && Math.Abs(time - LockTime) <= tables.Number("Game.TimeLimit");

    public void Occupy(int holder, long time)
    {
        Vacate(0);
        Holder = holder;
        StartTime = time;
        EndTime = time + Kind.OwnTime;
    }

    /// <summary>Moves the occupation, with all that belongs to it, to another time.</summary>
    public void BeginAt(long time)
    {
        long later = time - StartTime;
        StartTime = time;
        EndTime += later;
        NextVisit += later;
        if (LastRewardTime != 0) LastRewardTime += later;
        if (ProtectTime != 0) ProtectTime += later;
    }

    public void Vacate(long nextVisit)
    {
        int id = ID;
        Json.Clear();
        ID = id;
        NextVisit = nextVisit;
    }
}

static class MineRows
{
    public sealed record Mine(int Level, string Name, string Attack, int Output, int OwnTime, int SafeTime)
    {
        public float Share => float.Parse(Attack, System.Globalization.CultureInfo.InvariantCulture);
    }

    public sealed record MineMap(int ID, int Level, int Page0, int Page1);
    public sealed record VIP(int VipLevel, int MineAttackTimes, int MineOccupyTimes);
    public sealed record Item(int ID, int? ItemParam);
}
