/*
 * Fits the common shelf page to the trails, with their shelf, slot, change event and purchase
 * statistic.
 */
namespace MergeBlock;

public sealed class EffectsPage : ShelfPage
{
    public override PackageShelf Shelf => Package.Effects;
    protected override int BagSlot => 1;
    protected override ClientEvent Changed => EventManager.RefreshEffect;
    protected override (StatEvent, string) Report => (Stats.Unlock_Effects, "eid");
}
