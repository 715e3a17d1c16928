using System.Numerics;
using Engine;

namespace OrvPlugin.Focus;

/// <summary>The controls that the player has used, to find the focus there when he comes back to their screens.</summary>
sealed class FocusMemory
{
    const int Longest = 100;
    readonly List<UsedControl> used = [];
    readonly HashSet<string> knownNews = [];
    string? recalled; // the code of the one where the focus was found again

    /// <param name="isPaid">Whether one more press there would pay again, so that the focus comes back to what leads away from it.</param>
    public void Add(FocusItem item, bool isPaid = false)
    {
        Forget(item);
        used.Add(new(item, isPaid));
        if (used.Count > Longest) used.RemoveAt(0);
    }

    /// <summary>Where this control was used, one more press there would pay from now on.</summary>
    public void TurnPaid(FocusItem item)
    {
        int at = used.FindIndex(last => last.Code == item.EncodeString);
        if (at >= 0) used[at] = new(item, isPaid: true);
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

    public void Clear() => used.Clear();

    public void ForgetBelow(Node top) => used.RemoveAll(last => last.Code.Contains($"{top.Path}/", StringComparison.Ordinal));

    /// <summary>
    /// The one of some controls that was used last. Where it has gone, as after a reward was taken, the next one like it takes its place,
    /// or else what is nearest; where its press has turned it grey, another one that can be done.
    /// </summary>
    public FocusItem? Recall(IReadOnlyList<FocusItem> controls)
    {
        if (controls.FirstOrDefault(item => item.News != "" && knownNews.Add(item.News)) is { } news) Add(news);
        recalled = null;
        if (used.Count == 0) return null;
        string[] codes = [.. controls.Select(static item => item.EncodeString)];
        for (int i = used.Count - 1; i >= 0; i--)
        {
            int at = Array.IndexOf(codes, used[i].Code);
            var found = at >= 0 ? controls[at] : used[i].FindNext(controls);
            if (found == null || used[i].CostsAnew(found)) continue;
            recalled = used[i].Code;
            return (used[i].IsPaid ? found.WayOutBeside(controls) : used[i].FindUndone(found, controls)) ?? found;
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
}

/// <summary>What is remembered of a control that the player has used, also to find what has taken its place.</summary>
sealed class UsedControl(FocusItem item, bool isPaid)
{
    readonly ListedPlace? place = item.PlaceInList;
    readonly string parent = ParentOf(item), name = item.Node.Name;
    readonly Vector2 spot = SpotOf(item);
    readonly double upSince = item.UpSince;
    readonly bool wasGrey = item.IsGrey;

    public string Code { get; } = item.EncodeString;

    /// <summary>Whether one more press there would pay again.</summary>
    public bool IsPaid => isPaid;

    /// <summary>Whether it costs something, and its screen has been opened anew since: nobody starts there.</summary>
    public bool CostsAnew(FocusItem found) => found.Node.Tag == FocusManager.Costly && found.UpSince != upSince;

    /// <summary>Of the same list, or the same row of buttons, but never what costs something.</summary>
    public FocusItem? FindNext(IReadOnlyList<FocusItem> controls)
    {
        var others = controls.Where(static other => !other.IsAside && other.Node.Tag != FocusManager.Costly);
        if (place is not { } gone)
            return others.Where(other => ParentOf(other) == parent)
                .MinBy(other => (other.Node.Tag != FocusManager.MainAction, Vector2.Distance(SpotOf(other), spot)));
        return others.Where(other => other.PlaceInList?.List == gone.List).MinBy(other =>
        {
            var there = other.PlaceInList!.Value;
            float rows = Vector2.DistanceSquared(there.Entry, gone.Entry);
            return (there.Part != gone.Part, rows, other.Node.Name != name, Vector2.Distance(SpotOf(other), spot));
        });
    }

    /// <summary>
    /// What to go on with where the last press has turned its button grey: one that is grey at other times, beside it or the main action.
    /// </summary>
    public FocusItem? FindUndone(FocusItem pressed, IReadOnlyList<FocusItem> controls)
    {
        if (wasGrey || pressed is not { IsAction: true, IsGrey: true }) return null;
        FocusItem[] undone = [.. controls.Where(static other => other.IsAction && other.Get<Fade>() is { Grey: false })];
        return FindNext(undone) ?? Array.Find(undone, static other => other.Node.Tag == FocusManager.MainAction);
    }

    static string ParentOf(FocusItem item) => item.Node.Parent?.Path ?? "";

    /// <summary>In a list it doesn't depend on how far that is scrolled.</summary>
    static Vector2 SpotOf(FocusItem item) => item.View?.Content?.BoundsOf(item.Target!).Center ?? item.GetScreenPos();
}

/// <summary>Where a control stands in a list: the list's path, the place of its entry there, and what it is of the entry.</summary>
readonly record struct ListedPlace(string List, Vector2 Entry, string Part);
