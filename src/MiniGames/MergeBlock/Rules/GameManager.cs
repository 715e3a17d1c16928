namespace MergeBlock;

/// <summary>
/// One game on the board, without a screen: it is told of the pointer and of time, and tells what happens. Places are in board units,
/// from the middle of the lower left cell.
/// </summary>
public sealed partial class GameManager
{
    public const int Row = 9, Column = 6;

    /// <summary>From cell to cell, the edge of a block, and how near equal blocks have to come to merge.</summary>
    public const int GridSize = 148, Offset = 138, MergeDis = 82;

    /// <summary>The seconds between two rows, before a hint, and of a merge.</summary>
    public const float interval = 15, interval_Tip = 4, MergeDelay = 0.24f;

    readonly List<GameItem> items = [];
    readonly List<MoveItem> groups = [];
    readonly RowOdds odds;
    readonly Random random;
    float timer_Tip, wait;
    Action? afterWait;
    bool isSettled;

    /// <summary>Lays blocks out, and pushes some rows below them.</summary>
    public GameManager(GameMode mode, int maxCount, MapInfo map, int rowsPushed, RowOdds odds, Random random)
    {
        Mode = mode;
        MaxCount = maxCount;
        this.odds = odds;
        this.random = random;
        Lay(map);
        MaxNumber = map.Items.Values.Append(ModGame.LowestStart).Max();
        PushAtOnce(rowsPushed);
    }

    public event Action<GameItem>? Added, Landed;

    /// <summary>A group was let go or has merged; it is still seen where it was, and lies in its cells right after.</summary>
    public event Action<MoveItem>? PutDown;

    public event Action? Pushed, Ended;

    public GameMode Mode { get; private set; }

    /// <summary>The goal of a normal game.</summary>
    public int MaxCount { get; private set; }

    public IReadOnlyList<GameItem> GameItems => items;

    /// <summary>The block by which a group is held.</summary>
    public GameItem? MidItem { get; private set; }

    /// <summary>Two blocks that could merge, once the player has thought for a while.</summary>
    public (GameItem One, GameItem Other)? Tip { get; private set; }

    /// <summary>The seconds since the last row, and those of the whole game.</summary>
    public float timer { get; private set; }
    public float TotalTimer { get; private set; }

    public bool isOver { get; private set; }

    /// <summary>Whether nothing is held, moves or is about to.</summary>
    public bool OperatorIsOver => isSettled && MidItem is null;

    public bool HasLinks => groups.Count < items.Count;

    /// <summary>Each link from the left or from below.</summary>
    public IEnumerable<(GameItem From, GameItem To)> Links
    {
        get
        {
            foreach (var item in items)
            {
                if (item.Right is { } right) yield return (item, right);
                if (item.Up is { } up) yield return (item, up);
            }
        }
    }

    /// <summary>While it is so, no row can come; when one is due, the game is over.</summary>
    public bool IsTopReached => items.Exists(static item => item.Y == Row - 1);

    /// <summary>Whether it is over as soon as the board rests.</summary>
    public bool IsLost => timer > interval && IsTopReached;

    MoveItem? Held => MidItem?.MoveItem;

    /// <summary>The block of a cell; those that are held have left theirs.</summary>
    public GameItem? this[int x, int y]
    {
        get
        {
            foreach (var item in items)
                if (item.X == x && item.Y == y && item.MoveItem != Held) return item;
            return null;
        }
    }

    /// <summary>Takes hold of a block with its group, unless the board is busy.</summary>
    public bool SetMoveItem(GameItem item)
    {
        if (!OperatorIsOver || isOver || !items.Contains(item) || !CanMove(item)) return false;
        MidItem = item;
        Tip = null;
        timer_Tip = 0;
        return true;
    }

    /// <summary>
    /// Draws the held block towards a place. If its group meets an equal block on the way, they merge and the drag is over.
    /// </summary>
    public void Move(Vector2 place)
    {
        if (MidItem is not { } mid || mid.MoveItem.Move(place - (mid.Pos - mid.Shift)) is not var (columns, rows)) return;
        Drop(columns, rows);
    }

    /// <summary>Lets go of what is held, in the nearest cells.</summary>
    public void ResetMoveItem()
    {
        if (Held?.Nearest is not var (columns, rows)) return;
        if (IsTutorial && MidItem!.X + columns != TutorialStep.Column) Drop(0, 0);
        else Drop(columns, rows);
    }

