using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

/// <summary>The controls that the player has used, to find the focus there when he comes back to their screens.</summary>
sealed class FocusMemory
{
    const int Longest = 100;
    readonly List<(string Code, ListedPlace? Place, bool IsPaid)> used = [];
    readonly HashSet<string> knownNews = [];
    string? recalled; // the code of the one where the focus was found again

    /// <param name="isPaid">Whether one more press there would pay again, so that the focus comes back to what leads away from it.</param>
    public void Add(FocusItem item, bool isPaid = false)
    {
        Forget(item);
        used.Add((item.EncodeString, item.PlaceInList, isPaid));
        if (used.Count > Longest) used.RemoveAt(0);
    }

    /// <summary>Adds what the player has left the focus on, unless it was used last and is known better.</summary>
    public void Keep(FocusItem item)
    {
        if (used.Count == 0 || used[^1].Code != item.EncodeString) Add(item);
    }

    public void Forget(FocusItem item)
    {
        Settle();
        string code = item.EncodeString;
        used.RemoveAll(last => last.Code == code);
    }

    public void ForgetBelow(Node top) => used.RemoveAll(last => last.Code.Contains($"{top.Path}/", StringComparison.Ordinal));

    /// <summary>
    /// The one of some controls that was used last. Where it has gone from its list, as after a reward was taken, the next one like it
    /// takes its place, or else what is nearest.
    /// </summary>
    public FocusItem? Recall(IReadOnlyList<FocusItem> controls)
    {
        if (controls.FirstOrDefault(item => item.News != "" && knownNews.Add(item.News)) is { } news) Add(news);
        recalled = null;
        if (used.Count == 0) return null;
        string[] codes = [.. controls.Select(static item => item.EncodeString)];
        for (int i = used.Count - 1; i >= 0; i--)
        {
            var (code, place, isPaid) = used[i];
            int at = Array.IndexOf(codes, code);
            var found = at >= 0 ? controls[at] : place is { } gone ? NextTo(gone, controls) : null;
            if (found == null) continue;
            recalled = code;
            return (isPaid ? controls.FirstOrDefault(static item => item.Get<FocusCancelItem>() != null) : null) ?? found;
        }
        return null;
    }

    /// <summary>The player goes on from what was recalled: what was used after it is forgotten.</summary>
    public void Settle()
    {
        int from = used.FindIndex(last => last.Code == recalled);
        if (from >= 0) used.RemoveRange(from, used.Count - from);
        recalled = null;
    }

    static FocusItem? NextTo(ListedPlace gone, IReadOnlyList<FocusItem> controls) =>
        controls.Where(item => !item.IsAside && item.PlaceInList?.List == gone.List).MinBy(item =>
        {
            var place = item.PlaceInList!.Value;
            return (place.Part != gone.Part, Vector2.DistanceSquared(place.Entry, gone.Entry));
        });
}

/// <summary>Where a control stands in a list: the list's path, the place of its entry there, and what it is of the entry.</summary>
readonly record struct ListedPlace(string List, Vector2 Entry, string Part);
