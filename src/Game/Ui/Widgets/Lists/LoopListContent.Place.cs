using System.Collections;

namespace GameUI;

/// <summary>
/// How far a list is scrolled, for screens that return there even after they were closed: they remember it, and take a new one for a new
/// page. On the way back from another menu all lists return by themselves.
/// </summary>
public sealed class ListPlace
{
    internal float Scrolled;
}

/// <summary>What stands uppermost where a list is scrolled to.</summary>
public sealed record FirstInSight(float Scrolled, int Index, object? Data);

/// <summary>How a list returns to where the player left it, and to what is chosen on it.</summary>
public sealed partial class LoopListContent
{
    ListPlace? kept;
    int sought = -1;
    FirstInSight? beginning; // of the next data

    /// <summary>Null at the list's top.</summary>
    public FirstInSight? FirstInSight =>
        BarValue > 0 && BarValueItem is { itemIndex: var index } ? new(BarValue, index, dataList[index]) : null;

    /// <summary>
    /// Has the next data stand where the player has left them. If something else is there by now, as on another page or after a task that
    /// is done has gone to the top, they begin as usual.
    /// </summary>
    public void BeginAt(FirstInSight? left) => beginning = left;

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
        if (beginning is { } left && left.Index < dataList.Count && Equals(dataList[left.Index], left.Data)) BarValue = left.Scrolled;
        beginning = null;
    }

    void KeepPlace()
    {
        if (kept is not null && isBone) kept.Scrolled = BarValue;
    }
}
