using System.Collections;

namespace GameUI;

/// <summary>
/// How far a list is scrolled. A screen remembers it for as long as the player may come back, and takes a new one for a new page.
/// </summary>
public sealed class ListPlace
{
    internal float Scrolled;
}

/// <summary>How far a list was scrolled when its screen went, and what stood first in sight there.</summary>
public sealed record LeftPlace(float Scrolled, int Index, object? First);

/// <summary>How a list returns to where the player left it, and to what is chosen on it.</summary>
public sealed partial class LoopListContent
{
    ListPlace? kept;
    int sought = -1;
    LeftPlace? beginning; // of the next data

    /// <summary>Where the player leaves it now, or null at its top.</summary>
    public LeftPlace? LeftPlace =>
        BarValue > 0 && BarValueItem is { itemIndex: var index } ? new(BarValue, index, dataList[index]) : null;

    /// <summary>
    /// Has the next data stand where the player has left them. If something else is there by now, as on another page or after a task that
    /// is done has gone to the top, they begin as usual.
    /// </summary>
    public void BeginAt(LeftPlace? place) => beginning = place;

    /// <summary>
    /// Has a piece of the data in sight, such as the chosen one, and scrolls no further than that takes; to be called after setData. A list
    /// that is still to appear then does so at once.
    /// </summary>
    public void KeepInSight(object? chosen)
    {
        sought = chosen is null ? -1 : dataList.IndexOf(chosen);
        if (isBone) ShowSought();
    }

    /// <summary>
    /// Shows how the same list stands now: it stays where the player has scrolled to. While it was empty it begins, with what is chosen in
    /// sight; whoever leads to another list empties it first.
    /// </summary>
    /// <param name="popsUp">Whether the entries appear one after the other when it begins.</param>
    public void Refill(IList list, object? chosen = null, bool popsUp = false)
    {
        if (dataList.Count > 0 && beginning is null) RefillAt(list, BarValue);
        else
        {
            setData(list, popsUp);
            KeepInSight(chosen);
        }
    }

    /// <summary>Shows a list at once, scrolled to a place.</summary>
    public void RefillAt(IList list, float place) => setData(list, false, () => BarValue = place);

    /// <summary>
    /// Shows a list where the player has left it, and notes there where it stands when it goes. Entries appear one after the other only
    /// when a new place begins, which has what is chosen in sight.
    /// </summary>
    public void Refill(IList list, ListPlace place, object? chosen = null)
    {
        KeepPlace();
        bool isNew = place != kept && place.Scrolled == 0;
        setData(list, isNew, () => BarValue = place.Scrolled);
        kept = place;
        if (isNew) KeepInSight(chosen);
    }

    /// <summary>Where the list has to be scrolled for what is sought.</summary>
    float PlaceOfSought()
    {
        float start = Start(sought / rowCount);
        return MathF.Min(MathF.Max(BarValue, start + Cell - PanelLength), start);
    }

    void ShowSought()
    {
        if (sought >= 0) BarValue = PlaceOfSought();
        sought = -1;
    }

    void Begin()
    {
        if (beginning is { } left && Equals(dataList.Cast<object?>().ElementAtOrDefault(left.Index), left.First)) BarValue = left.Scrolled;
        beginning = null;
    }

    void KeepPlace()
    {
        if (kept is not null && isBone) kept.Scrolled = BarValue;
    }
}