    /// <summary>Pushes a new row in now, if the board rests and has room.</summary>
    public bool MoveUp() => OperatorIsOver && !isOver && !IsTutorial && PushRow();

    /// <summary>Lets time pass; a paused game simply gets none.</summary>
    public void Update(float seconds)
    {
        if (isOver && !isReviving) return;
        if (!IsTutorial && !isReviving && !useSaw)
        {
            timer += seconds;
            TotalTimer += seconds;
        }
        if (Advance(seconds)) Rest(seconds);
    }

    /// <summary>Brings to rest at once what is under way, with all that comes of it.</summary>
    public void Rush()
    {
        ResetMoveItem();
        while (!Advance(1)) { }
        Conclude();
    }

    /// <summary>Ends it before its time.</summary>
    public void GiveUp()
    {
        Rush();
        isOver = true;
    }

    /// <summary>Plays on what is under way, and tells whether the board has come to rest.</summary>
    bool Advance(float seconds)
    {
        bool isMoving = MoveBlocks(seconds);
        wait -= seconds;
        if (wait > 0 || isMoving) return false;
        if (afterWait is not { } step) return Settle();
        afterWait = null;
        step();
        return false;
    }

    void Conclude()
    {
        AddScore();
        if (isReviving)
        {
            isReviving = false;
            isOver = false;
        }
    }

    void Rest(float seconds)
    {
        Conclude();
        if (MidItem is not null) return;
        if (IsTutorial) FollowTutorial();
        else if (IsLost) End();
        else if (timer > interval || !EqualPairs().Any()) PushRow();
        else if ((timer_Tip += seconds) > interval_Tip) Tip ??= ChooseTip();
    }

    void End()
    {
        isOver = true;
        Tip = null;
        Ended?.Invoke();
    }

    void Later(float seconds, Action? step)
    {
        wait = seconds;
        afterWait = step;
        isSettled = false;
        Tip = null;
    }

    void Drop(int columns, int rows)
    {
        var group = Held!;
        MidItem = null;
        isSettled = false;
        PutDown?.Invoke(group);
        Place(group, columns, rows);
        foreach (var item in group.Items) item.Shift = default;
    }

    void PushAtOnce(int rows)
    {
        for (int row = 0; row < rows; row++) PushRow();
        foreach (var item in items) item.Shift = default;
    }

    bool PushRow()
    {
        if (IsTopReached || new RowBuilder(this, odds, random).CreateNewItems() is not { } row) return false;
        foreach (var item in items) item.ChangeCell(0, 1);
        Lay(row, new(0, -GridSize));
        timer = 0;
        isSettled = false;
        Tip = null;
        Pushed?.Invoke();
        return true;
    }

    void Lay(MapInfo map, Vector2 shift = default)
    {
        foreach (var (cell, number) in map.Items)
        {
            items.Add(new(number, cell % Column, cell / Column) { Shift = shift, PropType = map.Props.GetValueOrDefault(cell) });
            Added?.Invoke(items[^1]);
        }
        foreach (var (from, to) in map.Relations)
            if (items.Find(item => item.Index == to) is { } other) items.Find(item => item.Index == from)?.SetConnection(other);
        RefreshMoveItems();
    }

    void RefreshMoveItems()
    {
        items.Sort(static (one, other) => one.Index - other.Index);
        groups.Clear();
        foreach (var item in items)
            if (!groups.Contains(item.MoveItem)) groups.Add(new(item, items));
    }

    IEnumerable<(GameItem One, GameItem Other)> EqualPairs()
    {
        foreach (var one in items)
            foreach (var other in items)
                if (one.Number == other.Number && one.MoveItem != other.MoveItem) yield return (one, other);
    }

    /// <summary>Rather two that can be brought together at once than two that lie buried.</summary>
    (GameItem, GameItem) ChooseTip() => EqualPairs().MaxBy(CanMeet);

    bool CanMeet((GameItem One, GameItem Other) pair) =>
        pair.One.Y == pair.Other.Y && Math.Abs(pair.One.X - pair.Other.X) == 1
        || this[pair.Other.X, pair.Other.Y + 1] is null && pair.One.MoveItem.Items.TrueForAll(IsBare);

    bool IsBare(GameItem item) => this[item.X, item.Y + 1] is not { } upper || upper.MoveItem == item.MoveItem;
}
