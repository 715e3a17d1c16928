namespace OrvUI;

/// <summary>
/// The open pages of a casual game. <see cref="Overlay"/> lays a group over what is seen, <see cref="Cover"/> hides all that and begins
/// anew, and <see cref="Back"/> takes back one step.
/// </summary>
[Needs(typeof(Canvas))]
public class UIStack : UIPool
{
    const string NothingOpen = "没有任何界面可以回退";

    readonly List<List<UIGroup>> pages = []; // none of them is empty; the last one is seen

    /// <summary>How far apart the orders of layouts are; a canvas inside one stays below that.</summary>
    public int CanvasSortOffset { get; set; } = 20;

    /// <summary>The uppermost group, if any is open.</summary>
    public UIGroup? Top => pages.Count > 0 ? pages[^1][^1] : null;

    /// <summary>How many groups are open, seen or not.</summary>
    public int Count => pages.Sum(static page => page.Count);

    /// <summary>The setup gets the group before its pages hear that they are shown.</summary>
    public UIGroup Overlay(IEnumerable<Template> templates, Action<UIGroup>? setup = null)
    {
        Top?.Tell(static part => part.OnUIPause(false));
        var group = new UIGroup(this, templates);
        if (pages.Count == 0) pages.Add([]);
        pages[^1].Add(group);
        return Enter(group, setup);
    }

    public UIGroup Cover(IEnumerable<Template> templates, Action<UIGroup>? setup = null)
    {
        foreach (var covered in Seen)
        {
            covered.Tell(static part => part.OnUIPause(true));
            covered.Holder.Active = false;
        }
        var group = new UIGroup(this, templates);
        pages.Add([group]);
        return Enter(group, setup);
    }

    /// <summary>Closes the uppermost group; unless it is destroyed, its layouts are used again.</summary>
    public void Back(bool destroy = true)
    {
        if (Top is { } top) Remove([top], destroy);
        else Log.Info(NothingOpen);
    }

    /// <summary>Closes all that lies over a group; everything, if that isn't open.</summary>
    public void BackTo(UIGroup? group, bool destroy = true) =>
        Remove([.. pages.SelectMany(static page => page).Reverse().TakeWhile(open => open != group)], destroy);

    /// <summary>Closes the first group in sight that has a component of this class.</summary>
    public void RemoveByGroup<T>(bool destroy = true) where T : Component
    {
        if (Top is null) Log.Info(NothingOpen);
        else if (Array.Find(Seen, static group => group.Holder.GetBelow<T>(false) != null) is { } found) Remove([found], destroy);
    }

    /// <summary>Closes the group that a node belongs to, wherever it lies; nothing when it is closed already.</summary>
    public void Remove(Node part, bool destroy = true)
    {
        while (part.Parent is { } above && above != Node) part = above;
        Remove([.. pages.SelectMany(static page => page).Where(group => group.Holder == part)], destroy);
    }

    /// <summary>Tells all pages, also those that lie under others.</summary>
    public void TellAll(Action<IUIStackBehaviour> news)
    {
        foreach (var group in pages.SelectMany(static page => page).ToArray()) group.Tell(news);
    }

    UIGroup[] Seen => pages.Count > 0 ? [.. pages[^1]] : [];

    UIGroup Enter(UIGroup group, Action<UIGroup>? setup)
    {
        UpdateCanvasOrder();
        setup?.Invoke(group);
        group.Tell(static part => part.OnUIShow());
        if (!World.Get<AppEvents>().HasFocus) group.Tell(static part => part.OnPlayerAway(true)); // it has opened by itself meanwhile
        return group;
    }

    void Remove(UIGroup[] groups, bool destroy)
    {
        if (groups.Length == 0) return;
        var before = Top;
        foreach (var page in pages) page.RemoveAll(groups.Contains);
        pages.RemoveAll(static page => page.Count == 0);
        var uncovered = Array.FindAll(Seen, static group => !group.Holder.Active);
        foreach (var group in uncovered) group.Holder.Active = true;
        var now = Top;
        foreach (var group in groups) group.Leave(destroy);
        UpdateCanvasOrder();
        if (Top != now) return; // a page has opened another as it went
        foreach (var group in uncovered) group.Tell(static part => part.OnUIResume(true));
        if (uncovered.Length == 0 && now != before) now?.Tell(static part => part.OnUIResume(false));
    }

    void UpdateCanvasOrder()
    {
        int order = 0;
        foreach (var item in Seen.SelectMany(static group => group.Items))
            if (item.Active) item.GetOrAdd<Canvas>().Order = CanvasSortOffset * order++;
    }
}
