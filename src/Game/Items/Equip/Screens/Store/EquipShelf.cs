namespace GameUI;

/// <summary>The player's equipment, worn or not, under a tab for each kind.</summary>
public sealed class EquipShelf : Component
{
    public const int AllTypes = -1;

    public LoopListContent ScrollContent = null!;
    public Node goNothing = null!;

    /// <summary>The tab of all kinds, and then those that take the kinds in their order.</summary>
    public TabBar tabs = null!;
    public EquipTagButton[] TagButton = [];

    /// <summary>Hears the piece that was clicked.</summary>
    public Signal<EquipInfo> Chosen { get; } = new();

    /// <summary>Hears what was listed before, or nothing of another kind.</summary>
    public Signal<List<EquipInfo>> Filled { get; } = new();

    /// <summary>Which pieces it lists, and which of them are marked.</summary>
    [NotASetting] public Predicate<EquipInfo> IsListed { get; set; } = static _ => true;
    [NotASetting] public Predicate<EquipInfo> IsMarked { get; set; } = static _ => false;
    [NotASetting] public int TypeID { get; private set; } = AllTypes;
    [NotASetting] public List<EquipInfo> Equips { get; private set; } = [];

    public void SetEquipListInfo(int type)
    {
        if (type != TypeID)
        {
            ScrollContent.ClearData();
            Equips = [];
        }
        TypeID = type;
        TagButton.ShowEach([.. Client.Equip.typeList.Values], static (tag, kind) => tag.SetData(kind));
        tabs.Current = Array.FindIndex(TagButton, tag => tag.type?.ID == type) + 1;
        Refresh();
    }

    public void ChooseTab(int tab)
    {
        if (tab != tabs.Current) SetEquipListInfo(tab == 0 ? AllTypes : TagButton[tab - 1].type!.ID);
    }

    /// <summary>Lists them anew, where the player has scrolled to.</summary>
    public void Refresh()
    {
        var before = Equips;
        Equips = Client.Equip.GetEquipByType(TypeID).FindAll(IsListed);
        goNothing.Active = Equips.Count == 0;
        ScrollContent.Refill(Equips);
        Filled.Send(before);
    }
}

/// <summary>The tab of a kind of equipment.</summary>
public sealed class EquipTagButton : Component
{
    public Label[] names = [];

    [NotASetting] public EquipType? type { get; private set; }

    public void SetData(EquipType kind)
    {
        type = kind;
        foreach (var label in names) label.Text = kind.Name;
    }
}

/// <summary>A piece on the shelf.</summary>
public sealed class EquipItem : ListItem<EquipInfo>
{
    public EquipmentIcon Icon = null!;
    public Label labName = null!;
    public Node Equiped = null!, IsSelect = null!;

    EquipShelf Shelf => Node.GetAbove<EquipShelf>()!;

    public override void RefreshData()
    {
        Icon.SetInfo(Info);
        labName.Text = Info.Data.Name;
        Equiped.Active = Info.IsBind;
        IsSelect.Active = Shelf.IsMarked(Info);
    }

    public void Select() => Shelf.Chosen.Send(Info);
}
