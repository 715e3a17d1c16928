namespace GameUI;

/// <summary>A menu and the dialogs open over it, from below.</summary>
public sealed class UIStack(UIType menu = UIType.None, params IEnumerable<UIType> dialogs)
{
    public UIStack(UIStack other) : this(other.Menu, other.DialogList) { }

    public UIType Menu { get; set; } = menu;
    public List<UIType> DialogList { get; } = [.. dialogs];

    /// <summary>Whether the player comes back to it even from a menu that otherwise takes the place of what was open.</summary>
    public bool Stays { get; set; }

    /// <summary>
    /// How its dialogs were opened, by their types, which a few share. One that is made anew on the way back gets the same again.
    /// </summary>
    internal Dictionary<UIType, (BaseUIInfo Info, Action<BaseUI> Fill)> Openings { get; private init; } = [];

    /// <summary>How its screens were left. The steps with dialogs over them share it.</summary>
    internal LeftScreens LeftScreens { get; private init; } = new();

    /// <summary>The uppermost dialog, or None.</summary>
    public UIType Dialog => DialogList.Count > 0 ? DialogList[^1] : UIType.None;

    /// <summary>The uppermost dialog, or else the menu.</summary>
    public UIType Top => DialogList.Count > 0 ? DialogList[^1] : Menu;

    /// <summary>The same with one more dialog over it.</summary>
    internal UIStack With(UIType dialog) => new(Menu, [.. DialogList, dialog]) { Openings = new(Openings), LeftScreens = LeftScreens };

    /// <summary>Whether a dialog of a step below was opened here once more, with other data.</summary>
    internal bool HasOpenedAnew(UIType dialog, UIStack below) =>
        Openings.TryGetValue(dialog, out var here) && below.Openings.TryGetValue(dialog, out var there)
        && here.Info == there.Info && here.Fill != there.Fill;

    // What a dialog was opened with often holds the closed screen that has opened it.
    internal void Forget(UIType dialog)
    {
        DialogList.RemoveAll(other => other == dialog);
        Openings.Remove(dialog);
    }

    /// <summary>What is open here and not in the other.</summary>
    public UIStack GetDiffStack(UIStack other) =>
        new(Menu == other.Menu ? UIType.None : Menu, DialogList.Where(d => !other.DialogList.Contains(d))) { LeftScreens = LeftScreens };

    /// <summary>The menu, even if it is None, and then the dialogs.</summary>
    public List<UIType> GetTypeList() => [Menu, .. DialogList];

    /// <summary>The parts of all its screens.</summary>
    public List<string> GetItemNameList() => [.. GetTypeList().SelectMany(static type => BaseUIInfo.Get(type)?.ItemNames ?? [])];

    /// <summary>Whether it is what a pattern describes: by its uppermost dialog, or a menu without dialogs.</summary>
    public bool IsLike(UIStack pattern) => Dialog == pattern.Dialog && (pattern.Dialog != UIType.None || Menu == pattern.Menu);

    public override string ToString() => string.Join(" > ", GetTypeList());
}
