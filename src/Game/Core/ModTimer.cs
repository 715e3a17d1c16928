namespace GameClient;

public sealed partial class Client
{
    public static ModTimer Timer => Find<ModTimer>();
}

/// <summary>
/// Calls back at a time of the server's clock, or again and again. It looks once a second while the player is in the game.
/// </summary>
public sealed class ModTimer : ClientModule
{
    const double CheckTime = 1;

    readonly SortedList<long, Action> timerList = [];
    readonly SortedList<float, UpdateTimer> updateTimerList = [];
    readonly LinkedList<Action> due = []; // a timer that is taken back before its turn doesn't run
    double lastUpdateTimer;

    /// <summary>Calls back once when the server's clock reaches the time.</summary>
    public void AddTimer(long date, Action act) => timerList[date] = timerList.GetValueOrDefault(date) + act;

    /// <summary>Takes back one call of <see cref="AddTimer"/>.</summary>
    public void RemoveTimer(long date, Action act)
    {
        if (!timerList.TryGetValue(date, out var list)) due.Remove(act);
        else if (list - act is { } left) timerList[date] = left;
        else timerList.Remove(date);
    }

    /// <summary>Calls back every so many seconds of real time. Those with the same interval take turns together.</summary>
    public void AddUpdateTimer(float time, Action act)
    {
        if (updateTimerList.TryGetValue(time, out var timer)) timer.Func += act;
        else updateTimerList.Add(time, new() { Func = act });
    }

    /// <summary>Takes back one call of <see cref="AddUpdateTimer"/>.</summary>
    public void RemoveUpdateTimer(float time, Action act)
    {
        if (!updateTimerList.TryGetValue(time, out var timer)) return;
        timer.Func -= act;
        if (timer.Func is null) updateTimerList.Remove(time);
        due.Remove(act);
    }

    public override void ResetInfo()
    {
        timerList.Clear();
        updateTimerList.Clear();
        due.Clear();
    }

    protected override void OnFrame()
    {
        if (!Client.IsInited || Time.RealNow - lastUpdateTimer <= CheckTime) return;
        lastUpdateTimer = Time.RealNow;
        CheckTimer(Client.System.NowTimeStamp);
        CheckUpdateTimer(lastUpdateTimer);
        // They run when the lists are settled, since they may add and remove timers, or log the player out.
        while (due.First is { Value: var act })
        {
            due.RemoveFirst();
            try { ModDataPack.Unasked(act); }
            catch (Exception fault) { Log.Exception("[Timer] A timer failed", fault); }
        }
    }

    void CheckTimer(long now)
    {
        while (timerList.Count > 0 && timerList.GetKeyAtIndex(0) <= now)
        {
            AddDue(timerList.GetValueAtIndex(0));
            timerList.RemoveAt(0);
        }
    }

    void CheckUpdateTimer(double now)
    {
        foreach (var (interval, timer) in updateTimerList)
        {
            if (interval >= now - timer.LastUpdateTime) continue;
            timer.LastUpdateTime = now;
            AddDue(timer.Func);
        }
    }

    void AddDue(Action? list)
    {
        foreach (var act in Delegate.EnumerateInvocationList(list)) due.AddLast(act);
    }

    sealed class UpdateTimer
    {
        public Action? Func;
        public double LastUpdateTime;
    }
}
