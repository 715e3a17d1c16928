namespace Engine;

/// <summary>A call that waits for its time. It lives on while its owner is switched off and ends when the owner is destroyed.</summary>
public sealed class DelayedCall
{
    internal Thing Owner = null!;
    internal Action Action = null!;
    internal double Due;
    internal float Period;
    internal bool RealTime;

    /// <summary>Whether it won't be called any more.</summary>
    public bool IsDone { get; internal set; }

    /// <summary>Takes the call back.</summary>
    public void Cancel() => IsDone = true;
}

/// <summary>All waiting calls of a world.</summary>
sealed class DelayedCalls(Time time)
{
    readonly List<DelayedCall> waiting = [];

    public DelayedCall Add(Thing owner, float delay, float period, Action action, bool realTime)
    {
        var call = new DelayedCall
        {
            Owner = owner, Action = action, Period = period, RealTime = realTime, Due = (realTime ? time.RealNow : time.Now) + delay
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
            if (call.Owner.IsDestroyed) { call.IsDone = true; continue; }
            double now = call.RealTime ? time.RealNow : time.Now;
            if (now < call.Due) continue;
            if (call.Period > 0) call.Due = Math.Max(call.Due + call.Period, now - call.Period);
            else call.IsDone = true;
            try { call.Action(); }
            catch (Exception fault) { Log.Exception($"[World] A delayed call of {call.Owner} failed", fault); }
        }
        waiting.RemoveAll(static c => c.IsDone);
    }
}
