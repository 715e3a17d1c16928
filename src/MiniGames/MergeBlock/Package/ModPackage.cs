namespace MergeBlock;

/// <summary>The collections; each is the item of its number.</summary>
public enum EThemeBagType { numeral = 990, letter = 991 }

/// <summary>Which skins, backgrounds, trails and collections the player has and wears. The pages take the coins.</summary>
public sealed partial class ModPackage : ClientModule
{
    /// <summary>The background and the trail that come with the letters.</summary>
    public const int ThemeBagTheme = 1099, ThemeBagEffect = 2099;

    public PackageShelf Themes { get; } = new(ItemType.Theme, "DefaultThemeId", "BgPackage", "SelectThemePackage", ThemeBagTheme);
    public PackageShelf Effects { get; } = new(ItemType.Effect, "DefaultEffectId", "EffectPackage", "SelectEffectPackage", ThemeBagEffect);

    public int SelectThemePackage => Themes.Selected;
    public int SelectEffectPackage => Effects.Selected;

    public EThemeBagType SelectThemeBag
    {
        get => Host.Save["SelectThemeBag"].OptString() == nameof(EThemeBagType.letter) ? EThemeBagType.letter : EThemeBagType.numeral;
        set => Host.Save["SelectThemeBag"] = $"{value}";
    }

    static int ThemeBags { get => Host.Save["ThemeBags"].OptInt(0); set => Host.Save["ThemeBags"] = value; }

    public bool CheckThemeBags(EThemeBagType type) => type == EThemeBagType.numeral || (ThemeBags & BitOf(type)) != 0;

    /// <summary>Puts on its skins, background and trail; the blocks keep their numbers until the collection is selected.</summary>
    public void BuyThemeBag(EThemeBagType type)
    {
        if (CheckThemeBags(type)) return;
        ThemeBags |= BitOf(type);
        RandomBlockList(ItemType.Theme_Bag);
        SelectBlockTheme = ItemType.Theme_Bag;
        Themes.Selected = ThemeBagTheme;
        Effects.Selected = ThemeBagEffect;
    }

    /// <summary>Whether the coins would buy something new.</summary>
    public bool CheckAllPackagePoint() => CheckBlockPackagePoint() || Themes.CanBuyNext || Effects.CanBuyNext;

    static int BitOf(EThemeBagType type) => type - EThemeBagType.numeral;
}

/// <summary>The backgrounds, or the trails: they are bought one after the other, and one of them is in use.</summary>
public sealed class PackageShelf(ItemType type, string defaultKey, string nextKey, string selectedKey, int bagItem)
{
    /// <summary>The item that is on sale; all before it are owned.</summary>
    public int Next { get => Math.Max(Host.Save[nextKey].OptInt(0), First + 1); private set => Host.Save[nextKey] = value; }

    public int Selected
    {
        get
        {
            int id = Host.Save[selectedKey].OptInt(First);
            return Owns(id) ? id : First;
        }
        set => Host.Save[selectedKey] = value;
    }

    public bool CanBuyNext => Find(Next)?.Price <= ClientData.GameData.TotalCoin;

    int First => ClientData.GameData.specialValues[defaultKey];

    static bool HasBag => ClientData.Package.CheckThemeBags(EThemeBagType.letter);

    public bool IsOfBag(int id) => id == bagItem;

    public bool Owns(int id) => Find(id) is not null && (IsOfBag(id) ? HasBag : id < Next);

    /// <summary>Takes and selects it, if it is the one on sale.</summary>
    public bool Buy(int id)
    {
        if (id != Next || Find(id) is null) return false;
        Selected = id;
        Next = id + 1;
        return true;
    }

    /// <summary>In the order in which they are shown; the collection's own stands at the given place once it is owned.</summary>
    public List<ItemData> Items(int bagSlot)
    {
        var items = ClientData.Item.GetItems(type).FindAll(item => !IsOfBag(item.Id));
        if (HasBag) items.Insert(bagSlot, ClientData.Item[bagItem]);
        return items;
    }

    ItemData? Find(int id) => ClientData.Item.Datas.GetValueOrDefault(id) is { } item && item.Type == type ? item : null;
}
