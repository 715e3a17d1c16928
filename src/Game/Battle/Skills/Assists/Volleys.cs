using System.Numerics;

namespace Game;

/// <summary>Starts a skill again and again, somewhere about its node.</summary>
public abstract class SkillRain : SkillBaseAssist
{
    const float PastTheEnd = 0.01f;

    SkillTimer timer;

    protected override void OnEnable() => timer = default;

    /// <summary>Whether one is due in this frame; the last comes when the seconds are over.</summary>
    protected bool IsDue(float interval, float seconds) =>
        skillBase.effective && timer.Every(Time.Delta, interval, seconds < 0 ? float.PositiveInfinity : seconds + PastTheEnd);

    protected void Drop(Template skill, Vector3 offset) =>
        SpawnSub(skill, skillBase.skillInfo with { position = Node.WorldPosition + offset });

    protected static float Within(float reach) => BattleRandom.Range(-reach, reach);
}

/// <summary>At its node, so many in a second.</summary>
public class SkillSpawnSubSkillRepeatedly : SkillRain
{
    public Template SubSkill = null!;
    public float Rate;

    /// <summary>Below 0 it has no end.</summary>
    public SkillArg TotalTime = new();

    public override Template? Spawns => SubSkill;

    protected virtual Vector3 Offset => default;

    protected override void OnFrame()
    {
        if (Rate > 0 && IsDue(1 / Rate, TotalTime.Value(skillBase))) Drop(SubSkill, Offset);
    }
}

/// <summary>The first at once in the middle, the others anywhere in a box.</summary>
public sealed class SkillSpawnSubSkillAtRandPos : SkillSpawnSubSkillRepeatedly
{
    public float XSize, YSize, ZSize;

    protected override Vector3 Offset => new(Within(XSize / 2), Within(YSize / 2), Within(ZSize / 2));

    protected override void OnCreate() => skillBase.doSkillSpawned += () => Drop(SubSkill, default);
}
