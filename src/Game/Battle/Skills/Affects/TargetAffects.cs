using System.Numerics;

namespace Game;

/// <summary>Reaches the cast's target at once.</summary>
public class SkillAffectTargetAtSpawn : SkillBaseAssist
{
    public SkillAffectIndex affectIndex;
    public bool despawnAfterAffect;

    /// <summary>Whether the hit is seen at the target's chest, or else where the skill is.</summary>
    public bool hitEffectOnTarget;

    public virtual void skillBase_doSkillSpawned()
    {
        if (skillBase.skillInfo.target is not { } target) Log.Error(" Tareget Is Null ");
        else
        {
            ShowHitEffect(hitEffectOnTarget ? target.Node.HigherPosition() : Node.WorldPosition);
            skillBase.Affect(affectIndex, target);
        }
        if (despawnAfterAffect) skillBase.Despawn();
    }

    protected override void OnCreate() => skillBase.doSkillSpawned += skillBase_doSkillSpawned;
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
        var (way, step) = (target.Node.HigherPosition() - Node.WorldPosition, speed * Time.Delta);
        if (way.Length() <= step + target.characterHealth.skinRadius * 0.5f) Arrive(target);
        else
        {
            Node.LookAlong(way);
            Node.WorldPosition += Vector3.Normalize(way) * step;
        }
    }

    void Arrive(CharacterCom target)
    {
        ShowHitEffect(target.Node.HigherPosition());
        if (target.IsAlive) skillBase.Affect(affectIndex, target);
        skillBase.Despawn();
    }
}
