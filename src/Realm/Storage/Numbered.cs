namespace Realm.Storage;

/// <summary>What is kept in the order in which it came, of which only the latest stays.</summary>
static class Numbered
{
    public static void KeepLatest(this JArray kept, int most)
    {
        while (kept.Count > most) kept.RemoveAt(0);
    }

    /// <summary>
    /// Forgets the lowest numbers until so many members are left. The first one needn't be the oldest: a new member takes the place of one
    /// that was removed.
    /// </summary>
    public static void KeepLatest(this JObject kept, int most)
    {
        while (kept.Count > most) kept.Remove(kept.Keys.MinBy(static name => long.Parse(name.Split(' ')[0]))!);
    }
}
