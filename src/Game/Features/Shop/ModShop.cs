using OrvPlugin.Data.SQLite;

namespace GameClient;

public sealed partial class Client
{
    public static ModShop Shop => Find<ModShop>();
}

/// <summary>The general shop and those of the modes. The server decides what they have in stock.</summary>
public sealed class ModShop : ClientModule
{
    readonly OrderedDictionary<int, ShopInfo> shops = [];
    readonly OrderedDictionary<int, ShopItemData> entries = [];

    public int ShopCount => shops.Count;

    public ShopInfo? this[int shopID] => shops.GetValueOrDefault(shopID);

    public SystemFunc GetFunc(ShopType type) => Client.FuncMgr.GetFunc($"Shop.{type}")!;
    public ShopInfo GetShop(ShopType type) => shops.Values.First(shop => shop.Data.ShopType == type);
    public List<ShopInfo> GetAllShops(bool unlockedOnly) => [.. shops.Values.Where(shop => !unlockedOnly || shop.GetFunc().Unlocked)];
    public ShopItemData? GetShopItem(int entryID) => entries.GetValueOrDefault(entryID);

    /// <summary>The shops that have an item now and then, or will have it once the player has come further.</summary>
    public IEnumerable<ShopSource> GetSellers(ItemData item) =>
        entries.Values.Where(entry => entry.Item == item && Client.Me.Level <= entry.ToLevel)
            .GroupBy(static entry => entry.Shop, static entry => entry.FromLevel)
            .Select(static levels => new ShopSource(levels.Key, levels.Min()));

    /// <summary>Asks when each open shop was stocked, so that those with new goods light their dots.</summary>
    public override void Sync()
    {
        foreach (var shop in GetAllShops(unlockedOnly: true)) shop.GetLastRefreshTime();
    }

    public override void InitData(DbAccess db)
    {
        db.ReadTable("Shop", "ID", shops, static row => new(new(row)));
        for (var row = db.ReadFullTable("ShopItem"); row.Read();)
            if (row.GetNullable<int>("ItemID") is not null) entries.Add(row.GetValue<int>("ID"), new(row));
        GetShop(ShopType.Normal).NotifyMark.SetParentNotify(Client.System.NotifyMarkRightToolBar);
    }

    public override void InitInfo(JObject json)
    {
        foreach (var shop in shops.Values) Client.Timer.AddUpdateTimer(ShopInfo.CheckInterval, shop.Update);
    }

    public override void ResetData()
    {
        shops.Clear();
        entries.Clear();
    }
}

/// <summary>A shop that has an item now and then.</summary>
/// <param name="FromLevel">The player's level from which it does, or from which it will again.</param>
public sealed record ShopSource(ShopInfo Shop, int FromLevel)
{
    public bool IsTooEarly => Client.Me.Level < FromLevel;
}

/// <summary>Counts the purchases in the shop of one kind.</summary>
public sealed class SpecifyShopChecker : CountingChecker
{
    ShopType type;

    public override string StatKey => KeyOf(type);
    public override EventEnum[] EventEnums => [EventEnum.Shop_BuyItem];

    public static string KeyOf(ShopType type) => $"SpecifyShop_{(int)type}";

    public override void SetTaskParam(string paramStr) => type = (ShopType)int.Parse(paramStr);

    protected override int Next(Happening? happening) =>
        Plus(happening is GoodsBought bought && Client.Shop[bought.Shop]?.Data.ShopType == type ? 1 : 0);
}
