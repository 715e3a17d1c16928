namespace Tests;

static class Allocations
{
    const int Tries = 4;

    /// <summary>
    /// The bytes that something allocates each time it is done. What comes once in a while doesn't count: the engine tidies, lists grow
    /// once more, and the runtime compiles anew what runs often, whenever it finds the time.
    /// </summary>
    public static long Of(Action action)
    {
        long least = long.MaxValue;
        for (int i = 0; i < Tries && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
