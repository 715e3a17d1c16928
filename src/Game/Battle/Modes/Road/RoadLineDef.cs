namespace Game;

/// <summary>The roads that a scene offers. They are written switched off; a level chooses one.</summary>
public sealed class RoadLineManager : Singleton<RoadLineManager>
{
    public RoadLineDef[] roadLineDefs = [];

    public static RoadLineManager? ins => Ins;

    public int currentRoadLineIndex { get; private set; }
    public RoadLineDef currentRoadLine => roadLineDefs[currentRoadLineIndex];

    public void ChooseRoadLine(int lineIndex)
    {
        currentRoadLineIndex = EnemyPlacing.LineOrFirst(lineIndex, roadLineDefs.Length);
        currentRoadLine.Node.Active = true;
    }
}

/// <summary>Where a party begins, and the way it looks.</summary>
public sealed class RoadLineSpawn : Component;

/// <summary>A chain of areas. Area i has the level's wave i and the spawner i, and is left through gate i.</summary>
public sealed class RoadLineDef : Component
{
    public RoadLineSpawn spawn = null!;
    public RoadLineEnemys[] roadLineEnemys = [];
    public DoorNavMeshLayer[] door = [];

    /// <summary>For each gate, whether the party comes from its left; the trigger on that side is switched off.</summary>
    public bool[] closeGreen = [];

    /// <summary>A gate between the start and the first area, which stands open for good.</summary>
    public DoorNavMeshLayer? IgnoreDoor;

    /// <summary>Numbers for the scenery: a first one of 1 lets it snow.</summary>
    public float[] roadLineExtraArgs = [];

    /// <summary>The one that the battle has chosen.</summary>
    public static RoadLineDef? currentRoadline => RoadLineManager.ins?.currentRoadLine;

    public bool NeedIgnoreDoor => IgnoreDoor != null;

    /// <summary>The area that is fought in or walked to; -1 before the first.</summary>
    public int currentArea { get; private set; } = -1;

    public bool HasRoomFor(int waves) => roadLineEnemys.Length >= waves && door.Length >= waves - 1;

    /// <summary>Opens the gate out of the present area, if there is one yet, and makes the next one the present.</summary>
    public void OpenNext()
    {
        if (currentArea >= 0)
        {
            door[currentArea].OpenDoor();
            door[currentArea].AdmitParty();
        }
        if (++currentArea >= closeGreen.Length) return;
        var gate = door[currentArea];
        (closeGreen[currentArea] ? gate.leftTrigger : gate.rightTrigger).Node.Active = false;
    }

    public void IgnoreTheFirstDoor()
    {
        if (IgnoreDoor is not { } gate) return;
        gate.leftTrigger.Enabled = gate.rightTrigger.Enabled = false;
        foreach (var each in gate.doors)
        {
            each.Open(true);
            each.Opened = false; // it only looks so: nothing is to close it
        }
        gate.AdmitParty();
    }

    /// <summary>Where the party can draw back, its enemies follow; but runaways keep to their yard.</summary>
    public void AdmitThroughTheFirstDoor(IEnumerable<Enemy> enemies) =>
        IgnoreDoor?.Admit(enemies.Where(static enemy => enemy.enemyDef is not { IsSanta: true }));

    /// <summary>Makes a batch of the present area's wave, all hidden: at once, or one after another.</summary>
    public List<Enemy> SpawnEnemy(EnemyGroup[] enemygroups, int currentBatch) =>
        roadLineEnemys[currentArea].SpawnEnemy(enemygroups[currentArea].EnemyList[currentBatch]);

    public void SpawnEnemyDelay(EnemyGroup[] enemygroups, int currentBatch, Action<List<Enemy>> onDone) =>
        Run(roadLineEnemys[currentArea].SpawnEnemyDelay(enemygroups[currentArea].EnemyList[currentBatch], onDone));
}

/// <summary>An area of a road: where the party gathers, and where its enemies come, who look the way that its node does.</summary>
public sealed class RoadLineEnemys : Component
{
    public Node EnterGether = null!;
    public Node[] SpawnPoints = [];

    /// <summary>How far from their points they may stand, to the side and ahead.</summary>
    public float spawnRadius = 4;

    /// <summary>The seconds between two of them, when they are made one after another.</summary>
    public float spawnDelay = 0.2f;

    /// <summary>Whether they are put so high above its node, wherever their points are.</summary>
    public bool WithHeight;
    public float Height;

    public List<Enemy> SpawnEnemy(IEnumerable<EnemyDef> enemyDefs)
    {
        List<Enemy> spawned = [.. EnemyPlacing.BossFirst(enemyDefs).Select(Create)];
        HeroReachPos();
        return spawned;
    }

    public IEnumerator<Wait> SpawnEnemyDelay(IEnumerable<EnemyDef> enemyDefs, Action<List<Enemy>> onDone)
    {
        List<Enemy> spawned = [];
        foreach (var row in EnemyPlacing.BossFirst(enemyDefs))
        {
            spawned.Add(Create(row));
            yield return Wait.Seconds(spawnDelay);
        }
        HeroReachPos();
        onDone(spawned);
    }

    /// <summary>Whoever still runs to the gathering halts.</summary>
    public void HeroReachPos()
    {
        foreach (var hero in Hero.Party) hero.characterState.ProcessEvent(CharacterFSM.Event.Reach_position);
    }

    Enemy Create(EnemyDef row)
    {
        var point = SpawnPoints[BattleRandom.Range(0, SpawnPoints.Length)];
        var enemy = EnemyPlacing.Create(row, point.WorldPosition, spawnRadius, Node.WorldRotation);
        if (WithHeight) enemy.Node.WorldPosition = enemy.Position with { Y = Node.WorldPosition.Y + Height };
        return enemy;
    }
}
