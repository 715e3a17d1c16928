namespace Game;

/// <summary>Where the boss and the players stand in their scene, and what the camera circles.</summary>
public sealed class WorldBossRoadLine : Singleton<WorldBossRoadLine>
{
    public Node BossSpawnPoint = null!, CameraTarget = null!;
    public WorldBossPlayerSpawns PlayerSpawnPoint = null!;

    public FakeWorldBoss CreateBoss(EnemyDef enemyDef) =>
        FakeWorldBoss.Create(BossSpawnPoint.WorldPosition, BossSpawnPoint.WorldRotation, enemyDef);
}

/// <summary>Hands out the places at which teams come in. The player's own is the second or the third.</summary>
public sealed class WorldBossPlayerSpawns : Component
{
    readonly Stack<Node> free = [];

    public Node[] spawns = [];

    [NotASetting] public Node MineSpawnTran { get; private set; } = null!;

    /// <summary>Null when all are taken.</summary>
    public Node? GetNextPosition(bool isMine)
    {
        if (isMine) return MineSpawnTran;
        if (!free.TryPop(out var place)) Log.Info("没有多余位置");
        return place;
    }

    /// <summary>It is the next that is handed out.</summary>
    public void ReleasePosition(Node spawnTransform) => free.Push(spawnTransform);

    protected override void OnCreate()
    {
        MineSpawnTran = spawns[BattleRandom.Range(1, 3)];
        foreach (var place in spawns.Except([MineSpawnTran]).OrderBy(static _ => BattleRandom.Range(0f, 1))) free.Push(place);
    }
}

/// <summary>The cocoons of the souls that the boss has swallowed.</summary>
public sealed class WorldBossEggsContainer : EggsContainerBase
{
    const int FirstEgg = 907131, Kinds = 6;
    const float duration = 5;

    public WorldBossEggsContainer() => InitEggs();

    public override void InitEggs() =>
        Eggs.AddRange(Enumerable.Range(FirstEgg, Kinds).Select(static id => new WorldBossEgg(Client.Skill.Find(id), id, duration)));
}

/// <summary>Lets a character call out now and then when it casts.</summary>
public sealed class WorldBossSkillVoice : CharacterCom
{
    float _currentInterval, _lastTime;

    /// <summary>The least and the most seconds between two calls; one number between them is drawn for good.</summary>
    public System.Numerics.Vector2 IntervalRange = new(10, 20);

    public Sound[] AudioResources = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        if (AudioResources.Length == 0) return;
        _currentInterval = float.Lerp(IntervalRange.X, IntervalRange.Y, Random.Shared.NextSingle());
        _lastTime = (float)Time.Now;
        characterSkill.OnSkillPrepare += (_, _) => CallOut();
    }

    void CallOut()
    {
        if (Time.Now - _lastTime <= _currentInterval) return;
        _lastTime = (float)Time.Now;
        Get<SoundSource>()!.PlayOnce(AudioResources[Random.Shared.Next(AudioResources.Length)]);
    }
}
