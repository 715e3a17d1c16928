namespace GameClient;

/// <summary>
/// A condition that keeps a counter. Tasks of one family that name the same counter share it, and an event moves it once.
/// </summary>
public abstract class CountingChecker : TaskChecker
{
    public abstract string StatKey { get; }
    public override int TaskProgress => GetStat<int>(StatKey);

    /// <summary>
    /// Whether the player had done it before anybody asked for it. The story goes on then, since much can't be done again, or not today:
    /// most levels are played once, everybody may be dressed, the free call taken, the day's rings run.
    /// </summary>
    public virtual bool IsDoneAhead => false;

    public override void OnEvent(EventEnum eventType, object[] args)
    {
        int next = Next(Happening.Read(eventType, args));
        if (next != TaskProgress && Client.EventMgr.IsFirstToHandle((TaskStat, StatKey)))
            SetStat(StatKey, next);
        Check();
    }

    /// <summary>Counts that the player did all of it before it was asked for.</summary>
    public void CountAsDone()
    {
        SetStat(StatKey, TaskGoal);
        Check();
    }

    /// <summary>What the counter is after this event, which is null when nothing comes with it.</summary>
    protected abstract int Next(Happening? happening);

    protected int Plus(long steps) => (int)Math.Min(TaskProgress + Math.Max(0, steps), int.MaxValue);
}

/// <summary>Counts as its row in the table "Condition" says.</summary>
public sealed class RowChecker(ConditionData row) : CountingChecker
{
    int param;

    public override string StatKey => row.KeyOf(param);
    public override EventEnum[] EventEnums => row.Events;
    public override bool IsDoneAhead => Measures.IsDoneAhead(row.Name, param, TaskGoal);
    public override void SetTaskParam(string paramStr) => param = row.NeedsParam ? int.Parse(paramStr) : 0;
    public override bool IsShow(TaskInfo taskInfo) => base.IsShow(taskInfo) && row.IsOpen;

    protected override int Next(Happening? happening) => !row.Counts(happening, param) ? TaskProgress : row.Kind switch
    {
        CountKind.Count => Plus(1),
        CountKind.Reach => TaskGoal,
        CountKind.Add => Plus(row.ValueOf(happening!)),
        CountKind.Set => row.ValueOf(happening!),
        CountKind.Rise => Plus(row.RiseOf(happening!)),
        CountKind.Fall => Plus(-row.RiseOf(happening!)),
        _ => TaskProgress,
    };
}
