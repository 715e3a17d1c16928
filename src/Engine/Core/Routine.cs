namespace Engine;

/// <summary>What a routine waits for before it goes on: <c>yield return Wait.Seconds(2);</c></summary>
public readonly struct Wait
{
    internal enum Kind { Frames, Seconds, RealSeconds, Until, Routine, EndOfFrame }
    internal readonly Kind What;
    internal readonly float Amount;
    internal readonly object? Target;

    Wait(Kind what, float amount, object? target = null) { What = what; Amount = amount; Target = target; }

    /// <summary>Goes on in the next frame.</summary>
    public static Wait Frame => new(Kind.Frames, 1);

    /// <summary>Goes on when all else of this frame is done, the layout included, and before it is drawn.</summary>
    public static Wait EndOfFrame => new(Kind.EndOfFrame, 0);

    /// <summary>Goes on some frames later.</summary>
    public static Wait Frames(int count) => new(Kind.Frames, count);

    /// <summary>Goes on after some seconds of game time.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    /// <summary>Goes on after some seconds of real time, however fast the game runs.</summary>
    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);

    /// <summary>Goes on as soon as the condition holds; it is asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new(Kind.Until, 0, condition);

    /// <summary>Goes on when another routine has ended.</summary>
    public static Wait For(Routine other) => new(Kind.Routine, 0, other);
}

/// <summary>
/// Work spread over frames. It ends by itself, with <see cref="Stop"/>, or when its owner's node is switched off or destroyed.
/// </summary>
public sealed class Routine
{
    internal readonly Component Owner;
    readonly IEnumerator<Wait> steps;
    readonly int timesOff; // of the node at the start: a pool may switch it off and on within one frame
    Wait wait;
    double due;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        this.steps = steps;
        timesOff = owner.Node.TimesOff;
    }

    /// <summary>Whether it has ended, for whatever reason.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Ends it where it stands.</summary>
    public void Stop()
    {
        if (IsDone) return;
        IsDone = true;
        steps.Dispose();
    }

    internal void Advance(Time time, bool atEndOfFrame)
    {
        if (IsDone || atEndOfFrame != (wait.What == Wait.Kind.EndOfFrame)) return;
        if (Owner == null || !Owner.Node.IsActive || Owner.Node.TimesOff != timesOff)
        {
            Stop();
            return;
        }
        Continue(time);
    }

    /// <summary>Goes on, if what it waits for has come.</summary>
    internal void Continue(Time time)
    {
        try
        {
            if (HasToWait(time)) return;
            if (!steps.MoveNext())
            {
                Stop();
                return;
            }
            wait = steps.Current;
            due = wait.Amount + wait.What switch
            {
                Wait.Kind.Seconds => time.Now,
                Wait.Kind.RealSeconds => time.RealNow,
                _ => time.Frame,
            };
        }
        catch (Exception fault)
        {
            Log.Exception($"[World] A routine of {Owner} failed", fault);
            Stop();
        }
    }

    bool HasToWait(Time time) => wait.What switch
    {
        Wait.Kind.Seconds => time.Now < due,
        Wait.Kind.RealSeconds => time.RealNow < due,
        Wait.Kind.Until => !((Func<bool>)wait.Target!)(),
        Wait.Kind.Routine => !((Routine)wait.Target!).IsDone,
        _ => time.Frame < due,
    };
}

/// <summary>All running routines of a world.</summary>
sealed class Routines(Time time)
{
    readonly List<Routine> running = [];

    public Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        routine.Continue(time); // the first stretch runs at once
        if (!routine.IsDone) running.Add(routine);
        return routine;
    }

    public void Step(bool atEndOfFrame = false)
    {
        int count = running.Count;
        for (int i = 0; i < count; i++) running[i].Advance(time, atEndOfFrame);
        int kept = 0;
        for (int i = 0; i < running.Count; i++) if (!running[i].IsDone) running[kept++] = running[i];
        running.RemoveRange(kept, running.Count - kept);
    }
}
