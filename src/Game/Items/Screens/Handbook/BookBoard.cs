namespace GameUI;

/// <summary>The handbook of all equipment and of what can be fused, whether the player has it or not.</summary>
public sealed class BookBoard : DialogUI
{
    static readonly BaseUIInfo ThisInfo = new(UIType.Menu_Book, [MenuBackground, "UI/Dialog/Package/BookBoard"]) { SortIndex = 0 };

    public LoopListContent scrollContent = null!;

    /// <summary>They stand in the order of the kinds.</summary>
    public TabBar tabs = null!;

    public static EquipmentType ShowItemClass => Kept.ShowItemClass;
    static Memory Kept => UI.Dialog.Remember<Memory>();

    public static void Show() => Show(EquipmentType.All);

    public static void Show(EquipmentType showItemClass)
    {
        Kept.ShowItemClass = showItemClass;
        Kept.Place = new();
        UI.Dialog.ShowUI<BookBoard>(ThisInfo);
    }

    public override void SetData()
    {
        tabs.Current = (int)ShowItemClass;
        scrollContent.Refill(Client.Item.GetItemsInBook(ShowItemClass), Kept.Place);
    }

    public void SetItemListInfo(int kind)
    {
        if (kind == (int)ShowItemClass) return;
        Kept.ShowItemClass = (EquipmentType)kind;
        Kept.Place = new();
        SetData();
    }

    sealed class Memory
    {
        public EquipmentType ShowItemClass;
        public ListPlace Place = new();
    }
}

/// <summary>An entry of the handbook.</summary>
public sealed class BookItem : ListItem<ItemData>
{
    public CommonItemIcon itemIcon = null!;

    public override void RefreshData() => itemIcon.SetItemIconData(Info);

    public void Open() => EquipmentDialog.Show(true, itemIcon.data!);
}
