/*
 * A coroutine started on spawning walks the points in order. Each shot takes its point's position
 * and rotation as they are at its turn, so later shots follow points that move.
 */
namespace Game;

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
            if (spawnOneByOne) yield return Wait.Seconds(spawnDelay);
        }
        // Reached at once without points, and with spawnOneByOne only after a pause behind the
        // last shot.
        skillBase.Despawn();
    }
}
