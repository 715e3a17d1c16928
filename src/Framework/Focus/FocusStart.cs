using Engine;

namespace OrvPlugin.Focus;

/// <summary>Where the focus starts on a screen: on what it is for, unless something has to be filled in before.</summary>
static class FocusStart
{
    const int Main = 8;

    public static FocusItem? Among(List<FocusItem> controls)
    {
        var best = controls.MaxBy(static item => (Merit(item), IsOpen(item))); // the first of several
        if (best is null or { IsAside: true }) return null;
        if (best.IsAction && best.IsGrey) best = controls.Find(static item => item is { IsAction: true, IsGrey: false }) ?? best;
        bool isForm = Merit(best) <= Main && controls.Exists(static item => item.Node.Tag == FocusManager.MainAction);
        return isForm ? controls.Find(static item => item.Get<TextField>() is { Text: "" }) ?? best : best;
    }

    /// <summary>
    /// How good a start a control is. The best is the one that the screen names, then come its main action, an entry of its list, a main
    /// action that is grey and would only say why, anything else, what leads back, what costs something, and the ground that all lies on.
    /// </summary>
    public static int Merit(FocusItem item) =>
        item.IsAside ? 0
        : item.FirstFocus ? Main + 1
        : item.Node.Tag == FocusManager.MainAction ? item.IsGrey ? 5 : Main
        : item.IsGround ? 1
        : item.Node.Tag == FocusManager.Costly ? 2
        : item.Get<FocusCancelItem>() != null ? 3
        : item.View == null ? 4 : item.IsChosen ? 7 : 6;

    /// <summary>Of several tabs, the one behind which the screen has opened.</summary>
    static bool IsOpen(FocusItem item) => item.IsChosen || item.Get<Toggle>() is { On: true };
}
