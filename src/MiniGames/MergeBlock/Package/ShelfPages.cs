/*
 * Lets the player buy and wear backgrounds and trails, one page for each shelf. A click on a
 * ShelfItem goes to the page's Choose, which buys, wears or refuses according to the shelf. Both
 * buying and wearing end in Wear, which stores the choice, redraws the view and triggers the
 * page's event. ThemesPage and EffectsPage supply only the shelf, the slot, the event and the
 * report.
 */
namespace MergeBlock;

/// <summary>Shows a <see cref="PackageShelf"/>: a click buys what is on sale, or puts on what is owned.</summary>
public abstract class ShelfPage : BasePackagePage
{
    const float UnlockSeconds = 1.1f;

    public PageView view = null!;
    public Label title = null!, des = null!;

    public abstract PackageShelf Shelf { get; }

    /// <summary>Where the item that comes with the letters stands.</summary>
    protected abstract int BagSlot { get; }

    protected abstract ClientEvent Changed { get; }
    protected abstract (StatEvent Event, string IdName) Report { get; }

    public void Choose(ShelfItem cell)
    {
        int id = cell.Item.Id;
        // The item on sale is tested first, because Owns is false for it and it would otherwise be
        // refused as locked. A click on the item in use matches no case and does nothing.
        if (id == Shelf.Next) Buy(cell);
        else if (!Shelf.Owns(id)) CommonTip.Show("SHELF_LOCKED".ToLocalized());
        else if (id != Shelf.Selected) Wear(id);
    }

    protected override void RefreshUi()
    {
        var items = Shelf.Items(BagSlot);
        view.SetDatas(items);
        // The collection's item has a fixed slot, so while it is worn the view turns towards the
        // item on sale instead. If nothing is left to buy then, FindIndex gives -1 and the view
        // receives 1; an index of 4 gives 6.
        int shown = Shelf.IsOfBag(Shelf.Selected) ? Shelf.Next : Shelf.Selected;
        view.ChangePageToItemIndex(items.FindIndex(item => item.Id == shown) + 2); // the one after it, which may be on sale
        Describe();
    }

    void Buy(ShelfItem cell)
    {
        var item = cell.Item;
        if (!Pay(item.Price)) return;
        // Ownership has to come before Wear: Selected falls back to the first item for an id that
        // is not owned, and the texts would describe that one.
        Shelf.Buy(item.Id);
        Wear(item.Id);
        Keep(Report.Event, (Report.IdName, item.Id));
        cell.BuySuccess();
        After(UnlockSeconds, () => view.CheckNextPage(view.Items.IndexOf(cell) + 1));
    }

    void Wear(int id)
    {
        Shelf.Selected = id;
        view.Refresh();
        Describe();
        Changed.Trigger();
    }

    void Describe() => (title.Text, des.Text) = (ClientData.Item[Shelf.Selected].Name, ClientData.Item[Shelf.Selected].Des);
}

public sealed class ThemesPage : ShelfPage
{
    public override PackageShelf Shelf => Package.Themes;
    protected override int BagSlot => 0;
    protected override ClientEvent Changed => EventManager.RefreshTheme;
    protected override (StatEvent, string) Report => (Stats.Unlock_Themes, "tid");
}

public sealed class EffectsPage : ShelfPage
{
    public override PackageShelf Shelf => Package.Effects;
    /// <summary>
    /// Second place, behind the first trail; Insert throws unless the list already holds another
    /// trail.
    /// </summary>
    protected override int BagSlot => 1;
    protected override ClientEvent Changed => EventManager.RefreshEffect;
    protected override (StatEvent, string) Report => (Stats.Unlock_Effects, "eid");
}

/// <summary>A background or a trail in its frame: locked, on sale, owned or in use.</summary>
public class ShelfItem : PageItem
{
    public Picture theme = null!;
    public Label title = null!, amount = null!;
    public Node mask = null!, price = null!, tick = null!, bagTag = null!;
    public Effect unlockPar = null!;

    [NotASetting] public ItemData Item { get; private set; } = null!;

    ShelfPage Page => Node.GetAbove<ShelfPage>()!;

    public void OnClickSelf() => Page.Choose(this);

    public override void SetData(object data)
    {
        Item = (ItemData)data;
        theme.Path = Item.Icon;
        title.Text = Item.Name;
        amount.Text = $"{Item.Price}";
        RefreshUI();
    }

    public override void RefreshUI()
    {
        var (shelf, id) = (Page.Shelf, Item.Id);
        price.Active = id == shelf.Next;
        tick.Active = id == shelf.Selected;
        bagTag.Active = shelf.IsOfBag(id);
        mask.Active = !shelf.Owns(id);
    }

    public void BuySuccess()
    {
        Sound.Play(MusicEnum.Unlock);
        unlockPar.Node.Active = true;
        Node.Bounce(1.1f);
    }
}

/// <summary>The frame of a trail, in which that runs round and round.</summary>
public sealed class TimeEffectItem : ShelfItem
{
    const float TurnsASecond = 0.55f, BetweenSparks = 0.07f;

    public Node stage = null!;
    public Vector2 round;

    TrailEffect? trail;
    float untilSpark;

    public override void SetData(object data)
    {
        base.SetData(data);
        // SetData may run again with another item, and the former trail would stay on the stage
        // beside the new one.
        trail?.Node.Destroy();
        trail = TrailEffect.Build(Item.Id, stage);
    }

    protected override void OnFrame()
    {
        // Without a trail the timer stands still, since the second test is then skipped.
        if (trail == null || (untilSpark -= Time.Delta) > 0) return;
        untilSpark = BetweenSparks;
        var (sin, cos) = MathF.SinCos((float)(Time.Now * TurnsASecond % 1) * MathF.Tau + Item.Id);
        trail.ShowParticleRandom(new(round.X * cos, round.Y * sin, 0));
    }
}
