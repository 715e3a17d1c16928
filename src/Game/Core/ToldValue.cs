namespace GameClient;

/// <summary>
/// A value that the server tells, and that the game may change ahead of the server's answer so that nobody has to wait. What the server
/// tells meanwhile is without such steps, so they are added to it.
/// </summary>
public interface IToldValue
{
    /// <summary>The sum of all steps that wait for their answers.</summary>
    int Ahead { get; set; }

    /// <summary>Takes a step, or takes one back, as far as there is room; gives how far that was.</summary>
    int Step(int amount);
}

static class ToldValueExt
{
    /// <summary>
    /// Takes a step ahead. What it gives wants to hear whether the server agrees, before the values in that answer are used.
    /// </summary>
    public static Action<bool> StepAhead(this IToldValue value, int amount)
    {
        int taken = value.Step(amount);
        value.Ahead += taken;
        return isDone =>
        {
            value.Ahead -= taken;
            if (!isDone) value.Step(-taken);
        };
    }
}
