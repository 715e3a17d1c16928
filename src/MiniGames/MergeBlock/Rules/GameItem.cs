namespace MergeBlock;

/// <summary>What a block may carry, and gives when it merges.</summary>
public enum PropEnum { None, Coin, Turntable, Key, Ad }

/// <summary>A numbered block. It always owns a cell; while it is held, falls or rises, it is seen some way off that.</summary>
public sealed class GameItem(int number, int x, int y)
{
    const float FirstSpeed = 900, Gravity = 19000, RisingSpeed = GameManager.GridSize / 0.3f;

    float speed = FirstSpeed;

    public int Number { get; internal set; } = number;

    /// <summary>Its column from the left and its row from the bottom.</summary>
    public int X { get; private set; } = x;
    public int Y { get; private set; } = y;

    public int Index => Y * GameManager.Column + X;

    /// <summary>How far it is off its cell, in board units.</summary>
    public Vector2 Shift { get; internal set; }

    public Vector2 Pos => new Vector2(X, Y) * GameManager.GridSize + Shift;

    /// <summary>The neighbours that it is linked to; every link is known at both ends.</summary>
    public GameItem? Left { get; private set; }
    public GameItem? Right { get; private set; }
    public GameItem? Up { get; private set; }
    public GameItem? Down { get; private set; }

    public PropEnum PropType { get; internal set; }

    /// <summary>The group that it moves with, if only of itself.</summary>
    public MoveItem MoveItem { get; internal set; } = null!;

    /// <summary>Links it to the block on its right or above it.</summary>
    internal void SetConnection(GameItem other)
    {
        if (other.Y == Y && other.X == X + 1)
        {
            Right = other;
            other.Left = this;
        }
        else if (other.X == X && other.Y == Y + 1)
        {
            Up = other;
            other.Down = this;
        }
    }

    internal void ClearRelations()
    {
        Left?.Right = null;
        Right?.Left = null;
        Up?.Down = null;
        Down?.Up = null;
        Left = Right = Up = Down = null;
    }

    /// <summary>Itself and all that hang on it, nearest first.</summary>
    internal List<GameItem> GetAllConnectedItems()
    {
        List<GameItem> found = [this];
        for (int i = 0; i < found.Count; i++)
            foreach (var next in (ReadOnlySpan<GameItem?>)[found[i].Left, found[i].Right, found[i].Up, found[i].Down])
                if (next is not null && !found.Contains(next)) found.Add(next);
        return found;
    }

    /// <summary>Gives it another cell, and leaves it where it is seen.</summary>
    internal void ChangeCell(int columns, int rows)
    {
        X += columns;
        Y += rows;
        Shift -= new Vector2(columns, rows) * GameManager.GridSize;
        speed = FirstSpeed;
    }

    /// <summary>Lets it fall or rise towards its cell.</summary>
    internal void Move(float seconds)
    {
        float fallen = (speed + Gravity * seconds / 2) * seconds;
        speed += Gravity * seconds;
        Shift = new(0, Shift.Y > 0 ? Math.Max(Shift.Y - fallen, 0) : Math.Min(Shift.Y + RisingSpeed * seconds, 0));
    }
}
