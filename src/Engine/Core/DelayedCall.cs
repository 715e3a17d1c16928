namespace Engine;

/// <summary>
/// A call that waits for its time. Like a <see cref="Routine"/> it ends when its owner's node is switched off, or it would reach into the
/// node's next use; one that comes again and again rests meanwhile. One that a node itself owns lives as long as the node.
/// </summary>
public sealed class DelayedCall
{
    internal Thing Owner = null!;
    internal int TimesOff; // of its owner's node at the start
    internal Action Action = null!;
    internal double Due;
    internal float Period;
    internal bool RealTime;

    /// <summary>Whether it won't be called any more.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Takes the call back.</summary>
    public void Cancel() => IsDone = true;

    internal bool IsOver => Owner.IsDestroyed || Period == 0 && Owner is Component part && part.Node.TimesOff != TimesOff;
    internal bool IsResting => Period > 0 && Owner is Component { Node.IsActive: false };
}

/// <summary>All waiting calls of a world.</summary>
sealed class DelayedCalls(Time time)
{
    readonly List<DelayedCall> waiting = [];

    public DelayedCall Add(Thing owner, float delay, float period, Action action, bool realTime)
    {
        var call = new DelayedCall
        {
            Owner = owner, TimesOff = (owner as Component)?.Node.TimesOff ?? 0,
            Action = action, Period = period, RealTime = realTime, Due = (realTime ? time.RealNow : time.Now) + delay,
        };
        waiting.Add(call);
        return call;
    }

    public void Step()
    {
        int count = waiting.Count;
        for (int i = 0; i < count; i++)
        {
            var call = waiting[i];
            if (call.IsDone) continue;
            if (call.IsOver)
            {
                call.IsDone = true;
                continue;
            }
            double now = call.RealTime ? time.RealNow : time.Now;
            if (call.IsResting)
            {
                call.Due = Math.Max(call.Due, now);
                continue;
            }
            if (now < call.Due) continue;
            if (call.Period > 0) call.Due = Math.Max(call.Due + call.Period, now - call.Period);
            else call.IsDone = true;
            try { call.Action(); }
            catch (Exception fault) { Log.Exception($"[World] A delayed call of {call.Owner} failed", fault); }
        }
        waiting.RemoveAll(static c => c.IsDone);
    }
}
