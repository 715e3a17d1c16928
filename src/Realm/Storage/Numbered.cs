namespace Realm.Storage;

/// <summary>Objects whose members are named by growing numbers, such as rounds or times.</summary>
static class Numbered
{
    /// <summary>
    /// Forgets the lowest numbers until so many members are left. The first one needn't be the oldest: a new member takes the place of one
    /// that was removed.
    /// </summary>
    public static void KeepLatest(this JObject kept, int most)
    {
        while (kept.Count > most) kept.Remove(kept.Keys.MinBy(static name => long.Parse(name.Split(' ')[0]))!);
    }
}
