namespace MergeBlock;

// What the player can pay for: the clock, the saw and a revival.
public sealed partial class GameManager
{
    public const int MaxReviveCount = 3;

    /// <summary>The seconds of sawing, and of trembling and falling at a revival.</summary>
    public const float SawTime = 2, ShakeTime = 2, ThrowTime = 1;

    /// <summary>At a revival: these blocks begin to tremble, and are then thrown off the board.</summary>
    public event Action<GameItem>? Shaken, Thrown;

    /// <summary>The links that are seen being cut, while the board stands still. The blocks have lost them already.</summary>
    public IReadOnlyList<(GameItem From, GameItem To)> Sawn { get; private set; } = [];

    public bool useSaw => Sawn.Count > 0;
    public bool isReviving { get; private set; }
    public int ReviveCount { get; private set; }

    public void ResetTimer() => timer = 0;

    /// <summary>Cuts all links. That is paid for, so it's done at once, and only seen to take a while.</summary>
    public void UseSaw()
    {
        Sawn = [.. Links];
        CutLinks();
        Later(SawTime, () => Sawn = []);
    }

    /// <summary>Throws the small numbers off a board that is over, cuts all links and goes on.</summary>
    public void Revive()
    {
        if (!isOver || isReviving) return;
        var small = items.FindAll(item => item.Number <= Math.Max(MaxNumber - 7, 1));
        isReviving = true;
        ReviveCount++;
        foreach (var item in small) Shaken?.Invoke(item);
        Later(small.Count > 0 ? ShakeTime : 0, () =>
        {
            foreach (var item in small) Thrown?.Invoke(item);
            items.RemoveAll(small.Contains);
            foreach (var item in small) item.ClearRelations();
            CutLinks();
            Later(ThrowTime, null);
        });
    }

    void CutLinks()
    {
        foreach (var item in items) item.ClearRelations();
        RefreshMoveItems();
    }
}
