namespace Engine;

/// <summary>
/// Finds the first of several things that have the same key. A dictionary for each shape that a new screen or figure needs would be as much
/// garbage as the shape.
/// </summary>
readonly ref struct FirstAlike<T>(int count) where T : unmanaged, IEquatable<T>
{
    readonly Scratch<T> keys = new(count);
    readonly Scratch<int> next = new(count), heads = new(count); // numbers from 1, so that 0 stands for none

    /// <summary>The number of the first one that had this key, which may be the one that is given.</summary>
    public int Find(int number, T key)
    {
        ref int head = ref heads.Items[(int)((uint)key.GetHashCode() % (uint)count)];
        for (int other = head; other > 0; other = next.Items[other - 1])
            if (keys.Items[other - 1].Equals(key)) return other - 1;
        keys.Items[number] = key;
        next.Items[number] = head;
        head = number + 1;
        return number;
    }

    public void Dispose()
    {
        keys.Dispose();
        next.Dispose();
        heads.Dispose();
    }
}
