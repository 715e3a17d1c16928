namespace Engine;

/// <summary>
/// Here begins all work of other threads whose result a frame looks at, and by this clock a frame ends its portion of what takes longer.
/// Whoever replaces both, as tests do, decides in which frame everything happens.
/// </summary>
public static class Background
{
    static int underWay;

    /// <summary>Who does the work.</summary>
    public static TaskScheduler Scheduler { get; set; } = TaskScheduler.Default;

    /// <summary>The device's clock.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>Whether something is being done that ends by itself.</summary>
    public static bool IsUnderWay => Volatile.Read(ref underWay) > 0;

    /// <summary>Has something done that takes longer than a frame may.</summary>
    /// <param name="kind">What takes very long needs a thread of its own.</param>
    public static Task<T> Run<T>(Func<T> work, TaskCreationOptions kind = TaskCreationOptions.None) => Count(Begin(work, kind));

    public static Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>The same for what waits for others now and then.</summary>
    public static Task<T> Run<T>(Func<Task<T>> work) => Count(Begin(work).Unwrap());

    /// <summary>The same for what has to wait for something else.</summary>
    public static Task RunAfter(Task before, Action work) =>
        Count(before.ContinueWith(_ => work(), CancellationToken.None, TaskContinuationOptions.DenyChildAttach, Scheduler));

    /// <summary>Begins what goes on until somebody ends it, such as a line to a server.</summary>
    public static Task<T> Begin<T>(Func<T> work, TaskCreationOptions kind = TaskCreationOptions.None) =>
        Task.Factory.StartNew(work, CancellationToken.None, kind | TaskCreationOptions.DenyChildAttach, Scheduler);

    /// <summary>Has something that was begun elsewhere count as under way, until everybody sees that it is done.</summary>
    public static T Count<T>(T work) where T : Task
    {
        Interlocked.Increment(ref underWay);
        work.ContinueWith(static _ => Interlocked.Decrement(ref underWay), CancellationToken.None,
            TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return work;
    }
}
