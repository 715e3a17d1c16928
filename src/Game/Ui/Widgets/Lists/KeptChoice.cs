namespace GameUI;

/// <summary>What stays chosen on a list that changes.</summary>
public static class KeptChoice
{
    /// <summary>What was chosen, or what has taken its place, as after the last of it was sold.</summary>
    /// <param name="before">The list as it was; empty if it was another one.</param>
    public static T? StayWith<T>(this List<T> now, T? chosen, List<T> before) where T : class
    {
        int place = now.IndexOf(chosen!);
        if (place < 0) place = before.IndexOf(chosen!);
        return now.ElementAtOrDefault(Math.Clamp(place, 0, Math.Max(now.Count - 1, 0)));
    }
}
