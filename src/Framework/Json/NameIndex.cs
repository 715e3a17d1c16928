namespace OrvPlugin.Data.Json;

/// <summary>
/// Finds the places of names in a large object. Cells are never emptied: one whose place has gone to another
/// name matches nothing or rightly that name, and a full index is built anew.
/// </summary>
internal sealed class NameIndex
{
    readonly int[] cells;
    int free;

    public NameIndex(ReadOnlySpan<Member> places)
    {
        cells = new int[System.Numerics.BitOperations.RoundUpToPowerOf2((uint)places.Length * 3 / 2)];
        free = cells.Length * 3 / 4;
        for (var place = 0; place < places.Length; place++)
        {
            if (places[place].Name is { } name) Add(name, place);
        }
    }

    /// <summary>False when the index is full.</summary>
    public bool Add(string name, int place)
    {
        if (--free < 0) return false;
        var cell = name.GetHashCode();
        while (cells[cell & (cells.Length - 1)] != 0) cell++;
        cells[cell & (cells.Length - 1)] = place + 1;
        return true;
    }

    public int Find(string name, Member[] places)
    {
        for (var cell = name.GetHashCode(); ; cell++)
        {
            var place = cells[cell & (cells.Length - 1)] - 1;
            if (place < 0 || places[place].Name == name) return place;
        }
    }
}
