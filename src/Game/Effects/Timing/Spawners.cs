using System.Numerics;

namespace Game;

/// <summary>Shows a pooled effect at its node each time that it is switched on.</summary>
public sealed class SpawnEffectOnEnable : Component
{
    public Template effect = null!;

    protected override void OnEnable() => Pool.SpawnEffect(effect, Node.WorldPosition, Node.WorldRotation);
}

/// <summary>Shows a number of pooled effects at its node, at even steps, the last when the time is over.</summary>
public sealed class ShowOneByOne : Component
{
    public float TotalTime;
    public int Num;
    public Template? Effect;

    float usedTime;
    int shown;

    protected override void OnEnable()
    {
        usedTime = 0;
        shown = 0;
    }

    protected override void OnFrame()
    {
        if (Effect is null || shown >= Num) return;
        usedTime += Time.Delta;
        if (usedTime < TotalTime * (shown + 1) / Num) return;
        shown++;
        Pool.SpawnEffect(Effect, Node.WorldPosition, Node.WorldRotation);
    }
}

/// <summary>Shows a pooled effect beside a skill whenever that is spawned.</summary>
public sealed class AttachSubEffect : SkillBaseAssist
{
    public Template? subEffect;

    /// <summary>Both along the world's axes.</summary>
    public Vector3 posOffset, rotOffset;

    protected override void OnCreate() => skillBase.doSkillSpawned += OnSpawned;

    void OnSpawned()
    {
        if (subEffect is not null)
            Pool.SpawnEffect(subEffect, Node.WorldPosition + posOffset, Turn.FromAngles(Node.WorldAngles + rotOffset));
    }
}

/// <summary>Sends a ring over the whole picture when its node is switched on, or when its skill is spawned.</summary>
public sealed class ScreenExploreHolder : SkillBaseAssist
{
    public Curve curve = Curve.Rising;
    public float time = 0.5f, rangeMulti = 1;
    public bool atEnable, atSpawned;

    protected override void OnCreate()
    {
        if (atSpawned) skillBase.doSkillSpawned += Explore;
    }

    protected override void OnEnable()
    {
        if (atEnable) Explore();
    }

    void Explore() => MoxScreenExplore.Explore(curve, new(0.5f), time, rangeMulti);
}
