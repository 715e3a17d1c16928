using System.Numerics;

namespace Game;

/// <summary>Reaches the cast's target at once.</summary>
public class SkillAffectTargetAtSpawn : SkillAffector
{
    protected override void skillBase_doSkillSpawned() => ReachTarget();

    protected void ReachTarget()
    {
        if (skillBase.skillInfo.target is { } target) Reach(target);
        else Log.Error(" Tareget Is Null ");
        EndIfWanted();
    }
}

/// <summary>Reaches the cast's target at once, and again after a while.</summary>
public class SkillAffectTargetDelay : SkillAffectTargetAtSpawn
{
    public float delayTime;

    /// <summary>Without this, only after that while: for what is still on its way to the target.</summary>
    public bool atSpawned = true;

    protected override void skillBase_doSkillSpawned()
    {
        if (atSpawned) ReachTarget();
    }

    protected override void Tick(float delta)
    {
        if (timer.Once(delta, delayTime)) ReachTarget();
    }
}

/// <summary>
/// Reaches the cast's target at once and at intervals until the skill ends, unless an interval is as long as the window or longer.
/// </summary>
public sealed class SkillAffectTargetInterval : SkillAffectTargetDelay
{
    public float interval = 0.5f, during = 1;

    protected override void Tick(float delta)
    {
        if (interval < during && timer.Every(delta, delayTime + interval, float.PositiveInfinity)) ReachTarget();
    }
}

/// <summary>A missile: follows the cast's target, reaches it on arrival and ends. However long a frame is, it never flies past.</summary>
public sealed class SkillAffectTargetOnArrival : SkillBaseAssist
{
    public SkillAffectIndex affectIndex;

    /// <summary>In units a second.</summary>
    public float speed = 20;

    protected override void OnFrame()
    {
        if (!skillBase.effective) return;
        if (skillBase.skillInfo.target is not { IsDestroyed: false } target)
        {
            skillBase.Despawn();
            return;
        }
        var way = target.Node.HigherPosition() - Node.WorldPosition;
        float step = speed * Time.Delta;
        if (way.Length() <= step + target.characterHealth.skinRadius * 0.5f) Arrive(target);
        else
        {
            Node.LookAlong(way);
            Node.WorldPosition += Vector3.Normalize(way) * step;
        }
    }

    void Arrive(CharacterCom target)
    {
        ShowHitEffect(target, target.Node.HigherPosition());
        if (target.IsAlive) skillBase.Affect(affectIndex, target);
        skillBase.Despawn();
    }
}
