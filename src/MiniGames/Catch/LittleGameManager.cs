namespace MiniGame;

/// <summary>
/// One round of the catch game: for ten seconds things fall, and each that touches the runner counts. The ground is at height 0.
/// </summary>
public sealed class LittleGameManager(Random random)
{
    public const float timeLimit = 10, HalfWidth = 400;
    const float minSpawnInterval = 0.5f, maxSpawnInterval = 2, LowestSpawn = 500, HighestSpawn = 540;
    const float velocityX = 520, Reach = 66, RunnerHeight = 213; // with the basket on the head

    float timer, untilNextItem;

    /// <summary>Hears of an item when it appears.</summary>
    public event Action<DropItem>? Spawned;

    public List<DropItem> Items { get; } = [];
    public float PlayerX { get; private set; }
    public int ItemGetAmount { get; private set; }

    /// <summary>How many were caught since the last one that was missed, and whether any was.</summary>
    public int Streak { get; private set; }
    public bool HasMissed { get; private set; }

    public float TimeLeft => Math.Max(timeLimit - timer, 0);
    public bool gameEnd => timer > timeLimit;

    /// <summary>How to run so as to stop right at a place and not beyond it, however long the frame is.</summary>
    public float DirectionTo(float x, float seconds) => Math.Clamp((x - PlayerX) / Math.Max(velocityX * seconds, 1), -1, 1);

    /// <param name="direction">-1 runs left, 1 right; less is slower.</param>
    public void Pass(float seconds, float direction)
    {
        if (gameEnd) return;
        timer += seconds;
        PlayerX = Math.Clamp(PlayerX + direction * velocityX * seconds, -HalfWidth, HalfWidth);
        untilNextItem -= seconds;
        if (untilNextItem <= 0) SpawnNext();
        foreach (var item in Items) Pass(item, seconds);
        Items.RemoveAll(static item => item.IsGone);
    }

    void Pass(DropItem item, float seconds)
    {
        bool couldBeCaught = !item.IsMissed;
        item.Pass(seconds);
        if (!couldBeCaught) return;
        if (item.IsMissed)
        {
            Streak = 0;
            HasMissed = true;
        }
        else if (Math.Abs(item.Place.X - PlayerX) <= Reach && item.Place.Y <= RunnerHeight)
        {
            item.IsCaught = true;
            ItemGetAmount++;
            Streak++;
        }
    }

    void SpawnNext()
    {
        untilNextItem = Between(minSpawnInterval, maxSpawnInterval);
        Items.Add(new(new(Between(-HalfWidth, HalfWidth), Between(LowestSpawn, HighestSpawn))));
        Spawned?.Invoke(Items[^1]);
    }

    float Between(float least, float most) => float.Lerp(least, most, random.NextSingle());
}
