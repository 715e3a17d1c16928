/*
 * On spawning, it searches the sphere once and places its bolts in the same call. A bolt on a body
 * gets that body as its target; one on a fallback point keeps the target of the cast.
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
        foreach (var point in found.Any() ? [] : EmptyTargets) Place(cast, point.WorldPosition);
    }

    void Place(SkillInfo cast, Vector3 point)
    {
        // The point goes into the copied cast and, only if the spawn took effect, onto the bolt's
        // node as well.
        if (SpawnSub(subSkill, cast with { position = point }) is { effective: true } bolt) bolt.Node.WorldPosition = point;
    }
}
