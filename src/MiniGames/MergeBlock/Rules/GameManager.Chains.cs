namespace MergeBlock;

// What happens by itself: blocks fall, sink into their equals and score. It goes on around a group that is held.
public sealed partial class GameManager
{
    readonly List<int> scores = [];

    /// <summary>The first block has gone into the second, which has its new number; and which merge of the chain it was, from 1.</summary>
    public event Action<GameItem, GameItem, int>? Merged;

    public event Action<PropEnum, GameItem>? PropCollected;

    /// <summary>A chain is over: its merges and its points.</summary>
    public event Action<int, int>? Scored;

    /// <summary>There is a new highest number; it is one that is celebrated.</summary>
    public event Action<int>? NumberRose, StageReached;

    /// <summary>A block has reached the goal; it is counted and has left the board.</summary>
    public event Action<GameItem>? GoalReached;

    public int GameScore { get; private set; }

    /// <summary>The highest number so far; in a normal game it stays below the goal.</summary>
    public int MaxNumber { get; private set; }

    /// <summary>How often the goal was reached, and after how many seconds for the first time.</summary>
    public int Count26 { get; private set; }
    public int First26Time { get; private set; }

    /// <summary>Tells whether any is still under way.</summary>
    bool MoveBlocks(float seconds)
    {
        bool isMoving = false;
        foreach (var item in items)
        {
            if (item.Shift == default || item.MoveItem == Held) continue;
            bool isFalling = item.Shift.Y > 0;
            item.Move(seconds);
            if (item.Shift != default) isMoving = true;
            else if (isFalling) Landed?.Invoke(item);
        }
        return isMoving;
    }

    /// <summary>Starts the next step of a chain, or tells that there is none.</summary>
    bool Settle()
    {
        if (OperatorIsOver) return true;
        CheckHighest();
        isSettled = !MoveDown() && !Sink();
        return isSettled;
    }

    bool MoveDown()
    {
        bool hasFallen = false;
        for (; FindLoose(); hasFallen = true)
            foreach (var item in items)
                if (!item.MoveItem.IsSupported) item.ChangeCell(0, -1);
        return hasFallen;
    }

    // From the ground up, since two groups may be hooked into each other and yet stand on nothing.
    bool FindLoose()
    {
        foreach (var group in groups) group.IsSupported = group == Held;
        for (bool hasSpread = true; hasSpread;)
        {
            hasSpread = false;
            foreach (var item in items)
                if (!item.MoveItem.IsSupported && (IsOnGround(item) || this[item.X, item.Y - 1] is { MoveItem.IsSupported: true }))
                    hasSpread = item.MoveItem.IsSupported = true;
        }
        return groups.Exists(static group => !group.IsSupported);
    }

    bool IsOnGround(GameItem item) => item.Y == 0 || Held?.Covers(item.X, item.Y - 1) == true;

    /// <summary>The first group that stands on nothing but its equals merges into them.</summary>
    bool Sink()
    {
        foreach (var group in groups)
            if (group != Held && CanSink(group))
            {
                Place(group, 0, -1);
                return true;
            }
        return false;
    }

    bool CanSink(MoveItem group)
    {
        foreach (var item in group.Items)
            if (IsOnGround(item) || this[item.X, item.Y - 1] is { } below && below.MoveItem != group && below.Number != item.Number)
                return false;
        return true;
    }

    /// <summary>Moves a group by some cells; where a block comes upon another, they merge and both lose their links.</summary>
    void Place(MoveItem group, int columns, int rows)
    {
        // Others may have fallen to where it stood while it was held.
        var met = group.Items.ConvertAll(item => items.Find(other =>
            other.MoveItem != group && other.MoveItem != Held && (other.X, other.Y) == (item.X + columns, item.Y + rows)));
        foreach (var (item, other) in group.Items.Zip(met))
        {
            item.ChangeCell(columns, rows);
            if (other is not null) Merge(item, other);
        }
        RefreshMoveItems();
    }

    void Merge(GameItem consumed, GameItem survivor)
    {
        foreach (var item in (ReadOnlySpan<GameItem>)[consumed, survivor])
        {
            item.ClearRelations();
            if (item.PropType is PropEnum.None or PropEnum.Ad) continue;
            PropCollected?.Invoke(item.PropType, survivor);
            item.PropType = PropEnum.None;
        }
        items.Remove(consumed);
        scores.Add(survivor.Number++);
        Later(MergeDelay, null);
        Merged?.Invoke(consumed, survivor, scores.Count);
    }

    void CheckHighest()
    {
        while (items.Find(item => item.Number > MaxNumber) is { } highest)
            if (Mode == GameMode.Normal && highest.Number >= MaxCount) ReachGoal(highest);
            else
            {
                MaxNumber = highest.Number;
                NumberRose?.Invoke(MaxNumber);
                if (IsStage(MaxNumber)) StageReached?.Invoke(MaxNumber);
            }
    }

    bool IsStage(int number) =>
        Mode == GameMode.Normal ? number % 5 == 0 && number < 25 : number % 5 == 0 || number > 25 && number % 5 == 3;

    void ReachGoal(GameItem item)
    {
        if (Count26++ == 0) First26Time = (int)TotalTimer;
        MaxNumber = MaxCount - 1;
        item.ClearRelations();
        items.Remove(item);
        RefreshMoveItems();
        NumberRose?.Invoke(item.Number);
        GoalReached?.Invoke(item);
    }

    void AddScore()
    {
        if (scores.Count == 0) return;
        int merges = scores.Count;
        int points = GameCalc.Points(scores, MaxNumber);
        scores.Clear();
        if (IsTutorial) return;
        GameScore += points;
        Scored?.Invoke(merges, points);
    }
}
