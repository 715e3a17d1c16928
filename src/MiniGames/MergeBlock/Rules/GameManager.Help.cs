namespace MergeBlock;

// What the player can pay for: the clock, the saw and a revival. Each is done at once, so that it's saved together with its price, and is
// only seen to take a while.
public sealed partial class GameManager
{
    public const int MaxReviveCount = 3;

    /// <summary>The seconds of sawing, and of trembling and falling at a revival.</summary>
    public const float SawTime = 2, ShakeTime = 2, ThrowTime = 1;

    /// <summary>At a revival: these blocks begin to tremble, and are then thrown off the board.</summary>
    public event Action<GameItem>? Shaken, Thrown;

    /// <summary>The links that are still seen, though the blocks have just lost them.</summary>
    public IReadOnlyList<(GameItem From, GameItem To)> LostLinks { get; private set; } = [];

    public bool useSaw { get; private set; }
    public bool isReviving { get; private set; }
    public int ReviveCount { get; private set; }

    /// <summary>Whether a clock would bring too little to be seen.</summary>
    public bool IsTimeFull => timer < 1;

    public void ResetTimer() => timer = 0;

    /// <summary>Cuts all links.</summary>
    public void UseSaw()
    {
        useSaw = true;
        CutLinks(SawTime, () => useSaw = false);
    }

    /// <summary>Throws the small numbers off a board that is over, cuts all links and goes on.</summary>
    public void Revive()
    {
        if (!isOver || isReviving) return;
        var small = items.FindAll(item => item.Number <= Math.Max(MaxNumber - 7, 1));
        isReviving = true;
        ReviveCount++;
        timer = 0;
        foreach (var item in small) Shaken?.Invoke(item);
        CutLinks(small.Count > 0 ? ShakeTime : 0, () =>
        {
            foreach (var item in small) Thrown?.Invoke(item);
            Later(ThrowTime, null);
        });
        items.RemoveAll(small.Contains);
        RefreshMoveItems();
    }

    void CutLinks(float seconds, Action then)
    {
        LostLinks = [.. Links];
        foreach (var item in items) item.ClearRelations();
        RefreshMoveItems();
        Later(seconds, () =>
        {
            LostLinks = [];
            then();
        });
    }
}
