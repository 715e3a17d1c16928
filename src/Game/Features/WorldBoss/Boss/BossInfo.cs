namespace GameClient;

/// <summary>The events by which one kind of boss tells of its fields. The field is always the first argument.</summary>
public sealed record BossEvents(EventEnum Damage, EventEnum Ranking, EventEnum Leader, EventEnum Update, EventEnum GemRevive);

/// <summary>A field: one boss for one stretch of time, with the damage that all have dealt it and the player's part in that.</summary>
public abstract partial class BossInfo(BossData data) : MapInfo(data)
{
    public new BossData Data => (BossData)base.Data;

    public abstract ModBoss Mod { get; }
    public abstract BossEvents Events { get; }

    public int ID { get; set; }

    /// <summary>By the <see cref="Clock"/>.</summary>
    public long OpenTime { get; set; }
    public long CloseTime { get; set; }

    public bool IsEnter { get; private set; }

    /// <summary>The damage of all players.</summary>
    public long TotalDamage { get; set; }
    public long MyDamage { get; set; }

    /// <summary>The player's place, from 1; 0 without one.</summary>
    public int Ranking { get; set; }

    /// <summary>When the player's team fell last; 0 while it may fight.</summary>
    public long DeadTime { get; private set; }

    public int PlayedTimes { get; private set; }
    public int GemReviveTimes { get; private set; }

    public List<BossLeaderPlayer> Leader { get; private set; } = [];

    /// <summary>The server's mark of its last change among the leaders, and the mark that came with <see cref="Leader"/>.</summary>
    public long LeaderUpdated { get; private set; }
    public long _LeaderUpdated { get; private set; }

    /// <summary>The buffs that went into the last fight.</summary>
    public List<BossBuff> ActiveBuffList { get; private set; } = [];

    public bool IsOpening => OpenTime <= Clock && Clock < CloseTime;

    /// <summary>Whether the player still belongs to those who fight here, and so may begin another attempt.</summary>
    public virtual bool IsOurs => true;

    public virtual int TimeBeforeOpen => 0;
    public virtual int TimeSinceOpen => (int)(Math.Clamp(Clock, OpenTime, CloseTime) - OpenTime);
    public int TimeBeforeClose => Clock >= OpenTime ? (int)Math.Max(CloseTime - Clock, 0) : 0;

    /// <summary>The seconds that the fallen team has yet to wait.</summary>
    public virtual int TeamReviveCD =>
        DeadTime == 0 ? 0 : (int)Math.Clamp(Mod.TeamReviveCD - (Client.System.NowTimeStamp - DeadTime), 0, Mod.TeamReviveCD);

    public int GemReviveCost => Mod.GemReviveCost(GemReviveTimes);

    /// <summary>Which of the boss's lives is being taken, from 1; how much of it is gone, and how much is left.</summary>
    public int CurrentDamageLevel => (int)(TotalDamage / Data.Life) + 1;
    public long DamageSinceThisLevel => TotalDamage % Data.Life;
    public long DamageToNextLevel => Data.Life - DamageSinceThisLevel;
    public float LifeLeft => (float)DamageToNextLevel / Data.Life;

    public int CurrentBossLevel => Data.GetLevelByDamage(TotalDamage);

    public override bool CanBoostFight => false;

    /// <summary>What its requests begin with, and its pushes too; empty for a kind that has only one field at a time.</summary>
    public virtual JArray Address => [];

    /// <summary>The present time, counted as <see cref="OpenTime"/> is.</summary>
    protected virtual long Clock => Client.System.NowTimeStamp;

    /// <summary>What the player's place wins, if anything.</summary>
    public BossReward? GetNowReward() => Ranking < 1 ? null : Data.RewardList.Find(band => band.Ranking >= Ranking);

    // Nobody wins or loses here; damage travels by BattleOver.
    public override void GameWin(Action<bool>? onDone) => onDone?.Invoke(true);
    public override void GameFail(Action<bool>? onDone) => onDone?.Invoke(true);
    public override GameReward OnKillEnemy(EnemyDef enemy) => new();

    public void OnDamageChange(JArray args)
    {
        TotalDamage = args[Address.Count].AsLong();
        TellDamage();
    }

    public void OnRankingChange(JArray args)
    {
        Ranking = args[Address.Count].AsInt();
        TellRanking();
    }

    public void OnLeaderChange(JArray args)
    {
        LeaderUpdated = args[Address.Count].AsLong();
        Tell(Events.Leader);
    }

    public void ResetInfo()
    {
        StepOut();
        TotalDamage = 0;
        MyDamage = 0;
        DeadTime = 0;
        Ranking = 0;
        PlayedTimes = 0;
        GemReviveTimes = 0;
        ActiveBuffList = [];
    }

    void Tell(EventEnum what) => Client.EventMgr.Send(new BossChanged(this) { What = what });
    void TellDamage() => Client.EventMgr.Send(new BossDamaged(this, TotalDamage) { What = Events.Damage });
    void TellRanking() => Client.EventMgr.Send(new BossRankingChanged(this, Ranking) { What = Events.Ranking });
}
