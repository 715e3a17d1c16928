namespace Game;

/// <summary>Reaches those who touch the skill's volume, each once.</summary>
public class SkillAffectTriggerAlive : SkillAffector
{
    public bool onlyAffectTarget;

    protected virtual void skillBase_doSkillTriggerEnemy(CharacterCom c)
    {
        if (c.IsDestructibleThing) Hurt(c, 0);
        else if (Wants(c))
        {
            if (c.IsAlive) Reach(c);
            else ShowHitEffect(c, HitPlace(c));
            EndIfWanted();
        }
    }

    protected override void OnCreate() => skillBase.doSkillTriggerEnter += skillBase_doSkillTriggerEnemy;

    protected bool Wants(CharacterCom c) => !onlyAffectTarget || c.Is(skillBase.skillInfo.target);
}

/// <summary>The same, but all after the first go to another channel.</summary>
public sealed class SkillAffectTriggerWithDivision : SkillAffectTriggerAlive
{
    public SkillAffectIndex AnotherAffectIndex;

    bool HasAffected;

    protected override void OnEnable() => HasAffected = false;

    protected override void skillBase_doSkillTriggerEnemy(CharacterCom c)
    {
        if (!Wants(c)) return;
        if (c.IsAlive && HasAffected) skillBase.Affect(AnotherAffectIndex, c);
        else if (c.IsAlive)
        {
            HasAffected = true;
            Reach(c);
        }
        EndIfWanted();
    }
}

/// <summary>Reaches at intervals all who have been in the skill's volume since the last time.</summary>
public sealed class SkillAffectTriggerInterval : SkillAffector
{
    public bool OnlyAffectTarget;
    public float Delay, Interval = 0.5f, During = 1;

    readonly List<CharacterCom> inside = [];

    protected override void OnCreate() => skillBase.DoSkillTriggerStay += OnSkillTriggerStay;

    protected override void OnEnable()
    {
        base.OnEnable();
        inside.Clear();
    }

    protected override void OnLateFrame()
    {
        if (!timer.Every(Time.Delta, Interval, During, Delay)) return;
        for (int i = 0; i < inside.Count && skillBase.effective; i++)
            if (inside[i].IsAlive && (!OnlyAffectTarget || inside[i].Is(skillBase.skillInfo.target))) Reach(inside[i]);
        inside.Clear();
    }

    void OnSkillTriggerStay(CharacterCom c)
    {
        if (!inside.Contains(c)) inside.Add(c);
    }
}

/// <summary>Bursts at the first whom one channel brings, passes all round it to another, and ends the skill.</summary>
public sealed class SkillAffectTriggerExplosion : SkillBaseAssist
{
    public SkillAffectIndex affectIndex_reg, affectIndex_invoke;
    public float radius = 5;
    public bool hitEffectOnTarget;

    bool alreadyExplosion;

    protected override void OnCreate() => Listen(affectIndex_reg, Explosion);
    protected override void OnEnable() => alreadyExplosion = false;

    // It ends last: a skill that one of the hits spawns might else be given this very node.
    void Explosion(CharacterCom c)
    {
        if (alreadyExplosion) return;
        alreadyExplosion = true;
        ShowHitEffect(c, hitEffectOnTarget ? PointOf(c, MountPointType.Body) : Node.WorldPosition);
        foreach (var side in CharacterManager.OverlapSphere(Node.WorldPosition, radius, skillBase.skillInfo.affectUnion).Values)
            foreach (var caught in side) skillBase.Affect(affectIndex_invoke, caught);
        skillBase.Despawn();
    }
}
