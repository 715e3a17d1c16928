namespace GameUI;

/// <summary>A menu and the dialogs open over it, from below.</summary>
public sealed class UIStack(UIType menu = UIType.None, params IEnumerable<UIType> dialogs)
{
    public UIType Menu { get; set; } = menu;
    public List<UIType> DialogList { get; } = [.. dialogs];

    /// <summary>The uppermost dialog, or None.</summary>
    public UIType Dialog => DialogList.Count > 0 ? DialogList[^1] : UIType.None;
}
