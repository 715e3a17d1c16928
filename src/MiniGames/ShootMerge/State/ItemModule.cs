using OrvPlugin.Data.JsonLiteDB;

namespace ShootMerge;

public enum ItemType { Gem = 1, Hammer = 2, Spanner = 3, Theme = 10 }

/// <summary>A row of "Item". The icon is a drawing below content/art; only themes have a price, in gems.</summary>
public sealed record ItemData(int ID, string Name, string Icon, ItemType ItemType, string Des, int Price);

/// <summary>A row of "Reward".</summary>
public sealed record RewardItemInfo(int ID, ItemData Item, int Amount);

/// <summary>The game's items, and the rewards that are made of them: config/ShootMerge/ShootMergeData.</summary>
public sealed class ItemModule : BaseModule
{
    readonly OrderedDictionary<int, ItemData> itemList = [];
    readonly Dictionary<int, RewardItemInfo> rewardList = [];

    public ItemModule(JsonLiteDB db)
    {
        foreach (var item in db.Read("Item", ReadItem)) itemList.Add(item.ID, item);
        foreach (var reward in db.Read("Reward", ReadReward)) rewardList.Add(reward.ID, reward);
        DefThemeId = GetItems(ItemType.Theme).Last(static theme => theme.Price == 0).ID;
    }

    /// <summary>The theme that everybody has; the numbers of the others count up from it.</summary>
    public int DefThemeId { get; }

    public ItemData this[int id] => itemList[id];

    public RewardItemInfo GetRewardItem(int rewardId) => rewardList[rewardId];

    public List<ItemData> GetItems(ItemType type) => [.. itemList.Values.Where(item => item.ItemType == type)];

    public ItemData FindItem(ItemType type) => GetItems(type)[0];

    public bool IsTheme(int id) => itemList.GetValueOrDefault(id)?.ItemType == ItemType.Theme;

    static ItemData ReadItem(TableReader row) => new(row["ID"]!.AsInt(), row["Name"]!.AsString(), row["Icon"]!.AsString(),
        row["Type"]!.AsEnum<ItemType>(), row["Des"]!.AsString(), row["Price"]!.AsInt());

    RewardItemInfo ReadReward(TableReader row) => new(row["ID"]!.AsInt(), this[row["ItemID"]!.AsInt()], row["ItemAmount"]!.AsInt());
}

public static class GameData
{
    /// <summary>All rows of a table, in their order.</summary>
    public static IEnumerable<T> Read<T>(this JsonLiteDB db, string table, Func<TableReader, T> read)
    {
        var row = db[table]?.GetReader() ?? throw new FormatException($"There is no table \"{table}\"");
        while (row.Read()) yield return read(row);
    }
}
