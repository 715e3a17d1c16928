namespace Game;

/// <summary>Something to pick up in a boss's battle: it gives a skill for some seconds.</summary>
public sealed record WorldBossEgg(SkillData SkillData, int EggID, float Duration);

/// <summary>The board on which eggs appear.</summary>
public interface IEggsShower
{
    void ShowNewEggs(WorldBossEgg egg);
}

/// <summary>Who has what an egg gives.</summary>
public interface IEggsGetter
{
    void GetEggs(WorldBossEgg egg);
}

/// <summary>The eggs that a battle can offer; each may come any number of times.</summary>
public class EggsContainerBase
{
    public List<WorldBossEgg> Eggs { get; } = [];

    public virtual void InitEggs() { }
    public virtual WorldBossEgg GetNextEggs() => Eggs[BattleRandom.Range(0, Eggs.Count)];
}

/// <summary>Offers an egg now and then.</summary>
public sealed class EggsSpawner : Component
{
    float minInterval, maxInterval;
    IEggsShower shower = null!;
    EggsContainerBase eggsContainer = null!;
    Routine? spawning;

    /// <summary>The one of the battle that is on, made when it is first asked for.</summary>
    public static EggsSpawner Ins => GameManager.ins!.Node.GetOrAdd<EggsSpawner>();

    /// <summary>The intervals are the least and the most seconds before each egg.</summary>
    public void Init(float minInterval, float maxInterval, IEggsShower shower, EggsContainerBase container)
    {
        this.minInterval = minInterval;
        this.maxInterval = maxInterval;
        this.shower = shower;
        eggsContainer = container;
    }

    public void StartSpawn()
    {
        StopSpawn();
        spawning = Run(KeepSpawning());
    }

    public void StopSpawn() => spawning?.Stop();
    public void SpawnNext() => shower.ShowNewEggs(eggsContainer.GetNextEggs());

    IEnumerator<Wait> KeepSpawning()
    {
        while (true)
        {
            yield return Wait.Seconds(BattleRandom.Range(minInterval, maxInterval));
            SpawnNext();
        }
    }
}
