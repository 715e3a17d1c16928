namespace GameUI;

/// <summary>
/// Tells of equipment in the bag that would make heroes stronger, and puts it on all of them. Gone when there is none, and while they
/// dress.
/// </summary>
public sealed class WardrobeOffer : Component
{
    bool isDressing;

    /// <summary>Hears that heroes have changed.</summary>
    public Signal Dressed { get; } = new();

    public void Refresh() => Node.Active = !isDressing && Wardrobe.HasMore;

    public void DressAll()
    {
        isDressing = true;
        Refresh();
        Wardrobe.DressAll((heroes, pieces) =>
        {
            isDressing = false;
            if (pieces > 0) TextTip.Show($"{heroes}位英雄换上了{pieces}件更好的装备");
            if (IsDestroyed) return;
            Refresh();
            Dressed.Send();
        });
    }
}
