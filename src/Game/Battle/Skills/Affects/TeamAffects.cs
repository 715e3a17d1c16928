using System.Numerics;

namespace Game;

/// <summary>MinHp is the one with the least share of its life.</summary>
public enum TeamAffectType { All, MinHp, ExceptSelf }

/// <summary>Reaches its user's allies at once.</summary>
public class SkillAffectTeamAtSpawned : SkillAffector
{
    public TeamAffectType AffectType;

    /// <summary>Whether the user counts after all, once a number has reached a value.</summary>
    public bool IncludeSelfByArg;
    public SkillArg Arg = new();
    public float ArgValue;

    /// <summary>Whether it reaches each ally on entering the battle instead.</summary>
    public bool Passive;

    public void TrueHandle()
    {
        bool sparesUser = AffectType == TeamAffectType.ExceptSelf && !(IncludeSelfByArg && Arg.Value(skillBase) >= ArgValue);
        if (AffectType == TeamAffectType.MinHp) AffectMinHp();
        else
            foreach (var ally in CharacterManager.AlliesOf(User).ToList())
                if (ally.IsAlive && !(sparesUser && ally.Is(User))) Reach(ally);
        EndIfWanted();
    }

    protected override void skillBase_doSkillSpawned()
    {
        if (Passive) WhenSomebodyComes(Affect);
        else TrueHandle();
    }

    void AffectMinHp()
    {
        CharacterCom? weakest = null;
        float least = 1;
        foreach (var ally in CharacterManager.AlliesOf(User))
            if (ally.IsAlive && ally.characterHealth.LifeFraction <= least)
            {
                weakest = ally;
                least = ally.characterHealth.LifeFraction;
            }
        if (weakest != null) Reach(weakest);
    }

    void Affect(Type kind, CharacterCom c)
    {
        if (skillBase.skillInfo.user is not { } user || !user.IsAlly(c)) return;
        if (AffectType == TeamAffectType.All || AffectType == TeamAffectType.ExceptSelf && !c.Is(user)) Reach(c);
    }
}

/// <summary>Reaches its user's allies after a while.</summary>
public class SkillAffectTeamDelay : SkillAffectTeamAtSpawned
{
    public SkillArg DelayTime = new();

    protected override void skillBase_doSkillSpawned() => skillBase.After(DelayTime.Value(skillBase), TrueHandle);
}

/// <summary>The same, for templates whose delay is one of the row's effects.</summary>
public sealed class SkillAffectTeamArgDelay : SkillAffectTeamDelay;

/// <summary>The same once in a battle, and only if the template allows it.</summary>
public sealed class SkillAffectTeamDelayOnce : SkillAffectTeamDelay
{
    public bool firstTime;

    protected override void skillBase_doSkillSpawned()
    {
        if (firstTime && skillBase.Tally(this) == 0) base.skillBase_doSkillSpawned();
        else Log.Error("该技能这局已经释放过了");
    }
}

/// <summary>Reaches all of its user's enemies after a while.</summary>
public class SkillAffectTargetTeamDelay : SkillAffector
{
    public float delayTime;

    /// <summary>Whether it reaches each enemy on entering the battle instead.</summary>
    public bool Passive;

    /// <summary>Whether hits that aren't seen on the enemies are seen where the skill is.</summary>
    public bool HitEffectOnSkillPos = true;

    protected virtual void Begin() => InSeconds(delayTime, RealAffect);

    protected override void skillBase_doSkillSpawned()
    {
        if (Passive) WhenSomebodyComes(Affect);
        else Begin();
    }

    protected void RealAffect()
    {
        foreach (var enemy in CharacterManager.EnemiesOf(User).ToList())
        {
            if (!enemy.IsAlive) continue;
            if (hitEffectOnTarget || HitEffectOnSkillPos) Reach(enemy);
            else skillBase.Affect(affectIndex, enemy);
        }
        EndIfWanted();
    }

    void Affect(Type kind, CharacterCom c)
    {
        if (skillBase.skillInfo.user is { } user && user.IsEnemy(c)) skillBase.Affect(affectIndex, c);
    }
}

/// <summary>Reaches all enemies when its user dies. It ends there, so with a delay it reaches nobody.</summary>
public sealed class SkillAffectTargetTeamWhenUserDied : SkillAffectTargetTeamDelay, IOutlivesUser
{
    protected override void Begin() => WhenUserDies(_ =>
    {
        if (delayTime <= 0) RealAffect();
        skillBase.Despawn();
    });
}

/// <summary>Reaches everybody on the cast's sides after a while, and from then on all who come. It needs no user.</summary>
public class SkillAffectAllCharacterDelay : SkillAffector
{
    public SkillArg Delay = new();

    /// <summary>Leaves out whoever stands nearer than this to somebody it has just reached.</summary>
    public float Apart;

    public void Affect()
    {
        var reached = new List<Vector3>();
        foreach (var character in CharacterManager.Everybody(skillBase.skillInfo.affectUnion).ToList())
        {
            if (!Node.IsActive || character is not { IsAlive: true, IsDestructibleThing: false }) continue;
            var place = character.Position;
            if (reached.Exists(other => (other - place).LengthSquared() < Apart * Apart)) continue;
            reached.Add(place);
            skillBase.Affect(affectIndex, character);
        }
    }

    protected virtual void LateTick(float delta)
    {
        if (!timer.Once(delta, Delay.Value(skillBase))) return;
        WhenSomebodyComes(OnCharacterSpawn);
        Affect();
    }

    protected override void OnLateFrame()
    {
        if (skillBase.effective) LateTick(Time.Delta);
    }

    void OnCharacterSpawn(Type kind, CharacterCom c)
    {
        if (c.IsInUnion(skillBase.skillInfo.affectUnion)) skillBase.Affect(affectIndex, c);
    }
}

/// <summary>Reaches everybody on the cast's sides at intervals.</summary>
public sealed class SkillAffectAllCharacterInterval : SkillAffectAllCharacterDelay
{
    public SkillArg Interval = new(), During = new();

    protected override void LateTick(float delta)
    {
        if (timer.Every(delta, Interval.Value(skillBase), During.Value(skillBase), Delay.Value(skillBase))) Affect();
    }
}
