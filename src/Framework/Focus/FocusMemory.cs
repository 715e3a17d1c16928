namespace OrvPlugin.Focus;

/// <summary>The controls that the player has used, to find the focus there when he comes back to their screens.</summary>
sealed class FocusMemory
{
    const int Longest = 100;
    readonly List<string> codes = [];

    public void Add(FocusItem item)
    {
        Forget(item);
        codes.Add(item.EncodeString);
        if (codes.Count > Longest) codes.RemoveAt(0);
    }

    public void Forget(FocusItem item) => codes.Remove(item.EncodeString);

    /// <summary>The one of some controls that was used last; what was used after it is forgotten.</summary>
    public FocusItem? Recall(IReadOnlyList<FocusItem> controls)
    {
        if (codes.Count == 0) return null;
        FocusItem? found = null;
        int latest = -1;
        foreach (var item in controls)
        {
            int place = codes.IndexOf(item.EncodeString);
            if (place > latest) (found, latest) = (item, place);
        }
        if (found != null) codes.RemoveRange(latest, codes.Count - latest);
        return found;
    }
}
