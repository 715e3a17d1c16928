using System.Numerics;

namespace Game;

/// <summary>A component that says whom its skill reaches, and when.</summary>
public abstract class SkillAffector : SkillBaseAssist
{
    public SkillAffectIndex affectIndex;

    /// <summary>Whether the hit is seen on whom it reaches, or else where the skill is.</summary>
    public bool hitEffectOnTarget;

    /// <summary>Where on the body; at the chest if none is given.</summary>
    public MountPointType? point;

    public bool despawnAfterAffect;

    protected SkillTimer timer;

    /// <summary>Runs when the cast is known.</summary>
    protected virtual void skillBase_doSkillSpawned() { }

    /// <summary>Runs in each frame until the skill ends or fades.</summary>
    protected virtual void Tick(float delta) { }

    protected override void OnCreate() => skillBase.doSkillSpawned += skillBase_doSkillSpawned;
    protected override void OnEnable() => timer = default;

    protected override void OnFrame()
    {
        if (skillBase.effective) Tick(Time.Delta);
    }

    /// <summary>Passes somebody on and shows the hit, which it gives.</summary>
    protected Node? Reach(CharacterCom character)
    {
        if (character.IsDestroyed) return null;
        var shown = ShowHitEffect(character, HitPlace(character));
        skillBase.Affect(affectIndex, character);
        return shown;
    }

    protected Vector3 HitPlace(CharacterCom character) =>
        !hitEffectOnTarget ? Node.WorldPosition : point is { } at ? PointOf(character, at) : character.Node.HigherPosition();

    protected void EndIfWanted()
    {
        if (despawnAfterAffect) skillBase.Despawn();
    }

    /// <summary>Without a delay it is done at once.</summary>
    protected void InSeconds(float delay, Action action)
    {
        if (delay > 0) skillBase.After(delay, action);
        else action();
    }
}
