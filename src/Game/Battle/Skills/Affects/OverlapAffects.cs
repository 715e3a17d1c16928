using System.Numerics;

namespace Game;

/// <summary>A circle lies round the skill, a sector ahead of its user.</summary>
public enum OverlapMod { Circle, Sector }

public enum OverlapAffectType { All, NearstToSkill, MaxHp, ExceptNearst, AttackTargetOrNearst, NearstToUser }

/// <summary>Reaches those in an area at once.</summary>
public class SkillAffectOverlapAlive : SkillAffector
{
    public OverlapMod OverlapMod;
    public OverlapAffectType AffectType;
    public float Radius = 2;

    /// <summary>The middle of the circle, seen from the skill.</summary>
    public Vector3 Offset;

    /// <summary>By how many degrees the sector opens.</summary>
    public float Angle;

    /// <summary>Who was in the area at the last pass.</summary>
    public Dictionary<CharacterUnion, List<CharacterCom>> AffectCharacters { get; } = [];

    /// <summary>One pass over the area.</summary>
    public void OnSkillAffect()
    {
        var found = Look();
        skillBase.OnAffectPre?.Invoke(found);
        if (AffectType == OverlapAffectType.All)
        {
            skillBase.IsFirstSkillAffect = true;
            foreach (var character in found) Reach(character);
        }
        else foreach (var character in Choose(found.FindAll(static one => !one.IsDestructibleThing)))
            skillBase.Affect(affectIndex, character);
        EndIfWanted();
    }

    protected override void skillBase_doSkillSpawned() => OnSkillAffect();

    static CharacterCom? Nearest(List<CharacterCom> among, Vector3 to) => among.MinBy(one => Vector3.DistanceSquared(one.Position, to));

    List<CharacterCom> Look()
    {
        var sides = skillBase.skillInfo.affectUnion;
        if (OverlapMod == OverlapMod.Sector) CharacterManager.OverlapSector(User.Node, Radius, Angle, sides, AffectCharacters);
        else CharacterManager.OverlapSphere(Node.WorldPosition + Vector3.Transform(Offset, Node.WorldRotation), Radius, sides,
            AffectCharacters);
        return [.. AffectCharacters.Values.SelectMany(static side => side)];
    }

    List<CharacterCom> Choose(List<CharacterCom> fighters)
    {
        var nearest = Nearest(fighters, Node.WorldPosition);
        if (AffectType == OverlapAffectType.ExceptNearst) return fighters.FindAll(one => one != nearest);
        var chosen = AffectType switch
        {
            OverlapAffectType.NearstToUser => Nearest(fighters, User.Position),
            OverlapAffectType.MaxHp => fighters.MaxBy(static one => one.characterHealth.HP),
            OverlapAffectType.AttackTargetOrNearst when User.characterAttack.attackTarget is { } target =>
                target.IsDestructibleThing ? nearest ?? target : target,
            _ => nearest,
        };
        return chosen == null ? [] : [chosen];
    }
}

/// <summary>Reaches those in an area once, after a while.</summary>
public class SkillAffectOverlapAliveDelay : SkillAffectOverlapAlive
{
    public float delay;

    protected override void skillBase_doSkillSpawned() { }

    protected override void Tick(float delta)
    {
        if (timer.Once(delta, delay)) OnSkillAffect();
    }
}

/// <summary>Reaches those in an area after each interval, but neither when its time begins nor when it is over.</summary>
public class SkillAffectOverlapAliveInterval : SkillAffectOverlapAliveDelay
{
    public float interval = 0.5f;
    public SkillArg during = new(1);

    protected virtual float Pause => interval;

    protected override void Tick(float delta)
    {
        if (timer.Every(delta, Pause, during.Value(skillBase), delay)) OnSkillAffect();
    }
}

/// <summary>The same in every frame, unless a template writes an interval out in either setting.</summary>
public sealed class SkillAffectOverlapAliveInterval2 : SkillAffectOverlapAliveInterval
{
    public SkillArg IntervalByArg = new();

    public SkillAffectOverlapAliveInterval2() => interval = 0;

    protected override float Pause => IntervalByArg.manualValue > 0 ? IntervalByArg.manualValue : interval;
}

/// <summary>Reaches those in an area in every frame, from a while after its user's death until the skill ends.</summary>
public sealed class SkillAffectOverlapWhenUserDeath : SkillAffectOverlapAliveDelay, IOutlivesUser
{
    protected override void Tick(float delta)
    {
        if (!User.IsAlive && timer.From(delta, delay)) OnSkillAffect();
    }
}
