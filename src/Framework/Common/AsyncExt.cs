namespace OrvPlugin.Common;

public static class AsyncExt
{
    /// <summary>
    /// Takes one element after the other: the block gets an element and calls back when it is done with it, at once
    /// or later. At the end the last callback runs.
    /// </summary>
    public static void ForEachAsync<T>(this IEnumerable<T> sequence, Action<T, Action> block, Action cb) =>
        new AsyncLoop<T>(sequence.GetEnumerator(), block, cb).Next();

    sealed class AsyncLoop<T>(IEnumerator<T> ite, Action<T, Action> block, Action done)
    {
        bool isRunning, isCalledBack;

        // Blocks that call back at once go round here, so that a long sequence doesn't pile up calls.
        public void Next()
        {
            isCalledBack = true;
            if (isRunning) return;
            isRunning = true;
            while (isCalledBack)
            {
                isCalledBack = false;
                if (!ite.MoveNext())
                {
                    ite.Dispose();
                    done();
                    return;
                }
                block(ite.Current, Next);
            }
            isRunning = false;
        }
    }
}
