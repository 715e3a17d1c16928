namespace Realm.Services;

/// <summary>Lets one at a time do something. Of those who wait, the one of the lowest rank comes next.</summary>
sealed class Turns
{
    readonly Lock gate = new();
    readonly PriorityQueue<TaskCompletionSource, (int Rank, long Place)> waiting = new();
    bool isTaken;
    long places;

    public Task Take(int rank)
    {
        lock (gate)
        {
            if (!isTaken)
            {
                isTaken = true;
                return Task.CompletedTask;
            }
            var turn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
            waiting.Enqueue(turn, (rank, places++));
            return turn.Task;
        }
    }

    public void End()
    {
        lock (gate)
            if (waiting.TryDequeue(out var next, out _)) next.SetResult();
            else isTaken = false;
    }
}
