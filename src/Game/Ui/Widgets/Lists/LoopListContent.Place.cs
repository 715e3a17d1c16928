using System.Collections;

namespace GameUI;

/// <summary>
/// How far a list is scrolled. A screen remembers it for as long as the player may come back, and takes a new one for a new page.
/// </summary>
public sealed class ListPlace
{
    internal float Scrolled;
}

/// <summary>How a list returns to where the player left it.</summary>
public sealed partial class LoopListContent
{
    ListPlace? kept;

    /// <summary>
    /// Shows a list where the player has left it, and notes there where it stands when it goes. Entries appear one after the other only
    /// when a new place begins.
    /// </summary>
    public void Refill(IList list, ListPlace place)
    {
        KeepPlace();
        bool isNew = place != kept && place.Scrolled == 0;
        setData(list, isNew, () => BarValue = place.Scrolled);
        kept = place;
    }

    void KeepPlace()
    {
        if (kept is not null && isBone) kept.Scrolled = BarValue;
    }
}
