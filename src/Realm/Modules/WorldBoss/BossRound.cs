namespace Realm.Modules;

/// <summary>One opening of a boss, with all who take part in it.</summary>
sealed class BossRound(JObject json) : Record(json)
{
    public int Field { get => Get(0); set => Set(value); }
    public long OpenTime { get => Get(0L); set => Set(value); }
    public long CloseTime { get => Get(0L); set => Set(value); }

    /// <summary>Whether its rewards have gone out; nothing counts after that.</summary>
    public bool IsPaid { get => Get(false); set => Set(value); }

    public IEnumerable<BossFighter> Fighters => Players.Select(static fighter => new BossFighter(fighter.AsObject()));

    /// <summary>The residents' part is laid down beforehand, so the result is the same whenever it is asked for.</summary>
    public IEnumerable<BossVisit> Visits
    {
        get => List().Select(static visit => new BossVisit(visit[0].AsInt(), visit[1].AsLong(), visit[2].AsInt(), visit[3].AsInt()));
        set => Set(JArray.From(value, static visit => new JArray { visit.ID, visit.Arrival, visit.Seconds, visit.DamageASecond }));
    }

    JObject Players => Group();

    public BossFighter? Find(int playerID) => Players[playerID] is JObject json ? new(json) : null;

    public BossFighter Join(int playerID) => new(Players.OpenObject($"{playerID}")) { ID = playerID };

    /// <summary>All who have dealt damage by then, the best first.</summary>
    public (int ID, long Damage)[] Places(long now) =>
    [
        .. Fighters.Select(static fighter => (fighter.ID, Damage: fighter.TotalDamage))
            .Concat(Visits.Select(visit => (visit.ID, Damage: visit.DamageUntil(now))))
            .Where(static entry => entry.Damage > 0).OrderByDescending(static entry => entry.Damage),
    ];
}

/// <summary>A resident's time in the room.</summary>
readonly record struct BossVisit(int ID, long Arrival, int Seconds, int DamageASecond)
{
    public long DamageUntil(long now) => Math.Clamp(now - Arrival, 0, Seconds) * DamageASecond;

    /// <summary>How many seconds a moment lies before or after it; 0 within.</summary>
    public long DistanceTo(long now) => Math.Abs(now - Math.Clamp(now, Arrival, Arrival + Seconds));
}

/// <summary>A real player's part in a round.</summary>
sealed class BossFighter(JObject json) : Record(json)
{
    public int ID { get => Get(0); set => Set(value); }
    public long TotalDamage { get => Get(0L); set => Set(value); }
    public int PlayedTimes { get => Get(0); set => Set(value); }
    public int GemRevive { get => Get(0); set => Set(value); }

    /// <summary>When the team fell last; 0 while it may fight.</summary>
    public long DeadCD { get => Get(0L); set => Set(value); }

    /// <summary>When the attempt began that is open; 0 without one. What it has dealt so far, and what it could in a second.</summary>
    public long Since { get => Get(0L); set => Set(value); }
    public long Dealt { get => Get(0L); set => Set(value); }
    public long MostASecond { get => Get(0L); set => Set(value); }

    /// <summary>Whether they want to hear of the field, and when they last asked something.</summary>
    public bool IsIn { get => Get(false); set => Set(value); }
    public long Seen { get => Get(0L); set => Set(value); }

    /// <summary>How others see them in the room; empty outside of it.</summary>
    public JObject Seat { get => Group(); set => Set(value); }

    /// <summary>What their game has been told: who is in the room with them, their place, and the leaders' mark.</summary>
    public JArray Company { get => List(); set => Set(value); }
    public int Ranking { get => Get(0); set => Set(value); }
    public long LeaderMark { get => Get(0L); set => Set(value); }
}
