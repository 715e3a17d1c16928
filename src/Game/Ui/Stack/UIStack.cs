namespace GameUI;

/// <summary>A menu and the dialogs open over it, from below.</summary>
public sealed class UIStack(UIType menu = UIType.None, params IEnumerable<UIType> dialogs)
{
    public UIStack(UIStack other) : this(other.Menu, other.DialogList) { }

    public UIType Menu { get; set; } = menu;
    public List<UIType> DialogList { get; } = [.. dialogs];

    /// <summary>Whether the player comes back to it even from a menu that otherwise takes the place of what was open.</summary>
    public bool Stays { get; set; }

    /// <summary>The uppermost dialog, or None.</summary>
    public UIType Dialog => DialogList.Count > 0 ? DialogList[^1] : UIType.None;

    /// <summary>The uppermost dialog, or else the menu.</summary>
    public UIType Top => DialogList.Count > 0 ? DialogList[^1] : Menu;

    /// <summary>What is open here and not in the other.</summary>
    public UIStack GetDiffStack(UIStack other) =>
        new(Menu == other.Menu ? UIType.None : Menu, DialogList.Where(d => !other.DialogList.Contains(d)));

    /// <summary>The menu, even if it is None, and then the dialogs.</summary>
    public List<UIType> GetTypeList() => [Menu, .. DialogList];

    /// <summary>The parts of all its screens.</summary>
    public List<string> GetItemNameList() => [.. GetTypeList().SelectMany(static type => BaseUIInfo.Get(type)?.ItemNames ?? [])];

    /// <summary>Whether it is what a pattern describes: by its uppermost dialog, or a menu without dialogs.</summary>
    public bool IsLike(UIStack pattern) => Dialog == pattern.Dialog && (pattern.Dialog != UIType.None || Menu == pattern.Menu);

    public override string ToString() => string.Join(" > ", GetTypeList());
}
