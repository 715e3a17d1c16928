namespace GameClient;

/// <summary>A value that the server tells, and that the game may change ahead of the server's answer so that nobody has to wait.</summary>
public interface IToldValue
{
    /// <summary>How often the server has told it.</summary>
    int ToldTimes { get; }
}

static class ToldValueExt
{
    /// <summary>
    /// Gives the way to take a step back that the server refuses. It does nothing once the server has told the value anew,
    /// since the step isn't in it any more.
    /// </summary>
    public static Action TakeBack(this IToldValue value, Action undo)
    {
        int told = value.ToldTimes;
        return () =>
        {
            if (value.ToldTimes == told) undo();
        };
    }
}
