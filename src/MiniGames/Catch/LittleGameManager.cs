namespace MiniGame;

/// <summary>Something that falls; it is gone when it is caught, or after some seconds.</summary>
public sealed class DropItem(Vector2 place)
{
    const float Gravity = 330, time = 4;

    float age;

    public Vector2 Place => place - new Vector2(0, Gravity * age * age / 2);

    public bool IsCaught { get; internal set; }

    public bool IsGone => IsCaught || age >= time;

    internal void Pass(float seconds) => age += seconds;
}

/// <summary>
/// One round of the catch game: for ten seconds things fall, and each that touches the runner counts. The ground is at height 0.
/// </summary>
public sealed class LittleGameManager(Random random)
{
    public const float timeLimit = 10, HalfWidth = 400;
    const float minSpawnInterval = 0.5f, maxSpawnInterval = 2, LowestSpawn = 500, HighestSpawn = 540;
    const float velocityX = 520, Reach = 66, RunnerHeight = 200;

    float timer, untilNextItem;

    /// <summary>Hears of an item when it appears.</summary>
    public event Action<DropItem>? Spawned;

    public List<DropItem> Items { get; } = [];
    public float PlayerX { get; private set; }
    public int ItemGetAmount { get; private set; }
    public float TimeLeft => Math.Max(timeLimit - timer, 0);
    public bool gameEnd => timer > timeLimit;

    /// <param name="direction">-1 runs left, 1 right.</param>
    public void Pass(float seconds, int direction)
    {
        if (gameEnd) return;
        timer += seconds;
        PlayerX = Math.Clamp(PlayerX + direction * velocityX * seconds, -HalfWidth, HalfWidth);
        if ((untilNextItem -= seconds) <= 0) SpawnNext();
        foreach (var item in Items)
        {
            item.Pass(seconds);
            item.IsCaught = Math.Abs(item.Place.X - PlayerX) <= Reach && item.Place.Y is >= 0 and <= RunnerHeight;
            if (item.IsCaught) ItemGetAmount++;
        }
        Items.RemoveAll(static item => item.IsGone);
    }

    void SpawnNext()
    {
        untilNextItem = Between(minSpawnInterval, maxSpawnInterval);
        Items.Add(new(new(Between(-HalfWidth, HalfWidth), Between(LowestSpawn, HighestSpawn))));
        Spawned?.Invoke(Items[^1]);
    }

    float Between(float least, float most) => float.Lerp(least, most, random.NextSingle());
}
