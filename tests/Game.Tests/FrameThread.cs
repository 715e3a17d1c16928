using System.Collections.Concurrent;

namespace Game.Tests;

/// <summary>
/// Does on a thread of its own what the game leaves to others: one thing after the other, and between frames. Only what a frame waits for
/// is done at once, after all that was begun before it.
/// </summary>
sealed class FrameThread : TaskScheduler
{
    [ThreadStatic] static bool isOurs;

    readonly BlockingCollection<Task> waiting = [];
    readonly object gate = new();
    bool isHeld, isAtWork;
    Task awaited = Task.CompletedTask;

    public FrameThread() => new Thread(Work) { IsBackground = true, Name = "Between frames" }.Start();

    /// <summary>Whether a frame is being played. It begins once what is being done has ended.</summary>
    public bool IsHeld
    {
        set
        {
            lock (gate)
            {
                isHeld = value;
                Monitor.PulseAll(gate);
                while (isHeld && isAtWork) Monitor.Wait(gate);
            }
        }
    }

    protected override void QueueTask(Task task) => waiting.Add(task);

    protected override IEnumerable<Task> GetScheduledTasks() => waiting;

    protected override bool TryExecuteTaskInline(Task task, bool wasQueued)
    {
        if (isOurs) return TryExecuteTask(task);
        lock (gate)
        {
            awaited = task;
            Monitor.PulseAll(gate);
        }
        return false;
    }

    void Work()
    {
        foreach (var task in waiting.GetConsumingEnumerable())
        {
            lock (gate)
            {
                while (isHeld && awaited.IsCompleted) Monitor.Wait(gate);
                isAtWork = true;
            }
            if (task.CreationOptions.HasFlag(TaskCreationOptions.LongRunning)) DoApart(task);
            else Do(task);
            lock (gate)
            {
                isAtWork = false;
                Monitor.PulseAll(gate);
            }
        }
    }

    // The world that it may leave on its thread isn't there for what others do, as it isn't for players.
    void DoApart(Task task)
    {
        var own = new Thread(() => Do(task));
        own.Start();
        own.Join();
    }

    void Do(Task task)
    {
        isOurs = true;
        Luck.Begin(Luck.Of()); // whatever was made before, in this test or in others
        TryExecuteTask(task);
    }
}
