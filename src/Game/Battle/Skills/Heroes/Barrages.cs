/*
 * These skills spawn others. The lightning and the volley from points start on doSkillSpawned and
 * hand each child a changed copy of the cast, so the parent's skillInfo stays as it was. The
 * lightning places its bolts in one call, while the volley is a coroutine that can pause between
 * shots. Wizard instead asks in every frame whether the next icicle is due.
 */
using System.Numerics;

namespace Game;

/// <summary>Puts a bolt on each of the first few about it, or on its own points when nobody is there.</summary>
public sealed class SkillForkedLightning : SkillBaseAssist
{
    public Template subSkill = null!;
    public float radius = 10;
    public int MaxTargetNum = 3;
    public Node[] EmptyTargets = [];

    public override Template? Spawns => subSkill;

    protected override void OnCreate() => skillBase.doSkillSpawned += HandleOnSkillSpawned;

    void HandleOnSkillSpawned()
    {
        var cast = skillBase.skillInfo;
        var found = CharacterManager.OverlapSphere(Node.WorldPosition, radius, cast.affectUnion).Values.SelectMany(static side => side);
        foreach (var target in found.Take(MaxTargetNum)) Place(cast with { target = target }, PointOf(target, MountPointType.Body));
        // Goes by who was found, not by bolts placed: with MaxTargetNum 0 and somebody in range,
        // nothing appears. MaxTargetNum does not limit these points.
        foreach (var point in found.Any() ? [] : EmptyTargets) Place(cast, point.WorldPosition);
    }

    void Place(SkillInfo cast, Vector3 point)
    {
        if (SpawnSub(subSkill, cast with { position = point }) is { effective: true } bolt) bolt.Node.WorldPosition = point;
    }
}

/// <summary>Fires one skill from each of its points, which together touch each body once, and ends.</summary>
public sealed class SkillSanshejianSpawnSubSkill : SkillBaseAssist
{
    public Template subSkills = null!;
    public Node[] spawnPoints = [];
    public bool spawnOneByOne;
    public float spawnDelay = 0.1f;

    public override Template? Spawns => subSkills;

    protected override void OnCreate() => skillBase.doSkillSpawned += () => skillBase.Run(SpawnSubSkill());

    IEnumerator<Wait> SpawnSubSkill()
    {
        foreach (var point in spawnPoints)
        {
            var shot = SpawnSub(subSkills, skillBase.skillInfo with { position = point.WorldPosition, rotation = point.WorldRotation });
            if (shot.effective) shot.shareRigidBody = skillBase;
            // The pause follows the last shot too: three points at 0.1 seconds keep the skill for
            // about 0.3.
            if (spawnOneByOne) yield return Wait.Seconds(spawnDelay);
        }
        skillBase.Despawn();
    }
}

/// <summary>Lets icicles appear above a square round it.</summary>
public sealed class Wizard : SkillRain
{
    public Template Icicle = null!;
    public float AreaRadius, Height, Interval;
    public SkillArg DropTime = new();

    public override Template? Spawns => Icicle;

    protected override void OnFrame()
    {
        // Separate calls for x and z make the area a square, not a circle.
        if (IsDue(Interval, DropTime.Value(skillBase))) Drop(Icicle, new(Within(AreaRadius), Height, Within(AreaRadius)));
    }
}
