namespace Game;

/// <summary>Makes any enemy the cast's target and reaches it at once. Of several hostile sides only the last is drawn from.</summary>
public class SkillAffectRandomEnemyAtSpawned : SkillAffector
{
    /// <summary>Whether a hit's effect that can follow somebody does.</summary>
    public bool FollowTarget;

    protected override void skillBase_doSkillSpawned() => AffectRandomEnemy();

    protected void AffectRandomEnemy()
    {
        if (CharacterManager.FindRandomEnemy(User) is { IsAlive: true } pick) AimAt(pick);
    }

    protected void AimAt(CharacterCom pick)
    {
        skillBase.skillInfo.target = pick;
        var shown = Reach(pick);
        if (FollowTarget && hitEffectOnTarget) shown?.Get<SkillFollowTargetMountPointPos>()?.Target = pick;
        EndIfWanted();
    }
}

/// <summary>The same after a while.</summary>
public class SkillAffectRandomEnemyDelay : SkillAffectRandomEnemyAtSpawned
{
    public float DelayTime;

    protected virtual void DelayAffect() => AffectRandomEnemy();

    protected override void skillBase_doSkillSpawned() => skillBase.After(DelayTime, DelayAffect);
}

/// <summary>The same after each interval, also the one with which its time is over.</summary>
public sealed class SkillAffectRandomEnemyInterval : SkillAffectRandomEnemyAtSpawned
{
    const float PastTheEnd = 0.01f;

    public SkillArg Interval = new(), During = new();

    protected override void skillBase_doSkillSpawned() { }

    protected override void Tick(float delta)
    {
        if (timer.Every(delta, Interval.Value(skillBase), During.Value(skillBase) + PastTheEnd)) AffectRandomEnemy();
    }
}

/// <summary>When a number has some value, it takes whom another channel has brought last instead of any enemy.</summary>
public sealed class SkillAffectSpecificRandomEnemyDelayBySkillArgs : SkillAffectRandomEnemyDelay
{
    public SkillAffectIndex AcceptAffectIndex;
    public SkillArg Arg = new();
    public float ArgValue;

    CharacterCom? remembered;

    protected override void DelayAffect()
    {
        if (MathF.Abs(Arg.Value(skillBase) - ArgValue) < 1e-6f && remembered is { IsAlive: true }) AimAt(remembered);
        else AffectRandomEnemy();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Listen(AcceptAffectIndex, character => remembered = character);
    }

    protected override void OnDisable() => remembered = null;
}

/// <summary>Reaches, after a while, the one who comes first by some measure.</summary>
public abstract class SkillAffectRanked(Func<CharacterCom, CharacterCom?> find) : SkillAffector
{
    public float delayTime;

    protected override void skillBase_doSkillSpawned() => InSeconds(delayTime, RealAffect);

    void RealAffect()
    {
        if (find(User) is not { IsAlive: true } chosen) return;
        Reach(chosen);
        EndIfWanted();
    }
}

public sealed class SkillAffectHighestPhysicEnemyDelay() : SkillAffectRanked(CharacterManager.FindHighestPhysicEnemy);
public sealed class SkillAffectLowestHealthEnemyDelay() : SkillAffectRanked(CharacterManager.FindLowestHealthEnemy);
public sealed class SkillAffectLowestPctHealthEnemyDelay() : SkillAffectRanked(CharacterManager.FindLowestPctHealthEnemy);
public sealed class SkillAffectLowestPctHealthTeamDelay() : SkillAffectRanked(CharacterManager.FindLowestPctHealthTeam);
