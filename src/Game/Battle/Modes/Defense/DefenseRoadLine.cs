namespace Game;

/// <summary>The places that a scene offers for defending. They are written switched off; a level chooses one.</summary>
public sealed class DefenseRoadLineManager : Singleton<DefenseRoadLineManager>
{
    public DefenseRoadLine[] RoadLines = [];

    public int CurrentRoadLineIndex { get; private set; }
    public DefenseRoadLine CurrentRoadLine => RoadLines[CurrentRoadLineIndex];

    public DefenseRoadLine ChooseRoadLine(int lineIndex)
    {
        CurrentRoadLineIndex = EnemyPlacing.LineOrFirst(lineIndex, RoadLines.Length);
        CurrentRoadLine.Node.Active = true;
        return CurrentRoadLine;
    }
}

/// <summary>Where the party stands, and about which wave after wave appears.</summary>
public sealed class DefenseRoadLine : Component
{
    const float SecondsBetweenEnemies = 0.2f;

    /// <summary>Half the side of the square in which they appear.</summary>
    public float spawnRadius = 10;

    /// <summary>The wave that came last; -1 before the first.</summary>
    public int CurrentArea { get; private set; } = -1;

    /// <summary>
    /// Brings the next wave, one after another; the first is there when this returns. It holds the battle, which the callback has to
    /// release.
    /// </summary>
    public void Spawn(EnemyGroup[] enemyGroups, Action<List<Enemy>> onDone) => Run(Place(enemyGroups[++CurrentArea], onDone));

    IEnumerator<Wait> Place(EnemyGroup wave, Action<List<Enemy>> onDone)
    {
        int side = EnemyPlacing.FreeSide(Node.WorldPosition);
        List<Enemy> placed = [];
        foreach (var row in EnemyPlacing.BossFirst(wave.Enemys))
        {
            var enemy = EnemyPlacing.Create(row, Node.WorldPosition, spawnRadius, Node.WorldRotation, side, clear: spawnRadius / 2);
            enemy.ActiveSelf();
            enemy.characterAi.AutoFindPath = true;
            placed.Add(enemy);
            GameManager.ins!.HoldGame();
            yield return Wait.Seconds(SecondsBetweenEnemies);
        }
        onDone(placed);
    }
}
