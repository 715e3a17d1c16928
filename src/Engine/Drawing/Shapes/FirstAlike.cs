using System.Buffers;

namespace Engine;

/// <summary>
/// Finds the first of several things that have the same key. It works in lent memory: a dictionary for each shape that a new screen or
/// figure needs was as much garbage as the shape.
/// </summary>
readonly ref struct FirstAlike<T>(int count) where T : struct, IEquatable<T>
{
    readonly T[] keys = ArrayPool<T>.Shared.Rent(count);
    readonly int[] next = ArrayPool<int>.Shared.Rent(count);
    readonly int[] heads = LendHeads(count); // numbers from 1, so that 0 stands for none

    /// <summary>The number of the first one that had this key, which may be the one that is given.</summary>
    public int Find(int number, T key)
    {
        ref int head = ref heads[(uint)key.GetHashCode() % (uint)heads.Length];
        for (int other = head; other > 0; other = next[other - 1])
            if (keys[other - 1].Equals(key)) return other - 1;
        keys[number] = key;
        next[number] = head;
        head = number + 1;
        return number;
    }

    public void Dispose()
    {
        ArrayPool<T>.Shared.Return(keys);
        ArrayPool<int>.Shared.Return(next);
        ArrayPool<int>.Shared.Return(heads);
    }

    static int[] LendHeads(int count)
    {
        int[] lent = ArrayPool<int>.Shared.Rent(count);
        Array.Clear(lent);
        return lent;
    }
}
