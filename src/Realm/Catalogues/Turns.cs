namespace Realm.Catalogues;

/// <summary>
/// Which row of a table each round has got, where rows take turns. It is kept, so that a row that comes into the table changes no round
/// that has begun.
/// </summary>
sealed class Turns(JObject kept)
{
    const int Remembered = 4; // the last one's winners may come late

    public T Of<T>(int round, T[] rows, Func<T, int> idOf) where T : class
    {
        if (Array.Find(rows, row => idOf(row) == kept[round].OptInt(-1)) is { } known) return known;
        var row = rows[PlaceOf(round)];
        kept[round] = idOf(row);
        kept.KeepLatest(Remembered);
        return row;

        int PlaceOf(int round)
        {
            int latest = kept.Keys.Select(int.Parse).DefaultIfEmpty(-1).Max();
            int place = Array.FindIndex(rows, row => idOf(row) == kept[latest].OptInt(-1));
            int steps = place < 0 ? round : place + round - latest;
            return (steps % rows.Length + rows.Length) % rows.Length;
        }
    }
}
