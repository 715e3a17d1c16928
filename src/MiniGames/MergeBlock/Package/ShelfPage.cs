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
        if (id == Shelf.Next) Buy(cell);
        else if (!Shelf.Owns(id)) CommonTip.Show("SHELF_LOCKED".ToLocalized());
        else if (id != Shelf.Selected) Wear(id);
    }

    protected override void RefreshUi()
    {
        var items = Shelf.Items(BagSlot);
        view.SetDatas(items);
        int shown = Shelf.IsOfBag(Shelf.Selected) ? Shelf.Next : Shelf.Selected;
        view.ChangePageToItemIndex(items.FindIndex(item => item.Id == shown) + 2); // the one after it, which may be on sale
        Describe();
    }

    void Buy(ShelfItem cell)
    {
        var item = cell.Item;
        if (!Pay(item.Price)) return;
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

    void Describe()
    {
        title.Text = ClientData.Item[Shelf.Selected].Name;
        des.Text = ClientData.Item[Shelf.Selected].Des;
    }
}
