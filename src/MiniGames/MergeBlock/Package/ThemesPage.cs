/*
 * Binds the shelf page to the backgrounds, with the collection's own background in first place.
 */
namespace MergeBlock;

public sealed class ThemesPage : ShelfPage
{
    public override PackageShelf Shelf => Package.Themes;
    protected override int BagSlot => 0;
    protected override ClientEvent Changed => EventManager.RefreshTheme;
    protected override (StatEvent, string) Report => (Stats.Unlock_Themes, "tid");
}
